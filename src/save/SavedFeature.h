#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;
class DatabaseService;

/// When a feature is loaded. Each stage may rely on those before it.
enum class LoadStage {
    /// Money, tickets and the time up to which income is paid.
    Economy,
    /// What the businesses take from while they are read: the pool of players, the collections of a clothing brand.
    BeforeBusinesses,
    Businesses,
    /// Possessions, markets, the residence.
    AfterBusinesses,
    /// What looks at all of them: the tax manager, the rich list.
    Last,
};

/// What a feature keeps in the save file. It says so once, in a source of its own folder; every member but the name may
/// be left out:
///
///     const SavedFeature::Registered islands({
///         .name = "islands",
///         .keptTables = {"ISLANDS_TABLE"},
///         .keyColumn = "TITLE_EN",
///         .seed = [](Connection& connection) { connection.Run("INSERT INTO ISLANDS_TABLE …", …); },
///         .load = [](DatabaseService& database) {
///             SavedIslands::Islands = BuildEach(database.Query<IslandsDataTable>("SELECT * FROM ISLANDS_TABLE"),
///                                               [](const auto& row) { return std::make_shared<IslandInfo>(row); });
///         },
///         .release = [] { SavedIslands::Islands.clear(); },
///         .wipe = [](DatabaseService& database) { database.ExecuteCommand("UPDATE ISLANDS_TABLE SET IS_OWNED = 0");
///         }});
///
/// Memory has one way to follow the file: `release`, then `load`. That happens at the start, after a restore and after
/// a wipe, so a wipe only changes rows. A kind of business needs none of this for its own tables: the businesses are
/// loaded and wiped as one feature.
struct SavedFeature {
    struct Registered {
        explicit Registered(SavedFeature feature);
    };

    /// For the log and for `after`.
    std::string name = {};
    LoadStage stage = LoadStage::AfterBusinesses;
    /// Features of the same stage that must be loaded before this one.
    std::vector<std::string> after = {};

    /// Tables whose rows outlive a wipe. Every table that no feature keeps is emptied.
    std::vector<std::string> keptTables = {};
    /// Names an entry of its kept lists: what a damaged save has lost of them is then written anew by `seed`.
    std::string keyColumn = {};
    /// Writes the first rows of each of its lists that has none: in a new save, after a migration and at every opening.
    /// A failure throws, and the file stays as it was.
    std::function<void(Connection&)> seed = {};
    /// A new save is being made: the player's first, or one in the place of a save that was lost or damaged.
    std::function<void()> created = {};
    /// Builds the feature's objects from the file; no screen exists at the first time. A query leaves out no row: when
    /// one cannot be read it throws, and the game does not open.
    std::function<void(DatabaseService&)> load = {};
    /// Lets the objects go: ends their subscriptions and timers and empties the lists. Writes nothing. Also runs when
    /// the game ends, and without a `load` before it.
    std::function<void()> release = {};
    /// Takes the player's progress out of kept tables, its columns of the player's row and its values of
    /// `PrefsService`, within the one transaction of the wipe. The device's preferences change in
    /// `database.AfterCommit`.
    std::function<void(DatabaseService&)> wipe = {};
    /// Follows all `wipe`s in their transaction, unless the player keeps his tickets.
    std::function<void(DatabaseService&)> wipeTickets = {};

    /// Runs every `created`. Throws when the disk does not take what they have left in the preferences: a save that
    /// comes into its place all the same would go over the player's copy in the cloud.
    static void PrepareNewSave();

    /// In the order of loading. Throws for a name used twice, and for an `after` that cannot be met.
    static const std::vector<SavedFeature>& All();
    static std::vector<SavedFeature> InLoadOrder(std::vector<SavedFeature> features);
};

/// Runs `build`; when it throws, logs that the row of that table is left out.
void BuildRow(const std::string& table, const std::function<void()>& build);

template <class Row>
class Columns;

/// What `build` makes of each row. A row for which it throws is logged, left out and stays in the file.
template <class Row, class Function>
auto BuildEach(const std::vector<Row>& rows, Function build) {
    std::vector<decltype(build(rows.front()))> built;
    for (const Row& row : rows)
        BuildRow(Columns<Row>::Get().Table(), [&] { built.push_back(build(row)); });
    return built;
}

}  // namespace Korvane::Tessivar::DataBase
