/*
 * Works out what badges show from the balance, the flags in the preferences and the state of
 * businesses and markets. Setters write a bought or seen flag under a key made from the kind of
 * thing, and the getters build the same key to decide whether a mark is still due. Further getters
 * add these marks up for a list or a tab. `Setup` presets some flags for new players, records what
 * is already owned and then listens for newly opened businesses. No mark is cached here, so a
 * getter reflects a changed flag or balance on its next call.
 */
#include "shell/badges/NotifierContainer.h"

#include <algorithm>

#include "business/framework/BusinessConstants.h"
#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "business/framework/INotifier.h"
#include "business/mergers/MergeRequirements.h"
#include "business/screens/BusinessWindow.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/SharedRemoteValues.h"
#include "core/config/EnumNames.h"
#include "daily/DailyChallengeController.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "possessions/collections/SavedCollections.h"
#include "possessions/islands/SavedIslands.h"
#include "possessions/retro_cars/SavedRetroCars.h"
#include "possessions/vehicles/SavedVehicles.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(NotifierContainer);

namespace {

// The count is 0, so adding this to a sum leaves the number as it is. Only the new flag carries
// over, and it outranks the number on the badge.
constexpr NotifyInfo New{true, 0, true};
// Both the card total and the card reset run over this list, so a card type that is not in it is
// neither counted nor reset.
constexpr CardType UnlockedByFortune[] = {CardType::basic,    CardType::silver, CardType::gold,
                                          CardType::platinum, CardType::deluxe, CardType::diamond};
/// Old players hear of these once, although they did not fulfil what a merger takes now.
constexpr BusinessType MergedForOld[] = {BusinessType::HotelIndustry, BusinessType::BlockchainPlatform};

// These keys are what the preferences are searched for, so changing a prefix or a name from
// `NameOf` makes flags stored earlier read as unset, and old marks come back.
std::string UnlockedKey(CardType type) {
    return "unlocked_card_" + NameOf(type);
}
std::string SeenKey(CardType type) {
    return "has_ever_seen_card_" + NameOf(type);
}
std::string MergeKey(BusinessType type) {
    return "has_ever_seen_merge_old_" + NameOf(type);
}
std::string ClothingKey(int id) {
    return "has_ever_seen_clothing_collections_" + std::to_string(id);
}

double Balance() {
    return BalanceCounter::Instance->Balance;
}

}  // namespace

void NotifierContainer::OnCreated() {
    if (BalanceCounter::Instance) BalanceCounter::Instance->NotifyContainer = this;
}

bool NotifierContainer::GetFlag(std::string_view key) const {
    // A key that was never written reads as 0 and so as false. Only exactly 1 counts as set.
    return Prefs().GetIntValue(key, 0) == 1;
}
void NotifierContainer::SetFlag(std::string_view key, bool value) {
    Prefs().SetIntValue(key, value ? 1 : 0);
}
bool NotifierContainer::WasBoughtOrSeen(std::string_view kind) const {
    // Either flag is enough, so buying a thing ends its mark even if the seen flag was never set.
    return GetFlag("has_ever_bought_" + std::string(kind)) || GetFlag("has_ever_seen_" + std::string(kind));
}
void NotifierContainer::SetBought(std::string_view kind) {
    SetFlag("has_ever_bought_" + std::string(kind), true);
}
void NotifierContainer::SetSeen(std::string_view kind) {
    SetFlag("has_ever_seen_" + std::string(kind), true);
}
std::string NotifierContainer::Business(BusinessType type) {
    return "business_" + NameOf(type);
}
std::string NotifierContainer::Collection(ItemType type) {
    return "collection_" + NameOf(type);
}

void NotifierContainer::Setup() {
    // A new player starts with these marked as seen, so that the announcements meant for older
    // saves do not appear once the balance is high enough.
    if (GameData::NewPlayerStatus) {
        SetSeenBusinessSlotsStatus(true);
        SetSeenForbesStatus(true);
        for (const BusinessType type : MergedForOld)
            SetMergeSeenStatusForOld(type);
    }
    // The scan covers businesses that exist already, the subscription those opened later. Other
    // kinds of possessions are not followed by an event here and rely on their setters or on
    // another scan.
    UpdatePlayerOwnedAssets();
    BalanceCounter::Instance->OnBusinessOpened.Subscribe(this, &NotifierContainer::UpdateOpenedBusiness);
}

void NotifierContainer::UpdateOpenedBusiness(const std::shared_ptr<IBusiness>& business) {
    SetBusinessBoughtStatus(business->GetBusinessType());
}

