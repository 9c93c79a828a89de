/*
 * Shows the residence as a set of tiles and, on a second screen, offers it for sale. Bind ties
 * each tile to its widgets and to the screen it opens; UpdateView then fills the tiles from the
 * vault, the personnel, the improvements and the rewards. The profile redraws on the global tick
 * as well as on changes of the residence. The sale runs through Deal, and the profile leaves by
 * listening for OnResidenceSell.
 */
#include "residence/screens/ResidenceProfileView.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "residence/ResidenceRewards.h"
#include "residence/screens/ImprovementScreens.h"
#include "residence/screens/ResidenceLook.h"
#include "residence/screens/ResidenceMarketView.h"
#include "residence/screens/ResidenceRewardsView.h"
#include "residence/screens/ResidenceVaultProfileView.h"
#include "residence/screens/ResidenceWidgets.h"
#include "residence/screens/ResidenceWorkersProfileView.h"
#include "shell/badges/NotifyObject.h"
#include "shell/exhibits/Exhibit.h"
#include "shell/payment/TradeFeet.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using ResidenceLook::ShortAmount;

REGISTER_COMPONENT(ResidenceProfileView);
REGISTER_COMPONENT(ResidenceSaleView);

// Looks up the three parts under the id of the tile and puts the click on the tile itself. The id
// "gold", for example, leads to "gold/picture", "gold/value" and "gold/bar".
ResidenceProfileView::Tile ResidenceProfileView::FindTile(Binder& find, const std::string& id,
                                                          std::function<void()> open) {
    Tile tile;
    find(id + "/picture", tile.picture);
    find(id + "/value", tile.value);
    find(id + "/bar", tile.bar);
    find.OnClick(id, std::move(open));
    return tile;
}

void ResidenceProfileView::Bind(Binder& find) {
    find("cost", _residenceCostText);
    find("photo", _residencePhoto);
    find("vaultCost", _vaultCostText);
    find("purchasedImprovements", _purchasedImprovementsText);
    find("checkMarks", _checkMarks);
    find("improvementItems", _improvementItems);
    find("buyImprovements", _buyImprovements);
    find("soldOutImprovements", _soldOutImprovements);
    for (const auto& entry : EnumNames(ResourceType{})) {
        const ResourceType type = entry.first;
        // The type is captured by value because the callback outlives the loop. The residence is
        // read only at the click, so it is the one shown at that moment and not the one at
        // binding.
        _resources[static_cast<std::size_t>(type)] = FindTile(find, ResidenceLook::Keys(type).name, [this, type] {
            Screen<ResidenceVaultProfileView>().Open(_residence, type);
        });
    }
    // The outer lambda may hold the binder by reference because it is used only within Bind. The
    // inner one is kept for later clicks and therefore copies the type.
    const auto personnel = [&](const char* id, PersonnelType type) {
        return FindTile(find, id, [this, type] { Screen<ResidenceWorkersProfileView>().Open(_residence, type); });
    };
    // ShowPersonnel uses the enum value as the index, so this order has to match PersonnelType.
    _personnel = {personnel("staff", PersonnelType::Staff), personnel("security", PersonnelType::Security)};
    _rewards = FindTile(find, "rewards", [this] { Screen<ResidenceRewardsView>().Open(_residence); });
    find("rewardsBadge", _rewardsNotify);
    // Both widgets lead to the same screen. ShowImprovements shows one of them at a time, so the
    // way there stays open when nothing is left to buy.
    for (const char* id : {"buyImprovements", "soldOutImprovements"})
        find.OnClick(id, [this] { Screen<ResidenceImprovementsMarketView>().Open(_residence); });
    find.OnClick("ownedImprovements", [this] { Screen<OwnedResidenceImprovementsView>().Open(_residence); });
    find.OnClick("chooseResidence", &ResidenceMarketView::Open);
    find.OnClick("openSale", [this] { Screen<ResidenceSaleView>().Open(_residence); });
}

void ResidenceProfileView::Follow() {
    // Without this call the override would drop the redraw on changes of the residence.
    ResidenceScreen::Follow();
    // The progress of an expansion depends on time, so its bar needs a redraw even when nothing
    // else has changed.
    RedrawOn(BalanceCounter::Instance->OnGlobalTick);
    WhileShown(Residence::OnResidenceSell, &ResidenceProfileView::Close);
}

