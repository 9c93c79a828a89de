#pragma once

#include <string>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

/// A table with many rows has a page that only lists those with the rows. When that one is damaged the rows are still
/// in the file, but no statement finds them. Neither does it find the neighbours of a row whose place was overwritten:
/// it looks for them by numbers that count up. Writes a copy of the file in which such a page is made again and such a
/// place left out; false when neither is what is wrong. `roots` are the first pages of all tables, as `sqlite_master`
/// tells them. The file must be closed.
bool CopyWithLostPages(const std::string& path, const std::vector<std::string>& roots, const std::string& target);

}  // namespace Korvane::Tessivar::DataBase
