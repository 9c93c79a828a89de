#include "save/SaveCopies.h"

#include <filesystem>

#include "engine/base/Names.h"
#include "engine/storage/Files.h"

namespace Korvane::Tessivar::DataBase {

namespace fs = std::filesystem;

std::string CopySaveAside(const std::string& path) {
    const std::string name = Files::NameAside(path);
    try {
        fs::copy_file(path, name);
        if (fs::exists(path + "-wal"))
            fs::copy_file(path + "-wal", name + "-wal", fs::copy_options::overwrite_existing);
    } catch (const fs::filesystem_error&) {
        // Each further try would leave another half on a disk that is full already.
        std::error_code ignored;
        fs::remove(name, ignored);
        fs::remove(name + "-wal", ignored);
        throw;
    }
    return name;
}

std::string MoveSaveAside(const std::string& path) {
    const std::string name = Files::NameAside(path);
    // The log first: a new save must never meet the old one's.
    if (fs::exists(path + "-wal")) fs::rename(path + "-wal", name + "-wal");
    fs::remove(path + "-shm");
    if (fs::exists(path)) fs::rename(path, name);
    return name;
}

}  // namespace Korvane::Tessivar::DataBase
