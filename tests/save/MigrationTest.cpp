/*
 * Checks that saves of older versions are upgraded without loss when they are opened. A test
 * writes an SQL dump to the save's path, lets the game open and close it, and then reads the file
 * through SQLite connections of its own. Cell maps taken before and after are compared, with a
 * table of the conversions that the steps are meant to make. The file on disk is the state that
 * everything here shares, so the game must have closed it before a dump replaces it. The last test
 * plays on with each old save instead of only reading it.
 */
#include <SQLiteCpp/SQLiteCpp.h>
#include <filesystem>

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SaveReplacement.h"
#include "save/Schema.h"
#include "tests/support/GameTest.h"
#include "tests/support/SaveTest.h"

// The dumps beside this file are the save of one player, as releases of seven versions would have written it.

using namespace Engine;
using namespace Korvane::Tessivar;
using testing::_, testing::Contains, testing::ElementsAre, testing::Not, testing::Pair, testing::UnorderedElementsAre,
    testing::UnorderedElementsAreArray;

namespace {

// Each number needs a dump of that name. The gaps matter too: a file of version 8 goes through the
// steps 9 to 12 in the same opening as the later ones.
constexpr int Versions[] = {1, 4, 8, 12, 14, 17, 20};

std::string Path() {
    return Device::DataFolder() + "/main.db";
}

// The change is appended to the dump and runs as part of the same script, so it can use the tables
// that the dump has just made. The game must not have the save open at this time.
void WriteOldSave(int version, const std::string& change = "") {
    std::filesystem::create_directories(Device::DataFolder());
    // OPEN_CREATE would open an existing file as it is, and the dump would then run on top of the
    // tables from the round before.
    DataBase::RemoveSave(Path());
    // The connection is a temporary and closes at the end of the statement, before anything else
    // opens the file.
    SQLite::Database(Path(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)
        .exec(Files::Read(PROJECT_FOLDER "/tests/save/dumps/version-" + std::to_string(version) + ".sql").value() +
              change);
}

/// The first column of each row.
std::vector<std::string> Ask(const std::string& sql) {
    // SQLiteCpp opens read-only unless told otherwise, so a missing save throws here and is not
    // created as an empty file.
    const SQLite::Database file(Path());
    std::vector<std::string> answers;
    for (SQLite::Statement query(file, sql); query.executeStep();)
        answers.push_back(query.getColumn(0).getString());
    return answers;
}

/// Every value of the file, by "TABLE ROW COLUMN".
using Cells = std::map<std::string, std::string>;
// Keys look like "STOCKS_TABLE 1 IMAGE_NAME". The rowid stands in for the row, so a row that is
// deleted and inserted again under another rowid counts as a different one.
Cells ReadCells() {
    Cells cells;
    const SQLite::Database file(Path());
    // Names that begin with sqlite belong to SQLite's own bookkeeping and are not part of the
    // player's data.
    for (const std::string& table : Ask("SELECT name FROM sqlite_master WHERE name NOT LIKE 'sqlite%'")) {
        for (SQLite::Statement rows(file, "SELECT rowid, * FROM " + table); rows.executeStep();) {
            // Column 0 is the rowid that was selected in front and already stands in the key.
            for (int i = 1; i < rows.getColumnCount(); ++i) {
                cells[table + " " + rows.getColumn(0).getString() + " " + rows.getColumnName(i)] =
                    rows.getColumn(i).getText("NULL");
            }
        }
    }
    return cells;
}

struct Change {
    /// Of the step that makes it.
    int toVersion;
    /// A cell, or all of a row that goes.
    std::string place;
    // Without a value the whole row is expected to be gone, and the place then ends in a space
    // instead of a column name.
    std::optional<std::string> value;
};

// The rowids and values fit the rows of the dumps, so a dump and this table have to be changed
// together. A new step that converts old values needs its entry here, or the comparison expects
// them unchanged.
const Change Changes[] = {
    {7, "STOCKS_TABLE 1 IMAGE_NAME", "stock_field_fork"},
    {8, "PURCHASED_CARS_TABLE 1 ", std::nullopt},
    {11, "BANKS_TABLE 1 TAX_PAID", "0.0"},
    {11, "PLAYER_TABLE 1 STOCKS_TAX_UPDATE", "1767607200000"},
    {12, "COLLECTIONS_TABLE 1 TITLE_KEY", "painting_still_life_bitten"},
    {12, "ISLANDS_TABLE 1 DESC_KEY", "island_gull_rock_desc"},
    {12, "IT_PROJECTS_TABLE 1 TITLE", "it_project_website"},
    {12, "OWNED_CARS_TABLE 1 DESIGN_TYPE", "premium"},
    {12, "OWNED_AIRCRAFTS_TABLE 1 DESIGN_TYPE", "lux"},
    {12, "OWNED_AIRCRAFTS_TABLE 1 TEAM", "no_team"},
    {13, "PLAYER_TABLE 1 BANK_CARD_ID", "0"},
    {13, "REAL_ESTATE_TABLE 1 PRICE", "2500"},
    {13, "REAL_ESTATE_TABLE 2 CITY", "Fez"},
    {13, "REAL_ESTATE_TABLE 3 IMAGE_NAME", "re_phnom_penh_flat"},
    {13, "REAL_ESTATE_TABLE 4 ", std::nullopt},
    {16, "REAL_ESTATE_TABLE 2 AVAILABLE_PURCHASE", "1"},
    {17, "ISLANDS_TABLE 1 CAN_BE_BOUGHT", "1"},
    {18, "PLAYER_TABLE 1 SLOT_ID_EXPANDING", "-1"},
    {18, "FOOTBALL_CLUBS_TABLE 1 CLUB_TYPE", "1"},
    {18, "BUILDING_COMPANIES_TABLE 1 MAX_OPENED_BUILDING_ID", "4"},
    {21, "FOOTBALL_PLAYERS_TABLE 1 CLUB_TYPE", "1"},
};

/// The cells of a file of that version, with what the later steps make of its rows.
Cells AfterTheSteps(Cells cells, int version) {
    for (const auto& [toVersion, place, value] : Changes) {
        // Keeps the space after the rowid: "REAL_ESTATE_TABLE 4 " must not match the cells of row
        // 40.
        const std::string row = place.substr(0, place.rfind(' ') + 1);
        const auto isOfRow = [&row](const auto& cell) { return cell.first.starts_with(row); };
        // A file of version 12 has the steps up to 12 behind it, so for it only entries from 13 on
        // count. An entry is also passed over when the old save has no such row, since there is
        // nothing to convert.
        if (version >= toVersion || std::ranges::none_of(cells, isOfRow)) continue;
        if (value) {
            // Also adds the cell if the old table did not have that column yet.
            cells[place] = *value;
        } else {
            std::erase_if(cells, isOfRow);
        }
    }
    return cells;
}

class MigrationTest : public SaveTest {
public:
    // Opening runs the migration, and closing lets the tests read the finished file. Where no old
    // save was written before, this leaves a new one, which two of the tests take as their
    // measure.
    void Upgrade() {
        Open();
        Close();
    }
};

TEST_F(MigrationTest, EveryValueIsKeptOrConvertedAndASecondOpeningChangesNothing) {
    Upgrade();
    // Gives one "TABLE.COLUMN" for each column. The sorting makes the order of columns irrelevant,
    // because a column added by a step stands at the end of its table.
    const std::string allColumns =
        "SELECT t.name || '.' || c.name FROM sqlite_master t, pragma_table_info(t.name) c ORDER BY 1";
    const std::vector<std::string> todaysColumns = Ask(allColumns);
    for (const int version : Versions) {
        SCOPED_TRACE(version);
        WriteOldSave(version);
        const Cells before = ReadCells();
        // With a value in every cell of the dump, no column can lose its content unnoticed.
        ASSERT_THAT(before, Not(Contains(Pair(_, "NULL"))));
        Upgrade();

        EXPECT_THAT(Ask("PRAGMA user_version"), ElementsAre(std::to_string(DataBase::CURRENT_DATABASE_VERSION)));
        EXPECT_EQ(Ask(allColumns), todaysColumns);
        const Cells after = ReadCells();
        const Cells expected = AfterTheSteps(before, version);
        // Only expected cells are looked up, so rows and columns that the steps add do not fail
        // here.
        for (const auto& [place, value] : expected)
            EXPECT_EQ(after.contains(place) ? after.at(place) : "gone", value) << place;
        // Finds what the loop above cannot: a row that should have been deleted and is still
        // there.
        for (const auto& [place, value] : before)
            EXPECT_EQ(after.contains(place), expected.contains(place)) << place;

        // The whole map is compared this time, so a step that ran again and added rows would show.
        Upgrade();
        EXPECT_TRUE(ReadCells() == after);
    }
}

TEST_F(MigrationTest, TheOldestSaveGetsEverythingThatANewOneHasOnce) {
    // Ask returns only the first column, so the columns to compare are joined into one text.
    const std::string lists[] = {
        "IMAGE_NAME || PRICE || AVAILABLE_PURCHASE || ASSOCIATED_EVENT_TYPE FROM REAL_ESTATE_TABLE",
        "NAME || CLUB_TYPE FROM FOOTBALL_PLAYERS_TABLE",
        "TITLE_KEY FROM COLLECTIONS_TABLE",
        "TITLE_KEY || CAN_BE_BOUGHT FROM ISLANDS_TABLE",
        "DESC_KEY FROM INSIGNIA_TABLE",
        "TITLE FROM NFT_TABLE",
        "TITLE FROM CRYPTO_TABLE"};
    const auto readLists = [&] {
        std::vector<std::vector<std::string>> all;
        // Sorted by the text itself, as the rowids may differ between a new and an upgraded save.
        // A row that is there twice makes the list longer.
        for (const std::string& list : lists)
            all.push_back(Ask("SELECT " + list + " ORDER BY 1"));
        return all;
    };
    // No dump has been written yet, so this makes the new save.
    Upgrade();
    const auto ofNewSave = readLists();
    WriteOldSave(1);
    Upgrade();
    EXPECT_EQ(readLists(), ofNewSave);
}

TEST_F(MigrationTest, OnlyListsWithoutARowAreFilled) {
    WriteOldSave(8);
    Upgrade();
    // One answer for each club type: 1 if it has more than 11 players. The lowest type stays at 11
    // or fewer and is not topped up, while the other four are filled. A type with no players would
    // be missing from the answers altogether.
    EXPECT_THAT(Ask("SELECT COUNT(*) > 11 FROM FOOTBALL_PLAYERS_TABLE GROUP BY CLUB_TYPE ORDER BY CLUB_TYPE"),
                ElementsAre("0", "1", "1", "1", "1"));
    // A type that is left with a single row drops out through HAVING.
    EXPECT_THAT(Ask("SELECT TYPE FROM COLLECTIONS_TABLE GROUP BY TYPE HAVING COUNT(*) > 1"),
                UnorderedElementsAre("unique_item", "coin", "jewelry", "stamp"));

    WriteOldSave(17);
    Upgrade();
    EXPECT_THAT(Ask("SELECT DISTINCT AVAILABLE_PURCHASE FROM REAL_ESTATE_TABLE WHERE ID > 3"), ElementsAre("1"));
}

TEST_F(MigrationTest, ANegativeTaxOfABankIsCleared) {
    WriteOldSave(14, "UPDATE BANKS_TABLE SET TAX_TO_PAY = -5;");
    const std::vector<std::string> lastPayment = Ask("SELECT LAST_TAX_UPDATE FROM BANKS_TABLE");
    Upgrade();
    EXPECT_THAT(Ask("SELECT TAX_TO_PAY FROM BANKS_TABLE"), ElementsAre("0.0"));
    // The answers are texts and compare character by character, which agrees with the order of the
    // numbers as long as both have equally many digits.
    EXPECT_GT(Ask("SELECT LAST_TAX_UPDATE FROM BANKS_TABLE"), lastPayment);
}

TEST_F(MigrationTest, AnOldSaveThatIsAlsoMendedIsUpgradedOnce) {
    // Copies the row of the table into itself, which makes the two rows that the first message is
    // about.
    WriteOldSave(8, "INSERT INTO CLICKER_TABLE SELECT * FROM CLICKER_TABLE;");
    ExpectLog("CLICKER_TABLE has more than one row");
    ExpectLog("The save was damaged and is mended");
    Upgrade();
    // If the list were filled both by the mending and by the steps, names would repeat and the
    // plain count would exceed the distinct one.
    EXPECT_EQ(Ask("SELECT COUNT(*) FROM FOOTBALL_PLAYERS_TABLE"),
              Ask("SELECT COUNT(DISTINCT NAME) FROM FOOTBALL_PLAYERS_TABLE"));
}

TEST_F(MigrationTest, AFailedOrKilledMigrationChangesNothing) {
    WriteOldSave(4);
    const Cells before = ReadCells();
    // The dump is written only once, so each round starts from what the killed one before it left.
    // The assertion also demands that the migration is still running at statement 1200.
    for (const int statement : {3, 40, 400, 1200}) {
        ASSERT_TRUE(KilledBefore(statement, [this] { Open(); }));
        // Only a writer can undo what the killed one left.
        EXPECT_EQ(DataBase::Connection(Path()).Read<int>("PRAGMA user_version"), 4);
        EXPECT_TRUE(ReadCells() == before) << statement;
    }
}

using OldSaveTest = GameTest;

TEST_F(OldSaveTest, TheGameGoesOnWithEverythingInIt) {
    for (const int version : Versions) {
        SCOPED_TRACE(version);
        // The running game holds the save open, and it has to let go before the file is replaced.
        Database().CloseConnection();
        WriteOldSave(version);
        std::vector<std::string> titles;
        for (const auto& [place, value] : ReadCells()) {
            // The space before TITLE keeps out columns whose names merely end in that word.
            if (place.ends_with(" TITLE") && value.starts_with("Ada's ")) titles.push_back(value);
        }

        KillAndReopen();
        Wait(20);
        // The first start had to take the old file, this one has to read the save as the game has
        // since left it, after an hour away.
        Reopen(TimeSpan::FromHours(1));
        const auto& economy = *Korvane::Tessivar::Game::BalanceCounter::Instance;
        std::vector<std::string> names;
        for (const auto& business : economy.GetBusinessList())
            names.push_back(business->GetName());
        EXPECT_THAT(names, UnorderedElementsAreArray(titles));
        EXPECT_GT(economy.Balance, 1'234'567.89);
        // The saves of versions 17 and 20 must come in with seven tickets, the five older ones
        // with none.
        EXPECT_EQ(economy.TicketsBalance, version >= 17 ? 7 : 0);
    }
}

}  // namespace
