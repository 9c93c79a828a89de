/*
 * Cleans the addresses in a text by finding each "://" and rewriting what follows it up to a
 * blank, quote or angle bracket.
 */
#include "lib/logging/Addresses.h"

#include <algorithm>

namespace Grindlefoss::Logging {

std::string RemoveSecretsOfAddresses(std::string_view text) {
    constexpr std::string_view AfterScheme = "://";
    std::string result(text);
    for (std::size_t start = 0; (start = result.find(AfterScheme, start)) != std::string::npos;) {
        start += AfterScheme.size();
        const std::size_t length = std::min(result.find_first_of(" \t\r\n\"<>", start), result.size()) - start;
        std::string address = result.substr(start, length);
        address.erase(std::min(address.find_first_of("?#"), length));
        const std::size_t endOfUser = address.rfind('@', address.find('/'));
        if (endOfUser != std::string::npos) address.erase(0, endOfUser + 1);
        result.replace(start, length, address);
    }
    return result;
}

}  // namespace Grindlefoss::Logging
