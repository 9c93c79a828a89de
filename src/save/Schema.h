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

/// Creates those that the file lacks.
void CreateTables(Connection& connection);

struct LostColumn {
    std::string table;
    TableSchema::Column column;
};
/// What a file of the current version lacks; of a table that is missing, every column.
std::vector<LostColumn> FindLostColumns(Connection& connection);
/// Throws, and names the first, when there are any.
void RequireAllColumns(Connection& connection);

/// Writes the first rows that the file lacks: the player's own, and those of every feature.
void Seed(Connection& connection);

}  // namespace Korvane::Tessivar::DataBase
