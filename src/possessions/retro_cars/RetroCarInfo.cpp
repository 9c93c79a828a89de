/*
 * Describes how the retro car catalogue is read from its config file, with the checks on each
 * field, and defines the global container through which other code reaches the cars.
 */
#include "possessions/retro_cars/RetroCarInfo.h"

#include <algorithm>

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<RetroCarInfo> RetroCarsValuesContainer::GetCarByID(int id) const {
    // A linear search that hands out the shared catalogue record itself, not a copy; an unknown id
    // gives null, which callers must check.
    const auto found =
        std::find_if(_retroCars.begin(), _retroCars.end(), [&](const auto& car) { return car->ID() == id; });
    return found == _retroCars.end() ? nullptr : *found;
}

void Describe(Fields<RetroCarInfo>& fields) {
    fields("id", &RetroCarInfo::_id).Required().Unique();
    fields("nameKey", &RetroCarInfo::_nameKey).Required().Key();
    fields("descriptionKey", &RetroCarInfo::_descriptionKey).Required().Key();
    fields("price", &RetroCarInfo::_price).AboveZero();
    fields("imageName", &RetroCarInfo::imageName).Required().Unique().Picture();
    fields("availableForPurchase", &RetroCarInfo::_availableForPurchase);
    fields("eventType", &RetroCarInfo::_eventType);
}

void Describe(Fields<RetroCarsValuesContainer>& fields) {
    fields("retroCars", &RetroCarsValuesContainer::_retroCars).Required();
}

const ConfigFile<RetroCarsValuesContainer> Settings::retroCarsContainer("RetroCarsContainer");

}  // namespace Korvane::Tessivar::Game
