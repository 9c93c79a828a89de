/*
 * Fills the vehicle shops and the lists of owned vehicles. Redraw fetches the exhibits afresh,
 * sorts them by price and hands them to the list, while an owned list with nothing in it offers
 * the way to its shop instead of the sorting.
 */
#include "possessions/vehicles/VehicleWindows.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarsShopWindow);
REGISTER_COMPONENT(AircraftShopWindow);
REGISTER_COMPONENT(YachtShopWindow);
REGISTER_COMPONENT(GarageWindow);
REGISTER_COMPONENT(HangarWindow);
REGISTER_COMPONENT(HarborWindow);

void CarsShopWindow::MarkSeen(NotifierContainer& badges) {
    if (badges.GetCarsNotifyInfo().ShouldNotify) badges.SetSeenCarStatus();
}

void CarsShopWindow::Redraw() {
    Exhibits cars = CheapestFirst(Catalogues::CarsForSale());
    // Numbers the cars after sorting, so 1 is the cheapest; the number replaces the detail text.
    if (CheatsConfig::ItemsNumeration) {
        int number = 0;
        for (Exhibit& car : cars)
            car.detail = std::to_string(++number);
    }
    _vehicles->Show(std::move(cars));
}

void AircraftShopWindow::MarkSeen(NotifierContainer& badges) {
    if (badges.GetAircraftNotifyInfo().ShouldNotify) badges.SetSeenAircraftStatus();
}

void YachtShopWindow::MarkSeen(NotifierContainer& badges) {
    if (badges.GetYachtsNotifyInfo().ShouldNotify) badges.SetSeenYachtStatus();
}

void OwnedVehiclesWindow::Bind(Binder& find) {
    find("sortType", _sortType);
    find("vehicles", _vehicles);
    find("vehicles/empty", _empty);
    find.OnClick("vehicles/openShop", this, &OwnedVehiclesWindow::OpenShop);
}

void OwnedVehiclesWindow::Follow() {
    CatalogueView::Follow();
    WhileShown(_sortType->Changed(), &OwnedVehiclesWindow::Sort);
}

void OwnedVehiclesWindow::Redraw() {
    PricedExhibits owned = _owned();
    // The two checks for emptiness come before the list is moved into the sorting below.
    _empty->SetActive(owned.empty());
    _sortType->Object().SetActive(!owned.empty());
    // The first toggle means dearest first, which is why OnShown selects 0.
    _vehicles->Show(_sortType->Selected() == 0 ? DearestFirst(std::move(owned)) : CheapestFirst(std::move(owned)));
}

void OwnedVehiclesWindow::Sort() {
    Redraw();
    // In a new order the old scroll position would point at unrelated vehicles.
    _vehicles->ScrollToTop();
}

void OwnedVehiclesWindow::OpenShop() {
    ScreenManager::Instance->Open(_shop);
}

}  // namespace Korvane::Tessivar::Game
