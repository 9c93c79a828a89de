#pragma once

#include <string>
#include <string_view>

namespace Korvane::Utils {

class UrlUtils {
public:
    /// Escapes names and values of the query, a space as "%20". What is no "name=value" is left out.
    static std::string SmartEscapeURL(std::string_view url);
};

}  // namespace Korvane::Utils
