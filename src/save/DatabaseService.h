#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/GameServices.h"
#include "engine/base/Subscriber.h"
#include "save/Columns.h"
#include "save/SqlValue.h"

namespace Korvane::Tessivar::Game {
class BuySlotInfo;
class CollectionItemInfo;
class FootballPlayer;
class InsigniaInfo;
class IslandInfo;
class NFTInfo;
class CarInfo;
class AircraftInfo;
class YachtInfo;
class RetroCarInfo;
class RealEstateBuildingInfo;
class Stock;
class Cryptocurrency;
}  // namespace Korvane::Tessivar::Game

namespace Korvane::Tessivar::DataBase {

class Connection;
struct UniqueProjectState;

/// The save file `main.db`, which holds the whole game, and the lists that are loaded from it.
///
/// Statements are constant texts with a `?` for each value; a text between double quotes is an error. Amounts of money
/// are given as `Money(x)`, other fractions as `Fraction(x)`:
///
///     database->ExecuteCommand("UPDATE BANKS_TABLE SET PROFIT = ? WHERE ID = ?", Money(profit), id);
///
/// What must stand or fall together runs in one `RunInTransaction`. A failing statement is logged and tells so by its
/// result; nothing is thrown. While the file is closed nothing runs and nothing is logged.
class DatabaseService : public Services::IGameService, public Subscriber {
public:
    // What the TYPE columns of the business tables hold.
    static constexpr int SHOP_ID = 0;
    static constexpr int FACTORY_ID = 1;
    static constexpr int TAXI_ID = 3;
    static constexpr int TRANSPORTATION_ID = 4;
    static constexpr int CLOTHING_BRAND_ID = 1;
    static constexpr int SPACE_AGENCY_ID = 2;
    static constexpr int HOLDING_COMPANY_BRAND_ID = 3;
    static constexpr int HOTEL_INDUSTRY_ID = 4;
    static constexpr int BLOCKCHAIN_PLATFORM_ID = 5;
    static constexpr int UNSET_CLUB_TYPE = 0;

    DatabaseService();
    ~DatabaseService() override;

    /// Opens the save file of the data folder, and creates it with its first rows when there is none. Fails when the
    /// file cannot be read, cannot be completed or is older than this version of the game knows; it is then unchanged.
    Task<> Init() override;

    bool IsAvailable() const { return _connection != nullptr; }
    const std::string& DatabasePath() const { return _databasePath; }
    void SetDatabasePath(std::string path) { _databasePath = std::move(path); }

    /// Runs a statement. Returns the number of rows that it changed, or -1 when it failed.
    template <class... Values>
    int ExecuteCommand(std::string_view sql, const Values&... values) {
        return Execute(sql, Bound<Values...>{SqlValue(values)...});
    }
    /// Runs an INSERT. Returns the id of the new row, or nothing when none was made: the object then has no id.
    template <class... Values>
    std::optional<int> ExecuteInsert(std::string_view sql, const Values&... values) {
        return DoInsert(sql, Bound<Values...>{SqlValue(values)...});
    }
    /// The first column of the first row: an int, std::int64_t, double, bool or std::string. Its zero value when there
    /// is no row, when it is NULL and after a failure.
    template <class T, class... Values>
    T ExecuteScalar(std::string_view sql, const Values&... values) {
        T result{};
        ReadScalar(sql, Bound<Values...>{SqlValue(values)...}, ColumnTypeOf<T>(), &result);
        return result;
    }
    /// One object for each row of the result; none after a failure. The row class names its columns in
    /// `Describe(Columns<Row>&)`.
    template <class Row, class... Values>
    std::vector<Row> Query(std::string_view sql, const Values&... values) {
        std::vector<Row> rows;
        const auto next = [&rows]() -> void* { return &rows.emplace_back(); };
        if (!ReadRows(sql, Bound<Values...>{SqlValue(values)...}, Columns<Row>::Get(), next)) rows.clear();
        return rows;
    }
    /// Inserts a whole row. Returns its id as `ExecuteInsert` does.
    template <class Row>
    std::optional<int> Insert(const Row& row) {
        return InsertRow(Columns<Row>::Get(), &row);
    }
    /// Writes a whole row over the one with the same key; false when there is none or the statement failed.
    template <class Row>
    bool Update(const Row& row) {
        return UpdateRow(Columns<Row>::Get(), &row);
    }

    /// Runs the action as one transaction: all of its statements or none reach the file. It is undone when the action
    /// throws (which is logged, not passed on) or the disk fails; a single statement that fails does not undo the
    /// others. Inside a transaction it becomes a part of that one, and an error then undoes the whole.
    /// Returns whether the changes are in the file, or in the transaction around.
    bool RunInTransaction(const std::function<void()>& action);
    /// The same for a function that may refuse: its changes are undone when it returns false, also alone inside another
    /// transaction.
    bool TryRunInTransaction(const std::function<bool()>& function);
    /// Changes what is in memory once the statements before it are safe: when the running transaction has reached the
    /// file, at once outside of one, and never when it is undone.
    void AfterCommit(std::function<void()> change);
    bool IsInTransaction() const { return _isInTransaction; }

    int GetDatabaseVersion() { return ExecuteScalar<int>("PRAGMA user_version"); }

    /// Folds everything into the one file, which may then be copied or replaced. False when the disk did not take it:
    /// the file is then incomplete on its own and must be left alone until it is opened again. Not within a
    /// transaction.
    bool CloseConnection();
    /// Opens the file again that `CloseConnection` closed. Throws when it cannot be opened.
    void ReopenConnection();
    /// Opens the file after it was replaced, as `Init` does, a frame later. Who awaits it loads the new game at once:
    /// a frame in between would write the old game's money into the new file.
    Task<> ReloadDatabase();

