#include "online/logs/EngineToFileLogWriter.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "online/ReachabilityName.h"

namespace Korvane::Services {
namespace {

std::string WithoutQueries(const std::string& message) {
    std::string result;
    std::size_t done = 0;
    for (std::size_t address = message.find("://"); address != std::string::npos; address = message.find("://", done)) {
        const std::size_t end = std::min(message.find_first_of(" \t\r\n\"'<>", address), message.size());
        const std::size_t query = std::min(message.find('?', address), end);
        result.append(message, done, query - done);
        if (query < end) result += "?...";
        done = end;
    }
    return result.append(message, done);
}

}  // namespace

EngineToFileLogWriter::EngineToFileLogWriter()
    : FileLogWriter(
          {.maxFilesCount = 10, .maxFileSizeInKb = 1024}, Device::DataFolder() + "/logs",
          [status = std::string(ToText(Device::Reachability()))] { return status; }, Log::Error) {
    Log::Received().Subscribe(this, &EngineToFileLogWriter::OnLog);
}

void EngineToFileLogWriter::OnLog(LogLevel level, const std::string& message) {
    const char kind = level == LogLevel::Error ? 'E' : level == LogLevel::Warning ? 'W' : 'L';
    Write(WithoutQueries(message), {}, kind);
}

}  // namespace Korvane::Services
