#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/AssociatedEventType.h"
#include "core/config/Catalogue.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

/// A car: an entry of the catalogue, or one that the player owns.
class CarInfo {
public:
    CarInfo() = default;
    /// A car for the player's garage, of the entry's model.
    CarInfo(const CarInfo& entry, std::string_view motorType, std::string_view designType, double moneySpent);

    int Id = 0;
    /// Shown as it stands.
    std::string carName;
    double carPrice = 0;
    /// Car class, 1 and up; it sets the accent colour.
    int carType = 0;
    /// Picture name, empty for none; joins a saved car to its catalogue entry.
    std::string carImage;
    /// Shown as it stands: "DF", "BST" or "S+".
    std::string MotorType;
    /// Localisation key: "standart", "premium" or "luxe".
    std::string DesignType;
    /// What the player paid, options included.
    double MoneySpent = 0;
    /// Offered in the car shop.
    bool AvailableForPurchase = true;
    AssociatedEventType EventType = AssociatedEventType::Default;

    /// Whether the car shop offers the entry now.
    bool NeedToShow() const;
    /// With an engine and an equipment of `VehicleOptions`; nothing for any other.
    std::optional<double> PriceWith(std::string_view engineType, std::string_view equipmentType) const;
    double SellPrice() const { return MoneySpent * 67 / 100; }
    Colour GetCarColor() const;

    friend void Describe(Fields<CarInfo>& fields);
};

using CarValuesContainer = Catalogue<CarInfo>;

namespace Settings {
extern const ConfigFile<CarValuesContainer> carValuesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
