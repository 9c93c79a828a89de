#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// Mends the rows of the file at `path` that would make every later write to their table fail. A table that has one row
/// keeps its first, which is the one that the game reads. A row whose number no game has given gets the lowest free
/// one, and the table counts on from its highest. Before that the file is copied aside, and the log says so. Throws,
/// and has changed nothing, when no copy can be made.
void MendOddRows(Connection& connection, const std::string& path);

}  // namespace Korvane::Tessivar::DataBase
