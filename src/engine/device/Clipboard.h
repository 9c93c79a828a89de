#pragma once

#include <string>

namespace Engine {

/// The text that the player copied last, shared with other programs; without a window it stays within the game.
class Clipboard {
public:
    static void SetText(const std::string& text);
    static std::string Text();
};

}  // namespace Engine
