/*
 * Shows one building and carries out the deals made on it. Open stores the building and presents
 * the panel; each redraw then offers either the purchase or the sale with the upgrade rows. The
 * deals go through RealEstate, and its change event and the balance redraw the panel.
 */
#include "markets/real_estate/RealEstatePanel.h"

#include <algorithm>

#include "business/framework/BusinessAdverts.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/real_estate/RealEstateList.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PropertyUpgradeView);
REGISTER_COMPONENT(RealEstatePanel);

namespace {

constexpr int UpgradesBetweenAdverts = 3;

RealEstate& Estate() {
    return BalanceCounter::Instance->GetRealEstate();
}

bool BuyAndLeaveMarket(const RealEstate::Building& building) {
    // A refused purchase leaves the market screen open.
    if (!Estate().TryBuy(building)) return false;
    // Unseen behind the panel, which then slides away from the page with the new rent.
    ScreenOpener::Of(ScreenOf<RealEstateMarketView>()).Activate(false);
    return true;
}

}  // namespace

void PropertyUpgradeView::Bind(Binder& find) {
    find("picture", _upgradeImage);
    find("name", _upgradeName);
    find("gain", _gain);
    find("price", _upgradePrice);
    find("buy", _buyButton);
    find("badge", _upgradeNotify);
}

void PropertyUpgradeView::Init(const BuildingUpgrade& slot, bool isAffordable, bool isSuggested) {
    _upgradeImage->SetPicture(slot.Upgrade().upgradeImage);
    _upgradeName->SetKey(slot.Upgrade().nameId);
    // An upgrade raises the market value by its price, so its gain is that price times the rent
    // factor: 100,000 adds 1,580 an hour.
    _gain->SetText(Localization::Localize(
        "gain_per_hour", StringFormatter::FormatNumberMoney(slot.Price() * RealEstateBuildingInfo::ProfitFactor)));
    _upgradePrice->SetText(StringFormatter::GetCurrencyFormatString(slot.Price()));
    _buyButton->SetInteractable(isAffordable);
    _buyButton->SetFill({isSuggested ? "accent" : "raised", ThemeColour(isSuggested ? "accentPressed" : "pressed"),
                         ThemeColour("raised@0.4")});
    _buyButton->SetInk({isSuggested ? "onAccent" : "text", {}, ThemeColour("textMuted")});
    _upgradeNotify->ShowNotifyStatus({isAffordable, 0, false});
}

void RealEstatePanel::Bind(Binder& find) {
    PossessionPanel::Bind(find);
    find("rent", _incomeValue);
    find("improvements", _improvements);
    find("balanceRow", _balanceRow);
    find("upgrades[]", _availableUpgrade);
    find("bought[]", _ownedUpgrade);
    // The slot is captured by value, so each row keeps its own number. The same number indexes the
    // bought pictures and the building's options, so the lists must match in length and order.
    for (std::size_t slot = 0; slot < _availableUpgrade.size(); ++slot)
        _availableUpgrade[slot]->OnBuyClicked().Subscribe(this, [this, slot] { BuyUpgrade(slot); });
}

void RealEstatePanel::Open(RealEstate::Building building) {
    // Set before Present, since IsOwned and ShowPossession dereference it.
    _building = std::move(building);
    _actionCount = 0;
    Present();
}

void RealEstatePanel::OpenPrepared() {
    const auto& catalogue = Settings::RealEstateBuildingsContainer->Items;
    // The dearest entry serves as a sample. It goes through a row because only the row constructor
    // creates upgrade slots; the result is shown but not added to the player's buildings.
    RealEstateDataTable row = std::ranges::max(catalogue, {}, &RealEstateBuildingInfo::buildingPrice)->NewRow();
    row.IsOwned = row.Option1 = row.Option2 = true;
    Open(std::make_shared<RealEstateBuildingInfo>(row));
}

void RealEstatePanel::Follow() {
    // The balance matters too, as it decides which upgrades are affordable.
    RedrawOn(Estate().OnItemsChanged, BalanceCounter::Instance->OnBalanceChanged);
}

void RealEstatePanel::ShowPossession() {
    // The deals below capture this copy, so they apply to the building that was shown even if the
    // panel has since been opened for another.
    const RealEstate::Building building = _building;
    ShowName(building->GetLocation());
    ShowPicture(building->buildingImage);
    _incomeValue->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(building->GetIncomePerHour())));
    _improvements->SetActive(IsOwned());
    _balanceRow->SetActive(!building->IsFullyImproved());

    const double value = building->GetMarketValue();
    const std::string amount = StringFormatter::GetCurrencyFormatString(value);
    // Returns before ShowUpgrades, as the improvements are hidden for a building that is not
    // owned.
    if (!IsOwned())
        return OfferPurchase(value, amount,
                             {[building] { return BuyAndLeaveMarket(building); }, "InterstitialRealEstateBuy"});
    // The last value is true for a building that NeedToShow would turn down at any time of the
    // year, such as a gift, which cannot be bought back.
    OfferSale(amount, Localization::Localize("sales_tax_template", RealEstateBuildingInfo::RealEstateSellTax),
              {[building] { return Estate().SellItem(building); }, "InterstitialRealEstateSell",
               !building->AvailableForPurchase && building->EventType != AssociatedEventType::NewYear});
    ShowUpgrades();
}

void RealEstatePanel::ShowUpgrades() {
    const std::vector<double> prices = _building->OpenUpgradePrices();
    for (std::size_t slot = 0; slot < _availableUpgrade.size(); ++slot) {
        const BuildingUpgrade& upgrade = _building->options[slot];
        _ownedUpgrade[slot]->SetPicture(upgrade.Upgrade().upgradeImage);
        _ownedUpgrade[slot]->Object().Parent()->SetActive(upgrade.IsOwned());
        _availableUpgrade[slot]->Object().SetActive(!upgrade.IsOwned());
        if (upgrade.IsOwned()) continue;
        const bool isAffordable = upgrade.Price() <= BalanceCounter::Instance->Balance;
        // With open prices of 200, 300 and 500 and a balance of 350, the first two are affordable
        // and only the 200 is suggested. The minimum is taken only for an open slot, so prices is
        // not empty there.
        _availableUpgrade[slot]->Init(upgrade, isAffordable,
                                      isAffordable && upgrade.Price() == std::ranges::min(prices));
    }
}

void RealEstatePanel::BuyUpgrade(std::size_t slot) {
    // The count rises only after a successful purchase, so the advert follows the third, the sixth
    // and so on since the panel was opened.
    if (Estate().BuyUpgrade(_building, slot) && ++_actionCount % UpgradesBetweenAdverts == 0)
        BusinessAdverts::ShowInterstitial("InterstitialRealEstateOptBuy");
}

}  // namespace Korvane::Tessivar::Game
