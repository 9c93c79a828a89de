#pragma once

#include "engine/time/Clock.h"

namespace Engine {

/// Whether a pause that began at a moment is over. One that seems to begin in the future is: the device's clock was
/// ahead then, and nobody is to wait until that date.
inline bool IsPauseOver(UtcTime begin, TimeSpan length) {
    const TimeSpan passed = Clock::UtcNow() - begin;
    return passed >= length || passed < TimeSpan::Zero();
}

}  // namespace Engine
