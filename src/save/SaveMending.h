#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

/// What the disk has damaged costs only itself. A new file, with every row that can be read, takes the place of the
/// player's own save when that fails its check, lacks a table or a column, or holds rows that nobody can play with. The
/// old one stays beside it. As the cloud's copy may be the better one now, the player is signed out, and the next
/// sign-in asks which to keep.
///
/// A sound file only gets its upgrade. Throws, and has changed nothing, when not even the tables can be listed or the
/// disk refuses. The file must be closed.
void MendSave(const std::string& path);

}  // namespace Korvane::Tessivar::DataBase
