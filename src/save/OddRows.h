#pragma once

#include <string>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// Mends, within the running transaction, rows that can be read and yet not be played with:
///
/// - A row of which nothing but its number is left is none.
/// - The player's table and the other tables of one row keep their first, which is the one that the game reads.
/// - A row whose number no game has given gets the lowest free one, and the table counts on from its highest.
/// - An amount that is no number, or too large to compute with, becomes 0.
///
/// Returns what it has mended, a sentence each.
std::vector<std::string> MendOddRows(Connection& connection);

/// The SQL condition that the column holds no number, or one too large to compute with.
std::string IsOddAmount(const std::string& column);

}  // namespace Korvane::Tessivar::DataBase
