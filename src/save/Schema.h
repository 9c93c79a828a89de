#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// The version of the schema below, kept in the header of the file.
inline constexpr int CURRENT_DATABASE_VERSION = 21;

struct TableSchema {
    const char* name;
    /// As they stand in CREATE TABLE.
    const char* columns;

    struct Column {
        std::string name;
        /// With its constraints.
        std::string type;
    };
    std::vector<Column> SplitColumns() const;
};

/// Every table of the current version, in the order of their creation.
std::span<const TableSchema> AllTables();

/// Creates the tables and the player's own two rows.
void CreateTables(Connection& connection);
/// For a file that has all tables: every feature writes the first rows that it lacks, and it gets the current version.
void SeedAndStamp(Connection& connection);
/// At each opening: a list that has lost all of its rows gets the first ones again.
void SeedAgain(Connection& connection);
/// For the seed of a list that the game would rather begin anew than not open at all. The loss is logged.
void CreateTableIfLost(Connection& connection, std::string_view name);

}  // namespace Korvane::Tessivar::DataBase
