#include "business/framework/SavedBusinesses.h"

#include <map>

#include "business/framework/IBusiness.h"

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
    List businesses;
    for (const auto& [type, reader] : Readers())
        reader(database, businesses);
    return businesses;
}

}  // namespace Korvane::Tessivar::Game
