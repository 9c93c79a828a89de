/*
 * Drives the retro car market and the page of a single car. The market lists owned cars and those
 * for sale, cheapest first; the page works on the one car it was opened with, whose record must be
 * set before anything is shown.
 */
#include "possessions/retro_cars/RetroCarScreens.h"

#include "core/config/RecordSearch.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/Items.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(RetroCarsMarketView);
REGISTER_COMPONENT(RetroCarProfileView);

void RetroCarsMarketView::MarkSeen(NotifierContainer& badges) {
    if (badges.GetRetroCarsNotifyInfo().ShouldNotify) badges.SetRetroCarSeenStatus();
}

void RetroCarsMarketView::Redraw() {
    Show(CheapestFirst(Catalogues::OwnedRetroCars()), CheapestFirst(Catalogues::RetroCarsForSale()));
}

void RetroCarProfileView::Bind(Binder& find) {
    PossessionPanel::Bind(find);
    find("description", _description);
}

void RetroCarProfileView::Open(std::shared_ptr<RetroCarInfo> car) {
    // Stored before Present, because ShowPossession and the offers read the car without a null
    // check.
    _car = std::move(car);
    Present();
}

void RetroCarProfileView::OpenPrepared() {
    Open(Dearest(Settings::retroCarsContainer->Cars(), &RetroCarInfo::Price));
}

bool RetroCarProfileView::IsOwned() const {
    return Holds(Items::Instance().GetOwnedRetroCars(), _car);
}

void RetroCarProfileView::ShowPossession() {
    ShowName(Localize(_car->NameKey()));
    ShowPicture(_car->ImageName());
    _description->SetText(Localize(_car->DescriptionKey()));
    // Each action holds its own pointer to the car, so it still trades the car it was made for if
    // another is opened meanwhile.
    OfferPurchase(_car->Price(), WholeAmount(_car->Price()),
                  {[car = _car] { return Items::Instance().BuyRetroCar(car); }, "InterstitialCollectionItemBuy"});
    OfferSale(WholeAmount(_car->SellPrice()), "", {[car = _car] { return Items::Instance().SellRetroCar(car); }});
}

}  // namespace Korvane::Tessivar::Game
