/*
 * Sells aircraft: a list with one card for each size, and a panel that asks how many. Choosing a
 * card opens the panel through GetNewAircraft, whose callbacks ask the airline for the room left
 * and make the purchase. The cards are drawn again when the panel closes, because the highlighted
 * one depends on it.
 */
#include "business/airline/screens/AirlinesAircraftShopView.h"

#include "business/framework/BusinessAdverts.h"
#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(AirlinesAircraftShopView);

namespace {

Merchandise GoodsOf(const AirlinesAirplane& airplane) {
    return {.name = airplane.Name,
            .caption = Localize(AirlinesExtra::GetAirplaneSizeKey(airplane.Type)),
            .picture = airplane.ImageName,
            .colour = "business.Airlines",
            .price = airplane.Price};
}

}  // namespace

void AirlinesAircraftShopView::Bind(Binder& find) {
    AirlinesScreen::Bind(find);
    find("airplanes", _airplanes);
    find("panel", _panel);
}

void AirlinesAircraftShopView::Open(std::shared_ptr<AirlinesBusiness> airline, AirplaneType type, int amount) {
    // Must come first, as GetNewAircraft reads the airline that this sets.
    Open(std::move(airline));
    GetNewAircraft(Settings::AirplanesListValuesContainer->Of(type), amount);
}

void AirlinesAircraftShopView::OnShown() {
    _airplanes->SetSource(*this);
}

void AirlinesAircraftShopView::Follow() {
    AirlinesScreen::Follow();
    RedrawOn(_panel->OnClosed);
}

void AirlinesAircraftShopView::SetupView() {
    for (int i = 0; i < GetItemCount(); ++i)
        _airplanes->ReloadItem(i);
}

void AirlinesAircraftShopView::SetCell(SceneObject& cell, int index) {
    // The cell's index is taken as the size, which works because the list has one cell for each
    // enum value.
    const AirlinesAirplane& airplane = Settings::AirplanesListValuesContainer->Of(static_cast<AirplaneType>(index));
    const int unused = Airline()->GetUnusedAircraftCount(airplane.Type);
    std::function<void()> choose;
    // Left empty when the balance is below the price; a balance equal to it is enough. The
    // reference stays good because the aircraft belongs to the settings.
    if (airplane.Price <= BalanceCounter::Instance->Balance) choose = [this, &airplane] { GetNewAircraft(airplane); };
    // The chosen size is kept after the panel closes, so the panel must be open as well for the
    // card to be highlighted.
    cell.Get<CatalogueCard>()->Show(GoodsOf(airplane), Localize("airlines_unused_count", unused),
                                    _panel->IsOpen() && _selectedAircraft == airplane.Type, std::move(choose));
}

void AirlinesAircraftShopView::GetNewAircraft(const AirlinesAirplane& airplane, int wanted) {
    const auto airline = Airline();
    const AirplaneType type = airplane.Type;
    _selectedAircraft = type;
    // The callbacks hold their own copies of the airline pointer and the size, so they keep the
    // airline alive and follow its current numbers when called.
    _panel->Open({.goods = GoodsOf(airplane),
                  .room = [=] { return AirlinesBusiness::MostAircraft - airline->GetAircraftsAmount(type); },
                  .buy =
                      [=](int amount) {
                          // A failed purchase returns before any advert. Buying 14 shows none,
                          // while 15 asks for one.
                          if (!airline->AddAircrafts(type, amount)) return false;
                          if (amount > MostWithoutAdvert)
                              BusinessAdverts::ShowInterstitial("InterstitialBusAirBuyPlanes");
                          return true;
                      }},
                 wanted);
    MarkChanged();
}

}  // namespace Korvane::Tessivar::Game
