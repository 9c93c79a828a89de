#pragma once

#include <span>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// The version of the schema below, kept in the header of the file.
inline constexpr int CURRENT_DATABASE_VERSION = 21;

struct TableSchema {
    const char* name;
    /// As they stand in CREATE TABLE.
    const char* columns;
};

/// Every table of the current version, in the order of their creation.
std::span<const TableSchema> AllTables();

/// Creates the tables and the player's own two rows.
void CreateTables(Connection& connection);
/// For a file that has all tables: every feature writes the first rows that it lacks, and it gets the current version.
void SeedAndStamp(Connection& connection);

}  // namespace Korvane::Tessivar::DataBase
