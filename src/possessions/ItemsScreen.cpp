/*
 * Fills the assets tab. Bind finds the widgets by id and ties the clicks to the screens they open,
 * and Follow names the events that call for a redraw. Redraw then writes everything afresh from
 * Items, BalanceCounter and the catalogues, so a change needs no bookkeeping here. Between redraws
 * the screen itself remembers just the opener of the goal on show, while the preferences remember
 * that the residence has appeared.
 */
#include "possessions/ItemsScreen.h"

#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/SharedRemoteValues.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "core/config/RecordSearch.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "possessions/Items.h"
#include "possessions/collections/CollectionScreens.h"
#include "residence/Residence.h"
#include "residence/ResidenceRewards.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ItemsScreen);

namespace {

// The closure keeps the pointer and not the text, so the name must outlive the click; the callers
// pass string literals.
std::function<void()> OpensScreen(const char* name) {
    return [name] { ScreenManager::Instance->Open(name); };
}

/// The cheapest thing left that costs at least three quarters of the balance, of the kinds that show themselves before
/// it can be paid. So a goal that was reached stays until it is bought.
std::optional<PricedExhibit> NextGoal() {
    using namespace Catalogues;
    // A balance of 100 gives 75: an offer at 60 is passed over, and of offers at 80 and 120 the
    // one at 80 becomes the goal.
    const double least = BalanceCounter::Instance->Balance * 0.75;
    std::optional<PricedExhibit> goal;
    for (const auto forSale : {CarsForSale, AircraftForSale, YachtsForSale, IslandsForSale, RetroCarsForSale}) {
        for (PricedExhibit& offer : forSale()) {
            // Only a strictly lower price replaces the goal, so of equal prices the first in the
            // order of the kinds above stays.
            if (!offer.isOwned && offer.price >= least && (!goal || offer.price < goal->price)) goal = std::move(offer);
        }
    }
    return goal;
}

}  // namespace

ItemsScreen::Entry ItemsScreen::FindEntry(Binder& find, const std::string& id) {
    Entry entry;
    find(id, entry.object);
    find(id + "/count", entry.count);
    find(id + "/badge", entry.badge);
    return entry;
}

// The tile itself is the button, and its picture stays null, so ShowVehicles must not be called on
// such an entry.
ItemsScreen::Entry ItemsScreen::FindTile(Binder& find, const std::string& id, std::function<void()> open) {
    find.OnClick(id, std::move(open));
    return FindEntry(find, id);
}

ItemsScreen::Entry ItemsScreen::FindVehicles(Binder& find, const std::string& id, const char* shop, const char* owned) {
    Entry entry = FindEntry(find, id);
    find(id + "/picture", entry.picture);
    find.OnClick(id + "/shop", OpensScreen(shop));
    find.OnClick(id + "/owned", OpensScreen(owned));
    return entry;
}

void ItemsScreen::Bind(Binder& find) {
    find("worth", _worth);
    find("goal", _goal);
    find("goalName", _goalName);
    find("goalPrice", _goalPrice);
    find("goalProgress", _goalProgress);
    find("goalPicture", _goalPicture);
    find.OnClick("goal", this, &ItemsScreen::OpenGoal);
    find("residence", _residenceSection);
    find("residenceBadge", _notifyResidence);

    _cars = FindVehicles(find, "cars", "CarsShopWindow", "GarageWindow");
    _aircraft = FindVehicles(find, "aircraft", "AircraftShopWindow", "HangarWindow");
    _yachts = FindVehicles(find, "yachts", "YachtShopWindow", "HarborWindow");
    _islands = FindTile(find, "islands", OpensScreen("IslandsView"));
    _retroCars = FindTile(find, "retroCars", OpensScreen("RetroCarsMarketView"));
    _nfts = FindTile(find, "nfts", OpensScreen("NFTView"));
    _insignias = FindTile(find, "insignias", OpensScreen("InsigniasView"));
    // The names of ItemType serve as widget ids, so the layout has to use them too. Each click
    // captures its own copy of the type, since it comes long after the loop.
    for (const auto& kind : EnumNames(ItemType{})) {
        _collections[kind.first] =
            FindTile(find, kind.second, [type = kind.first] { ScreenOf<CollectionItemsView>().Open(type); });
    }
}

void ItemsScreen::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    RedrawOn(Items::Instance().OnItemsChanged, economy.OnBalanceChanged, economy.OnItemsUpdated,
             Residence::OnResidenceInfoChanged);
    // NFTs are worth what their coins are.
    RedrawOn(economy.GetCryptoManager().OnCryptoMarketChanged);
}

void ItemsScreen::Redraw() {
    _worth->SetText(MarkAmount(StringFormatter::FormatNumberMoney(Items::Instance().GetTotalPrice(), 1000)));
    ShowGoal();
    ShowEntries();
    UpdateResidenceVisibility();
}

