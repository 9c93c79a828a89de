/*
 * Collects log lines in a buffer and pushes them to the current file on each write, so the same
 * buffer serves normal logging and a disk that refuses. An entry is cleaned, may first move the
 * log to the next file, and then goes through `WriteLine` to `Flush`, which opens the file when
 * needed. `_nextAttempt` decides whether opening is allowed: empty means that no session runs, a
 * later time means waiting after a failure. `_fileSize` counts the bytes written without error,
 * and a damaged file is cut back to it.
 */
#include "lib/logging/FileLogWriter.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <tuple>

#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "lib/logging/Addresses.h"
#include "lib/logging/Markup.h"

namespace Grindlefoss::Logging {
namespace {

constexpr double RetrySeconds = 60;
constexpr const char* ContinuationMark = "-------------   to be continue   --------------->";

/// Local time less universal time, in whole hours: "+03:00", "00:00", "-05:00".
std::string ZoneText() {
    const UtcTime now = Clock::UtcNow();
    const TimeSpan offset(Clock::ToLocal(now).Ticks() - now.Ticks());
    // Half hours go to the even neighbour: an offset of 5.5 gives "+06:00", one of 4.5 gives
    // "+04:00".
    const auto hours = static_cast<int>(RoundToEven(offset.TotalHours()));
    return FormatInvariant("{0}{1:D2}:00", hours >= 1 ? "+" : "", hours);
}

std::string NowText() {
    return FormatTime(Clock::UtcNow(), {}, Culture::Current());
}

/// File names of a run grow by their number, which may get a third digit.
auto Order(const LogFile& file) {
    // The length is compared before the name, so "#99.log" comes before "#100.log"; by text alone
    // it would come after.
    return std::tuple(file.name.substr(0, file.name.rfind('#')), file.name.size(), file.name);
}

std::string IndentLines(std::string_view text) {
    std::string indented;
    for (const char c : text) {
        indented += c;
        if (c == '\n') indented += '\t';
    }
    return indented;
}

}  // namespace

FileLogWriter::FileLogWriter(const FileLogWriterConfig& config, std::string folder, GetNetworkStatus getNetworkStatus,
                             LogError logError)
    : _folder(std::move(folder)),
      _getNetworkStatus(std::move(getNetworkStatus)),
      _logError(std::move(logError)),
      _maxFilesCount(config.maxFilesCount),
      _maxFileSizeInKb(config.maxFileSizeInKb) {}

const std::string& FileLogWriter::GetFileNameTimeFormat(UtcTime time) {
    // Only the first call uses its time; later files repeat that stamp, which makes them one
    // series.
    if (_fileNameTime.empty()) _fileNameTime = FormatTime(time, "yyyy-MM-dd#HH-mm-ss", Culture::Invariant());
    return _fileNameTime;
}

std::string FileLogWriter::CurrentLogFileName() {
    return FormatInvariant("{0}#{1:D2}.log", GetFileNameTimeFormat(Clock::UtcNow()), _sessionFileIndex + 1);
}

void FileLogWriter::StartNewSession(int maxFileSizeInKb) {
    if (maxFileSizeInKb < 1) {
        Report(FormatInvariant("#logs unexpected max log file size in kb: {0}. Setting to default: {1}",
                               maxFileSizeInKb, _maxFileSizeInKb));
    } else {
        _maxFileSizeInKb = maxFileSizeInKb;
    }
    // Must come before the index grows, because a failed close cuts the file back under its
    // current name. With no file open, the deletion below leaves room for the one to come.
    Dispose();
    SkipTakenNumbers();
    DeleteUnusedLogFiles(_maxFilesCount);
    ++_sessionFileIndex;
    _fileSize = 0;
    _nextAttempt = Clock::RealTime();

    // Lines that waited are set aside so that the session heading precedes them; they go to disk
    // with the next line written.
    std::string waiting;
    waiting.swap(_buffer);
    WriteLine(
        FormatInvariant("\n\r######### Session started at {0} TimeZone: {1} #########\n\r", NowText(), ZoneText()));
    WriteLine("\n\r######### Connection: " + _getNetworkStatus() + " #########\n\r");
    _buffer += waiting;
}

/// Another run may have begun in the same second.
void FileLogWriter::SkipTakenNumbers() {
    const std::string series = GetFileNameTimeFormat(Clock::UtcNow()) + "#";
    for (const LogFile& file : GetExistingLogFiles()) {
        if (!file.name.starts_with(series)) continue;
        short number = 0;
        std::from_chars(file.name.data() + series.size(), file.name.data() + file.name.size(), number);
        // A found "#03.log" sets the index to 2, and the caller's increment makes the next file
        // "#04.log". A name without a number there leaves 0, which changes nothing.
        _sessionFileIndex = std::max(_sessionFileIndex, number - 1);
    }
}

void FileLogWriter::Dispose() {
    if (!_file.is_open()) return;
    _file.close();
    _nextAttempt.reset();
    if (_file.fail()) Fail("the file cannot be closed");
}

void FileLogWriter::Write(std::string_view message, std::string_view stackTrace, char logType) {
    if (_isReporting) return;
    std::string entry =
        FormatInvariant("{0}:{1}: {2}", logType, FormatTime(Clock::UtcNow(), "HH:mm:ss.fff", Culture::Invariant()),
                        RemoveMarkup(message));
    if (!stackTrace.empty()) entry += "\n\t" + IndentLines(stackTrace);
    // Runs after the markup is gone, since a tag inside an address would end it early and leave a
    // query behind the tag in place.
    entry = RemoveSecretsOfAddresses(entry);

    const std::size_t limit = static_cast<std::size_t>(_maxFileSizeInKb) * 1024;
    // The entry counts twice, so the change comes early: at 1024 KB, with 1,048,000 bytes written
    // and an entry of 300, 1,048,600 exceeds 1,048,576.
    if (_file.is_open() && _fileSize + 2 * entry.size() > limit) {
        WriteLine(ContinuationMark);
        StartNewSession();
        WriteLine(FormatInvariant(
            "\n\r######### Last log file was overfilled. Index: {0:D2} at {1} TimeZone: {2} #########\n\r",
            _sessionFileIndex + 1, NowText(), ZoneText()));
    }
    WriteLine(entry);
}

void FileLogWriter::WriteLine(const std::string& line) {
    _buffer += line;
    _buffer += '\n';
    Flush();
    const std::size_t limit = static_cast<std::size_t>(_maxFileSizeInKb) * 1024;
    // Only lines that could not be written are still here. The oldest go, up to a line end, so
    // that at most half the limit stays: with a limit of 1024, a buffer of 1100 bytes is searched
    // from 588 on.
    if (_buffer.size() > limit) _buffer.erase(0, _buffer.find('\n', _buffer.size() - limit / 2) + 1);
}

void FileLogWriter::Flush() {
    if (!_file.is_open()) {
        if (!_nextAttempt || Clock::RealTime() < *_nextAttempt) return;
        std::error_code ignored;
        std::filesystem::create_directories(_folder, ignored);
        // Binary mode keeps the bytes on disk equal to those counted in `_fileSize`; append mode
        // continues the same file after a failure.
        _file.open(_folder + "/" + CurrentLogFileName(), std::ios::binary | std::ios::app);
        if (!_file) return Fail("the file cannot be opened");
    }
    _file << _buffer << std::flush;
    if (!_file) return Fail("the file cannot be written");
    _fileSize += _buffer.size();
    _buffer.clear();
}

void FileLogWriter::DeleteUnusedLogFiles(int maxFilesCount) {
    if (maxFilesCount < 1) {
        Report(FormatInvariant("#logs unexpected max log files count: {0}. Setting to default: {1}", maxFilesCount,
                               _maxFilesCount));
    } else {
        _maxFilesCount = maxFilesCount;
    }
    std::vector<LogFile> files = GetExistingLogFiles();
    const std::size_t kept = static_cast<std::size_t>(_maxFilesCount) - 1;
    const std::string current = _file.is_open() ? CurrentLogFileName() : std::string();
    // With 12 files and a limit of 10, `kept` is 9 and the first three go. Adding on the left
    // avoids an unsigned difference that would wrap when there are fewer files than `kept`.
    for (std::size_t i = 0; i + kept < files.size(); ++i) {
        std::error_code ignored;
        if (files[i].name != current) std::filesystem::remove(files[i].path, ignored);
    }
}

std::vector<LogFile> FileLogWriter::GetExistingLogFiles() const {
    std::vector<LogFile> files;
    std::error_code error;
    // An error, such as a missing folder, ends the loop, and the files found so far are returned.
    for (std::filesystem::directory_iterator entry(_folder, error), end; !error && entry != end;
         entry.increment(error)) {
        const std::filesystem::path& path = entry->path();
        std::error_code ignored;
        if (path.extension() == ".zip") std::filesystem::remove(path, ignored);
        if (path.extension() == ".log") files.push_back({path.filename().string(), path.string()});
    }
    std::sort(files.begin(), files.end(),
              [](const LogFile& left, const LogFile& right) { return Order(left) < Order(right); });
    return files;
}

void FileLogWriter::Report(const std::string& error) {
    // The log's own listeners bring the message back here.
    _isReporting = true;
    _logError(error);
    _isReporting = false;
}

void FileLogWriter::Fail(const std::string& reason) {
    _file.close();
    // A part of the lines may have got through.
    std::error_code ignored;
    // After a failed write the buffer still holds all of its lines and is written again later;
    // without the cut some would stand twice.
    std::filesystem::resize_file(_folder + "/" + CurrentLogFileName(), _fileSize, ignored);
    _nextAttempt = Clock::RealTime() + RetrySeconds;
    if (!std::exchange(_hasToldOfFailure, true)) Report("#logs no lines can be written to files: " + reason);
}

}  // namespace Grindlefoss::Logging
