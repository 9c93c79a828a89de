/*
 * Sets up logging into files and packs the files on request. Init builds the writer before the
 * provider that reads from it, then opens a session. CollectAndCompressLogs uses both objects, so
 * it must not run before Init.
 */
#include "online/logs/LogService.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Korvane::Services {

Task<> LogService::Init() {
    Log::Info("LogService initialized");
    _fileLogWriter = std::make_unique<EngineToFileLogWriter>();
    _logsProvider = std::make_unique<Grindlefoss::Logging::LogsProvider>(*_fileLogWriter, _prefs);
    _fileLogWriter->StartNewSession();
    _fileLogWriter->Write("LogService is active and buffering logs in memory.", {}, 'I');
    return Task<>::Completed();
}

Task<Grindlefoss::Logging::LogsZipFile> LogService::CollectAndCompressLogs() {
    auto packing = _logsProvider->Compress("logs_" + _fileLogWriter->GetFileNameTimeFormat(Clock::UtcNow()) + ".zip");
    Grindlefoss::Logging::LogsZipFile archive = co_await packing;
    // Reached only when the packing has ended without an exception.
    _fileLogWriter->Write("Logs were successfully compressed...", {}, 'I');
    co_return archive;
}

}  // namespace Korvane::Services
