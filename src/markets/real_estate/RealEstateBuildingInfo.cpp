#include "markets/real_estate/RealEstateBuildingInfo.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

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
        if (building.ImageName.empty()) building.ImageName = building.buildingImage;
        if (building.ImageName != building.buildingImage) {
            report.Add(place.Member("ImageName"), "must be the name of the picture");
        }
    });
}

void Describe(Fields<RealEstatevaluesContainer>& fields) {
    fields("Items", &RealEstatevaluesContainer::Items).Required();
    fields.Check([](RealEstatevaluesContainer& buildings, const Place& place, ConfigReport& report) {
        constexpr std::size_t First = RealEstatevaluesContainer::BundlePosition;
        constexpr std::size_t End =
            RealEstatevaluesContainer::FirstNewYearPosition + RealEstatevaluesContainer::NewYearCount;
        if (buildings.Items.size() < End) {
            return report.Add(place, "must hold at least " + std::to_string(End) + " buildings");
        }
        for (std::size_t i = 0; i < buildings.Items.size(); ++i) {
            const RealEstateBuildingInfo& building = *buildings.Items[i];
            const std::string name = "Items[" + std::to_string(i) + "]";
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

const ConfigFile<RealEstatevaluesContainer> Settings::RealEstateBuildingsContainer("RealEstateBuildingsContainer");

}  // namespace Korvane::Tessivar::Game
