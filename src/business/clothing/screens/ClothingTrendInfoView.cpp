/*
 * Shows the picture, description and analysts' remarks of a trend, and leads on to designing a
 * collection for it. SetupView takes the texts from the catalogue data of the current collection
 * and the price limit from its offer.
 */
#include "business/clothing/screens/ClothingTrendInfoView.h"

#include "business/clothing/screens/ClothingCollectionConfiguratorView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/payment/TradeFeet.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClothingTrendInfoView);

void ClothingTrendInfoView::Bind(Binder& find) {
    ClothingCollectionScreen::Bind(find);
    find("title", _headerText);
    find("picture", _picture);
    find("descText", _descText);
    find("analyst1/text", _analystText1);
    find("analyst2/text", _analystText2);
    find("launchBlock", _launchBlock);
}

void ClothingTrendInfoView::SetupView() {
    const ClothingCollectionData& trend = Collection()->Data();
    _headerText->SetKey(trend.Name);
    _picture->SetPicture(trend.Name);
    _descText->SetKey(trend.Desc);
    _analystText1->SetKey(trend.AnalystInfo1);
    _analystText2->SetKey(trend.AnalystInfo2);
    // Nothing is paid yet, but nobody should design what he cannot launch.
    const double least = Collection()->Offer().BudgetMin;
    // The smallest budget serves as a threshold: the button carries it as its price, but the
    // action only opens the configurator. Launching is also ruled out while the brand's income is
    // suspended.
    _launchBlock->Show(StringFormatter::GetCurrencyFormatString(least, false),
                       {.price = least, .isPossible = !Brand()->IsIncomeSuspended(), .buy = [this] {
                            GoOnTo<ClothingCollectionConfiguratorView>();
                        }});
}

}  // namespace Korvane::Tessivar::Game
