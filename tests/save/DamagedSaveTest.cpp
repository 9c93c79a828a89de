#include <filesystem>

#include "app/Game.h"
#include "business/dealer/CarDealerBusiness.h"
#include "business/fleet/FleetBusiness.h"
#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "business/it/ITBusiness.h"
#include "business/sport/FootballBusiness.h"
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/loading/StartUp.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/Preferences.h"
#include "online/EventLog.h"
#include "possessions/Items.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/Limits.h"
#include "save/Schema.h"
#include "tests/support/FullDisk.h"
#include "tests/support/GameTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;
using namespace Korvane::Tessivar::DataBase;

namespace {

class DamagedSaveTest : public GameTest {
public:
    static constexpr std::size_t PageSize = 4096;
    static std::string Path() { return Device::DataFolder() + "/main.db"; }

    /// Ends the game's hold on the file, and changes it behind its back.
    static void Tamper(const std::string& sql) {
        Database().CloseConnection();
        Connection(Path()).Run(sql);
    }

    /// For a kind that is the player's only one.
    template <class Business>
    static Business& Owned() {
        for (const auto& business : Economy().GetBusinessList()) {
            if (auto* found = dynamic_cast<Business*>(business.get())) return *found;
        }
        throw std::logic_error("the player has no such business");
    }

    /// Overwrites the page on which this text stands, or the end of that.
    static void SpoilPage(const std::string& text, std::size_t from = 0) {
        std::string bytes = Files::Read(Path()).value();
        const std::size_t place = bytes.find(text);
        ASSERT_NE(place, std::string::npos);
        bytes.replace(place / PageSize * PageSize + from, PageSize - from, PageSize - from, '\0');
        Files::Write(Path(), bytes);
    }

    /// Overwrites a part of the first page of a table.
    static void SpoilTable(const std::string& table, std::size_t from, std::size_t size, char with = '\0') {
        Database().CloseConnection();
        const int page =
            Connection(Path()).Read<int>("SELECT rootpage FROM sqlite_master WHERE name = '" + table + "'");
        std::string bytes = Files::Read(Path()).value();
        bytes.replace(static_cast<std::size_t>(page - 1) * PageSize + from, size, size, with);
        Files::Write(Path(), bytes);
    }

    /// The game opens, and has mended what these parts of the log say.
    void ReopenMended(std::initializer_list<const char*> logs, TimeSpan away = {}) {
        ExpectLog("The save was damaged and is mended");
        for (const char* log : logs)
            ExpectLog(log);
        Reopen(away);
        ASSERT_EQ(StartUp::Instance->State(), StartUpState::Running);
    }

