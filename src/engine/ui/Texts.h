#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// How widgets turn a key into the player's language; the game installs it.
class Texts {
public:
    using Localiser = std::function<std::string(std::string_view key, const std::vector<std::string>& arguments)>;
    static void SetLocaliser(Localiser localiser);
    /// The key itself without a localiser.
    static std::string Get(std::string_view key, const std::vector<std::string>& arguments = {});
    /// Every label with a key takes its text anew, hidden ones too.
    static void LanguageChanged();
};

}  // namespace Engine
