#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Platform {

/// What support wants to know about the machine. Unknown numbers are 0, unknown texts "unknown".
struct Hardware {
    std::string deviceName = "unknown";
    /// "Handheld" or "Desktop"
    std::string deviceType = "Desktop";
    std::string processorType = "unknown";
    int processorCount = 0;
    int processorFrequency = 0;
    int systemMemory = 0;
    std::string graphicsName = "unknown";
    std::string graphicsVersion = "unknown";
    std::string graphicsType = "unknown";
    int graphicsShaderLevel = 0;
    int graphicsMemory = 0;
    int largestTexture = 0;
    /// Dots per inch
    int screenDensity = 0;

    /// Megahertz and megabytes. Read from the system at the first call; the window code adds what it learns about the
    /// graphics and the screen.
    static Hardware& Get();
    /// Names this device, the same in every run and after a new install: 32 hexadecimal digits.
    static const std::string& DeviceIdentifier();
};

}  // namespace Platform
