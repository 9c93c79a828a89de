#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// The SQL condition that the column holds no number, or one too large to compute with.
std::string IsOddAmount(const std::string& column);

/// Sets every odd amount of the file at `path` to 0, so that no feature ever meets one. Before that the file is copied
/// aside, and the log says so. Throws, and has changed nothing, when no copy can be made.
void MendOddAmounts(Connection& connection, const std::string& path);

}  // namespace Korvane::Tessivar::DataBase
