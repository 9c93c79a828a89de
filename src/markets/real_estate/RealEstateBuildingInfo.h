#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/AssociatedEventType.h"
#include "core/config/Catalogue.h"
#include "markets/real_estate/RealEstateUpgrade.h"

namespace Korvane::Tessivar::Game {

/// A building: an entry of the catalogue, or one of the market's rows, owned or for sale.
class RealEstateBuildingInfo {
public:
    RealEstateBuildingInfo() = default;
    RealEstateBuildingInfo(std::string city, std::string country, double price, std::string image, int type,
                           bool available)
        : BuildingCity(std::move(city)),
          BuildingCountry(std::move(country)),
          buildingPrice(price),
          buildingType(type),
          buildingImage(std::move(image)),
          AvailableForPurchase(available) {}

    /// -1 until the building has a row.
    int Id = -1;
    /// May be empty.
    std::string BuildingCity;
    std::string BuildingCountry;
    /// The purchase price without upgrades.
    double buildingPrice = 0;
    /// Selects the five upgrades.
    int buildingType = 0;
    /// Picture name, taken from the catalogue; empty for none.
    std::string buildingImage;
    /// The picture name that identifies the building in save files, bundles and rewards.
    std::string ImageName;
    bool IsOwned = false;
    /// The five upgrade slots.
    std::vector<BuildingUpgrade> options;
    /// Offered on the market while not owned.
    bool AvailableForPurchase = true;
    AssociatedEventType EventType = AssociatedEventType::Default;

    friend void Describe(Fields<RealEstateBuildingInfo>& fields);
};

/// The building catalogue. The save file is seeded by position: one entry belongs to a store bundle, five to the New
/// Year.
class RealEstatevaluesContainer {
public:
    static constexpr std::size_t BundlePosition = 155;
    static constexpr std::size_t FirstNewYearPosition = 156;
    static constexpr std::size_t NewYearCount = 5;

    std::vector<std::shared_ptr<RealEstateBuildingInfo>> Items;

    /// A new list of the same records, in the designer's order.
    std::vector<std::shared_ptr<RealEstateBuildingInfo>> GetItemsList() const { return Items; }

    friend void Describe(Fields<RealEstatevaluesContainer>& fields);
};

namespace Settings {
extern const ConfigFile<RealEstatevaluesContainer> RealEstateBuildingsContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