void NotifierContainer::UpdatePlayerOwnedAssets() {
    for (const auto& business : BalanceCounter::Instance->GetBusinessList())
        UpdateOpenedBusiness(business);

    // Sets the bought flag if at least one entry passes the test. An empty list changes nothing,
    // and a flag set earlier is not cleared. Entries are dereferenced, so the lists must hold
    // pointers or the like.
    const auto noteIfAny = [this](std::string_view kind, const auto& list, auto isOwned) {
        if (std::any_of(list.begin(), list.end(), [&](const auto& each) { return isOwned(*each); })) SetBought(kind);
    };
    // For lists in which being present already means being owned. The other two tests are for
    // lists whose entries carry their own flag.
    const auto always = [](const auto&) { return true; };
    const auto isOwned = [](const auto& each) { return each.IsOwned; };
    const auto isBought = [](const auto& each) { return each.IsBought; };
    noteIfAny("stock", BalanceCounter::Instance->GetStockManager().Owned(), always);
    noteIfAny("crypto", BalanceCounter::Instance->GetCryptoManager().Owned(), always);
    noteIfAny("real_estate", BalanceCounter::Instance->GetRealEstate().GetItems(), isOwned);
    noteIfAny("auto", SavedVehicles::OwnedCars, always);
    noteIfAny("aircraft", SavedVehicles::OwnedAircrafts, always);
    noteIfAny("yacht", SavedVehicles::OwnedBoats, always);
    noteIfAny(Collection(ItemType::coin), SavedCollections::Coins, isBought);
    noteIfAny(Collection(ItemType::stamp), SavedCollections::Stamps, isBought);
    noteIfAny(Collection(ItemType::painting), SavedCollections::Paintings, isBought);
    noteIfAny(Collection(ItemType::jewelry), SavedCollections::Jewelry, isBought);
    noteIfAny(Collection(ItemType::unique_item), SavedCollections::UniqueItems, isBought);
    noteIfAny("island", SavedIslands::Islands, isOwned);
    noteIfAny("retro_car", SavedRetroCars::OwnedRetroCars, always);
}

NotifyInfo NotifierContainer::NewMark(std::string_view kind, double threshold) const {
    // A balance equal to the threshold is enough: for stocks 15000 gives the mark and 14999 does
    // not. If the balance drops below again, the mark disappears without being noted as seen, and
    // it returns with the money.
    return Balance() >= threshold && !WasBoughtOrSeen(kind) ? New : NotifyInfo();
}

NotifyInfo NotifierContainer::GetCryptoNotifyInfo() const {
    // Without its tab the player could never have seen the market.
    return Services::Remote::AppStore.Get() == 1 ? NewMark("crypto", CryptoThreshold) : NotifyInfo();
}

NotifyInfo NotifierContainer::GetOwnedRealEstateNotifyInfo() const {
    // Counts upgrades that the current balance can pay for. This gives a number instead of the new
    // mark and has no seen flag, so it stays as long as something is affordable.
    const int count =
        BalanceCounter::Instance->GetRealEstate().GetTotalUpgradesCanBeBought(BalanceCounter::Instance->Balance);
    return {count > 0, count, false};
}

NotifyInfo NotifierContainer::GetResidenceNotifyInfo() const {
    // `NewMark` does not fit here because the threshold is compared with the fortune instead of
    // the balance. Testing the flags first also spares working out the fortune once the mark is
    // settled.
    if (WasBoughtOrSeen("residence")) return {};
    return BalanceCounter::Instance->GetFortune() >= ResidenceThreshold ? New : NotifyInfo();
}

NotifyInfo NotifierContainer::GetForbesNotifyInfo() const {
    // Unlike in `NewMark` the comparison is strict, so a balance of exactly 5000000 gives no mark.
    return Balance() > ForbesThreshold && !GetFlag("has_seen_forbes") ? New : NotifyInfo();
}

NotifyInfo NotifierContainer::GetDailyNotifyStatus() const {
    // Until the daily screen has been seen, the new mark takes the place of the number of waiting
    // rewards.
    if (!GetFlag("has_seen_daily")) return New;
    const auto& controller = DailyChallengeController::Instance;
    const int waiting = controller ? controller->NotCollectedChallenges() : 0;
    return {waiting > 0, waiting, false};
}

NotifyInfo NotifierContainer::GetNewBusinessNotifyStatus(BusinessType type) const {
    // The threshold is the investment that this type of business takes, so the mark appears once
    // the balance covers it.
    return NewMark(Business(type), static_cast<double>(BusinessConstants::GetInvestmentsByBusinessType(type)));
}

NotifyInfo NotifierContainer::GetNewBusinessSlotsNotifyStatus() const {
    return BusinessWindow::OffersSlots() && !GetFlag("has_seen_business_slots") ? New : NotifyInfo();
}

NotifyInfo NotifierContainer::GetBusinessMergesNotifyStatus(BusinessType type) const {
    // A type without a merger entry finds nothing, and the test below then ends before the entry
    // is dereferenced.
    const auto merger = Settings::SuperBusinessConditions->Find(type);
    return merger && !WasBoughtOrSeen(Business(type)) && MergeRequirements::AreAllFulfilled(*merger) ? New
                                                                                                     : NotifyInfo();
}

