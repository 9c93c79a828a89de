#pragma once

#include <string>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A vehicle that can be bought: an entry of the aircraft or yacht catalogue, and the base of the owned ones.
class TransportInfo {
public:
    virtual ~TransportInfo() = default;

    int Id = 0;
    /// Shown as it stands; joins a saved vehicle to its catalogue entry.
    std::string Name;
    double Price = 0;
    /// Picture name, empty for none.
    std::string Image;
    /// What the player paid, options included.
    double MoneySpent = 0;
    /// The shop offers the entry.
    bool AvailableForPurchase = true;

    friend void Describe(Fields<TransportInfo>& fields);
};

using TransportValuesContainer = Catalogue<TransportInfo>;

namespace Settings {
extern const ConfigFile<TransportValuesContainer> aircraftValuesContainer;
extern const ConfigFile<TransportValuesContainer> yachtValuesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
