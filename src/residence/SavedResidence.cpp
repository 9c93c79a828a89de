// The residence and its rewards in the save file.
#include "core/PrefsService.h"
#include "residence/Residence.h"
#include "residence/ResidenceRewards.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

/// Nothing but its position tells which resource a row holds, so one that cannot be read keeps its place.
PreciousResource::Row ReadResource(DatabaseService& database, const ResourceInfo& info) {
    const int id = database.ExecuteScalar<int>("SELECT ID FROM RESIDENCE_RESOURCE_TABLE ORDER BY ID LIMIT 1 OFFSET ?",
                                               static_cast<int>(info.Type));
    const auto rows = SavedRow<PreciousResource::Row>::Read("ID = ?", id);
    if (!rows.empty()) return rows.front();
    PreciousResource::Row fresh = PreciousResource::NewRow(info);
    fresh.Id = id;
    return fresh;
}

void ReadResidenceFromDB(DatabaseService& database) {
    const auto rows = SavedRow<Residence::Row>::Read();
    if (rows.empty()) return;
    std::vector<PreciousResource::Row> resources;
    for (const ResourceInfo& info : Settings::ResidenceContainer->ResourcesInfo)
        resources.push_back(ReadResource(database, info));
    Residence::Load(rows.front(), std::move(resources));
}

void ClearResidence(DatabaseService&) {
    ResidenceRewards::Reset();
    for (const auto& [type, name] : EnumNames(ResourceType{}))
        Prefs().SetIntValue(PreciousResource::TaskNumberKey(type), 0);
}

const SavedFeature::Registered saved(
    {.name = "residence", .load = ReadResidenceFromDB, .release = Residence::Release, .wipe = ClearResidence});

}  // namespace

}  // namespace Korvane::Tessivar::Game
