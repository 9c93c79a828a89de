#pragma once

#include <fstream>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Grindlefoss::Logging {

struct LogFile {
    std::string name;
    std::string path;
    bool operator==(const LogFile&) const = default;
};

struct FileLogWriterConfig {
    int maxFilesCount = 10;
    int maxFileSizeInKb = 1024;
};

/// Writes log lines into numbered text files of one folder, a series for each run of the app:
/// "2026-01-05#10-00-00#01.log". A full file is followed by the next one. No more files than the limit are kept, those
/// of earlier runs included.
///
/// Every line is on disk when `Write` returns. While the disk refuses them the latest lines wait in memory and the
/// writer tries again every minute; it says so once. Main thread only.
class FileLogWriter {
public:
    using GetNetworkStatus = std::function<std::string()>;
    using LogError = std::function<void(const std::string&)>;

    /// Opens no file yet: lines wait in memory until `StartNewSession`. What `logError` is told never gets into the
    /// files.
    FileLogWriter(const FileLogWriterConfig& config, std::string folder, GetNetworkStatus getNetworkStatus,
                  LogError logError);
    FileLogWriter(const FileLogWriter&) = delete;
    FileLogWriter& operator=(const FileLogWriter&) = delete;
    virtual ~FileLogWriter() = default;

    const std::string& LogsDirectory() const { return _folder; }
    std::string CurrentLogFileName();
    /// The moment of the run's first file name, as it stands in all of them.
    const std::string& GetFileNameTimeFormat(UtcTime time);

    /// Closes the current file, opens the run's next one and deletes the oldest ones beyond the limit. A size below 1
    /// is refused.
    void StartNewSession() { StartNewSession(_maxFileSizeInKb); }
    void StartNewSession(int maxFileSizeInKb);
    /// Closes the current file; lines wait in memory again.
    void Dispose();

    /// A line of the kind "I", "W", "E" and so on with its time. Markup like <b> or <color=red> is left out, and so are
    /// user, password, query and fragment of an address.
    void Write(std::string_view message, std::string_view stackTrace, char logType);

    /// Makes room for one more file: the oldest are deleted, never the current one. A count below 1 is refused.
    void DeleteUnusedLogFiles(int maxFilesCount);
    /// The log files of the folder, the oldest first. Archives that lie there are deleted.
    std::vector<LogFile> GetExistingLogFiles() const;

private:
    void SkipTakenNumbers();
    void WriteLine(const std::string& line);
    void Report(const std::string& error);
    void Flush();
    void Fail(const std::string& reason);

    std::string _folder;
    GetNetworkStatus _getNetworkStatus;
    LogError _logError;
    int _maxFilesCount = 10;
    int _maxFileSizeInKb = 1024;
    int _sessionFileIndex = -1;
    std::string _fileNameTime;
    std::ofstream _file;
    std::size_t _fileSize = 0;
    std::string _buffer;
    /// `Clock::RealTime` from which on a disk that has refused may be asked again.
    std::optional<double> _nextAttempt;
    bool _hasToldOfFailure = false;
    bool _isReporting = false;
};

}  // namespace Grindlefoss::Logging
