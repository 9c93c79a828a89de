/*
 * Keeps the insignias of the save in memory beside their rows in INSIGNIA_TABLE. The registered
 * feature supplies the steps for seeding, loading, releasing and wiping, and loading joins each
 * row to its catalogue entry by name. Changes are written to the row first and reach the record
 * after the commit, so a failed write leaves the record as it was.
 */
#include "possessions/insignias/SavedInsignias.h"

#include "core/config/RecordSearch.h"
#include "possessions/OwnedFlag.h"
#include "possessions/PossessionDataTables.h"
#include "save/Connection.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddInsigniaToDB(Connection& connection) {
    // A single row is enough to skip the seeding, so the catalogue is written only into an empty
    // table.
    if (connection.Finds("SELECT 1 FROM INSIGNIA_TABLE")) return;
    const Records<InsigniaInfo> insignias = Settings::insigniaContainer->GetItemsList();
    NumberFromOne(insignias);
    for (const auto& insignia : insignias) {
        // Ownership and slot are literals, so a new row starts unowned and in no slot. The
        // placeholders skip these two columns: the sixth argument, ConditionsID, goes to DESC_KEY.
        connection.Run(
            "INSERT INTO INSIGNIA_TABLE (CODE, TITLE, DESC_RU, DESC_EN, IMAGE_NAME, IS_OWNED, SLOT, DESC_KEY) "
            "VALUES (?, ?, ?, ?, ?, 0, -1, ?)",
            insignia->Code, insignia->Name, insignia->ConditionsRu, insignia->ConditionsEn, insignia->Image,
            insignia->ConditionsID);
    }
}

std::shared_ptr<InsigniaInfo> BuildInsignia(const InsigniaDataTable& row) {
    auto insignia = std::make_shared<InsigniaInfo>();
    insignia->Id = row.Id;
    insignia->Code = row.Code;
    insignia->Name = row.Title;
    insignia->ConditionsID = row.DescKey;
    insignia->ConditionsRu = row.DescRu;
    insignia->ConditionsEn = row.DescEn;
    insignia->IsOwned = row.IsOwned;
    // A slot counts only when the insignia is owned and the number is 0 to 2. A saved 3, or slot 1
    // on an unowned insignia, leaves Slot at NoSlot.
    if (row.IsOwned && row.Slot >= 0 && row.Slot < InsigniaInfo::SlotCount) insignia->Slot = row.Slot;
    // The picture comes from the catalogue and not from the row; a title that the catalogue lacks
    // leaves it empty.
    if (const auto entry = FindRecord(Settings::insigniaContainer->Items, &InsigniaInfo::Name, row.Title))
        insignia->Image = entry->Image;
    return insignia;
}

void Load(DatabaseService& database) {
    SavedInsignias::Insignias =
        BuildEach(database.Query<InsigniaDataTable>("SELECT * FROM INSIGNIA_TABLE ORDER BY ID"), BuildInsignia);
}

bool SetSlot(DatabaseService& database, const std::shared_ptr<InsigniaInfo>& insignia, int slot) {
    // Exactly one row must change. Any other count is a failure, which Place returns from its
    // transaction.
    if (database.ExecuteCommand("UPDATE INSIGNIA_TABLE SET SLOT = ? WHERE ID = ?", slot, insignia->Id) != 1)
        return false;
    // The lambda runs only after the commit, so it holds its own copies of the pointer and the
    // slot.
    database.AfterCommit([insignia, slot] { insignia->Slot = slot; });
    return true;
}

void Release() {
    SavedInsignias::Insignias.clear();
}

void ClearInsignias(DatabaseService& database) {
    database.ExecuteCommand("UPDATE INSIGNIA_TABLE SET IS_OWNED = 0, SLOT = -1");
}

const SavedFeature::Registered saved({.name = "insignias",
                                      .keptTables = {"INSIGNIA_TABLE"},
                                      .keyColumn = "IMAGE_NAME",
                                      .seed = AddInsigniaToDB,
                                      .load = Load,
                                      .release = Release,
                                      .wipe = ClearInsignias});

}  // namespace

bool SavedInsignias::SetOwned(DatabaseService& database, const std::shared_ptr<InsigniaInfo>& insignia) {
    return Holds(Insignias, insignia) &&
           SaveOwnedFlag<InsigniaDataTable>(database, insignia, &InsigniaInfo::IsOwned, true);
}

bool SavedInsignias::Place(DatabaseService& database, const std::shared_ptr<InsigniaInfo>& insignia, int slot) {
    // Clearing the slot and filling it share one transaction, so a failure in either undoes both.
    // To place an insignia in slot 1, whichever record has Slot 1 is written as -1 first, then the
    // given one as 1.
    return Holds(Insignias, insignia) && database.TryRunInTransaction([&] {
        for (const auto& other : Insignias) {
            // With NoSlot nothing is in the way; without this test every insignia that has no slot
            // would match and be written again.
            const bool isInTheWay = slot != InsigniaInfo::NoSlot && other->Slot == slot;
            if (isInTheWay && !SetSlot(database, other, InsigniaInfo::NoSlot)) return false;
        }
        return SetSlot(database, insignia, slot);
    });
}

}  // namespace Korvane::Tessivar::Game
