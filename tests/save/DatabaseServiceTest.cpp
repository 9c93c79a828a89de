#include <filesystem>
#include <fstream>

#include "business/clothing/ClothingCollectionInfo.h"
#include "business/construction/ConstructionDataTables.h"
#include "business/sport/SportClubValueContainer.h"
#include "engine/storage/Files.h"
#include "markets/coins/CryptocurrencyInfo.h"
#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "markets/stocks/StockInfo.h"
#include "possessions/ItemsContainer.h"
#include "residence/ResidenceDataTables.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/PlayerDataTables.h"
#include "save/Schema.h"
#include "tests/support/FullDisk.h"
#include "tests/support/SaveTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar;
using namespace Korvane::Tessivar::DataBase;
using testing::AllOf, testing::Each, testing::EndsWith, testing::HasSubstr, testing::UnorderedElementsAreArray;

namespace {

class DatabaseServiceTest : public SaveTest {
public:
    int Count(const std::string& rows) { return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM " + rows); }
    double Balance() { return Database().ExecuteScalar<double>("SELECT BALANCE FROM PLAYER_TABLE"); }
    void SetBalance(double balance) {
        Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = ?", Money(balance));
    }

    /// Why the file does not open; empty when it does.
    std::string OpenError() {
        try {
            Open();
            return {};
        } catch (const std::exception& error) {
            return error.what();
        }
    }
};

TEST_F(DatabaseServiceTest, NewFileHoldsTheSchemaAndTheCatalogues) {
    Open();
    EXPECT_EQ(Count("sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'"), std::ssize(AllTables()));
    EXPECT_EQ(Database().GetDatabaseVersion(), CURRENT_DATABASE_VERSION);
    EXPECT_TRUE(Game::GameData::NewPlayerStatus);

    const PlayerDataTable player = Database().Query<PlayerDataTable>("SELECT * FROM PLAYER_TABLE").at(0);
    EXPECT_THAT((std::vector{player.PrimaryCarId, player.PrimaryAircraftId, player.SlotIdExpanding}), Each(-1));
    EXPECT_EQ(player.Balance + player.TicketBalance, 0);
    EXPECT_EQ(Database().Query<ClickerDataTable>("SELECT * FROM CLICKER_TABLE").at(0).ToLevelUp, 1800);

    const auto buildings = Game::Settings::RealEstateBuildingsContainer->GetItemsList();
    const auto available = std::count_if(buildings.begin(), buildings.end(),
                                         [](const auto& building) { return building->AvailableForPurchase; });
    EXPECT_EQ(Count("REAL_ESTATE_TABLE"), available + 6);
    EXPECT_EQ(Count("REAL_ESTATE_TABLE WHERE ASSOCIATED_EVENT_TYPE = 1"), 5);
    EXPECT_EQ(Database().ExecuteScalar<std::string>("SELECT CITY FROM REAL_ESTATE_TABLE ORDER BY ID DESC"),
              buildings.at(155)->BuildingCity);
    EXPECT_EQ(Count("STOCKS_TABLE WHERE LAST_PRICES = '' AND GROWTH_POTENTIAL IS NULL AND DECLARED_PRICE > 0"),
              Game::Settings::stockValueContainer->GetStockInfoList().size());
    EXPECT_EQ(Count("CRYPTO_TABLE"), Game::Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList().size());
    const auto& hockey = Game::Settings::SportClubValueContainer->GetSportClubData(Game::SportClubType::Hockey).Players;
    EXPECT_EQ(Count("FOOTBALL_PLAYERS_TABLE WHERE CLUB_TYPE = 5 AND OWNER_ID = -2"), hockey.size());
    EXPECT_EQ(hockey.back()->Id, Count("FOOTBALL_PLAYERS_TABLE"));

    EXPECT_EQ(Database().ExecuteScalar<std::string>("SELECT TYPE FROM COLLECTIONS_TABLE WHERE ID = 1"), "painting");
    EXPECT_EQ(Database().ExecuteScalar<std::string>("SELECT TITLE_KEY FROM COLLECTIONS_TABLE ORDER BY ID DESC"),
              Game::Settings::stampsContainer->Items.back()->NameID);
    EXPECT_EQ(Game::Settings::stampsContainer->Items.front()->Id, 1);
    EXPECT_EQ(Count("NFT_TABLE WHERE PAYMENT_TYPE = 'TRB'"), Game::Settings::nftContainer2->Items.size());
    EXPECT_EQ(Count("INSIGNIA_TABLE WHERE SLOT = -1"), Game::Settings::insigniaContainer->Items.size());
    const auto island = Game::Settings::islandsContainer->Items.front();
    EXPECT_EQ(Database().ExecuteScalar<std::string>("SELECT IMAGE_NAME FROM ISLANDS_TABLE WHERE ID = 1"),
              island->Image1 + "," + island->Image2);
}

TEST_F(DatabaseServiceTest, RowClassesNameTheColumnsOfTheirTables) {
    // Three are made up by tests; the last is the answer to a query.
    const std::set<std::string_view> noRows = {"Car", "DepotRow", "VanRow", "NumberedPref"};
    // Columns that the file keeps and the game never reads.
    const std::vector<std::string> ofAssets = {"LAST_PRICE", "LAST_UPDATE_HOUR", "LAST_UPDATE_MINUTE", "IMAGE_NAME"};
    std::map<std::string_view, std::vector<std::string>> unread = {
        {"AirlinesBusinessDataTable", {"LAST_TAX_UPDATE", "TAX_PAID", "TAX_TO_PAY", "INSURANCE_TYPE"}},
        {"CryptoDataTable", ofAssets},
        {"FootballAdContractsDataTable", {"BOOSTER_TIME_LEFT", "IS_BOOSTER_ACTIVE"}},
        {"StocksDataTable", ofAssets}};
    Open();
    EXPECT_GE(RowType::Known().size(), 40 + noRows.size());
    for (const auto& [name, get] : RowType::Known()) {
        if (noRows.contains(name)) continue;
        SCOPED_TRACE(name);
        const RowType& type = get();
        std::vector<std::string> members = unread[name];
        for (const RowType::Column& column : type.All())
            members.push_back(column.name);
        const auto rows = Database().Query<PrefsDataTable>("SELECT name FROM pragma_table_info(?)", type.Table());
        std::vector<std::string> columns;
        for (const PrefsDataTable& row : rows)
            columns.push_back(row.Name);
        EXPECT_THAT(members, UnorderedElementsAreArray(columns));
    }
}

TEST_F(DatabaseServiceTest, RowsAreInsertedUpdatedAndRead) {
    Open();
    Game::BuildingCompaniesDataTable company;
    company.Title = "O'Neil \"& Sons\"; --";
    company.Pending = 1234.567;
    company.UniqueProject.IsStageStarted = true;
    company.OpenTime = UtcTime(2022, 9, 28, 22);
    EXPECT_EQ(Database().Insert(company), 1);
    EXPECT_EQ(Database().Insert(company), 2);

    company.Id = 2;
    company.Stock.Builders = 7;
    EXPECT_TRUE(Database().Update(company));
    company.Id = 3;
    EXPECT_FALSE(Database().Update(company));

    const auto rows =
        Database().Query<Game::BuildingCompaniesDataTable>("SELECT * FROM BUILDING_COMPANIES_TABLE ORDER BY ID");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].Stock.Builders, 0);
    EXPECT_EQ(rows[1].Id, 2);
    EXPECT_EQ(rows[1].Stock.Builders, 7);
    EXPECT_EQ(rows[1].Title, company.Title);
    EXPECT_EQ(rows[1].Pending, 1234.57);
    EXPECT_TRUE(rows[1].UniqueProject.IsStageStarted);
    EXPECT_EQ(rows[1].OpenTime, company.OpenTime);
}

