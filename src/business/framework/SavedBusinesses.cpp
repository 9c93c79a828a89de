#include "business/framework/SavedBusinesses.h"

#include <map>
#include <stdexcept>

#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "engine/base/Log.h"

namespace Korvane::Tessivar::Game {
namespace {

std::map<BusinessType, SavedBusinesses::Reader>& Readers() {
    static std::map<BusinessType, SavedBusinesses::Reader> readers;
    return readers;
}

}  // namespace

SavedBusinesses::Kind::Kind(BusinessType type, Reader reader) {
    Readers().insert_or_assign(type, std::move(reader));
}

SavedBusinesses::List SavedBusinesses::Read(DataBase::DatabaseService& database) {
    using enum BusinessType;
    constexpr BusinessType Order[] = {Shop,          Factory,     Taxi,           Transportation, Construction,
                                      Bank,          OilGas,      CarDealership,  ITCompany,      SportClub,
                                      ClothingBrand, SpaceAgency, HoldingCompany, HotelIndustry,  BlockchainPlatform,
                                      Airlines};
    static_assert(std::size(Order) == BusinessTypeCount);
    List businesses;
    for (const BusinessType type : Order) {
        const auto kind = BusinessKind::All().find(type);
        if (kind != BusinessKind::All().end() && kind->second.load) kind->second.load(database, businesses);
        const auto reader = Readers().find(type);
        if (reader != Readers().end()) reader->second(database, businesses);
    }
    return businesses;
}

void SavedBusinesses::Add(List& businesses, int id, const std::function<std::shared_ptr<IBusiness>()>& build) {
    try {
        businesses.push_back(build());
    } catch (const std::exception& error) {
        Log::Error("The business of row " + std::to_string(id) + " was left in the save file: " + error.what());
    }
}

}  // namespace Korvane::Tessivar::Game
