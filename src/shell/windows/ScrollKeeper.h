#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

/// On a window that opens where the player left it, as markets and shops do; all others begin at their top. Layouts:
/// `<screen component="StockMarketWindow ScrollKeeper">`.
class ScrollKeeper : public Component {};

}  // namespace Korvane::Tessivar::Game
