#include "possessions/insignias/SavedInsignias.h"

#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddInsigniaToDB(Connection& connection) {
    const Records<InsigniaInfo> insignias = Settings::insigniaContainer->GetItemsList();
    NumberFromOne(insignias);
    for (const auto& insignia : insignias) {
        connection.Run(
            "INSERT INTO INSIGNIA_TABLE (CODE, TITLE, DESC_RU, DESC_EN, IMAGE_NAME, IS_OWNED, SLOT, DESC_KEY) "
            "VALUES (?, ?, ?, ?, ?, 0, -1, ?)",
            insignia->Code, insignia->Name, insignia->ConditionsRu, insignia->ConditionsEn, insignia->Image,
            insignia->ConditionsID);
    }
}

void Release() {
    SavedInsignias::Insignias.clear();
}

void ClearInsignias(DatabaseService& database) {
    database.ExecuteCommand("UPDATE INSIGNIA_TABLE SET IS_OWNED = 0, SLOT = -1");
}

const SavedFeature::Registered saved({.name = "insignias",
                                      .keptTables = {"INSIGNIA_TABLE"},
                                      .seed = AddInsigniaToDB,
                                      .release = Release,
                                      .wipe = ClearInsignias});

}  // namespace

}  // namespace Korvane::Tessivar::Game
