/*
 * Lists the cars that a fleet owns, narrowed by category and sorted by mileage or category.
 * ChooseCars keeps the garage in _garage and fills _fleetCars with pointers into it, so the two
 * must be replaced together. A switched pill or sort button goes through StartOver, whereas
 * SetupView chooses again only when the row holds another garage object.
 */
#include "business/fleet/screens/FleetGarageView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {
namespace {

class FleetCarItem : public View {
public:
    void ConfigureCell(const FleetCar& car, const CarCategoryInfo& category, int index) {
        const CarModel& model = *car.Model;
        // The share of its life that the car has used: 45000 of 60000 gives 0.75. A model without
        // a resource counts as fully worn, which also avoids a division by zero.
        const double wear = model.Resource > 0 ? car.CurrentResource / model.Resource : 1;
        // Shown on every cell but the first of the list.
        _above->SetActive(index > 0);
        _photo->GetBox().SetKind(category.Tint);
        _picture->SetPicture(PictureOf(model));
        _name->SetText(model.Name);
        _category->SetKey(category.Name);
        _income->SetText("+ " + StringFormatter::GetCurrencyFormatString(category.Profit));
        _resource->SetKey("mileage_out_of", {StringFormatter::FormatNumber(car.CurrentResource),
                                             StringFormatter::FormatNumber(model.Resource)});
        _wear->SetValue(wear);
        // The limit itself already warns: 0.89 is still "kind", 0.9 is "warning".
        _wear->SetColour(wear < NearlyWorn ? "kind" : "warning");
    }

    void Bind(Binder& find) override {
        find("above", _above);
        find("photo", _photo);
        find("picture", _picture);
        find("name", _name);
        find("category", _category);
        find("income", _income);
        find("resource", _resource);
        find("wear", _wear);
    }

private:
    static constexpr double NearlyWorn = 0.9;

    SceneObject* _above = nullptr;
    SceneObject* _photo = nullptr;
    Image* _picture = nullptr;
    Label* _name = nullptr;
    Label* _category = nullptr;
    Label* _income = nullptr;
    Label* _resource = nullptr;
    ProgressBar* _wear = nullptr;
};

}  // namespace

REGISTER_COMPONENT(FleetCarItem);
REGISTER_COMPONENT(FleetGarageView);

void FleetGarageView::Bind(Binder& find) {
    FleetListScreen::Bind(find);
    find("sortTypes", _sortTypes);
    find("empty", _empty);
    find("emptyTitle", _emptyTitle);
    find("emptyHint", _emptyHint);
    _sortTypes->Changed().Subscribe(this, &FleetGarageView::ChangeOrder);
}

void FleetGarageView::OnShown() {
    // The order must be set before the base runs, because its OnShown leads to ChooseCars, which
    // reads the selection. Selecting silently leaves that as the one place where the cars are
    // chosen.
    _sortTypes->SelectSilently(static_cast<int>(Order::MostDriven));
    FleetListScreen::OnShown();
}

void FleetGarageView::SetupView() {
    FleetListScreen::SetupView();
    // Thousands of cars are not sorted again with every second and every change of the balance.
    if (_garage == Fleet()->Row().Cars) return;
    ChooseCars();
    // Unlike StartOver, this does not ask the list to go back to the first car, since the player
    // may be reading further down.
    Cars().Reload();
}

void FleetGarageView::ChooseCars() {
    // Holding the garage keeps the cars alive that _fleetCars points to. It also keeps the address
    // in use, so the comparison in SetupView cannot take a new garage for the old one.
    _garage = Fleet()->Row().Cars;
    _fleetCars.clear();
    for (const FleetCar& car : *_garage)
        _fleetCars.push_back(&car);
    const auto category = [](const FleetCar* car) { return car->Model->Category; };
    Filter().Apply(_fleetCars, category);
    // The sorts are stable and keep the earlier order among equals: by category, lowest first,
    // when a filter is on, and otherwise as in the garage.
    switch (static_cast<Order>(_sortTypes->Selected())) {
        case Order::MostDriven:
            std::ranges::stable_sort(_fleetCars, std::greater(), &FleetCar::CurrentResource);
            break;
        case Order::LeastDriven:
            std::ranges::stable_sort(_fleetCars, std::less(), &FleetCar::CurrentResource);
            break;
        case Order::HighestCategory:
            std::ranges::stable_sort(_fleetCars, std::greater(), category);
            break;
        case Order::LowestCategory:
            std::ranges::stable_sort(_fleetCars, std::less(), category);
            break;
    }
    _empty->SetActive(_fleetCars.empty());
    // Asks the whole garage, not the filtered list, to tell a fleet without cars from a filter
    // that matches none.
    _emptyTitle->SetKey(_garage->empty() ? "garage_is_empty" : "no_cars_of_class");
    _emptyHint->SetKey(_garage->empty() ? "garage_is_empty_hint" : "no_cars_of_class_hint");
}

void FleetGarageView::SetCell(SceneObject& cell, int index) {
    // The index counts the filtered and sorted cars, not those of the garage.
    const FleetCar& car = CarAt(index);
    cell.Get<FleetCarItem>()->ConfigureCell(car, Fleet()->Values().CategoryOf(*car.Model), index);
}

}  // namespace Korvane::Tessivar::Game
