#include "possessions/vehicles/CarInfo.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

CarInfo::CarInfo(const CarInfo& entry)
    : Id(entry.Id),
      carName(entry.carName),
      carPrice(entry.carPrice),
      carType(entry.carType),
      carImage(entry.carImage) {}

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
