/*
 * Keeps the properties that the player owns or can buy, and carries out purchases, upgrades, sales
 * and gifts. These all go through Change, which alters the building in memory, writes its row and
 * updates the tax system. It has to run inside a transaction: purchases and sales pass it to the
 * economy as their write step, and grants open a transaction themselves. If that fails, undo
 * handlers put memory back; events and messages wait for the commit. Rent is a fixed share of the
 * market value of the owned buildings.
 */
#include "markets/real_estate/RealEstate.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/settings/LogosContainer.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;
using Services::FirebaseService;

namespace {

bool IsForSale(const RealEstateBuildingInfo& building) {
    return !building.IsOwned && building.NeedToShow();
}

// Buying the cheapest first gives the highest possible count. Prices of 50, 10 and 30 with 45 to
// spend give 2: 10 leaves 35, 30 leaves 5, and 50 is too much. A price equal to the remainder
// still counts. The list is taken by value because it gets sorted.
int CountAffordable(std::vector<double> prices, double remaining) {
    std::ranges::sort(prices);
    int count = 0;
    for (const double price : prices) {
        if (price > remaining) break;
        remaining -= price;
        ++count;
    }
    return count;
}

}  // namespace

RealEstate::RealEstate(Event<bool>& rentDue) : TaxInvestment(TaxTerms) {
    // The flag of the event arrives in AddIncome as includingTax.
    rentDue.Subscribe(this, &RealEstate::AddIncome);
}

void RealEstate::Load(Buildings buildings, TaxBooks taxes) {
    _buildings = std::move(buildings);
    // The tax system is worked out again at each load, after the buildings are in place, and
    // replaces whatever the books carried. SaveTaxes does not write it.
    taxes.System = DefineCurrentTaxSystem();
    LoadTaxes(taxes);
}

void RealEstate::Release() {
    _buildings.clear();
    ReleaseTaxes();
}

RealEstate::Buildings RealEstate::OwnedBuildings() const {
    Buildings owned;
    std::ranges::copy_if(_buildings, std::back_inserter(owned), &RealEstateBuildingInfo::IsOwned);
    return owned;
}

RealEstate::Buildings RealEstate::SellingBuildings() const {
    Buildings selling;
    std::ranges::copy_if(_buildings, std::back_inserter(selling),
                         [](const Building& each) { return IsForSale(*each); });
    return selling;
}

int RealEstate::GetOwnedBuildingCount() const {
    return static_cast<int>(std::ranges::count_if(_buildings, &RealEstateBuildingInfo::IsOwned));
}

int RealEstate::AllBuildingsNum() const {
    // The two groups cannot overlap, since an owned building is not for sale. Buildings that are
    // neither owned nor to be shown are left out.
    return GetOwnedBuildingCount() + static_cast<int>(SellingBuildings().size());
}

double RealEstate::GetOwnedBuildingsTotalPrice() const {
    double total = 0;
    for (const Building& building : _buildings)
        total += building->IsOwned ? building->GetMarketValue() : 0;
    return total;
}

double RealEstate::GrossIncome() const {
    return GetOwnedBuildingsTotalPrice() * RealEstateBuildingInfo::ProfitFactor;
}

void RealEstate::AddIncome(bool includingTax) {
    EarnSince(Economy().LastUpdateTime, IncomeSource::Rent, includingTax);
}

std::vector<double> RealEstate::OpenUpgradePrices() const {
    std::vector<double> prices;
    for (const Building& building : OwnedBuildings())
        std::ranges::copy(building->OpenUpgradePrices(), std::back_inserter(prices));
    return prices;
}

int RealEstate::GetTotalUpgradesCanBeBought(double money) const {
    // Treats the open upgrades of all owned buildings as one list, so the money is shared between
    // them.
    return CountAffordable(OpenUpgradePrices(), money);
}

int RealEstate::CountAvailableUpgrades(const RealEstateBuildingInfo& building) {
    // Measures one building against the whole balance, so the results for several buildings cannot
    // be added up: the same money would be counted more than once.
    return CountAffordable(building.OpenUpgradePrices(), Economy().Balance);
}

// Alters a building as one step of the caller's transaction. The result goes back as the outcome
// of the write, so false makes the whole purchase, sale or grant fail. A building that is not in
// the list is refused before anything is altered.
bool RealEstate::Change(const Building& building, const std::function<void()>& change) {
    if (std::ranges::count(_buildings, building) == 0) return false;
    // The copy must be taken before the change runs. Undoing assigns it to the same object, so
    // everyone who holds the pointer sees the old state again.
    Database().IfUndone([building, before = *building] { *building = before; });
    change();
    // Listeners read the buildings and the balance, so they are told once the change can no longer
    // be undone.
    Database().AfterCommit([this] {
        OnItemsChanged.Raise();
        Economy().OnInvestmentUpdated.Raise();
        Economy().RequestFortuneCheck();
    });
    // The tax system comes last, when the building already has its new state. It is skipped if the
    // row could not be written.
    return building->UpdateDBInfo(Database()) && UpdateCurrentTaxSystem();
}

