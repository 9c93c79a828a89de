#pragma once

#include <string_view>

namespace Engine {

/// The name of a class without its namespaces: "RefillPopup".
template <class T>
constexpr std::string_view TypeName() {
    // "… TypeName() [with T = Korvane::Tessivar::Game::RefillPopup; …]"
    constexpr std::string_view Text = __PRETTY_FUNCTION__;
    constexpr std::size_t Start = Text.find("T = ") + 4;
    constexpr std::string_view Name = Text.substr(Start, Text.find_first_of(";]", Start) - Start);
    return Name.substr(Name.rfind(':') + 1);
}

}  // namespace Engine
