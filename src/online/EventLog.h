#pragma once

#include <string>

#include "platform/analytics/EventValue.h"

namespace Korvane::Services {

/// The analytics events of this run, in the order in which they were reported, for whoever writes to support.
class EventLog {
public:
    static void Add(std::string message, Platform::EventParameters parameters);
    /// `[{"Message": …, "Parameters": [{"Key": …, "Value": …}]}]` without white space
    static std::string ToJson();
};

}  // namespace Korvane::Services
