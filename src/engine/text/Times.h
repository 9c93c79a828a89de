#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/text/Culture.h"
#include "engine/time/Instant.h"
#include "engine/time/TimeSpan.h"

namespace Engine {

/// A date and time by a pattern of yyyy yy, MMMM (name) MMM MM M, dd d, HH H (24 hours), hh h (12 hours), tt (AM or
/// PM), mm m, ss s and fff (milliseconds); other characters, and all between single quotes, stay. Without a pattern:
/// "MM/dd/yyyy HH:mm:ss".
std::string FormatTime(LocalTime time, std::string_view pattern, Culture culture);
std::string FormatTime(UtcTime time, std::string_view pattern, Culture culture);

/// A length of time by a pattern of d (days), hh h, mm m, ss s and fff, all of them components. Without a pattern:
/// "1.02:03:04", the days only if there are any.
std::string FormatTime(TimeSpan span, std::string_view pattern, Culture culture);

/// Reads "MM/dd/yyyy" with or without " HH:mm:ss" (leading zeros may lack); nothing when it is anything else.
std::optional<LocalTime> ParseTime(std::string_view text);

}  // namespace Engine