TEST_F(DatabaseServiceTest, ReadsWhateverAColumnHolds) {
    Open();
    const auto read = [](const std::string& columns) {
        return Database().Query<ResidenceDataTable>("SELECT 'x' AS NEWER, " + columns).at(0);
    };
    EXPECT_EQ(read("NULL AS ID").Id, 0);
    EXPECT_EQ(read("12.75 AS SPENT_ON_SECURITY").SpentOnSecurity, 12);
    EXPECT_EQ(read("5000000000 AS security_level").SecurityLevel, 2147483647);
    EXPECT_FALSE(read("2 AS IS_STAFF_UPGRADING").IsStaffUpgrading);
    EXPECT_TRUE(read("1 AS IS_STAFF_UPGRADING").IsStaffUpgrading);
    EXPECT_EQ(Database().Query<Game::ClothingCollectionInfo>("SELECT '1500.5' AS COLLECTION_BUDGET").at(0).Budget,
              1500.5);
    EXPECT_EQ(Database().Query<BoughtSlotsDataTable>("SELECT 1500.0 AS SLOT_PRICE").at(0).Price, "1500.0");
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT MAX(ID) FROM BANKS_TABLE"), 0);
}

TEST_F(DatabaseServiceTest, RoundsAmounts) {
    const std::pair<double, double> cases[] = {
        {0.125, 0.13},
        {-0.125, -0.13},
        {1.115, 1.11},
        {1.005, 1.0},
        {2.3456, 2.35},
        {-0.001, 0},
        {1e15 + 0.5, 1e15 + 0.5},
        {123456789012.345, 123456789012.35},
    };
    for (const auto& [value, rounded] : cases)
        EXPECT_EQ(RoundedTo(2, value), rounded) << value;
    EXPECT_EQ(DatabaseService::ConvertDouble(2.5), "2.5000");
}

