/*
 * Draws a dealer's own cars as a list, with the choice of cars left to the derived screen through
 * `FilterCars`. `SetupView` asks for that choice anew at each drawing and turns every car into an
 * exhibit with its status, price and tap action. The service screen narrows its cars by a toggle
 * group, and a change of that goes through `ScrollToTop`, which also marks the screen for
 * redrawing.
 */
#include "business/dealer/screens/OwnedCarsViews.h"

#include "business/dealer/screens/CarInfoView.h"
#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarServiceView);
REGISTER_COMPONENT(ShowroomView);

using CarDealership::Department;
using Localization::Localize;

namespace {

/// In the order of their buttons.
enum class ServiceFilter { All, InWork, Pending };

// A running sale is looked at before a running repair, so the sale's time wins if both run. With
// neither, the car is pending.
std::string StatusOf(OwnedUsedCar& car) {
    const auto minutesOf = [](const Wait& wait) { return TimeFormatter::BegunMinutes(wait.TimeLeft()); };
    if (car.Sale().IsRunning()) return Localize("car_sold_in", minutesOf(car.Sale()));
    if (car.Repair().IsRunning()) return Localize("car_ready_in", minutesOf(car.Repair()));
    return Localize("cars_pending");
}

}  // namespace

void OwnedCarsView::Bind(Binder& find) {
    CarDealerScreen::Bind(find);
    find("cars", _list);
    find("cars/empty", _empty);
}

void OwnedCarsView::Follow() {
    CarDealerScreen::Follow();
    ScrollToTop();
}

void OwnedCarsView::ScrollToTop() {
    _list->ScrollToTop();
    MarkChanged();
}

void OwnedCarsView::SetupView() {
    Exhibits exhibits;
    for (const auto& car : FilterCars()) {
        Exhibit& exhibit = exhibits.emplace_back(ExhibitOf(car->Row()));
        exhibit.detail = StatusOf(*car);
        exhibit.price = StringFormatter::GetCurrencyFormatString(
            car->GetState() == OwnedUsedCar::State::OnSale ? car->Proceeds() : car->Row().MarketValue);
        exhibit.isMarked = car->Row().IsRepairing;
        // `car` is a reference into the list that this loop walks, so the action takes copies that
        // still hold when the tap comes.
        exhibit.open = [dealer = Dealer(), car] { ScreenOf<CarInfoView>().ShowCarInfo(dealer, car); };
    }
    _empty->SetActive(exhibits.empty());
    _list->Show(std::move(exhibits));
}

void CarServiceView::Bind(Binder& find) {
    OwnedCarsView::Bind(find);
    find("filter", _filter);
}

void CarServiceView::Follow() {
    OwnedCarsView::Follow();
    WhileShown(_filter->Changed(), &CarServiceView::ScrollToTop);
    _filter->SelectSilently(static_cast<int>(ServiceFilter::All));
}

CarDealerBusiness::Cars CarServiceView::FilterCars() const {
    const auto filter = static_cast<ServiceFilter>(_filter->Selected());
    CarDealerBusiness::Cars cars = Dealer()->CarsIn(Department::Service);
    if (filter == ServiceFilter::All) return cars;
    // For `InWork` the right side is true and cars not in repair go; for `Pending` it is false and
    // those in repair go.
    std::erase_if(cars, [=](const auto& car) { return car->Row().IsRepairing != (filter == ServiceFilter::InWork); });
    return cars;
}

CarDealerBusiness::Cars ShowroomView::FilterCars() const {
    return Dealer()->CarsIn(Department::Showroom);
}

}  // namespace Korvane::Tessivar::Game
