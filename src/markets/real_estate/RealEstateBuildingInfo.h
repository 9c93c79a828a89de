#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/AssociatedEventType.h"
#include "core/config/Catalogue.h"
#include "markets/real_estate/RealEstateUpgrade.h"

namespace Korvane::Tessivar::DataBase {
class DatabaseService;
template <class Row>
class Columns;
}  // namespace Korvane::Tessivar::DataBase

namespace Korvane::Tessivar::Game {

struct RealEstateDataTable {
    int Id = 0;
    std::string City;
    std::string Country;
    std::int64_t Price = 0;
    bool IsOwned = false;
    std::string ImageName;
    int Type = 0;
    bool Option1 = false;
    bool Option2 = false;
    bool Option3 = false;
    bool Option4 = false;
    bool Option5 = false;
    bool AvailablePurchase = false;
    AssociatedEventType EventType = AssociatedEventType::Default;

    friend void Describe(DataBase::Columns<RealEstateDataTable>& columns);
};

/// A building: an entry of the catalogue, or one of the market's rows, owned or for sale.
class RealEstateBuildingInfo {
public:
    /// The hourly rent, as a share of the market value.
    // Twin in tools/simulate.py: RENT.
    static constexpr double ProfitFactor = 0.0158;
    /// In percent of the market value.
    static constexpr int RealEstateSellTax = 12;

    RealEstateBuildingInfo() = default;
    /// Throws for a row without a price, or of a type that has no upgrades.
    explicit RealEstateBuildingInfo(const RealEstateDataTable& row);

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

    /// False in the countryside, and where the city is the whole country.
    static bool NamesCity(const std::string& city, const std::string& country) {
        return !city.empty() && city != country;
    }
    /// In the player's language: "Porto, Portugal", or the country alone.
    static std::string Location(const std::string& city, const std::string& country);
    std::string GetLocation() const { return Location(BuildingCity, BuildingCountry); }
    /// The base price and the bought upgrades, which stay with the building when it is sold.
    double GetMarketValue() const;
    /// Before tax.
    double GetIncomePerHour() const { return GetMarketValue() * ProfitFactor; }
    double SellPrice() const;
    bool IsFullyImproved() const;
    /// Those of the upgrades that are not bought yet.
    std::vector<double> OpenUpgradePrices() const;
    /// The market offers it at this time of the year.
    bool NeedToShow() const;

    /// Not owned and without upgrades, as a new row.
    RealEstateDataTable NewRow() const;
    /// Leaves alone whether and when the building is offered.
    bool UpdateDBInfo(DataBase::DatabaseService& database) const;

    friend void Describe(Fields<RealEstateBuildingInfo>& fields);
};

/// The building catalogue. The save file is seeded by position: one entry belongs to a store bundle, five to the New
/// Year.
class RealEstateValuesContainer {
public:
    static constexpr std::size_t BundlePosition = 155;
    static constexpr std::size_t FirstNewYearPosition = 156;
    static constexpr std::size_t NewYearCount = 5;

    std::vector<std::shared_ptr<RealEstateBuildingInfo>> Items;

    /// Null when there is none.
    std::shared_ptr<RealEstateBuildingInfo> Find(std::string_view imageName) const;
    /// A new list of the same records, in the designer's order.
    std::vector<std::shared_ptr<RealEstateBuildingInfo>> GetItemsList() const { return Items; }

    friend void Describe(Fields<RealEstateValuesContainer>& fields);
};

namespace Settings {
extern const ConfigFile<RealEstateValuesContainer> RealEstateBuildingsContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
