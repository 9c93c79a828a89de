/*
 * Copies the engine's log into files: the constructor sets the limits and the folder and
 * subscribes to the log, and OnLog then writes each message with a one-letter kind.
 */
#include "online/logs/EngineToFileLogWriter.h"

#include "engine/device/Device.h"
#include "online/ReachabilityName.h"

namespace Korvane::Services {

EngineToFileLogWriter::EngineToFileLogWriter()
    : FileLogWriter(
          {.maxFilesCount = 10, .maxFileSizeInKb = 1024}, Device::DataFolder() + "/logs",
          [status = std::string(ToText(Device::Reachability()))] { return status; }, Log::Error) {
    Log::Received().Subscribe(this, &EngineToFileLogWriter::OnLog);
}

void EngineToFileLogWriter::OnLog(LogLevel level, const std::string& message) {
    // Whatever is neither an error nor a warning counts as 'L'.
    const char kind = level == LogLevel::Error ? 'E' : level == LogLevel::Warning ? 'W' : 'L';
    Write(message, {}, kind);
}

}  // namespace Korvane::Services
