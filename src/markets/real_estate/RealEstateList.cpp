/*
 * Draws the market and the player's own buildings as sortable lists of cards. The two screens
 * differ in the buildings they supply; the shared list filters, sorts and shows them, and a tap on
 * a card opens the building's panel. A card sets its fixed texts when it is given a building and
 * redraws price, button and upgrades as the balance or the investments change.
 */
#include "markets/real_estate/RealEstateList.h"

#include <algorithm>
#include <utility>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/real_estate/RealEstatePanel.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/texts/PlaceNames.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(RealEstateItem);
REGISTER_COMPONENT(RealEstateMarketView);
REGISTER_COMPONENT(RealEstateOwned);

void RealEstateItem::Bind(Binder& find) {
    find("picture", _itemImage);
    find("city", _city);
    find("country", _country);
    find("price", _itemPrice);
    find("worth", _worth);
    find("position", _realEstateNumber);
    find("offer", _offer);
    find("upgrades", _upgrades);
    find("decor", _decor);
    find("upgrade[]", _upgradeList);
    find("badge", _propertyNotify);
    // The handler looks up _openInfo at the click, so ConfigureCell can give the card another
    // building without subscribing again.
    Get<Button>()->Clicked().Subscribe(this, [this] { _openInfo(); });
}

void RealEstateItem::ConfigureCell(const Item& building, int index, std::function<void()> onTap) {
    _item = building;
    _openInfo = std::move(onTap);
    // Without a separate city the country moves up to the city label and its own label is emptied.
    const bool hasCity = RealEstateBuildingInfo::NamesCity(_item->BuildingCity, _item->BuildingCountry);
    _city->SetText(Localization::LocalizePlace(hasCity ? _item->BuildingCity : _item->BuildingCountry));
    _country->SetText(hasCity ? Localization::LocalizePlace(_item->BuildingCountry) : "");
    _realEstateNumber->SetText(CheatsConfig::ItemsNumeration ? std::to_string(index + 1) : "");
    const bool isFestive = _item->EventType == AssociatedEventType::NewYear;
    _itemImage->Set(_item->ImageName, _item->buildingImage);
    _itemImage->SetCardColour(isFestive ? std::optional<ThemeColour>("sky") : std::nullopt);
    _decor->SetActive(isFestive);
    FollowAnew();
}

void RealEstateItem::Follow() {
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged, BalanceCounter::Instance->OnInvestmentUpdated);
}

void RealEstateItem::Redraw() {
    // A redraw may come before ConfigureCell has set a building.
    if (!_item) return;
    const double value = _item->GetMarketValue();
    (_item->IsOwned ? _worth : _itemPrice)->SetText(StringFormatter::GetCurrencyFormatString(value, false));
    _offer->SetActive(!_item->IsOwned);
    _upgrades->SetActive(_item->IsOwned);
    // An owned building can be opened at any balance; one for sale needs a balance of at least its
    // value, and an equal one is enough.
    Get<Button>()->SetInteractable(_item->IsOwned || value <= BalanceCounter::Instance->Balance);
    ShowUpgrades();
}

void RealEstateItem::ShowUpgrades() {
    for (std::size_t slot = 0; slot < _upgradeList.size(); ++slot) {
        // The slot number links picture and upgrade, so the layout may not have more pictures than
        // the building has slots.
        const BuildingUpgrade& upgrade = _item->options[slot];
        _upgradeList[slot]->SetPicture(upgrade.IsOwned() ? upgrade.Upgrade().upgradeImage : "");
    }
    const int count = _item->IsOwned ? RealEstate::CountAvailableUpgrades(*_item) : 0;
    _propertyNotify->ShowNotifyStatus({count > 0, count, false});
}

void RealEstateList::Bind(Binder& find) {
    _list.Bind(find, "buildings",
               [](const RealEstate::Building& building) { ScreenOf<RealEstatePanel>().Open(building); });
    find("orders", _sortType);
    find("nothing", _none);
    find("noMatch", _noMatch);
}

void RealEstateList::OnShown() {
    _sortType->DeselectAll();
    // Compared after the pills are reset: the list returns to its start only if the order differs
    // from the one last drawn.
    _resetsPosition = Order{_sortType->CurrentSelection()} != _order;
}

void RealEstateList::Follow() {
    RedrawOn(BalanceCounter::Instance->GetRealEstate().OnItemsChanged);
    WhileShown(_sortType->OnSelectionChanged, &RealEstateList::SortRealEstate);
}

void RealEstateList::SortRealEstate() {
    _resetsPosition = true;
    MarkChanged();
}

void RealEstateList::Redraw() {
    _order = Order{_sortType->CurrentSelection()};
    RealEstate::Buildings items = Buildings();
    // Taken before the filter, to tell a player without buildings from a filter that matches none.
    const bool hasNone = items.empty();
    if (_order == Order::Improvable || _order == Order::Improved)
        std::erase_if(items, [&](const auto& each) { return each->IsFullyImproved() != (_order == Order::Improved); });
    // Negated values sort in reverse: 300, 100, 200 become -300, -100, -200 and come out as 300,
    // 200, 100. Buildings of equal value keep their order either way.
    const double sign = _order == Order::DearFirst ? -1 : 1;
    std::ranges::stable_sort(items, {}, [sign](const auto& each) { return sign * each->GetMarketValue(); });
    _none->SetActive(hasNone);
    _noMatch->SetActive(items.empty() && !hasNone);
    _list.Show(std::move(items));
    // The flag is cleared as it is read, so a later redraw after a purchase leaves the scroll
    // position alone.
    if (std::exchange(_resetsPosition, false)) _list.ScrollToStart();
}

void RealEstateMarketView::OnShown() {
    RealEstateList::OnShown();
    BalanceCounter& economy = *BalanceCounter::Instance;
    if (!economy.NotifyContainer->GetRealEstateNotifyInfo().ShouldNotify) return;
    // Marked as seen before the event is raised, because RealEstateScreen reads the badge status
    // again when it hears it.
    economy.NotifyContainer->SetRealEstateSeenStatus();
    economy.OnInvestmentUpdated.Raise();
}

RealEstate::Buildings RealEstateMarketView::Buildings() const {
    return BalanceCounter::Instance->GetRealEstate().SellingBuildings();
}

RealEstate::Buildings RealEstateOwned::Buildings() const {
    return BalanceCounter::Instance->GetRealEstate().OwnedBuildings();
}

}  // namespace Korvane::Tessivar::Game
