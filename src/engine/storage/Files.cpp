/*
 * Reads and writes whole files with failures as return values. `Write` puts the content into a
 * neighbouring file, forces it to the disk and renames it over the target, so a reader finds the
 * old content or the new. `NameAside` and `SetAside` move a damaged file out of the way without
 * overwriting an earlier one.
 */
#include "engine/storage/Files.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <system_error>
#include <unistd.h>

#include "engine/base/Log.h"

namespace Engine {
namespace {

bool WriteAll(int file, std::string_view content) {
    while (!content.empty()) {
        // The system may take only part: of 10 bytes it may accept 4, and the loop goes on with
        // the other 6. An interrupted call is simply repeated.
        const ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        content.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

/// Writes and waits until the content has reached the disk.
bool WriteThrough(const std::string& path, std::string_view content) {
    // Truncating discards what an interrupted write may have left under this name. Only the owner
    // may read or write a newly created file.
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool isWritten = WriteAll(file, content) && ::fsync(file) == 0;
    // Kept because `close` may overwrite it, and `Write` reports the reason from `errno`.
    const int error = errno;
    const bool isClosed = ::close(file) == 0;
    if (!isWritten) errno = error;
    return isWritten && isClosed;
}

/// Makes a renamed file's new name last through a power cut.
void SyncFolder(const std::filesystem::path& folder) {
    // A bare file name has an empty parent path, which stands for the current folder.
    const int file = ::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    ::fsync(file);
    ::close(file);
}

}  // namespace

bool Files::Exists(const std::string& path) {
    std::error_code error;
    return std::filesystem::is_regular_file(path, error);
}

std::optional<std::string> Files::Read(const std::string& path) {
    if (!Exists(path)) return std::nullopt;
    // Opened at the end, so that `tellg` gives the size.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    std::string content(static_cast<std::size_t>(file.tellg()), '\0');
    file.seekg(0);
    file.read(content.data(), static_cast<std::streamsize>(content.size()));
    // Not `fail()`, which is also set when the file ends early; that case is handled by the
    // shortening below.
    if (file.bad()) return std::nullopt;
    // The system's own files are shorter than they claim.
    content.resize(static_cast<std::size_t>(file.gcount()));
    return content;
}

bool Files::Write(const std::string& path, std::string_view content) {
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    // In the same folder, because a rename cannot cross file systems.
    const std::string temporary = path + ".new";
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    // The rename comes only after the content has reached the disk. Otherwise a power cut could
    // leave the new name on incomplete content.
    if (!WriteThrough(temporary, content) || std::rename(temporary.c_str(), path.c_str()) != 0) {
        // Read before the removal, which may change `errno`.
        const std::string reason = std::strerror(errno);
        std::filesystem::remove(temporary, ignored);
        Log::Error("Could not write " + path + ": " + reason);
        return false;
    }
    SyncFolder(folder);
    return true;
}

std::string Files::NameAside(const std::string& path) {
    std::error_code error;
    std::string name = path + ".damaged";
    // For `a.json` the names tried are `a.json.damaged`, `a.json.damaged-2`, `a.json.damaged-3`
    // and so on.
    for (int number = 2; std::filesystem::exists(name, error); ++number)
        name = path + ".damaged-" + std::to_string(number);
    return name;
}

std::string Files::SetAside(const std::string& path) {
    const std::string name = NameAside(path);
    std::error_code error;
    std::filesystem::rename(path, name, error);
    return error ? "" : name;
}

}  // namespace Engine