TEST_F(DatabaseServiceTest, FailuresAreLoggedAndTold) {
    Open();
    SetBalance(5);
    ExpectLog("[DatabaseService] General execution error: near \"UPDAT\"");
    EXPECT_EQ(Database().ExecuteCommand("UPDAT PLAYER_TABLE"), -1);
    ExpectLog("[DatabaseService] General Scalar Error: ");
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT X FROM PLAYER_TABLE"), 0);
    ExpectLog("[DatabaseService] General Error: no such table");
    EXPECT_TRUE(Database().Query<PlayerDataTable>("SELECT * FROM NO_TABLE").empty());
    ExpectLog("General execution error: value 1 is not a finite number");
    EXPECT_EQ(Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = ?", std::nan("")), -1);
    // A country code ID between double quotes once became the row's number.
    ExpectLog("General execution error: no such column: ");
    EXPECT_EQ(Database().ExecuteCommand("UPDATE NFT_TABLE SET TITLE = \"Text\""), -1);
    ExpectLog("General execution error: expected 1 values, got 0");
    EXPECT_EQ(Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = ?"), -1);
    EXPECT_EQ(Balance(), 5);

    EXPECT_EQ(Database().ExecuteInsert("INSERT INTO OWNED_RETRO_CARS_TABLE (ID) VALUES (7)"), 7);
    EXPECT_EQ(Database().ExecuteInsert("INSERT OR IGNORE INTO OWNED_RETRO_CARS_TABLE (ID) VALUES (7)"), std::nullopt);
    EXPECT_EQ(Database().ExecuteCommand("CREATE TEMP TABLE T (A)"), 0);
}

TEST_F(DatabaseServiceTest, ClosedFileRefusesSilently) {
    Open();
    SetBalance(5);
    EXPECT_TRUE(Database().CloseConnection());
    EXPECT_FALSE(Database().IsAvailable());
    EXPECT_EQ(Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = 6"), -1);
    EXPECT_EQ(Balance(), 0);
    EXPECT_TRUE(Database().Query<PlayerDataTable>("SELECT * FROM PLAYER_TABLE").empty());
    EXPECT_FALSE(Database().RunInTransaction([] { ADD_FAILURE(); }));
    EXPECT_FALSE(Database().TryRunInTransaction([] { return ADD_FAILURE(), true; }));

    Database().ReopenConnection();
    EXPECT_EQ(Balance(), 5);
    const Task<> reload = Database().ReloadDatabase();
    EXPECT_FALSE(reload.IsCompleted());
    Step();
    EXPECT_TRUE(reload.IsCompleted());
    EXPECT_EQ(Balance(), 5);
    EXPECT_TRUE(Game::GameData::NewPlayerStatus);

    Open();
    EXPECT_FALSE(Game::GameData::NewPlayerStatus);
}

TEST_F(DatabaseServiceTest, TransactionsStandOrFallAsAWhole) {
    Open();
    int listed = 0;
    const auto add = [&](double amount) {
        SetBalance(Balance() + amount);
        Database().AfterCommit([&listed] { ++listed; });
    };

    ExpectLog("General execution error: no such table");
    EXPECT_TRUE(Database().RunInTransaction([&] {
        Database().ExecuteCommand("DELETE FROM NO_TABLE");
        add(1);
        EXPECT_EQ(listed, 0);
    }));
    EXPECT_EQ(Balance(), 1);
    EXPECT_EQ(listed, 1);

    ExpectLog("[DatabaseService] Transaction failed: out of cars");
    EXPECT_FALSE(Database().RunInTransaction([&] {
        add(10);
        Database().RunInTransaction([&] {
            add(10);
            throw std::runtime_error("out of cars");
        });
        ADD_FAILURE() << "an inner error ends the whole";
    }));
    EXPECT_EQ(Balance(), 1);

    EXPECT_FALSE(Database().TryRunInTransaction([&] { return add(10), false; }));
    EXPECT_EQ(Balance(), 1);

    EXPECT_TRUE(Database().RunInTransaction([&] {
        add(1);
        EXPECT_FALSE(Database().TryRunInTransaction([&] { return add(10), false; }));
        EXPECT_TRUE(Database().TryRunInTransaction([&] { return add(1), true; }));
        EXPECT_TRUE(Database().RunInTransaction([&] { add(1); }));
    }));
    EXPECT_EQ(Balance(), 4);
    EXPECT_EQ(listed, 4);
}

TEST_F(DatabaseServiceTest, AnErrorAfterTheCommitCostsOnlyItself) {
    Open();
    bool hasRun = false;
    ExpectLog("A change after a commit failed: out of order");
    EXPECT_TRUE(Database().RunInTransaction([&] {
        Database().AfterCommit([] { throw std::runtime_error("out of order"); });
        Database().AfterCommit([&] { hasRun = true; });
    }));
    EXPECT_TRUE(hasRun);
}

TEST_F(DatabaseServiceTest, KilledCreationStartsAgain) {
    // A sample: most statements are inserts of one kind.
    int statement = 0;
    for (; KilledBefore(statement, [this] { Open(); }); statement += statement < 60 ? 7 : 131) {
        SCOPED_TRACE(statement);
        Open();
        ASSERT_EQ(Database().GetDatabaseVersion(), CURRENT_DATABASE_VERSION);
        ASSERT_EQ(Count("PLAYER_TABLE"), 1);
        ASSERT_GT(Count("INSIGNIA_TABLE"), 0);
        Close();
        std::filesystem::remove(SavePath());
    }
    EXPECT_GT(statement, 500);
}

TEST_F(DatabaseServiceTest, KilledIncomeStepIsPaidOnceOrNotAtAll) {
    Open();
    Database().ExecuteCommand("INSERT INTO BANKS_TABLE (ALL_TIME_EARNINGS) VALUES (0), (0), (0)");
    Close();
    int statement = 0;
    const auto pay = [this] {
        Database().RunInTransaction([this] {
            for (const int bank : {1, 2, 3})
                Database().ExecuteCommand(
                    "UPDATE BANKS_TABLE SET ALL_TIME_EARNINGS = ALL_TIME_EARNINGS + 10 WHERE ID = ?", bank);
            SetBalance(Balance() + 30);
        });
        Balance();
    };
    double paid = 0;
    while (KilledBefore(statement, pay, [this] { Open(); })) {
        SCOPED_TRACE(statement++);
        Open();
        paid = Balance();
        EXPECT_TRUE(paid == 0 || paid == 30) << paid;
        EXPECT_EQ(Database().ExecuteScalar<double>("SELECT SUM(ALL_TIME_EARNINGS) FROM BANKS_TABLE"), paid);
        Close();
    }
    EXPECT_EQ(paid, 30) << "the last kill came after the commit";
}

TEST_F(DatabaseServiceTest, FullDiskLeavesTheOldState) {
    {
        const FullDisk disk(100'000);
        EXPECT_THAT(OpenError(), AllOf(HasSubstr(SavePath()), HasSubstr("cannot be used")));
    }
    Open();
    SetBalance(5);
    Database().CloseConnection();
    const std::optional<std::string> before = Files::Read(SavePath());
    Database().ReopenConnection();
    {
        const FullDisk disk(20'000);
        ExpectLog("[DatabaseService] Transaction failed: ");
        EXPECT_FALSE(Database().RunInTransaction([this] {
            for (int i = 0; i < 1000; ++i)
                Database().ExecuteCommand("INSERT INTO BANKS_TABLE (TITLE) VALUES (?)", std::string(1000, 'x'));
            SetBalance(6);
        }));
    }
    EXPECT_EQ(Balance(), 5);
    Database().CloseConnection();
    EXPECT_EQ(Files::Read(SavePath()), before);

    // A change fits beside the file but not into it: copying the file now would lose it.
    Database().ReopenConnection();
    {
        const FullDisk disk(before->size() - 50'000);
        EXPECT_EQ(Database().ExecuteInsert("INSERT INTO BANKS_TABLE (TITLE) VALUES (?)", std::string(20'000, 'x')), 1);
        EXPECT_FALSE(Database().CloseConnection());
    }
    Database().ReopenConnection();
    EXPECT_EQ(Count("BANKS_TABLE"), 1);
    EXPECT_TRUE(Database().CloseConnection());
}

TEST_F(DatabaseServiceTest, FilesThatCannotBeUsedStayUntouched) {
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[this] { std::fstream(SavePath(), std::ios::in | std::ios::out | std::ios::binary) << "SQLITE"; },
         "file is not a database"},
        {[this] { Connection(SavePath()).Run("PRAGMA user_version = 0"); }, "it holds tables but no version"},
    };
    for (const auto& [damage, reason] : cases) {
        std::filesystem::remove(SavePath());
        Open();
        Close();
        damage();
        const std::optional<std::string> before = Files::Read(SavePath());
        EXPECT_THAT(OpenError(), EndsWith(reason));
        EXPECT_FALSE(Database().IsAvailable());
        Close();
        EXPECT_EQ(Files::Read(SavePath()), before) << reason;
    }
    Connection(SavePath()).Run("PRAGMA user_version = 999");
    EXPECT_EQ(OpenError(), "") << "a newer file opens as it is";
    EXPECT_EQ(Database().GetDatabaseVersion(), 999);
}

}  // namespace
