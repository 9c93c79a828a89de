#pragma once

#include <string_view>

namespace Korvane::Services {

/// Whether a text looks like one mail address that support can answer: "name@example.com". Domains in any script count.
bool IsEmailAddress(std::string_view text);

}  // namespace Korvane::Services