    /// Spoils the head of the row whose first text this is.
    static void Spoil(const std::string& text) {
        std::string bytes = Files::Read(Path()).value();
        const std::size_t place = bytes.find(text);
        ASSERT_NE(place, std::string::npos);
        bytes.replace(place - 3, 3, "\xff\xff\x7f");
        Files::Write(Path(), bytes);
    }
};

TEST_F(DamagedSaveTest, ADamagedRowCostsOnlyItself) {
    Economy().SetBalance(1e6);
    for (const char* name : {"First", "Spoilt shop", "Third"})
        BusinessKind::Open(BusinessType::Shop, 0, name);
    Prefs().SetIntValue("spoilt_key", 1);
    Prefs().SetIntValue("sound_key", 2);
    const double balance = Economy().Balance;
    Database().ExecuteCommand("VACUUM");
    Database().CloseConnection();
    Spoil("Spoilt shop");
    Spoil("spoilt_key");

    ReopenMended({"SHOPS_FACTORIES_TABLE is damaged; 2 of its rows could be read", "PREFS_TABLE is damaged"},
                 TimeSpan::FromHours(1));
    EXPECT_EQ(Economy().GetBusinessList().size(), 2u);
    EXPECT_GT(Economy().Balance, balance + 100) << "the absence is paid";
    EXPECT_EQ(Prefs().GetIntValue("sound_key", 0), 2);
    Prefs().SetIntValue("sound_key", 3);
    EXPECT_FALSE(Database().IsSavingFailing());
}

TEST_F(DamagedSaveTest, ADamagedPageCostsOnlyItsRows) {
    const auto key = [](int number) { return "key_" + std::to_string(number) + "_end"; };
    for (int i = 0; i < 300; ++i)
        Prefs().SetStringValue(key(i), std::string(100, 'x'));
    Database().ExecuteCommand("VACUUM");
    Database().CloseConnection();
    SpoilPage(key(75));
    SpoilPage(key(225));

    ReopenMended({"PREFS_TABLE is damaged"});
    for (const auto& [number, isLeft] : {std::pair{0, true}, {75, false}, {150, true}, {225, false}, {299, true}})
        EXPECT_EQ(Prefs().HasKey(key(number)), isLeft) << number;
    Reopen();
    EXPECT_FALSE(Files::Exists(Path() + ".damaged-2")) << "mended once";
}

TEST_F(DamagedSaveTest, ADamagedListOfPagesCostsNoRow) {
    for (int i = 0; i < 300; ++i)
        Prefs().SetStringValue("key_" + std::to_string(i), std::string(100, 'x'));
    // All of it, the entries at its end, their number, and the page that its last entry names.
    const std::pair<std::size_t, std::size_t> damages[] = {{0, PageSize}, {PageSize - 64, 64}, {3, 2}, {8, 4}};
    for (const auto& [from, size] : damages) {
        SCOPED_TRACE(from);
        Database().ExecuteCommand("VACUUM");
        SpoilTable("PREFS_TABLE", from, size);
        ReopenMended({});
        for (int i = 0; i < 300; ++i)
            EXPECT_TRUE(Prefs().HasKey("key_" + std::to_string(i))) << i;
    }
}

// Rows are looked for by numbers that count up, and nobody found what stood beside an overwritten one.
TEST_F(DamagedSaveTest, AnOverwrittenSectorCostsOnlyTheRowsThatStoodThere) {
    const auto owned = [] {
        return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM NFT_TABLE WHERE IS_OWNED = 1");
    };
    Database().ExecuteCommand("UPDATE NFT_TABLE SET IS_OWNED = 1");
    const int all = owned();
    // Of a row's place, only what can lie on the page counts.
    Database().ExecuteCommand("VACUUM");
    SpoilTable("NFT_TABLE", 8, 1, '\xff');
    ReopenMended({});
    EXPECT_EQ(owned(), all);
    for (const auto& [from, with] : {std::pair(1024, '\0'), {3072, '\0'}, {1024, 'x'}, {3072, 'x'}}) {
        SCOPED_TRACE(from);
        Database().ExecuteCommand("VACUUM");
        SpoilTable("NFT_TABLE", static_cast<std::size_t>(from), 512, with);
        AllowLog("NFT_TABLE");
        ReopenMended({});
        EXPECT_GT(owned(), all - 10);
        Database().ExecuteCommand("UPDATE NFT_TABLE SET IS_OWNED = 1");
    }
}

TEST_F(DamagedSaveTest, APageThatLostAllItsRowsDoesNotKeepTheListFromBeingMadeAgain) {
    for (int i = 0; i < 300; ++i)
        Prefs().SetStringValue("key_" + std::to_string(i) + "_end", std::string(100, 'x'));
    Database().ExecuteCommand("VACUUM");
    SpoilTable("PREFS_TABLE", 0, PageSize);
    constexpr std::size_t Head = 80;
    SpoilPage("key_150_end", Head);
    AllowLog("PREFS_TABLE");
    ReopenMended({});
    for (const auto& [number, isLeft] : {std::pair{0, true}, {150, false}, {299, true}})
        EXPECT_EQ(Prefs().HasKey("key_" + std::to_string(number) + "_end"), isLeft) << number;
}

// The search ended where it met a row for the second time.
TEST_F(DamagedSaveTest, APageThatWasWrittenOverAnotherCostsOnlyTheRowsBelow) {
    const auto key = [](int number) { return "key_" + std::to_string(number) + "_end"; };
    for (int i = 0; i < 300; ++i)
        Prefs().SetStringValue(key(i), std::string(100, 'x'));
    Database().ExecuteCommand("VACUUM");
    Database().CloseConnection();
    std::string bytes = Files::Read(Path()).value();
    const auto pageOf = [&](int number) { return bytes.find(key(number)) / PageSize * PageSize; };
    bytes.replace(pageOf(50), PageSize, bytes.substr(pageOf(299), PageSize));
    Files::Write(Path(), bytes);
    ReopenMended({"PREFS_TABLE is damaged"});
    for (const auto& [number, isLeft] : {std::pair{0, true}, {50, false}, {150, true}, {299, true}})
        EXPECT_EQ(Prefs().HasKey(key(number)), isLeft) << number;
}

TEST_F(DamagedSaveTest, DamagedCountersCostNoTable) {
    Economy().SetBalance(777);
    SpoilTable("sqlite_sequence", PageSize - 100, 100);
    ReopenMended({});
    EXPECT_EQ(Economy().Balance, 777);
}

TEST_F(DamagedSaveTest, ARowWhoseNumberLeadsBackHoldsNobodyUp) {
    Economy().SetBalance(777);
    for (const char* key : {"before", "damaged_number", "after"})
        Prefs().SetIntValue(key, 1);
    Database().ExecuteCommand("VACUUM");
    Database().CloseConnection();
    std::string bytes = Files::Read(Path()).value();
    const std::size_t place = bytes.find("damaged_number");
    ASSERT_NE(place, std::string::npos);
    // The size of the head and the types of four columns stand between the number and the first text.
    bytes[place - 6] = '\0';
    Files::Write(Path(), bytes);
    AllowLog("PREFS_TABLE");
    ReopenMended({});
    EXPECT_EQ(Economy().Balance, 777);
}

TEST_F(DamagedSaveTest, AFileWithoutItsEndCostsOnlyThat) {
    Economy().SetBalance(777);
    Database().CloseConnection();
    std::filesystem::resize_file(Path(), std::filesystem::file_size(Path()) - 10'000);
    AllowLog("is damaged");
    ReopenMended({});
    EXPECT_EQ(Economy().Balance, 777);
}

TEST_F(DamagedSaveTest, ADamagedDefinitionCostsOnlyItsTable) {
    Economy().SetBalance(777);
    Database().CloseConnection();
    std::string bytes = Files::Read(Path()).value();
    const std::string definition = "CREATE TABLE BANKS_TABLE";
    const std::size_t place = bytes.find(definition);
    ASSERT_NE(place, std::string::npos);
    bytes[place + definition.size()] = ',';
    Files::Write(Path(), bytes);
    AllowLog("BANKS_TABLE");
    ReopenMended({});
    EXPECT_EQ(Economy().Balance, 777);
}

TEST_F(DamagedSaveTest, OfADamagedCatalogueTheLostEntriesAreForSaleAgain) {
    const auto count = [](const std::string& what) {
        return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM REAL_ESTATE_TABLE " + what);
    };
    const int buildings = count("");
    const auto picture = Database().ExecuteScalar<std::string>("SELECT IMAGE_NAME FROM REAL_ESTATE_TABLE");
    Database().ExecuteCommand("UPDATE REAL_ESTATE_TABLE SET IS_OWNED = 1");
    Database().CloseConnection();
    SpoilPage(picture);
    ReopenMended({"REAL_ESTATE_TABLE is damaged"});
    EXPECT_EQ(count(""), buildings);
    EXPECT_GT(count("WHERE IS_OWNED = 0"), 0);
    EXPECT_GT(count("WHERE IS_OWNED = 1"), 0);
}

TEST_F(DamagedSaveTest, WhatVanishedFromAListWithoutAnErrorIsBackAndAnEmptyRowIsNone) {
    const auto count = [](const std::string& table) {
        return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM " + table);
    };
    const int islands = count("ISLANDS_TABLE");
    const int players = count("FOOTBALL_PLAYERS_TABLE");
    const int buildings = count("REAL_ESTATE_TABLE");
    Tamper("DELETE FROM ISLANDS_TABLE WHERE ID > 3");
    Tamper("DELETE FROM FOOTBALL_PLAYERS_TABLE WHERE ID = 7");
    const std::string owned =
        "SELECT group_concat(IMAGE_NAME) FROM (SELECT IMAGE_NAME FROM ISLANDS_TABLE WHERE IS_OWNED UNION ALL SELECT "
        "IMAGE_NAME FROM REAL_ESTATE_TABLE WHERE IS_OWNED)";
    for (const std::string table : {"ISLANDS_TABLE", "REAL_ESTATE_TABLE"})
        Tamper("UPDATE " + table + " SET IS_OWNED = ID = 2");
    const auto names = Connection(Path()).Read<std::string>(owned);
    // What the disk lost behind the first letters.
    Tamper("UPDATE ISLANDS_TABLE SET IMAGE_NAME = char(0, 0, 0) WHERE ID = 2");
    Tamper("UPDATE REAL_ESTATE_TABLE SET IMAGE_NAME = substr(IMAGE_NAME, 1, 8) || char(0, 0) WHERE ID = 2");
    // What something else was written over.
    Tamper("UPDATE ISLANDS_TABLE SET TITLE_KEY = 'xxx', DESC_KEY = 'xxx' WHERE ID = 3");
    Tamper("INSERT INTO ISLANDS_TABLE DEFAULT VALUES");
    Tamper("INSERT INTO SHOPS_FACTORIES_TABLE DEFAULT VALUES");
    ReopenMended({"1 rows of ISLANDS_TABLE are empty", "1 rows of SHOPS_FACTORIES_TABLE are empty"});
    EXPECT_EQ(count("ISLANDS_TABLE"), islands);
    EXPECT_TRUE(std::ranges::none_of(Items::Instance().GetIslandInfos(),
                                     [](const auto& island) { return island->NameID == "xxx"; }));
    EXPECT_EQ(count("FOOTBALL_PLAYERS_TABLE"), players);
    EXPECT_EQ(count("REAL_ESTATE_TABLE"), buildings);
    EXPECT_EQ(Database().ExecuteScalar<std::string>(owned), names);
    EXPECT_TRUE(Economy().GetBusinessList().empty());
}

TEST_F(DamagedSaveTest, AMendedFileKeepsItsVersionAndWhatALaterOneHasAdded) {
    Tamper("ALTER TABLE PLAYER_TABLE ADD COLUMN LATER INTEGER DEFAULT 7");
    Tamper("PRAGMA user_version = 999");
    Tamper("DROP TABLE BANKS_TABLE");
    ReopenMended({"BANKS_TABLE lacks columns"});
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT LATER FROM PLAYER_TABLE"), 7);
    EXPECT_EQ(Database().GetDatabaseVersion(), 999);

    // The upgrade of an older one misses the table.
    Tamper("PRAGMA user_version = 18");
    Tamper("DROP TABLE BANKS_TABLE");
    ReopenMended({});
    EXPECT_EQ(Database().GetDatabaseVersion(), CURRENT_DATABASE_VERSION);
}

TEST_F(DamagedSaveTest, OnAFullDiskTheDamagedSaveStaysAsItIs) {
    Economy().SetBalance(777);
    Tamper("DROP TABLE BANKS_TABLE");
    const auto before = Files::Read(Path());
    AllowLog("");
    {
        const FullDisk disk(100'000);
        Reopen();
        EXPECT_EQ(StartUp::Instance->State(), StartUpState::Failed);
        EXPECT_FALSE(StartUp::Instance->IsSaveDamaged());
        EXPECT_EQ(Files::Read(Path()), before);
    }
    Tap("retry");
    Wait(1);
    EXPECT_EQ(StartUp::Instance->State(), StartUpState::Running);
    EXPECT_EQ(Economy().Balance, 777);
}

TEST_F(DamagedSaveTest, NoMendedSaveTakesItsPlaceBeforeTheDiskKnowsThatThePlayerIsSignedOut) {
    Economy().SetBalance(777);
    Tamper("DROP TABLE BANKS_TABLE");
    const auto before = Files::Read(Path());
    Preferences::SetString("cloud_decided_user", "ann");
    Preferences::Save();
    const std::string obstacle = Device::DataFolder() + "/preferences.json.new/full";
    std::filesystem::create_directories(obstacle);
    AllowLog("");
    Reopen();
    EXPECT_EQ(StartUp::Instance->State(), StartUpState::Failed);
    EXPECT_FALSE(StartUp::Instance->IsSaveDamaged());
    EXPECT_TRUE(Files::Read(Path()) == before);
    std::filesystem::remove_all(std::filesystem::path(obstacle).parent_path());
    Tap("retry");
    Wait(1);
    EXPECT_EQ(StartUp::Instance->State(), StartUpState::Running);
    EXPECT_FALSE(Preferences::HasKey("cloud_decided_user"));
}

TEST_F(DamagedSaveTest, MoneyThatIsNoNumberIsKeptInACopy) {
    int copies = 0;
    for (const std::string odd : {"9e999", "NULL", "'plenty'"}) {
        Tamper("UPDATE PLAYER_TABLE SET TICKET_BALANCE = 4, BALANCE = " + odd);
        ReopenMended({"BALANCE of PLAYER_TABLE is no number"});
        EXPECT_EQ(Economy().Balance, 0);
        EXPECT_EQ(Economy().TicketsBalance, 4);
        const std::string copy = Path() + ".damaged" + (++copies > 1 ? "-" + std::to_string(copies) : "");
        EXPECT_TRUE(Connection(copy).Read<bool>("SELECT BALANCE IS " + odd + " FROM PLAYER_TABLE")) << odd;
    }
    Reopen();
    EXPECT_FALSE(Files::Exists(Path() + ".damaged-4"));
}

TEST_F(DamagedSaveTest, APriceTooLargeToComputeWithIsTheCataloguesAgain) {
    const auto prices = [] {
        const Items& items = Items::Instance();
        return std::tuple(items.GetNFTInfos(0).front()->PriceInCryptocurrency, items.GetIslandInfos().front()->Price,
                          items.GetItems(ItemType::painting).front()->price);
    };
    const auto before = prices();
    for (const std::string table : {"NFT_TABLE", "COLLECTIONS_TABLE", "ISLANDS_TABLE"})
        Tamper("UPDATE " + table + " SET PRICE = 1e308");
    ReopenMended({"PRICE of NFT_TABLE is no number", "PRICE of COLLECTIONS_TABLE is no number",
                  "PRICE of ISLANDS_TABLE is no number"});
    EXPECT_EQ(prices(), before);
}

TEST_F(DamagedSaveTest, OfADoubledRowTheFirstStays) {
    Economy().SetBalance(1e5);
    Tamper("INSERT INTO PLAYER_TABLE (BALANCE) VALUES (1)");
    Tamper("INSERT INTO CLICKER_TABLE SELECT * FROM CLICKER_TABLE");
    ReopenMended({"PLAYER_TABLE has more than one row", "CLICKER_TABLE has more than one row"});
    EXPECT_EQ(Economy().Balance, 1e5);
    Economy().ClickerHandler->UpgradeLevel();
    Reopen();
    EXPECT_EQ(Economy().ClickerHandler->CurrentLevel(), 2);
    EXPECT_EQ(Connection(Path() + ".damaged").Read<int>("SELECT COUNT(*) FROM PLAYER_TABLE"), 2);
}

TEST_F(DamagedSaveTest, ARowWithAnImpossibleNumberGetsItsOwnBackAndTheTableCountsOn) {
    Economy().SetBalance(1e9);
    BusinessKind::Open(BusinessType::Taxi, 0, "Marigold");
    const auto buyTwoCars = [] {
        FleetBusiness& taxi = Owned<FleetBusiness>();
        return taxi.AddNewCars(taxi.Values().Cars.front(), 2);
    };
    ASSERT_TRUE(buyTwoCars());
    for (const std::string damage :
         {"UPDATE TAXI_TRANSPORTATION_TABLE SET ID = 5000000000", "UPDATE TAXI_TRANSPORTATION_TABLE SET ID = 0",
          "UPDATE TAXI_TRANSPORTATION_CARS_TABLE SET ID = 2147483647 WHERE ID = 1",
          "UPDATE TAXI_TRANSPORTATION_CARS_TABLE SET ID = 9223372036854775807 WHERE ID = 2",
          "UPDATE sqlite_sequence SET seq = 9223372036854775807 WHERE name LIKE 'TAXI%CARS%'"}) {
        SCOPED_TRACE(damage);
        Database().ExecuteCommand("DELETE FROM TAXI_TRANSPORTATION_CARS_TABLE WHERE ID > 2");
        Tamper(damage);
        ReopenMended({"are out of range and given anew"});
        EXPECT_TRUE(buyTwoCars());
        EXPECT_EQ(Owned<FleetBusiness>().CarsCount(), 4);
        EXPECT_LT(Database().ExecuteScalar<int>("SELECT MAX(ID) FROM TAXI_TRANSPORTATION_CARS_TABLE"), 20);
    }
}

TEST_F(DamagedSaveTest, CountsAtTheEndOfAnIntLeaveRoomToGrow) {
    Economy().SetBalance(1e12);
    for (const BusinessType type : {BusinessType::CarDealership, BusinessType::ITCompany, BusinessType::SportClub})
        ASSERT_TRUE(BusinessKind::Open(type, 0, "Ada's"));
    const int slots = Economy().SlotsLimit();
    Prefs().SetIntValue("residence_diamonds_bought", 2147483647);
    Tamper(
        "UPDATE CAR_DEALERSHIP_TABLE SET CAR_SERVICE_CAPACITY = 2147483647, SHOWROOM_CAPACITY = 2147483647, "
        "REPAIR_WORKS_COUNT = '2147483647'");
    Tamper("UPDATE IT_COMPANIES_TABLE SET MAX_CAPACITY = 2147483647");
    Tamper("UPDATE FOOTBALL_CLUBS_TABLE SET LOCAL_TROPHIES = '2147483647'");
    Reopen();
    const auto& dealer = Owned<CarDealerBusiness>().Row();
    const int counts[] = {dealer.Service.Capacity,
                          dealer.Showroom.Capacity,
                          dealer.RepairWorksCount[0],
                          Owned<ITBusiness>().GetCapacity(),
                          Owned<FootballBusiness>().Row().LocalTrophies[0],
                          Economy().SlotsLimit() - slots};
    EXPECT_THAT(counts, testing::Each(LargestCount));
}

TEST_F(DamagedSaveTest, AnEmptiedListIsFilledAgainAndALostTableIsMadeAnew) {
    std::map<std::string, int> rows;
    const auto count = [](const std::string& table) {
        return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM " + table);
    };
    for (const std::string table : {"STOCKS_TABLE", "CRYPTO_TABLE", "NFT_TABLE", "COLLECTIONS_TABLE", "ISLANDS_TABLE",
                                    "INSIGNIA_TABLE", "FOOTBALL_PLAYERS_TABLE"})
        rows[table] = count(table);
    const auto expectAllRows = [&] {
        Reopen();
        ASSERT_EQ(StartUp::Instance->State(), StartUpState::Running);
        for (const auto& [table, number] : rows)
            EXPECT_EQ(count(table), number) << table;
    };
    for (const auto& [table, number] : rows)
        Tamper("DELETE FROM " + table);
    expectAllRows();
    for (const std::string table : {"STOCKS_TABLE", "ISLANDS_TABLE", "SUPER_BUSINESSES_TABLE", "PREFS_TABLE"})
        Tamper("DROP TABLE " + table);
    Tamper("ALTER TABLE PLAYER_TABLE DROP COLUMN TICKET_BALANCE");
    ExpectLog("STOCKS_TABLE lacks columns, which are made anew");
    AllowLog("lacks columns, which are made anew");
    ExpectLog("The save was damaged and is mended");
    expectAllRows();
    EXPECT_EQ(Database().ExecuteCommand("UPDATE PLAYER_TABLE SET TICKET_BALANCE = 3"), 1);
}

TEST_F(DamagedSaveTest, ALostPlayerBeginsAnewAndKeepsHisBusinesses) {
    Economy().SetBalance(1e6);
    BusinessKind::Open(BusinessType::Shop, 0, "Marigold");
    Tamper("DROP TABLE PLAYER_TABLE");
    ReopenMended({"PLAYER_TABLE lacks columns", "PLAYER_TABLE has no row and gets a new player's"});
    EXPECT_EQ(Economy().GetBusinessList().size(), 1u);
    const double balance = Economy().Balance;
    Wait(30);
    EXPECT_GT(Economy().Balance, balance);
}

TEST_F(DamagedSaveTest, NoRowGivesANewClicker) {
    Tamper("DELETE FROM CLICKER_TABLE");
    Reopen();
    Economy().SetBalance(1e5);
    Economy().ClickerHandler->UpgradeLevel();
    Reopen();
    EXPECT_EQ(Economy().ClickerHandler->CurrentLevel(), 2);
}

TEST_F(DamagedSaveTest, ThePlayerCanStartAnewAndTheOldFileIsKept) {
    Economy().SetBalance(777);
    Prefs().SetIntValue("old_key", 1);
    Tamper("PRAGMA user_version = 0");
    AllowLog("it holds tables but no version");
    Reopen();
    ASSERT_EQ(StartUp::Instance->State(), StartUpState::Failed);
    EXPECT_THAT(Services::EventLog::ToJson(), testing::HasSubstr("DatabaseService")) << "for support";
    Tap("startAnew");
    Tap("keepSave");
    EXPECT_FALSE(Files::Exists(Path() + ".damaged"));

    Tap("startAnew");
    ExpectLog("The game starts anew");
    Tap("confirmAnew");
    Wait(1);
    EXPECT_EQ(StartUp::Instance->State(), StartUpState::Running);
    EXPECT_EQ(Economy().Balance, 0);
    EXPECT_FALSE(Prefs().HasKey("old_key"));
    EXPECT_EQ(Connection(Path() + ".damaged").Read<double>("SELECT BALANCE FROM PLAYER_TABLE"), 777);
    EXPECT_TRUE(Economy().ClearAllData(true));
    EXPECT_FALSE(Files::Exists(Path() + ".damaged")) << "wiped for good";
}

TEST_F(DamagedSaveTest, ThePlayerIsToldWhileSavingFails) {
    EXPECT_FALSE(IsShown("savingFails"));
    {
        const FullDisk disk(1);
        AllowLog("");
        Tap("clickArea");
        Wait(30);
        EXPECT_TRUE(IsShown("savingFails"));
    }
    Tap("clickArea");
    EXPECT_TRUE(IsShown("savingFails")) << "one write that works is no all-clear";
    Wait(40);
    EXPECT_FALSE(IsShown("savingFails"));
}

TEST_F(DamagedSaveTest, ASecondGameTouchesNothingAndEnds) {
    EXPECT_TRUE(FolderLock(Device::DataFolder()).IsRefused());
    ::Game::Close();
    const FolderLock first(Device::DataFolder());
    ASSERT_FALSE(first.IsRefused());
    const auto save = Files::Read(Path());
    const auto preferences = Files::Read(Device::DataFolder() + "/preferences.json");

    ::Game::Start({.dataFolder = Device::DataFolder(), .locale = "de-DE"});
    StepUntil([this] { return IsShown("AlreadyOpenScreen"); });
    Preferences::SetInt("second", 1);
    EXPECT_FALSE(BalanceCounter::Instance);
    Wait(9);
    EXPECT_TRUE(FrameLoop::IsQuitting());
    ::Game::Close();
    EXPECT_EQ(Files::Read(Path()), save);
    EXPECT_EQ(Files::Read(Device::DataFolder() + "/preferences.json"), preferences);
}

}  // namespace