    /// With a point and four decimals in every culture ("2.5000").
    static std::string ConvertDouble(double value);

    // What was loaded from the file. Features read and change these lists in place.
    // TODO(save): fill them when the game starts.
    // TODO(business): Collections, ClothingBrandLevels, UsedCars.
    // TODO(residence): OwnedResidence.
    template <class T>
    using List = std::vector<std::shared_ptr<T>>;
    List<Game::BuySlotInfo> BoughtSlots;
    List<Game::RetroCarInfo> OwnedRetroCars;
    List<Game::FootballPlayer> AllPlayers;
    List<Game::FootballPlayer> FreePlayers;
    List<Game::CollectionItemInfo> Paintings;
    List<Game::CollectionItemInfo> Coins;
    List<Game::CollectionItemInfo> UniqueItems;
    List<Game::CollectionItemInfo> Jewelry;
    List<Game::CollectionItemInfo> Stamps;
    List<Game::NFTInfo> NftCollection1;
    List<Game::NFTInfo> NftCollection2;
    List<Game::YachtInfo> OwnedBoats;
    List<Game::AircraftInfo> OwnedAircrafts;
    List<Game::CarInfo> OwnedCars;
    List<Game::IslandInfo> Islands;
    List<Game::InsigniaInfo> Insignias;
    List<Game::Stock> Stocks;
    List<Game::Cryptocurrency> Cryptocurrencys;
    List<Game::RealEstateBuildingInfo> RealEstateBuildings;

    // The columns of the player's row that have one writer each.
    void UpdateSlotsExpandingStartTime(UtcTime startTime);
    /// -1 when no slot is being expanded.
    void UpdateSlotIdExpanding(int expandingSlotId);
    void UpdatePurchasedNoAdsEndTime(UtcTime noAdsEndTime, bool isLifetime);
    void UpdateInterstitialShownCount(std::int64_t count);
    std::int64_t GetInterstitialShownCount();
    void UpdateBankCardInfo(int currentCardId, int openedMaxCardId);
    void UpdateTicketBalanceInDatabase(int ticketBalance);

    /// The lists follow once the row is written. A slot is listed once.
    void AddBoughtSlotToDB(const std::shared_ptr<Game::BuySlotInfo>& slot);
    void AddRetroCarToDB(const std::shared_ptr<Game::RetroCarInfo>& car);
    void RemoveRetroCarFromDB(const std::shared_ptr<Game::RetroCarInfo>& car);

    void UpdateOpenedBuildings(int companyId, int maxOpenedBuildingId, int conditionCompletedProjects);
    void UpdateConstructionUniqueProject(const UniqueProjectState& project);
    void UpdateConstructionUniqueProjectRerollEndTime(int companyId, UtcTime rerollEndTime);

    /// Writes the growth potential of each of the stocks and when their category was drawn.
    void UpdatePotentialGrowth(const List<Game::Stock>& growthPotentialStocks, UtcTime categoryUpdateTime);

    /// Erases the player's progress in one transaction; the catalogues stay, and so does the ticket balance. The lists
    /// above follow once that is done. False when nothing was erased.
    bool ClearProgress();

    // The steps of `ClearProgress`. Each changes its lists after the commit.
    static const std::vector<std::string> BusinessesTables;
    static const std::vector<std::string> PurchasedTransportTables;
    void ClearTablesData(const std::vector<std::string>& tables);
    void ClearPlayerTableData();
    void ClearFootballPlayers();
    void ClearStocks();
    void ClearCrypto();
    void ClearRealEstate();
    void ClearTransportations();
    void ClearItems();
    void ClearInsignias();
    void ClearNFTs();
    void ClearIslands();
    void ClearRetroCars();
    void ClearResidence();
    void ClearStatsTableData();
    void ClearBusinessSlots();

private:
    template <class... Values>
    using Bound = std::array<SqlValue, sizeof...(Values)>;
    using Lock = std::lock_guard<std::recursive_mutex>;

    int Execute(std::string_view sql, std::span<const SqlValue> values);
    std::optional<int> DoInsert(std::string_view sql, std::span<const SqlValue> values);
    void ReadScalar(std::string_view sql, std::span<const SqlValue> values, ColumnType type, void* target);
    bool ReadRows(std::string_view sql, std::span<const SqlValue> values, const RowType& type,
                  const std::function<void*()>& next);
    std::optional<int> InsertRow(const RowType& type, const void* row);
    bool UpdateRow(const RowType& type, const void* row);
    /// Runs `work` on the connection; false when it is closed or the work failed, which is logged after `prefix`.
    template <class Work>
    bool Guarded(const char* prefix, Work work);

    bool RunOutermost(const std::function<bool()>& function);
    bool RunNested(const std::function<bool()>& function);

    /// Opens the file and makes sure that it has the current schema. True when it is new.
    bool Open();
    void CreateDatabase(Connection& connection);

    std::string _databasePath;
    std::unique_ptr<Connection> _connection;
    std::recursive_mutex _lockObject;
    bool _isInTransaction = false;
    /// The disk failed within the transaction: nothing of it may reach the file any more.
    bool _isTransactionLost = false;
    std::vector<std::function<void()>> _afterCommit;
};

}  // namespace Korvane::Tessivar::DataBase
