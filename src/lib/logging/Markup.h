#pragma once

#include <string>
#include <string_view>

namespace Grindlefoss::Logging {

/// The text without tags like <b>, <color=red> and </color>, whose names and values are letters, digits and
/// underscores.
std::string RemoveMarkup(std::string_view text);

}  // namespace Grindlefoss::Logging
