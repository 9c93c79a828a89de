/*
 * Holds what the two lists of cars have in common, and makes a sample taxi company for the
 * prepared state. Showing a screen resets the filter and then takes the same path as a switched
 * pill: StartOver chooses the cars and reloads the list.
 */
#include "business/fleet/screens/FleetScreens.h"

#include "business/fleet/TaxiBusiness.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<IBusiness> MakePreparedFleet() {
    TaxiTransportationDataTable row = TaxiBusiness::NewRow(0);
    row.Title = "Marigold Cabs of the Old Harbour";
    row.Capacity = 1440;
    const Records<CarModel>& models = row.Values().Cars;
    FleetCars cars(1080);
    for (std::size_t i = 0; i < cars.size(); ++i) {
        // Deals the models out in even blocks: with 12 models, cars 0 to 89 get the first and car
        // 90 the second.
        cars[i].Model = models[i * models.size() / cars.size()];
        // Scatters the wear between 0 and 99 percent: car 1 has used 37 percent, car 3 has used
        // 11.
        cars[i].CurrentResource = cars[i].Model->Resource * static_cast<double>(i * 37 % 100) / 100;
    }
    row.SetCars(std::move(cars));
    return std::make_shared<TaxiBusiness>(std::move(row));
}

std::string PictureOf(const CarModel& car) {
    return car.Image.empty() ? "icon_car" : car.Image;
}

void FleetListScreen::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("places", _places);
    find("filter", _filter);
    find("cars", _cars);
    _filter->OnChanged.Subscribe(this, &FleetListScreen::StartOver);
    _cars->SetSource(*this);
}

void FleetListScreen::OnShown() {
    _filter->Reset(Fleet()->Values().Categories);
    StartOver();
}

void FleetListScreen::StartOver() {
    ChooseCars();
    _cars->Reload(true);
}

void FleetListScreen::SetupView() {
    _places->SetTranslationKey("slash_template", {Fleet()->CarsCount(), Fleet()->GetCapacity()});
}

}  // namespace Korvane::Tessivar::Game
