#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Engine {

/// UTF-8 text by characters as a reader counts them: an accent or an emoji's skin tone belongs to its character.
class Utf8 {
public:
    static std::size_t Length(std::string_view text);
    /// The first `count` characters, or all when there are fewer.
    static std::string Cut(std::string_view text, std::size_t count);
    /// Without white space at both ends.
    static std::string Trim(std::string_view text);
    /// With the digits of every script, and the points and commas that are typed with them, as in English.
    static std::string WithPlainNumbers(std::string_view text);
};

}  // namespace Engine
