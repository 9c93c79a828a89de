#pragma once

#include "engine/base/Names.h"
#include "engine/time/Clock.h"

namespace Velloria::Time {

/// The wall clock that a service reads.
class ITimeProvider {
public:
    virtual ~ITimeProvider() = default;
    virtual LocalTime Now() const = 0;
};

class SystemTimeProvider : public ITimeProvider {
public:
    LocalTime Now() const override { return Clock::Now(); }
};

}  // namespace Velloria::Time
