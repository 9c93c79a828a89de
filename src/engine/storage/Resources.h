#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// The files that ship with the game, by their path below the assets folder ("localizations/en.json").
class Resources {
public:
    /// The content, text or bytes; nothing when there is no such file.
    static std::optional<std::string> Read(std::string_view path);
    static bool Exists(std::string_view path);
    /// Where the file would lie on disk; nothing when the path could lead out of the assets folder.
    static std::optional<std::string> Locate(std::string_view path);
};

}  // namespace Engine
