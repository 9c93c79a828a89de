/*
 * Fills a card that has two faces, one for a player with a residence and one for a player without.
 * Redraw asks Residence::Owned() anew for each change, switches the blocks accordingly and then
 * fills only what that face needs. A click asks the same question again to choose between the
 * profile and the market.
 */
#include "residence/screens/ItemsResidenceView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "residence/screens/ResidenceMarketView.h"
#include "residence/screens/ResidenceProfileView.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ItemsResidenceView);

void ItemsResidenceView::Bind(Binder& find) {
    find("notPurchased", _residenceNotPurchased);
    find("purchased[]", _residencePurchased);
    find("leastPrice", _leastPrice);
    find("photo", _residencePhoto);
    find("value", _residenceTotalNetWorth);
    find("improvements", _residenceUpgradesCount);
    find("fullness[]", _fullnessBars);
    Get<Button>()->Clicked().Subscribe(&ItemsResidenceView::Open);
}

void ItemsResidenceView::Follow() {
    RedrawOn(Residence::OnResidenceInfoChanged);
}

void ItemsResidenceView::Redraw() {
    const std::shared_ptr<Residence>& residence = Residence::Owned();
    _residenceNotPurchased->SetActive(!residence);
    for (SceneObject* block : _residencePurchased)
        block->SetActive(residence != nullptr);
    // Without a residence the first mansion in the settings lends its picture and price. The list
    // must not be empty, and the price is the lowest only if the cheapest mansion comes first.
    const ResidenceInfo& mansion =
        residence ? residence->Mansion() : Settings::ResidenceContainer->ResidencesInfo.front();
    _residencePhoto->SetPicture(mansion.ProfilePictureName);
    if (!residence)
        return _leastPrice->SetText(
            Localize("from_price_text", StringFormatter::FormatNumberMoney(mansion.Cost, 100, 1, "")));

    _residenceTotalNetWorth->SetText(StringFormatter::FormatNumberMoney(residence->Cost()));
    _residenceUpgradesCount->SetText(Localize("improvements_num", residence->Improvements().PurchasedCount()));
    // The number of the resource type picks the bar, so the bound bars must stand in the order of
    // the enum.
    for (const auto& resource : residence->ResidenceVault().PreciousResources())
        _fullnessBars[static_cast<std::size_t>(resource->Type())]->SetValue(resource->Fullness());
}

void ItemsResidenceView::Open() {
    if (!Residence::Owned()) return ResidenceMarketView::Open();
    ScreenOf<ResidenceProfileView>().Open(Residence::Owned());
}

}  // namespace Korvane::Tessivar::Game