void ResidenceProfileView::Close() {
    ScreenOpener::Of(*this).GetBack();
}

void ResidenceProfileView::UpdateView() {
    _residenceCostText->SetText(ShortAmount(_residence->Cost()));
    _residencePhoto->SetPicture(_residence->Mansion().ProfilePictureName);
    _vaultCostText->SetText(ShortAmount(_residence->ResidenceVault().Cost()));
    for (const auto& resource : _residence->ResidenceVault().PreciousResources()) {
        const Tile& tile = _resources[static_cast<std::size_t>(resource->Type())];
        // The picture and the bar come from the same fullness: at 0.6 the bar stands at 0.6 and
        // the heap has size 3, since 2.4 is rounded up.
        tile.picture->SetPicture(ResidenceLook::Heap(resource->Type(), resource->Fullness()));
        tile.value->SetText(ShortAmount(resource->Cost()));
        tile.bar->SetValue(resource->Fullness());
    }
    ShowPersonnel(PersonnelType::Security);
    ShowPersonnel(PersonnelType::Staff);
    ShowImprovements();
    // The rewards tile gets only its text here; its picture and bar are left as they are.
    _rewards.value->SetText(Localize("out_of_template", ResidenceRewards::ActivatedCount(),
                                     static_cast<int>(ResidenceRewards::Rewards().size())));
    _rewardsNotify->ShowNotifyStatus({.ShouldNotify = ResidenceRewards::IsAnyWaiting()});
}

void ResidenceProfileView::ShowPersonnel(PersonnelType type) {
    Personnel& personnel = _residence->GetPersonnel(type);
    const Tile& tile = _personnel[static_cast<std::size_t>(type)];
    tile.picture->SetPicture(ResidenceWorkersProfileView::PictureOf(personnel));
    tile.value->SetText(Localize("clicker_level", personnel.Level()));
    // The bar is visible only while an expansion runs. The level beside it is shown in either
    // case.
    tile.bar->Object().SetActive(personnel.Expansion().IsRunning());
    tile.bar->SetValue(personnel.Expansion().Progress());
}

void ResidenceProfileView::ShowImprovements() {
    const ResidenceImprovements& improvements = _residence->Improvements();
    // Everything on offer gets a place, and only what has been bought gets a picture. With 6
    // offered and 4 bought, both rows receive 6 places and 4 pictures, and the text receives 4 and
    // 6.
    const std::size_t places = improvements.Offered().size();
    std::vector<std::string> pictures;
    for (const ImprovementInfo& improvement : improvements.PurchasedImprovements())
        pictures.push_back(improvement.ImageName);
    _checkMarks->Show(places, pictures);
    _improvementItems->Show(places, pictures);
    // These two conditions are opposites, so exactly one of the two widgets is active.
    _buyImprovements->SetActive(!improvements.ForSale().empty());
    _soldOutImprovements->SetActive(improvements.ForSale().empty());
    _purchasedImprovementsText->SetText(
        Localize("out_of_template", improvements.PurchasedCount(), static_cast<int>(places)) + " · " +
        StringFormatter::FormatNumberMoney(improvements.Cost()));
}

void ResidenceSaleView::Bind(Binder& find) {
    find("picture", _picture);
    find("name", _name);
    find("cost/value", _residenceCostText);
    find("tax/value", _saleTaxText);
    find("foot", _foot);
}

void ResidenceSaleView::UpdateView() {
    _picture->SetPicture(_residence->Mansion().ProfilePictureName);
    _name->SetKey(_residence->Mansion().NameCode);
    _residenceCostText->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(_residence->Cost())));
    _saleTaxText->SetText(Localize("percent_template", Residence::SaleTaxPercent));
    // The foot shows the sale price, while the cost row above shows the full cost. The residence
    // is read when the button is pressed. Deal gets no placement, so a sale brings no advert.
    _foot->Show(StringFormatter::GetCurrencyFormatString(_residence->SalePrice()), {},
                [this] { Deal([this] { return _residence->Sell(); }); });
}

}  // namespace Korvane::Tessivar::Game
