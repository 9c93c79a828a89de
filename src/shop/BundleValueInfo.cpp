/*
 * Binds the bundle catalogue to its configuration file and checks it in two steps. The container's
 * own check makes each Id agree with its place in the list, which BundleInfo relies on to find a
 * bundle by index. CheckGrants then compares the granted names with the catalogues of the
 * possessions. Both checks add their findings to the report and leave the data unchanged.
 */
#include "shop/BundleValueInfo.h"

#include "core/config/Fields.h"
#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "possessions/islands/IslandInfo.h"
#include "possessions/vehicles/CarInfo.h"
#include "possessions/vehicles/TransportInfo.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<BundleValueInfo>& fields) {
    fields("Id", &BundleValueInfo::Id).Required();
    fields("NameId", &BundleValueInfo::NameId).Required().Key();
    fields("type", &BundleValueInfo::type);
    fields("carIDs", &BundleValueInfo::carIDs);
    fields("aircraftIDs", &BundleValueInfo::aircraftIDs);
    fields("yachtIDs", &BundleValueInfo::yachtIDs);
    fields("realEstateIDs", &BundleValueInfo::realEstateIDs);
    fields("islandIDs", &BundleValueInfo::islandIDs);
}

void Describe(Fields<BundleValuesContainer>& fields) {
    fields("Items", &BundleValuesContainer::Items).Required();
    fields.Check([](BundleValuesContainer& bundles, const Place& place, ConfigReport& report) {
        for (std::size_t i = 0; i < bundles.Items.size(); ++i) {
            // The third entry, at index 2, must have the Id 3; with 5 there, the report names
            // Items[2].Id and says "must be 3".
            if (bundles.Items[i]->Id == static_cast<int>(i) + 1) continue;
            const std::string name = "Items[" + std::to_string(i) + "].Id";
            report.Add(place.Member(name.c_str()), "must be " + std::to_string(i + 1));
        }
    });
}

namespace {

void CheckGrants(BundleValuesContainer& bundles, const Place& place, ConfigReport& report) {
    const auto check = [&](const std::vector<std::string>& names, const auto& items, auto member) {
        for (const std::string& name : names) {
            // A linear search by the same field that ThingsOf uses as id. If one of the two
            // changes its field, the other must follow, or names pass here and are not found
            // there.
            const bool isKnown =
                std::any_of(items.begin(), items.end(), [&](const auto& item) { return (*item).*member == name; });
            if (!isKnown) report.Add(place, "grants " + name + ", which does not exist");
        }
    };
    for (const auto& bundle : bundles.Items) {
        check(bundle->carIDs, Settings::carValuesContainer->Items, &CarInfo::carImage);
        check(bundle->aircraftIDs, Settings::aircraftValuesContainer->Items, &TransportInfo::Image);
        check(bundle->yachtIDs, Settings::yachtValuesContainer->Items, &TransportInfo::Image);
        check(bundle->realEstateIDs, Settings::RealEstateBuildingsContainer->Items, &RealEstateBuildingInfo::ImageName);
        check(bundle->islandIDs, Settings::islandsContainer->Items, &IslandInfo::NameID);
    }
}

}  // namespace

const ConfigFile<BundleValuesContainer> Settings::BundleValuesContainer("BundleValuesContainer", CheckGrants);

const BundleValueInfo& BundleInfo(int id) {
    // An id of 0 becomes the largest std::size_t after the subtraction and the cast, so at()
    // throws for it just as for a number beyond the list.
    return *Settings::BundleValuesContainer->Items.at(static_cast<std::size_t>(id - 1));
}

}  // namespace Korvane::Tessivar::Game
