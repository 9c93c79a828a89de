#include "shop/ShopOffers.h"

#include <algorithm>
#include <charconv>

#include "business/framework/IStagedBusiness.h"
#include "business/oil_gas/OilGasBusiness.h"
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"
#include "core/config/Fields.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Numbers.h"

namespace Korvane::Tessivar::Game {

using Services::RemoteConfigService;
using Services::RemoteValue;

namespace {

constexpr const char* SavedOffer = "iap_offer_save";
constexpr double ClicksAmount = 400;
constexpr double ClicksMinutes = 3;
/// What the net worth gives to every newcomer. Up to here the packs follow the coin alone.
constexpr double NewcomersOffer = 100'000;

const RemoteValue<std::string> TicketPackSizes(RemoteConfigService::TicketPackSize, "5,25,75",
                                               {.isStoredAtInstall = true});
const RemoteValue<std::string> TicketBundleSizes(RemoteConfigService::TicketBundleSize, "6,14",
                                                 {.beforeFirstFetch = "6, 14", .isStoredAtInstall = true});

/// An amount that cannot be read leaves its default where it is.
std::vector<int> ReadTickets(const std::string& text, std::vector<int> amounts) {
    std::vector<std::string> pieces = Services::RemoteText::Split(text, ',');
    pieces.resize(amounts.size());
    for (std::size_t i = 0; i < amounts.size(); ++i) {
        const std::string piece = Services::RemoteText::Trim(pieces[i]);
        const char* const end = piece.data() + piece.size();
        int amount = 0;
        if (std::from_chars(piece.data(), end, amount).ptr == end && amount > 0) {
            amounts[i] = amount;
        } else {
            Log::Error("[IAP] FormatException parsing: Invalid value '" + piece + "' in string '" + text + "'");
        }
    }
    return amounts;
}

double UnpaidStage(const OilGasBusiness& business) {
    const int paidStage = business.GetCurrentStage() + (business.IsUpdating() ? 1 : 0);
    if (paidStage >= OilGasBusiness::Values().MaxStage()) return 0;
    return business.IsUpdating() ? business.NextStageFutureCost() : business.NextStageCurrentCost();
}

double UnpaidStage(IStagedBusiness& business) {
    const bool isUpdating = business.Upgrade().IsRunning();
    if (business.GetCurrentStage() + (isUpdating ? 1 : 0) >= business.GetMaxStage()) return 0;
    return isUpdating ? business.GetNextLevelInvestments() : business.GetNecessaryInvestments();
}

/// The price of the first stage that is not paid for yet; 0 for a kind that does not count. There is no default: the
/// compiler names a kind that is missing.
double NextInvestment(IBusiness& business) {
    using enum BusinessType;
    switch (business.GetBusinessType()) {
        case Shop:
        case Factory:
        case Bank:
        case ClothingBrand:
        case SpaceAgency:
        case HoldingCompany:
            return UnpaidStage(dynamic_cast<IStagedBusiness&>(business));
        case OilGas:
            return UnpaidStage(dynamic_cast<const OilGasBusiness&>(business));
        case Taxi:
        case Transportation:
        case Construction:
        case SportClub:
        case ITCompany:
        case CarDealership:
        case HotelIndustry:
        case BlockchainPlatform:
        case Airlines:
            break;
    }
    return 0;
}

double OfferByClicker(const ClickerHandler& clicker) {
    return clicker.GetMoneyPerClick() * ClicksAmount * ClickerHandler::BoosterFactor * ClicksMinutes;
}

double OfferByFortune(const BalanceCounter& economy) {
    double investment = 0;
    for (const auto& business : economy.GetBusinessList())
        investment = std::max(investment, NextInvestment(*business));
    const Records<OfferSize>& sizes = Settings::OfferSizes->Items;
    const auto above = std::ranges::upper_bound(sizes.begin() + 1, sizes.end(), economy.GetFortune(), {},
                                                [](const auto& size) { return size->fortune; });
    return 0.35 * investment + 0.65 * above[-1]->money;
}

void CheckOrder(Catalogue<OfferSize>& sizes, const Place& place, ConfigReport& report) {
    const bool rises = std::ranges::is_sorted(sizes.Items, {}, [](const auto& size) { return size->fortune; });
    if (sizes.Items.empty() || !rises) report.Add(place, "must hold rows by rising fortune");
}

}  // namespace

void Describe(Fields<OfferSize>& fields) {
    fields("fortune", &OfferSize::fortune).Required();
    fields("money", &OfferSize::money).Required().AboveZero();
}

const ConfigFile<Catalogue<OfferSize>> Settings::OfferSizes("OfferSizes", CheckOrder);

void ShopOffers::Load() {
    const auto saved = ParseNumber(Preferences::GetString(SavedOffer, "0"), Culture::Invariant().Numbers());
    _base = saved && *saved > 0 ? std::min(*saved, MaxOffer) : 0;
    _ticketOffer = ReadTickets(TicketPackSizes.Get(), {5, 25, 75});
    _ticketBundle = ReadTickets(TicketBundleSizes.Get(), {6, 14});
    Recalculate();
}

bool ShopOffers::Recalculate() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    const ClickerHandler* clicker = economy.ClickerHandler.Get();
    if (!clicker) return false;
    const double byFortune = OfferByFortune(economy);
    const double base =
        std::min(std::max(OfferByClicker(*clicker), byFortune > NewcomersOffer ? byFortune : 0), MaxOffer);
    if (!(base > _base)) return false;
    _base = base;
    Preferences::SetString(SavedOffer, FormatInvariant("{0:0.00}", base));
    return true;
}

void ShopOffers::Reset() {
    Preferences::DeleteKey(SavedOffer);
    Preferences::Save();
}

double ShopOffers::MoneyOffer(int pack) const {
    return pack == 1 ? _base : pack == 2 ? _base * 5 * 1.15 : _base * 10 * 1.35;
}

int ShopOffers::TicketOffer(int pack) const {
    return _ticketOffer.at(static_cast<std::size_t>(pack - 1));
}

Goods ShopOffers::BundleOffer(BundleType type, bool isFirstOffer) const {
    if (type == BundleType::medium) return {MoneyOffer(2) * 0.9, _ticketBundle.back()};
    return {std::max(MoneyOffer(1) * 2, isFirstOffer ? FirstOfferMoney : 0), _ticketBundle.front()};
}

int ShopOffers::PackFor(double amount) const {
    return amount <= MoneyOffer(1) ? 1 : amount <= MoneyOffer(2) ? 2 : 3;
}

}  // namespace Korvane::Tessivar::Game
