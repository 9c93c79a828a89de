#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/drawing/Picture.h"

namespace Korvane::Tessivar::Game {

/// Pictures of the player's own, kept as PNG files in the game's data folder. A name is a plain file name, without a
/// folder; any other is refused.
class SpriteLoader {
public:
    /// False when it was not written.
    static bool StoreCacheSprite(const std::string& url, const Picture& sprite);
    static void RemoveCacheSprite(const std::string& url);
    /// Empty when there is no such file or it is no PNG.
    static Picture GetCacheSprite(const std::string& url);
};

}  // namespace Korvane::Tessivar::Game
