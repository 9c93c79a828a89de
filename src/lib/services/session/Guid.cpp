#include "lib/services/session/Guid.h"

#include <string_view>

#include "engine/base/Random.h"

namespace Velloria::Session {

std::string NewGuid() {
    constexpr std::string_view Digits = "0123456789abcdef";
    // The 4 and the digit after the third hyphen say that the rest is random.
    std::string guid = "xxxxxxxx-xxxx-4xxx-vxxx-xxxxxxxxxxxx";
    for (char& letter : guid) {
        if (letter == 'x') letter = Digits[static_cast<std::size_t>(Engine::Random::Integer(0, 16))];
        if (letter == 'v') letter = Digits[static_cast<std::size_t>(Engine::Random::Integer(8, 12))];
    }
    return guid;
}

}  // namespace Velloria::Session
