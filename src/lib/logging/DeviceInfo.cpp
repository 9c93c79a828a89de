/*
 * Builds one text of device facts by appending to a single string: a framed heading first, then a
 * "name: value" line for each fact, then a closing rule. The facts come from the engine's device
 * functions and from the platform's hardware record. `LogsProvider` stores the result as an entry
 * of its archive.
 */
#include "lib/logging/DeviceInfo.h"

#include "engine/device/Device.h"
#include "engine/text/Format.h"
#include "platform/device/Hardware.h"

namespace Grindlefoss::Logging {

std::string DeviceInfo::ToText() {
    using Engine::Device;
    using Engine::FormatInvariant;
    const Platform::Hardware& hardware = Platform::Hardware::Get();
    const std::string line = std::string(61, '=') + "\n";
    std::string text = line + "======================== DEVICE INFO ========================\n" + line + "\n";
    // Captures the text by reference, so the order of the calls below is the order of the lines.
    const auto add = [&](std::string_view name, const Engine::FormatArgument& value) {
        text += FormatInvariant("{0}: {1}\n", name, value);
    };
    add("Engine Version", Device::Version());
    // The two sizes are joined first because `add` takes a single value: 1920 and 1080 give
    // "Screen resolution: 1920 x 1080".
    add("Screen resolution", FormatInvariant("{0} x {1}", Device::ScreenWidth(), Device::ScreenHeight()));
    add("Platform", Device::Platform());
    add("Version", Device::Version());
    add("System Language", Device::SystemLanguageName());
    add("Device Type", hardware.deviceType);
    add("Device Model", Device::Model());
    add("Device Name", hardware.deviceName);
    add("Operating System", Device::OperatingSystem());
    add("Operating System Family", Device::Platform());
    add("Processor Type", hardware.processorType);
    add("Processor Frequency", hardware.processorFrequency);
    add("Processor Count", hardware.processorCount);
    add("Graphics Device Name", hardware.graphicsName);
    add("Graphics Device Version", hardware.graphicsVersion);
    add("Graphics Device Type", hardware.graphicsType);
    add("Graphics Shader Level", hardware.graphicsShaderLevel);
    add("Graphics Memory Size", hardware.graphicsMemory);
    add("System Memory Size", hardware.systemMemory);
    return text + "\n" + line;
}

}  // namespace Grindlefoss::Logging
