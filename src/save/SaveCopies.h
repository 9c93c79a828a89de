#pragma once

#include <string>

namespace Korvane::Tessivar::DataBase {

// A save that is damaged is never lost: it stays beside the game's, together with its log, under a name that was free.
// Both return that name, and throw a `std::filesystem::filesystem_error` when the disk refuses.

std::string CopySaveAside(const std::string& path);
/// The file must be closed.
std::string MoveSaveAside(const std::string& path);

}  // namespace Korvane::Tessivar::DataBase
