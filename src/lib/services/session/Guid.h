#pragma once

#include <string>

namespace Velloria::Session {

/// A random name that nobody else has: 32 lower-case hexadecimal digits in groups of 8, 4, 4, 4 and 12, with hyphens.
std::string NewGuid();

}  // namespace Velloria::Session