void ItemsScreen::ShowGoal() {
    const std::optional<PricedExhibit> goal = NextGoal();
    // Without a goal the whole block is hidden, so the texts of the last one can stay in it.
    _goal->SetActive(goal.has_value());
    if (!goal) return;
    _goalName->SetText(goal->exhibit.name);
    _goalPrice->SetText(goal->exhibit.price);
    _goalPicture->SetPicture(goal->exhibit.picture);
    // A debt counts as no progress. A goal may cost less than the balance, so the ratio can pass
    // 1: a balance of 100 against a price of 80 gives 1.25.
    _goalProgress->SetValue(std::max(BalanceCounter::Instance->Balance, 0.0) / goal->price);
    // Copied into a member because the goal ends with this call, while the click comes later.
    _openGoal = goal->exhibit.open;
}

// Opens the goal that was drawn last instead of choosing anew, so a tap leads to what the player
// sees. ShowGoal must have found one before, as calling an empty std::function throws.
void ItemsScreen::OpenGoal() {
    _openGoal();
}

void ItemsScreen::ShowEntries() {
    const Items& items = Items::Instance();
    const NotifierContainer& badges = *BalanceCounter::Instance->NotifyContainer;
    _cars.ShowVehicles(Catalogues::OwnedCars(), "possession_car", badges.GetCarsNotifyInfo());
    _aircraft.ShowVehicles(Catalogues::OwnedAircraft(), "possession_aircraft", badges.GetAircraftNotifyInfo());
    _yachts.ShowVehicles(Catalogues::OwnedYachts(), "possession_yacht", badges.GetYachtsNotifyInfo());

    _islands.count->SetText(Localize("owned_count", items.GetIslandCount()));
    _islands.badge->ShowNotifyStatus(badges.GetIslandsNotifyInfo());
    for (const auto& [type, entry] : _collections) {
        const Records<CollectionItemInfo>& all = items.GetItems(type);
        // The size counts what there is, bought or not: 3 bought of 12 are shown as 3 and 12.
        entry.Show(CountRecords(all, &CollectionItemInfo::IsBought), all.size(), CollectionLook::Badge(badges, type));
    }
    _retroCars.Show(static_cast<int>(items.GetOwnedRetroCars().size()), Settings::retroCarsContainer->Cars().size(),
                    badges.GetRetroCarsNotifyInfo());
    _nfts.Show(items.GetNFTItemCount(), items.GetNFTInfos(0).size() + items.GetNFTInfos(1).size(), {});
    // The count above is written either way; the tile is hidden unless the remote value is exactly
    // 1.
    _nfts.object->SetActive(Services::Remote::AppStore.Get() == 1);
    const Records<InsigniaInfo>& insignias = items.GetInsigniaInfos();
    // A single waiting insignia is enough to light this badge, however many are owned.
    _insignias.Show(CountRecords(insignias, &InsigniaInfo::IsOwned), insignias.size(),
                    {.ShouldNotify = CountRecords(insignias, &InsigniaInfo::IsWaiting) > 0});
}

void ItemsScreen::UpdateResidenceVisibility() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    Services::PrefsService& prefs = Prefs();
    bool isVisible = prefs.GetBoolValue(ResidenceVisible, false);
    // The fortune is asked for only until the residence has shown once. From then on the stored
    // flag decides, so losing money later does not hide the section again.
    if (!isVisible && economy.GetFortune() >= NotifierContainer::ResidenceThreshold) {
        prefs.SetBoolValue(ResidenceVisible, true);
        isVisible = true;
    }
    _residenceSection->SetActive(isVisible);
    _notifyResidence->ShowNotifyStatus(economy.NotifyContainer->GetResidenceNotifyInfo() +
                                       NotifyInfo{.ShouldNotify = ResidenceRewards::IsAnyWaiting()});
}

void ItemsScreen::Entry::Show(int owned, std::size_t all, const NotifyInfo& news) const {
    count->SetText(Localize("out_of_template", owned, static_cast<int>(all)));
    badge->ShowNotifyStatus(news);
}

void ItemsScreen::Entry::ShowVehicles(PricedExhibits owned, const char* kindPicture, const NotifyInfo& news) const {
    count->SetText(Localize("owned_count", static_cast<int>(owned.size())));
    badge->ShowNotifyStatus(news);
    // Emptiness is tested before the list is moved from, and front needs at least one vehicle. The
    // list came by value, so sorting it disturbs nobody else's.
    picture->SetPicture(owned.empty() ? kindPicture : DearestFirst(std::move(owned)).front().picture);
}

}  // namespace Korvane::Tessivar::Game
