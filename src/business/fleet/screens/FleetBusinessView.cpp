/*
 * Fills the profile screen of a fleet from its model and leads on to the catalogue and the list of
 * owned cars. Bind collects the widgets and connects the two buttons; SetupView writes the state
 * of the fleet into them. An expansion is bought through a callback that goes straight to the
 * fleet.
 */
#include "business/fleet/screens/FleetBusinessView.h"

#include "business/fleet/screens/FleetCatalogueView.h"
#include "business/fleet/screens/FleetGarageView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FleetBusinessView);

void FleetBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("garage", _garage);
    find("offers", _offerRow);
    // The ids follow the level, expand0 with its label expand0/price, then expand1 and so on, so
    // the layout needs such a pair for each entry of _offers.
    for (std::size_t level = 0; level < _offers.size(); ++level) {
        const std::string id = "expand" + std::to_string(level);
        find(id, _offers[level].button);
        find(id + "/price", _offers[level].price);
    }
    find("expansion", _expansion);
    find("expansion/name", _expansionName);
    find("buyNewCar", _buyNewCarButton);
    find("buyNewCarText", _buyNewCarText);
    find("notify", _businessNotify);
    find.OnClick("buyNewCar", this, &FleetBusinessView::OpenShop);
    find.OnClick("carFleet", this, &FleetBusinessView::OpenCarFleet);
}

void FleetBusinessView::SetupView() {
    const auto fleet = Business<FleetBusiness>();
    _garage->Show(fleet->CarsCount(), fleet->GetCapacity(),
                  [&](int index) { return PictureOf(*fleet->GetCars()[static_cast<std::size_t>(index)].Model); });

    // This row and the waiting view below follow the same flag in opposite ways: while an
    // expansion is under way, no further one is on offer.
    _offerRow->SetActive(!fleet->IsUpdating());
    for (std::size_t level = 0; level < _offers.size(); ++level) {
        const GarageExpansion& expansion = fleet->Values().Expansions[level];
        const Offer& offer = _offers[level];
        offer.button->Description().SetTranslationKey("more_places", {expansion.ExpandSize});
        offer.price->SetText(StringFormatter::GetCurrencyFormatString(expansion.Price, false));
        // The callback runs after this method has returned, so it holds the fleet by shared
        // pointer and the level by value. That level is also the index into Expansions, which
        // keeps the price shown and the expansion bought in step.
        offer.button->SetOffer(
            {.price = expansion.Price, .buy = [fleet, level] { fleet->ExpandGarage(static_cast<int>(level)); }});
    }
    _expansion->Object().SetActive(fleet->IsUpdating());
    _expansionName->SetTranslationKey("more_places", {fleet->Row().Expansion().ExpandSize});
    _expansion->Show(fleet->GetRemainingTime(), fleet->Upgrade().Progress(), RewardOffer::ToSkip(fleet->Upgrade()));

    // With no free place left, the way to the catalogue is closed.
    _buyNewCarButton->SetInteractable(fleet->FreePlaces() > 0);
    _buyNewCarText->SetKey(fleet->GetTraits().buyCars);
    _businessNotify->ShowNotifyStatus({fleet->GetNotifyInfo().ShouldNotify, 0, false});
}

void FleetBusinessView::OpenShop() {
    ScreenOf<FleetCatalogueView>().Open(Business());
}

void FleetBusinessView::OpenCarFleet() {
    ScreenOf<FleetGarageView>().Open(Business());
}

}  // namespace Korvane::Tessivar::Game
