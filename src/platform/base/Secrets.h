#pragma once

#include <string>
#include <string_view>

namespace Platform {

/// From the system's secure source. Throws when that has none to give.
std::string SecureRandomBytes(std::size_t count);
/// 32 hexadecimal digits that nobody guesses.
std::string RandomToken();

/// Digests as bytes; `ToHex` writes them with small letters.
std::string Sha256(std::string_view bytes);
std::string Md5(std::string_view bytes);
std::string ToHex(std::string_view bytes);

}  // namespace Platform
