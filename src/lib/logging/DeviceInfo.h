#pragma once

#include <string>

namespace Grindlefoss::Logging {

/// What support wants to know about the device.
class DeviceInfo {
public:
    /// A line for each fact, below a heading.
    static std::string ToText();
};

}  // namespace Grindlefoss::Logging
