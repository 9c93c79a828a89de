/*
 * Rebuilds the player's businesses from the save file. `Read` lets each kind append its own to one
 * shared list, and `Add` guards every single build, so one bad row costs one business and not the
 * whole load.
 */
#include "business/framework/SavedBusinesses.h"

#include <stdexcept>

#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "engine/base/Log.h"

namespace Korvane::Tessivar::Game {

SavedBusinesses::List SavedBusinesses::Read(DataBase::DatabaseService& database) {
    using enum BusinessType;
    constexpr BusinessType Order[] = {Shop,          Factory,     Taxi,           Transportation, Construction,
                                      Bank,          OilGas,      CarDealership,  ITCompany,      SportClub,
                                      ClothingBrand, SpaceAgency, HoldingCompany, HotelIndustry,  BlockchainPlatform,
                                      Airlines};
    // Compares the count only: a new type left out of the list stops the build, but one entered
    // twice in place of another does not.
    static_assert(std::size(Order) == BusinessTypeCount);
    List businesses;
    for (const BusinessType type : Order)
        BusinessKind::Get(type).load(database, businesses);
    return businesses;
}

void SavedBusinesses::Add(List& businesses, int id, const std::function<std::shared_ptr<IBusiness>()>& build) {
    try {
        // `build` finishes before the list is touched, so a throw leaves no empty entry behind.
        businesses.push_back(build());
    } catch (const std::exception& error) {
        Log::Error("The business of row " + std::to_string(id) + " was left in the save file: " + error.what());
    }
}

}  // namespace Korvane::Tessivar::Game
