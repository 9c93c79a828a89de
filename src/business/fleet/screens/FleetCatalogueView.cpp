/*
 * Lists the car models that a fleet can buy and sells them through a quantity panel. ChooseCars
 * fills _shopCars with the models that pass the filter, and the cells are numbered by it. Choosing
 * a card remembers its model in _selectedCar and opens the panel, whose buy callback ends in
 * AddNewCars.
 */
#include "business/fleet/screens/FleetCatalogueView.h"

#include <algorithm>
#include <cmath>

#include "business/framework/BusinessAdverts.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(FleetCatalogueView);

void FleetCatalogueView::Bind(Binder& find) {
    FleetListScreen::Bind(find);
    find("title", _title);
    find("panel", _panel);
}

void FleetCatalogueView::Follow() {
    FleetListScreen::Follow();
    RedrawOn(_panel->OnClosed);
}

void FleetCatalogueView::ChooseCars() {
    // The new filter may drop the model that the panel offers, so the panel closes before the list
    // is replaced.
    _panel->Close();
    _shopCars = Fleet()->Values().Cars;
    Filter().Apply(_shopCars, [](const auto& car) { return car->Category; });
}

void FleetCatalogueView::SetupView() {
    FleetListScreen::SetupView();
    _title->SetKey(Fleet()->GetTraits().buyCars);
    // The cards depend on the balance and on the panel, so they are set anew even when _shopCars
    // has stayed the same.
    for (int i = 0; i < GetItemCount(); ++i)
        Cars().ReloadItem(i);
}

Merchandise FleetCatalogueView::GoodsOf(const CarModel& car) const {
    const CarCategoryInfo& category = Fleet()->Values().CategoryOf(car);
    return {car.Name, Localize(category.Name), car.Image, category.Tint, car.Price};
}

void FleetCatalogueView::SetCell(SceneObject& cell, int index) {
    const std::shared_ptr<const CarModel> car = _shopCars[static_cast<std::size_t>(index)];
    Merchandise goods = GoodsOf(*car);
    const double hours = car->Resource / Fleet()->Values().CategoryOf(*car).MileagePerHour;
    // Turns the mileage into days of driving, at least one. A resource of 100000 at 50 per hour is
    // 2000 hours, or 83 days; 10 hours would round to 0 and are shown as 1.
    const int days = std::max(1, static_cast<int>(std::lround(hours / 24)));
    goods.caption += "\n" + Localize("kilometers", StringFormatter::FormatNumber(car->Resource), days);
    const std::string profit = StringFormatter::GetCurrencyFormatString(Fleet()->Values().CategoryOf(*car).Profit);
    // Stays empty for a car that the balance does not cover, so its card is given nothing to call.
    // Otherwise the callback holds the model itself, not its index, which may mean another car
    // after filtering.
    std::function<void()> choose;
    if (car->Price <= BalanceCounter::Instance->Balance) choose = [this, car] { GetNewCar(car); };
    cell.Get<CatalogueCard>()->Show(goods, Localize("gain_per_hour", profit), _panel->IsOpen() && car == _selectedCar,
                                    std::move(choose));
}

void FleetCatalogueView::GetNewCar(const std::shared_ptr<const CarModel>& car) {
    _selectedCar = car;
    _panel->Open({.goods = GoodsOf(*car),
                  .room = [this] { return Fleet()->FreePlaces(); },
                  .buy = [this](int amount) { return AddNewCars(amount); }});
    MarkChanged();
}

bool FleetCatalogueView::AddNewCars(int amount) {
    const auto fleet = Fleet();
    // A refused purchase leaves the screen open and shows no advert.
    if (!fleet->AddNewCars(_selectedCar, amount)) return false;
    if (fleet->FreePlaces() == 0) ScreenOpener::Of(*this).GetBack();
    BusinessAdverts::ShowInterstitial("InterstitialBus" + fleet->GetTraits().placementName + "CarBuy");
    return true;
}

}  // namespace Korvane::Tessivar::Game
