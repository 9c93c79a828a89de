#pragma once

#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "lib/logging/FileLogWriter.h"

namespace Grindlefoss::Logging {

/// Lines of preference values that support may see.
class IPrefsProvider {
public:
    virtual ~IPrefsProvider() = default;
    virtual std::vector<std::string> GetPlayerPrefs() const = 0;
    virtual std::vector<std::string> GetAnalyticsPrefs() const = 0;
};

struct LogsZipFile {
    std::string data;
    std::string name;
    std::string path;
};

/// Packs the log files into one zip archive for support, with texts about the device and the preferences.
class LogsProvider {
public:
    /// Both must outlive the provider.
    LogsProvider(FileLogWriter& writer, const IPrefsProvider& prefs) : _writer(writer), _prefs(prefs) {}

    /// The current log file is closed and packed whole; logging goes on in the next one while a worker thread packs.
    /// The archive stays in the log folder until that is listed again. Fails when there is nothing to pack or the disk
    /// refuses.
    Task<LogsZipFile> Compress(std::string zipFileName);

private:
    FileLogWriter& _writer;
    const IPrefsProvider& _prefs;
};

}  // namespace Grindlefoss::Logging
