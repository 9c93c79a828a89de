#pragma once

#include <exception>

#include "engine/base/Names.h"

namespace Platform {

/// The service that tells the developers what went wrong on players' phones. On a desktop every call is recorded (see
/// `CallRecorder`).
class CrashReporter {
public:
    /// For an error that the game survives.
    static void RecordException(const std::exception& error);
};

}  // namespace Platform
