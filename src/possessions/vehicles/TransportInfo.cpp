/*
 * Declares the checks for an aircraft or yacht entry in the configuration and names the two
 * catalogues that hold such entries.
 */
#include "possessions/vehicles/TransportInfo.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

// MoneySpent has no field here, since it belongs to a bought vehicle and not to a catalogue entry.
void Describe(Fields<TransportInfo>& fields) {
    fields("Id", &TransportInfo::Id).Required().Unique();
    fields("Name", &TransportInfo::Name).Required().Unique();
    fields("Price", &TransportInfo::Price).AboveZero();
    fields("Image", &TransportInfo::Image).Required().Unique().Picture();
    fields("AvailableForPurchase", &TransportInfo::AvailableForPurchase);
}

const ConfigFile<TransportValuesContainer> Settings::aircraftValuesContainer("AircraftValuesContainer");
const ConfigFile<TransportValuesContainer> Settings::yachtValuesContainer("YachtValuesContainer");

}  // namespace Korvane::Tessivar::Game
