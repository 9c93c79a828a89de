/*
 * Checks that wiping the progress removes what belongs to the player and leaves the lists of
 * things to buy, even if the game is killed halfway. One method marks every table with something
 * of the player and another counts the marks, so a full count before the wipe and zero after it
 * prove the wipe complete. The remaining tests cover the list of owned retro cars, which must
 * agree with its table through a rollback, and the different forms in which times are stored.
 */
#include "business/construction/ConstructionDataTables.h"
#include "possessions/retro_cars/SavedRetroCars.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/PlayerDataTables.h"
#include "save/Schema.h"
#include "tests/support/SaveTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar;
using namespace Korvane::Tessivar::DataBase;
using testing::ElementsAre;

namespace {

// A table and an expression that is 0 for a row the player does not own. OWNER_ID is -2 for
// nobody, so -2 + 2 gives 0, while the 1 that the test writes gives 3.
constexpr std::pair<const char*, const char*> Catalogues[] = {
    {"REAL_ESTATE_TABLE", "IS_OWNED"},   {"COLLECTIONS_TABLE", "IS_OWNED"},
    {"INSIGNIA_TABLE", "IS_OWNED"},      {"NFT_TABLE", "IS_OWNED"},
    {"ISLANDS_TABLE", "IS_OWNED"},       {"STOCKS_TABLE", "SOLD_LOTS_COUNT"},
    {"CRYPTO_TABLE", "SOLD_LOTS_COUNT"}, {"FOOTBALL_PLAYERS_TABLE", "OWNER_ID + 2"},
};

class ProgressWipeTest : public SaveTest {
public:
    /// A save in which every table has something of the player.
    void Play() {
        Open();
        Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = 5000, TICKET_BALANCE = 12, PRIMARY_CAR_ID = 3");
        Database().ExecuteCommand("UPDATE STATS_TABLE SET EARNED_ON_DIVIDEND = 40");
        for (const auto& [table, column] : Catalogues) {
            // Cuts "OWNER_ID + 2" down to the column that can be set. Where there is no space,
            // find returns npos and substr keeps the whole name.
            const std::string name = std::string(column).substr(0, std::string(column).find(' '));
            Database().ExecuteCommand("UPDATE " + std::string(table) + " SET " + name + " = 1");
        }
        for (const TableSchema& table : PlayersOwn()) {
            const std::vector<TableSchema::Column> columns = table.SplitColumns();
            // One column from the middle is enough to make a row, and the others take their
            // defaults. With two or more columns it is never the first one.
            const std::string& column = columns.at(columns.size() / 2).name;
            Database().ExecuteCommand(std::string("INSERT INTO ") + table.name + " (" + column + ") VALUES (1)");
        }
        Database().ExecuteCommand("UPDATE CLICKER_TABLE SET LEVEL = 9");
        Prefs().SetIntValue("residence_gold_bought", 4);
        // Held in memory, so a wipe that only clears tables would leave it behind.
        Game::GameData::MaxReachedBusinessesCount = 6;
    }

    /// What is left of it: the number of tables, catalogues and figures that still tell of the player.
    int Left() {
        // Each comparison yields 0 or 1, so these five lines add at most five. Both conditions on
        // the player's row share one point, so it drops as soon as either value is reset.
        int left = Database().ExecuteScalar<int>("SELECT BALANCE = 5000 AND PRIMARY_CAR_ID = 3 FROM PLAYER_TABLE") +
                   Database().ExecuteScalar<int>("SELECT EARNED_ON_DIVIDEND = 40 FROM STATS_TABLE") +
                   Database().ExecuteScalar<int>("SELECT LEVEL = 9 FROM CLICKER_TABLE") +
                   (Game::GameData::MaxReachedBusinessesCount == 6) +
                   (Prefs().GetIntValue("residence_gold_bought", 0) == 4);
        for (const auto& [table, column] : Catalogues) {
            // Adds one for the catalogue, however many of its rows are marked. The tables below
            // add all their rows instead.
            left += Database().ExecuteScalar<int>("SELECT COUNT(*) > 0 FROM " + std::string(table) + " WHERE " +
                                                  column + " <> 0");
        }
        for (const TableSchema& table : PlayersOwn())
            left += Database().ExecuteScalar<int>(std::string("SELECT COUNT(*) FROM ") + table.name);
        return left;
    }

