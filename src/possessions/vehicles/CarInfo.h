#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/AssociatedEventType.h"
#include "core/config/Catalogue.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

/// A car: an entry of the catalogue, or one that the player owns.
class CarInfo {
public:
    CarInfo() = default;
    /// A purchase: the entry's id, name, price, class and picture. Options and money spent are the buyer's to set.
    CarInfo(const CarInfo& entry);
    CarInfo& operator=(const CarInfo&) = delete;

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
    /// A tap on the car's cell calls it.
    std::function<void(const std::shared_ptr<CarInfo>&)> OnShowInfoPressed;

    double SellPrice() const { return MoneySpent * 0.67; }
    Colour GetCarColor() const;

    friend void Describe(Fields<CarInfo>& fields);
};

using CarValuesContainer = Catalogue<CarInfo>;

namespace Settings {
extern const ConfigFile<CarValuesContainer> carValuesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
