/*
 * Gathers the log files and some generated texts in memory, then compresses them on a worker.
 * `Compress` does everything that touches the writer before it first waits: list, close, read,
 * start the next file. The worker owns the data it packs and so shares no file or buffer with the
 * logging that goes on. `Pack` builds the zip in memory, and the finished bytes are both stored
 * and returned.
 */
#include "lib/logging/LogsProvider.h"

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <tuple>
#include <zip.h>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Workers.h"
#include "engine/text/Format.h"
#include "lib/logging/DeviceInfo.h"

namespace Grindlefoss::Logging {
namespace {

struct Entry {
    std::string name;
    std::string content;
};

// Takes the items by value to filter and sort them: "b=2", "" and "a=1" come out as the lines
// "a=1" and "b=2".
std::string PrefsDump(const std::string& title, std::vector<std::string> items) {
    std::erase(items, std::string());
    std::sort(items.begin(), items.end());
    std::string text = "======================= " + title + " PREFS ========================\n\n";
    for (const std::string& item : items)
        text += item + "\n";
    return text + std::string(61, '=') + "\n";
}

std::string Pack(const std::vector<Entry>& entries) {
    zip_error_t error{};
    const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> packed(
        zip_source_buffer_create(nullptr, 0, 0, &error), &zip_source_free);
    std::unique_ptr<zip_t, decltype(&zip_discard)> archive(zip_open_from_source(packed.get(), ZIP_TRUNCATE, &error),
                                                           &zip_discard);
    if (!archive) throw std::runtime_error("The archive cannot be created");
    // The archive takes its reference to the source along when it is closed; ours is for reading the result.
    zip_source_keep(packed.get());
    const auto check = [&](bool isDone) {
        if (!isDone)
            throw std::runtime_error(std::string("The archive cannot be written: ") + zip_strerror(archive.get()));
    };
    for (const Entry& entry : entries) {
        // The data is not copied but read when the archive is closed, so `entries` must stay
        // unchanged until then; the 0 keeps libzip from freeing it.
        zip_source_t* source = zip_source_buffer(archive.get(), entry.content.data(), entry.content.size(), 0);
        check(source);
        const zip_int64_t index = zip_file_add(archive.get(), entry.name.c_str(), source, ZIP_FL_ENC_UTF_8);
        // A source belongs to the archive only once it was added; until then it must be freed
        // here.
        if (index < 0) zip_source_free(source);
        check(index >= 0);
        check(zip_set_file_compression(archive.get(), static_cast<zip_uint64_t>(index), ZIP_CM_DEFLATE, 9) == 0);
    }
    check(zip_close(archive.get()) == 0);
    // A successful close has already freed the archive, while a failed one leaves that to
    // `zip_discard`.
    std::ignore = archive.release();

    zip_stat_t size{};
    std::string data;
    if (zip_source_stat(packed.get(), &size) == 0 && zip_source_open(packed.get()) == 0) {
        data.resize(size.size);
        const zip_int64_t read = zip_source_read(packed.get(), data.data(), data.size());
        // A failed read gives -1, which becomes empty data and so the error below.
        data.resize(static_cast<std::size_t>(std::max<zip_int64_t>(read, 0)));
        zip_source_close(packed.get());
    }
    if (data.empty()) throw std::runtime_error("The archive cannot be read");
    return data;
}

}  // namespace

Task<LogsZipFile> LogsProvider::Compress(std::string zipFileName) {
    const std::vector<LogFile> files = _writer.GetExistingLogFiles();
    Log::Info(FormatInvariant("#logs compressing log files ({0}) to {1}", files.size(), zipFileName));
    if (files.empty()) throw std::runtime_error("There is no log files to compress");

    std::vector<Entry> entries{{"device.log", DeviceInfo::ToText()},
                               {"prefs_player.log", PrefsDump("PLAYER", _prefs.GetPlayerPrefs())},
                               {"prefs_analytics.log", PrefsDump("ANALYTICS", _prefs.GetAnalyticsPrefs())}};
    // Closed before the reading so that the file is complete; lines logged during the loop wait in
    // memory for the next file.
    _writer.Dispose();
    for (const LogFile& file : files) {
        if (std::optional<std::string> content = Files::Read(file.path)) {
            entries.push_back({file.name + ".log", std::move(*content)});
        } else {
            Log::Error(FormatInvariant("#logs can't read log file bytes: {0}. It does not exist at: {1}", file.name,
                                       file.path));
        }
    }
    // Comes after the reading, since it may delete the oldest of these files, and before the
    // packing, since it deletes the archives in the folder.
    _writer.StartNewSession();

    const std::string path = _writer.LogsDirectory() + "/" + zipFileName;
    auto packing = RunOnWorker([path, entries = std::move(entries)] {
        std::string archive = Pack(entries);
        if (!Files::Write(path, archive)) throw std::runtime_error("The archive cannot be stored");
        return archive;
    });
    std::string data = co_await packing;
    co_return LogsZipFile{std::move(data), std::move(zipFileName), path};
}

}  // namespace Grindlefoss::Logging
