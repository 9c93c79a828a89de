#pragma once

#include <string>
#include <string_view>

namespace Grindlefoss::Logging {

/// Takes from every address in a text what may give access: user, password, query and fragment.
std::string RemoveSecretsOfAddresses(std::string_view text);

}  // namespace Grindlefoss::Logging
