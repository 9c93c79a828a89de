/*
 * Looks a retro car up by its id, one after the other, and gives null when no car has it.
 */
#include "possessions/RetroCarInfo.h"

#include <algorithm>

namespace Korvane::Tessivar::Game {

std::shared_ptr<RetroCarInfo> RetroCarsValuesContainer::GetCarByID(int id) const {
    const auto found =
        std::find_if(_retroCars.begin(), _retroCars.end(), [&](const auto& car) { return car->ID() == id; });
    return found == _retroCars.end() ? nullptr : *found;
}

}  // namespace Korvane::Tessivar::Game