    // Every table of the schema that is not named as an exception. A table added to the schema is
    // therefore expected to be empty after a wipe, unless it is listed here or among the
    // catalogues.
    static std::vector<TableSchema> PlayersOwn() {
        std::set<std::string> others = {"PLAYER_TABLE", "STATS_TABLE", "CLICKER_TABLE", "PREFS_TABLE"};
        for (const auto& catalogue : Catalogues)
            others.insert(catalogue.first);
        std::vector<TableSchema> tables;
        std::ranges::copy_if(AllTables(), std::back_inserter(tables),
                             [&](const TableSchema& table) { return !others.contains(table.name); });
        return tables;
    }
};

TEST_F(ProgressWipeTest, ErasesTheProgressAndKeepsTheCatalogues) {
    Play();
    const int islands = Database().ExecuteScalar<int>("SELECT COUNT(*) FROM ISLANDS_TABLE");
    constexpr int Figures = 5;
    // Shows that every mark was made: 5 figures, 8 catalogues and one row in each of the player's
    // own tables. Without this, the zero after the wipe would prove little.
    EXPECT_EQ(Left(), Figures + std::ssize(Catalogues) + std::ssize(PlayersOwn()));

    EXPECT_TRUE(Database().ClearProgress());
    EXPECT_EQ(Left(), 0);
    // The catalogues lose their marks but none of their rows.
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT COUNT(*) FROM ISLANDS_TABLE"), islands);
    EXPECT_EQ(Game::GameData::GetAllTaxesPaidDateTime(), UtcTime());

    const PlayerDataTable player = Database().Query<PlayerDataTable>("SELECT * FROM PLAYER_TABLE").at(0);
    // Tickets outlive a wipe, which is why they are not counted in Left.
    EXPECT_EQ(player.TicketBalance, 12);
    EXPECT_EQ(player.SavedTimeStamp, Clock::UtcNow());
    EXPECT_EQ(player.ExpandingSlotsStartTime, player.SavedTimeStamp);
}

// Kills the wipe before statement 0, 3, 6 and so on, until it gets through. After each kill the
// save must be either as full as before or entirely wiped.
TEST_F(ProgressWipeTest, KilledWipeErasesAllOrNothing) {
    Play();
    const int all = Left();
    Close();
    int statement = 0;
    int left = all;
    constexpr int Stride = 3;
    // The statements after the wipe make sure that one kill falls behind the commit. If the commit
    // were statement 49, the kill at 48 would come before it, and the one at 51 needs something
    // that still runs there.
    const auto wipe = [this] {
        Database().ClearProgress();
        for (int i = 0; i < Stride; ++i)
            Database().GetDatabaseVersion();
    };
    while (KilledBefore(statement, wipe, [this] { Open(); })) {
        SCOPED_TRACE(statement);
        statement += Stride;
        // The count is taken from a save that was opened anew, as a player would find it after the
        // crash.
        Open();
        left = Left();
        ASSERT_TRUE(left == all || left == 0) << left;
        Close();
    }
    EXPECT_EQ(left, 0) << "the last kill came after the commit";
    // Guards against a loop that ends early because the wipe hardly did anything.
    EXPECT_GT(statement, 50);
}

TEST_F(ProgressWipeTest, CarsAreListedOnceTheirRowIsWritten) {
    Open();
    const auto car = Game::Settings::retroCarsContainer->Cars().at(0);

    // The comma drops the result of the insertion and returns false, which rolls the transaction
    // back.
    EXPECT_FALSE(
        Database().TryRunInTransaction([&] { return Game::SavedRetroCars::AddRetroCarToDB(Database(), car), false; }));
    // The list in memory must not run ahead of the table: a car that was rolled back never appears
    // in it.
    EXPECT_TRUE(Game::SavedRetroCars::OwnedRetroCars.empty());
    Game::SavedRetroCars::AddRetroCarToDB(Database(), car);
    EXPECT_THAT(Game::SavedRetroCars::OwnedRetroCars, ElementsAre(car));
    Game::SavedRetroCars::RemoveRetroCarFromDB(Database(), car);
    EXPECT_TRUE(Game::SavedRetroCars::OwnedRetroCars.empty());
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT COUNT(*) FROM OWNED_RETRO_CARS_TABLE"), 0);
}

TEST_F(ProgressWipeTest, TimesAreKeptInTheFormOfTheirColumn) {
    Clock::SetTimeZone("Europe/Moscow");
    Open();
    // 15:00 UTC is 18:00 in Moscow, which is three hours ahead.
    const UtcTime evening(2026, 1, 5, 15);
    // The two columns differ in form: one takes milliseconds of UTC, the other ticks of local
    // time.
    Database().ExecuteCommand("UPDATE PLAYER_TABLE SET SLOTS_EXPANDING_START_TIME = ?, NO_ADS_END_TIME = ?",
                              UnixMillis(evening), LocalTicks(evening));
    EXPECT_EQ(Database().ExecuteScalar<std::int64_t>("SELECT SLOTS_EXPANDING_START_TIME FROM PLAYER_TABLE"),
              ToUnixMilliseconds(evening));
    EXPECT_EQ(Database().ExecuteScalar<std::int64_t>("SELECT NO_ADS_END_TIME FROM PLAYER_TABLE"),
              LocalTime(2026, 1, 5, 18).Ticks());

    // The save keeps its offset on a journey.
    Clock::SetTimeZone("America/Los_Angeles");
    Database().Init().Forget();
    // Los Angeles is eight hours behind UTC in January. Read with that offset, the stored 18:00
    // would become 02:00 UTC of the next day instead of 15:00.
    const PlayerDataTable player = Database().Query<PlayerDataTable>("SELECT * FROM PLAYER_TABLE").at(0);
    EXPECT_EQ(player.ExpandingSlotsStartTime, evening);
    EXPECT_EQ(player.NoAdsEndTime, evening);

    Game::BuildingCompaniesDataTable company;
    company.UniqueProject.RerollEndTime = evening;
    // The counts go into a single text column, separated by commas and in their order.
    company.UniqueProject.BuildCount = {0, 2, 1};
    Database().Insert(company);
    // A third form: ticks as in NO_ADS_END_TIME, but of UTC, so no offset is applied.
    EXPECT_EQ(
        Database().ExecuteScalar<std::int64_t>("SELECT UNIQUE_PROJECT_REROLL_END_TIME FROM BUILDING_COMPANIES_TABLE"),
        evening.Ticks());
    EXPECT_EQ(
        Database().ExecuteScalar<std::string>("SELECT UNIQUE_PROJECT_SELL_STATISTIC FROM BUILDING_COMPANIES_TABLE"),
        "0,2,1");
}

}  // namespace
