#pragma once

#include "possessions/insignias/InsigniaInfo.h"

namespace Korvane::Tessivar::Game {

/// The insignias, earned or not, as the save file keeps them.
// TODO(possessions): load them.
struct SavedInsignias {
    static inline Records<InsigniaInfo> Insignias;
};

}  // namespace Korvane::Tessivar::Game
