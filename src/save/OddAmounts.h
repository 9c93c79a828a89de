#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// Sets every amount of the file at `path` that is no finite number to 0, so that no feature ever meets one. Before
/// that the file is copied aside, and the log says so. Throws, and has changed nothing, when no copy can be made.
void MendOddAmounts(Connection& connection, const std::string& path);

}  // namespace Korvane::Tessivar::DataBase
