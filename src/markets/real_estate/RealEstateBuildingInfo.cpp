/*
 * Turns save table rows and catalogue entries into one building type, works out its worth, and
 * writes changes back. A row goes through the column list to the constructor, which attaches the
 * upgrades of its type; worth, sale price and open upgrades are computed from those slots.
 * Catalogue entries come through the field list and have no slots, so NewRow and the row
 * constructor lead from an entry to a building that can be improved.
 */
#include "markets/real_estate/RealEstateBuildingInfo.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "core/config/Fields.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "shell/texts/PlaceNames.h"

namespace Korvane::Tessivar::Game {

namespace {

/// The catalogue may have renamed the picture: a building of the same city stands in.
std::string PictureOf(const RealEstateDataTable& row) {
    // A catalogue name doubles as its picture, since the catalogue check wants the two equal. When
    // the name is gone, the first entry of the same city lends its picture, while the row keeps
    // its own ImageName.
    const RealEstateValuesContainer& catalogue = *Settings::RealEstateBuildingsContainer;
    if (catalogue.Find(row.ImageName)) return row.ImageName;
    const auto neighbour = std::ranges::find(catalogue.Items, row.City, &RealEstateBuildingInfo::BuildingCity);
    return neighbour == catalogue.Items.end() ? "" : (*neighbour)->buildingImage;
}

}  // namespace

// UpdateDBInfo repeats these names by hand in its SQL, so a rename has to be made in both places.
void Describe(DataBase::Columns<RealEstateDataTable>& columns) {
    using Row = RealEstateDataTable;
    columns.Table("REAL_ESTATE_TABLE");
    columns.Key("ID", &Row::Id);
    columns("CITY", &Row::City);
    columns("COUNTRY", &Row::Country);
    columns("PRICE", &Row::Price);
    columns("IS_OWNED", &Row::IsOwned);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TYPE", &Row::Type);
    columns("OPTION_1", &Row::Option1);
    columns("OPTION_2", &Row::Option2);
    columns("OPTION_3", &Row::Option3);
    columns("OPTION_4", &Row::Option4);
    columns("OPTION_5", &Row::Option5);
    columns("AVAILABLE_PURCHASE", &Row::AvailablePurchase);
    columns("ASSOCIATED_EVENT_TYPE", &Row::EventType);
}

RealEstateBuildingInfo::RealEstateBuildingInfo(const RealEstateDataTable& row)
    : Id(row.Id),
      BuildingCity(row.City),
      BuildingCountry(row.Country),
      buildingPrice(static_cast<double>(row.Price)),
      buildingType(row.Type),
      buildingImage(PictureOf(row)),
      ImageName(row.ImageName),
      IsOwned(row.IsOwned),
      AvailableForPurchase(row.AvailablePurchase),
      EventType(row.EventType) {
    const std::array bought{row.Option1, row.Option2, row.Option3, row.Option4, row.Option5};
    // Slots follow the order of the upgrade catalogue: the first upgrade of this type takes
    // OPTION_1, the second OPTION_2. Reordering them would move what a player has bought to other
    // upgrades. A sixth of the same type throws from at().
    for (const auto& upgrade : Settings::RealEstateUpgradesContainer->Items) {
        if (upgrade->upgradeType != buildingType) continue;
        options.emplace_back(upgrade, bought.at(options.size())).SetBasePrice(buildingPrice);
    }
    // UpdateDBInfo indexes slots 0 to 4 without a check, so fewer than five must not get past
    // here.
    if (options.size() != bought.size()) throw std::invalid_argument("no building is of this type");
    if (buildingPrice <= 0) throw std::invalid_argument("the building has no price");
}

std::string RealEstateBuildingInfo::Location(const std::string& city, const std::string& country) {
    using Localization::LocalizePlace;
    return (NamesCity(city, country) ? LocalizePlace(city) + ", " : "") + LocalizePlace(country);
}

// A base price of 1,000,000 with bought upgrades of 50,000 and 30,000 gives 1,080,000; open slots
// add nothing.
double RealEstateBuildingInfo::GetMarketValue() const {
    double upgrades = 0;
    for (const BuildingUpgrade& slot : options)
        upgrades += slot.IsOwned() ? slot.Price() : 0;
    return buildingPrice + upgrades;
}

double RealEstateBuildingInfo::SellPrice() const {
    // The float divisor keeps 88 / 100 from being cut to 0 as an integer division. A market value
    // of 1,000,000 sells for about 880,000.
    constexpr float Share = (100 - RealEstateSellTax) / 100.0F;
    return GetMarketValue() * Share;
}

// Also true for a building without slots, such as a catalogue entry.
bool RealEstateBuildingInfo::IsFullyImproved() const {
    return std::ranges::all_of(options, &BuildingUpgrade::IsOwned);
}

// In slot order, not by price; empty once all slots are bought.
std::vector<double> RealEstateBuildingInfo::OpenUpgradePrices() const {
    std::vector<double> prices;
    for (const BuildingUpgrade& slot : options) {
        if (!slot.IsOwned()) prices.push_back(slot.Price());
    }
    return prices;
}

// Ownership is not tested here. The catalogue may not mark New Year buildings for purchase, so the
// second condition is what brings them to the market.
bool RealEstateBuildingInfo::NeedToShow() const {
    return AvailableForPurchase || (EventType == AssociatedEventType::NewYear && GameData::NewYearActivated);
}

// Id, IsOwned and the options keep the row's defaults, and the price loses any fraction.
RealEstateDataTable RealEstateBuildingInfo::NewRow() const {
    return {.City = BuildingCity,
            .Country = BuildingCountry,
            .Price = static_cast<std::int64_t>(buildingPrice),
            .ImageName = ImageName,
            .Type = buildingType,
            .AvailablePurchase = AvailableForPurchase,
            .EventType = EventType};
}

// The arguments fill the question marks by position, so both lists must change together. ImageName
// is stored, not buildingImage, which may be borrowed from another building. True only when
// exactly one row was changed.
bool RealEstateBuildingInfo::UpdateDBInfo(DataBase::DatabaseService& database) const {
    return database.ExecuteCommand(
               "UPDATE REAL_ESTATE_TABLE SET CITY = ?, COUNTRY = ?, PRICE = ?, IS_OWNED = ?, IMAGE_NAME = ?, TYPE = ?, "
               "OPTION_1 = ?, OPTION_2 = ?, OPTION_3 = ?, OPTION_4 = ?, OPTION_5 = ? WHERE ID = ?",
               BuildingCity, BuildingCountry, DataBase::Money(buildingPrice), IsOwned, ImageName, buildingType,
               options[0].IsOwned(), options[1].IsOwned(), options[2].IsOwned(), options[3].IsOwned(),
               options[4].IsOwned(), Id) == 1;
}

std::shared_ptr<RealEstateBuildingInfo> RealEstateValuesContainer::Find(std::string_view imageName) const {
    const auto found = std::ranges::find(Items, imageName, &RealEstateBuildingInfo::ImageName);
    return found == Items.end() ? nullptr : *found;
}

void Describe(Fields<RealEstateBuildingInfo>& fields) {
    fields("BuildingCity", &RealEstateBuildingInfo::BuildingCity);
    fields("BuildingCountry", &RealEstateBuildingInfo::BuildingCountry).Required();
    fields("buildingPrice", &RealEstateBuildingInfo::buildingPrice).AboveZero();
    fields("buildingType", &RealEstateBuildingInfo::buildingType).Required();
    fields("buildingImage", &RealEstateBuildingInfo::buildingImage).Required().Unique().Picture();
    fields("ImageName", &RealEstateBuildingInfo::ImageName);
    fields("AvailableForPurchase", &RealEstateBuildingInfo::AvailableForPurchase);
    fields("EventType", &RealEstateBuildingInfo::EventType);
    fields.Check([](RealEstateBuildingInfo& building, const Place& place, ConfigReport& report) {
        // An entry may leave ImageName out. As pictures must be unique, names equal to them are
        // unique too, and Find has one match at most.
        if (building.ImageName.empty()) building.ImageName = building.buildingImage;
        if (building.ImageName != building.buildingImage) {
            report.Add(place.Member("ImageName"), "must be the name of the picture");
        }
    });
}

void Describe(Fields<RealEstateValuesContainer>& fields) {
    fields("Items", &RealEstateValuesContainer::Items).Required();
    fields.Check([](RealEstateValuesContainer& buildings, const Place& place, ConfigReport& report) {
        constexpr std::size_t First = RealEstateValuesContainer::BundlePosition;
        constexpr std::size_t End =
            RealEstateValuesContainer::FirstNewYearPosition + RealEstateValuesContainer::NewYearCount;
        // The bundle sits at 155 and the New Year at 156 to 160, so End is 161.
        if (buildings.Items.size() < End) {
            return report.Add(place, "must hold at least " + std::to_string(End) + " buildings");
        }
        for (std::size_t i = 0; i < buildings.Items.size(); ++i) {
            const RealEstateBuildingInfo& building = *buildings.Items[i];
            const std::string name = "Items[" + std::to_string(i) + "]";
            // Position 155 is neither of the two. Positions 0 to 154 and from 161 on may be for
            // sale but need not be.
            const bool isNewYear = i > First && i < End;
            const bool isForSale = i < First || i >= End;
            if (building.AvailableForPurchase && !isForSale) {
                report.Add(place.Member(name.c_str()), "belongs to the bundle or the New Year and may not be for sale");
            }
            if ((building.EventType == AssociatedEventType::NewYear) != isNewYear) {
                report.Add(place.Member(name.c_str()),
                           isNewYear ? "must be of the New Year" : "may not be of the New Year");
            }
        }
    });
}

const ConfigFile<RealEstateValuesContainer> Settings::RealEstateBuildingsContainer("RealEstateBuildingsContainer");

}  // namespace Korvane::Tessivar::Game
