#pragma once

#include <string>

namespace Engine {

/// Text that was copied, also from other apps. Without a window it is kept in memory.
class Clipboard {
public:
    static void SetText(const std::string& text);
    static std::string GetText();
};

}  // namespace Engine