bool RealEstate::TryBuy(const Building& building) {
    const auto write = [&] { return Change(building, [&] { building->IsOwned = true; }); };
    // The price is read before the write step marks the building as owned. A building that is
    // already owned or hidden costs nothing, because Buy is not reached.
    if (!IsForSale(*building) || !Economy().Buy(building->GetMarketValue(), write)) return false;
    Database().AfterCommit([this, building] {
        if (const auto& badges = Economy().NotifyContainer) badges->SetRealEstateBoughtStatus();
        FirebaseService::SendSimpleMessageToAll("real_estate_bought");
        OnRealEstateBought.Raise(building);
    });
    return true;
}

bool RealEstate::BuyUpgrade(const Building& building, std::size_t slot) {
    // The order matters: the slot must be known to exist before it is read. An upgrade that is
    // already owned is refused, so it is not paid for twice.
    if (!building->IsOwned || slot >= building->options.size() || building->options[slot].IsOwned()) return false;
    const auto write = [&] { return Change(building, [&] { building->options[slot].SetOwned(true); }); };
    if (!Economy().Buy(building->options[slot].Price(), write)) return false;
    // Whether the building is complete is recorded now, with the new upgrade counted, and not when
    // the handler runs.
    Database().AfterCommit([this, isComplete = building->IsFullyImproved()] {
        FirebaseService::SendSimpleMessageToAll("real_estate_improved");
        if (isComplete) FirebaseService::SendSimpleMessageToAll("real_estate_fully_improved");
        OnRealEstateUpgraded.Raise();
    });
    return true;
}

bool RealEstate::SellItem(const Building& building) {
    const auto write = [&] { return Change(building, [&] { building->IsOwned = false; }); };
    // The sale price is taken while the building is still owned; the write step clears the mark
    // afterwards.
    if (!building->IsOwned || !Economy().Receive(building->SellPrice(), write)) return false;
    Database().AfterCommit([] { FirebaseService::SendSimpleMessageToAll("real_estate_sell"); });
    return true;
}

// Needs an open transaction, because the new row and the list entry must appear or vanish
// together. Returns null when the catalogue has no such picture or the insert fails.
RealEstate::Building RealEstate::AddFromCatalogue(std::string_view imageName) {
    const Building entry = Settings::RealEstateBuildingsContainer->Find(imageName);
    if (!entry) return nullptr;
    RealEstateDataTable row = entry->NewRow();
    row.AvailablePurchase = false;
    row.EventType = AssociatedEventType::Default;
    const std::optional<int> id = Database().Insert(row);
    if (!id) return nullptr;
    // The id from the insert goes into the row before the building is made from it, so that the
    // object matches its record.
    row.Id = *id;
    const Building added = _buildings.emplace_back(std::make_shared<RealEstateBuildingInfo>(row));
    // Undoing the insert removes the row from the database, but the list in memory needs this
    // handler.
    Database().IfUndone([this, added] { std::erase(_buildings, added); });
    return added;
}

bool RealEstate::GrantImproved(std::string_view imageName) {
    return Database().TryRunInTransaction([&] {
        // The first building with this picture is improved where it stands, whoever owns it at
        // that moment. A new one is added only when none exists, and Change accepts it because
        // AddFromCatalogue has already put it in the list.
        const auto found = std::ranges::find(_buildings, imageName, &RealEstateBuildingInfo::ImageName);
        const Building building = found != _buildings.end() ? *found : AddFromCatalogue(imageName);
        return building && Change(building, [&] {
                   building->IsOwned = true;
                   for (BuildingUpgrade& slot : building->options)
                       slot.SetOwned(true);
               });
    });
}

bool RealEstate::AddGift(std::string_view imageName) {
    return Database().TryRunInTransaction([&] {
        // Unlike GrantImproved, a gift adds a further building even when one with the same picture
        // is present.
        const Building gift = AddFromCatalogue(imageName);
        return gift && Change(gift, [&] { gift->IsOwned = true; });
    });
}

bool RealEstate::SaveTaxes(const TaxBooks& books) const {
    // The statement has no WHERE clause, so the comparison with 1 makes saving succeed only if the
    // player table has exactly one row. The values must follow the order of the columns: debt,
    // last payment, penalty, transition time.
    return Database().ExecuteCommand(
               "UPDATE PLAYER_TABLE SET REAL_ESTATE_TAX_TO_PAY = ?, REAL_ESTATE_TAX_UPDATE = ?, "
               "REAL_ESTATE_TAX_PENALTY = ?, COLUMN_REAL_ESTATE_TAX_SYSTEM_TRANSITION_TIME = ?",
               Money(books.Debt), UnixMillis(books.LastPayment), Money(books.Penalty),
               UnixMillis(books.BecameSimple)) == 1;
}

std::string RealEstate::GetLogo() const {
    return Settings::LogosContainer->GetRealEstateLogo();
}

void RealEstate::GetName(Localization::LocalizationText& assetName) const {
    assetName.SetTranslationKey("real_estate_1");
}

}  // namespace Korvane::Tessivar::Game
