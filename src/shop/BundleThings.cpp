/*
 * Turns the id lists of a bundle into things that a screen can show and a purchase can grant. Each
 * list is looked up in its own catalogue, and the entry found supplies the texts and the picture,
 * while the id goes into the grant call. Nothing is granted here: that happens when the caller
 * runs a thing's grant.
 */
#include "shop/BundleThings.h"

#include "core/BalanceCounter.h"
#include "core/config/RecordSearch.h"
#include "engine/base/Log.h"
#include "markets/real_estate/RealEstate.h"
#include "possessions/Items.h"

namespace Korvane::Tessivar::Game {

std::vector<BundleThing> ThingsOf(const BundleValueInfo& bundle) {
    std::vector<BundleThing> things;
    // The member pointers say which field of a catalogue entry serves as id, colour entry, name
    // and picture. As grant is a plain function pointer, the lambdas passed for it must not
    // capture anything.
    const auto add = [&](const std::vector<std::string>& ids, const auto& catalogue, auto idOf, auto entryOf,
                         auto nameOf, auto pictureOf, bool (*grant)(const std::string&), bool isIsland = false) {
        for (const std::string& id : ids) {
            if (const auto entry = FindRecord(catalogue, idOf, id)) {
                // The closure holds its own copy of the id, so it stays valid after the bundle's
                // list is gone.
                things.push_back({std::invoke(nameOf, *entry), std::invoke(entryOf, *entry),
                                  std::invoke(pictureOf, *entry), isIsland, [grant, id] { return grant(id); }});
            } else {
                Log::Error("[IAP] Bundle " + std::to_string(bundle.Id) + " names \"" + id + "\", which does not exist");
            }
        }
    };
    // The order of these calls is the order of the result.
    add(
        bundle.islandIDs, Items::Instance().GetIslandInfos(), &IslandInfo::NameID, &IslandInfo::NameID,
        &IslandInfo::GetName, &IslandInfo::Image1,
        [](const std::string& id) { return Items::Instance().GrantIsland(id); }, true);
    add(bundle.realEstateIDs, Settings::RealEstateBuildingsContainer->Items, &RealEstateBuildingInfo::ImageName,
        &RealEstateBuildingInfo::ImageName, &RealEstateBuildingInfo::GetLocation,
        &RealEstateBuildingInfo::buildingImage,
        [](const std::string& id) { return BalanceCounter::Instance->GetRealEstate().GrantImproved(id); });
    add(bundle.yachtIDs, Settings::yachtValuesContainer->Items, &TransportInfo::Image, &TransportInfo::Name,
        &TransportInfo::Name, &TransportInfo::Image,
        [](const std::string& id) { return Items::Instance().GrantYacht(id); });
    add(bundle.aircraftIDs, Settings::aircraftValuesContainer->Items, &TransportInfo::Image, &TransportInfo::Name,
        &TransportInfo::Name, &TransportInfo::Image,
        [](const std::string& id) { return Items::Instance().GrantAircraft(id); });
    add(bundle.carIDs, Settings::carValuesContainer->Items, &CarInfo::carImage, &CarInfo::carName, &CarInfo::carName,
        &CarInfo::carImage, [](const std::string& id) { return Items::Instance().GrantCar(id); });
    return things;
}

}  // namespace Korvane::Tessivar::Game
