/*
 * Supplies the rules of a car record: how a garage car is made from a catalogue entry, when the
 * shop lists an entry, what its options cost, and what a catalogue file must contain to be
 * accepted.
 */
#include "possessions/vehicles/CarInfo.h"

#include <algorithm>

#include "core/config/Fields.h"
#include "possessions/vehicles/VehicleOptions.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::Game {

// `Id` stays 0 until the car is saved. `AvailableForPurchase` and `EventType` keep their defaults
// too, so whether the model is still sold must be asked of the catalogue entry, not of this copy.
CarInfo::CarInfo(const CarInfo& entry, std::string_view motorType, std::string_view designType, double moneySpent)
    : carName(entry.carName),
      carPrice(entry.carPrice),
      carType(entry.carType),
      carImage(entry.carImage),
      MotorType(motorType),
      DesignType(designType),
      MoneySpent(moneySpent) {}

bool CarInfo::NeedToShow() const {
    return AvailableForPurchase || (EventType == AssociatedEventType::NewYear && GameData::NewYearActivated);
}

std::optional<double> CarInfo::PriceWith(std::string_view engineType, std::string_view equipmentType) const {
    using namespace VehicleOptions;
    const auto engine = std::ranges::find(Engines, engineType, &VehicleOption::key);
    const auto equipment = std::ranges::find(Equipment, equipmentType, &VehicleOption::key);
    if (engine == Engines.end() || equipment == Equipment.end()) return std::nullopt;
    // The two percentages are added before they are applied, not compounded: 10 and 20 would raise
    // the price by 30 percent, not by 32.
    return WithSurcharge(carPrice, engine->surcharge + equipment->surcharge);
}

Colour CarInfo::GetCarColor() const {
    switch (carType) {
        case 2:
            return {0x34, 0x98, 0xDB};
        case 3:
            return {0x3A, 0x6F, 0xED};
        case 4:
            return {0x71, 0x58, 0xE2};
        case 5:
            return {0xFF, 0x4D, 0x4D};
        case 6:
            return {0xFB, 0xC5, 0x31};
        case 11:
            return {0x00, 0x80, 0x55};
        // Classes without a colour of their own, such as 1 or 7, share this grey.
        default:
            return {0xBD, 0xC3, 0xC7};
    }
}

void Describe(Fields<CarInfo>& fields) {
    fields("Id", &CarInfo::Id).Required().Unique();
    fields("carName", &CarInfo::carName).Required();
    fields("carPrice", &CarInfo::carPrice).AboveZero();
    fields("carType", &CarInfo::carType).AboveZero();
    fields("carImage", &CarInfo::carImage).Required().Unique().Picture();
    fields("AvailableForPurchase", &CarInfo::AvailableForPurchase);
    fields("EventType", &CarInfo::EventType);
}

const ConfigFile<CarValuesContainer> Settings::carValuesContainer("CarValuesContainer");

}  // namespace Korvane::Tessivar::Game
