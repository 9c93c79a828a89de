#pragma once

#include <memory>
#include <string>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// An upgrade of the catalogue. Each building type has exactly five; their order is that of a building's slots.
class RealEstateBuildingUpgrade {
public:
    /// Localisation key of the name.
    std::string nameId;
    /// Price in percent of the building's base price.
    int upgradePrice = 0;
    /// Picture name.
    std::string upgradeImage;
    /// The building type to which the upgrade belongs.
    int upgradeType = 0;

    /// The name in the player's language.
    std::string GetName() const;

    friend void Describe(Fields<RealEstateBuildingUpgrade>& fields);
};

using RealEstateUpgradesContainer = Catalogue<RealEstateBuildingUpgrade>;

/// One upgrade slot of one building.
class BuildingUpgrade {
public:
    BuildingUpgrade(std::shared_ptr<const RealEstateBuildingUpgrade> upgrade, bool owned)
        : _upgrade(std::move(upgrade)), isOwned(owned) {}

    const RealEstateBuildingUpgrade& Upgrade() const { return *_upgrade; }
    bool IsOwned() const { return isOwned; }
    double Price() const { return basePrice * _upgrade->upgradePrice / 100; }

    void SetOwned(bool owned) { isOwned = owned; }
    /// The base price of the building.
    void SetBasePrice(double price) { basePrice = price; }

private:
    std::shared_ptr<const RealEstateBuildingUpgrade> _upgrade;
    bool isOwned = false;
    double basePrice = 0;
};

namespace Settings {
extern const ConfigFile<Game::RealEstateUpgradesContainer> RealEstateUpgradesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