NotifyInfo NotifierContainer::GetOldPlayerMergeNotifyStatus(BusinessType type) const {
    // Limits the announcement to the listed types. For them only the balance and their own seen
    // flag matter, not the merger's requirements.
    const bool isAnnounced = std::ranges::count(MergedForOld, type) > 0;
    return isAnnounced && Balance() >= MergeForOldThreshold && !GetFlag(MergeKey(type)) ? New : NotifyInfo();
}

NotifyInfo NotifierContainer::GetCardsNotifyStatus(CardType cardType) const {
    // Two separate flags are needed: the card has been unlocked, and it has not been looked at
    // since.
    return Prefs().GetIntValue(UnlockedKey(cardType), 0) > 0 && !GetFlag(SeenKey(cardType)) ? New : NotifyInfo();
}

NotifyInfo NotifierContainer::GetClothingCollectionNotifyInfo(int id) const {
    return GetFlag(ClothingKey(id)) ? NotifyInfo() : New;
}

NotifyInfo NotifierContainer::GetSummaryRealEstateInfo() const {
    return GetRealEstateNotifyInfo() + GetOwnedRealEstateNotifyInfo();
}

NotifyInfo NotifierContainer::GetInvestNotifyStatus() const {
    // The cap applies to the finished sum, so the tab shows at most 1. Four affordable upgrades
    // alone give a count of 4, which becomes 1, while a new mark among the parts is kept.
    return (GetStockNotifyInfo() + GetCryptoNotifyInfo() + GetSummaryRealEstateInfo()).SetOneNotifyCount();
}

NotifyInfo NotifierContainer::GetItemsNotifyStatus() const {
    // Each part is either the new mark or nothing, both with a count of 0, so this sum shows the
    // star or no badge but not a number.
    return GetCarsNotifyInfo() + GetAircraftNotifyInfo() + GetYachtsNotifyInfo() + GetCoinsNotifyInfo() +
           GetStampsNotifyInfo() + GetPaintingsNotifyInfo() + GetJewelryNotifyInfo() + GetUniqueItemsNotifyInfo() +
           GetIslandsNotifyInfo() + GetRetroCarsNotifyInfo() + GetResidenceNotifyInfo();
}

NotifyInfo NotifierContainer::GetNewBusinessesNotifyStatus() const {
    NotifyInfo sum;
    // Without a free slot nobody can open the list, which clears them.
    if (!BusinessKind::HasFreeSlot()) return sum;
    for (const auto& [type, kind] : BusinessKind::All()) {
        if (kind.CanBeOpened()) sum = sum + GetNewBusinessNotifyStatus(type);
    }
    return sum;
}

NotifyInfo NotifierContainer::GetTotalCardsNotifyStatus() const {
    NotifyInfo sum;
    for (const CardType type : UnlockedByFortune)
        sum = sum + GetCardsNotifyStatus(type);
    return sum;
}

NotifyInfo NotifierContainer::GetTotalMergesNotifyStatus() const {
    NotifyInfo sum;
    // One merger can be marked by both getters at once. That does no harm to the sum, since both
    // marks have a count of 0.
    for (const auto& merger : Settings::SuperBusinessConditions->MergeBusinesses())
        sum = sum + GetBusinessMergesNotifyStatus(merger->businessType) +
              GetOldPlayerMergeNotifyStatus(merger->businessType);
    return sum;
}

NotifyInfo NotifierContainer::GetTotalBusinessesNotifyStatus() const {
    NotifyInfo sum;
    for (const auto& business : BalanceCounter::Instance->GetBusinessList()) {
        // The cast gives null for a business that does not implement `INotifier`, and such a
        // business adds nothing.
        const auto* notifier = dynamic_cast<const INotifier*>(business.get());
        // Here the cap applies to each business before adding, so the number says how many
        // businesses want attention. Counts of 5, 2 and 1 add up to 3, not 8.
        if (notifier) sum = sum + notifier->GetNotifyInfo().SetOneNotifyCount();
    }
    return sum + GetNewBusinessesNotifyStatus() + GetTotalMergesNotifyStatus() + GetNewBusinessSlotsNotifyStatus();
}

void NotifierContainer::SetMergeSeenStatusForOld(BusinessType type) {
    SetFlag(MergeKey(type), true);
}
void NotifierContainer::SetSeenClothingCollection(int id) {
    SetFlag(ClothingKey(id), true);
}
void NotifierContainer::SetSeenCardStatus(CardType cardType) {
    SetFlag(SeenKey(cardType), true);
}
void NotifierContainer::SetUnlockedCardStatus(CardType cardType) {
    SetFlag(UnlockedKey(cardType), true);
}

void NotifierContainer::ResetCardNotifications() {
    for (const CardType type : UnlockedByFortune) {
        SetFlag(UnlockedKey(type), false);
        // The seen flag has to go together with the unlocked one. If it stayed, a card unlocked
        // again would get no mark.
        SetFlag(SeenKey(type), false);
    }
}

}  // namespace Korvane::Tessivar::Game
