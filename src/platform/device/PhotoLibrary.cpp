/*
 * Lets the player walk through folders and pick a photo. `FirstFolder` gives the start, `Browse`
 * lists one folder, whose entries can be browsed or loaded in turn, and `Load` reads the picture.
 * File system errors in the first two shorten the answer instead of throwing.
 */
#include "platform/device/PhotoLibrary.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <string>
#include <utility>

#include "engine/base/Log.h"
#include "platform/base/PerRun.h"

namespace Platform {

namespace fs = std::filesystem;

namespace {

fs::path& ChosenFolder() {
    static PerRun<fs::path> folder;
    return folder.Get();
}

bool IsPhoto(const fs::path& file) {
    std::string ending = file.extension().string();
    // `tolower` is undefined for negative values, hence the unsigned char. "A.JPG" counts as a
    // photo.
    std::ranges::transform(ending, ending.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return ending == ".png" || ending == ".jpg" || ending == ".jpeg";
}

}  // namespace

fs::path PhotoLibrary::FirstFolder() {
    if (!ChosenFolder().empty()) return ChosenFolder();
    const char* named = std::getenv("HOME");
    const fs::path home = named ? named : "/";
    std::error_code error;
    return fs::is_directory(home / "Pictures", error) ? home / "Pictures" : home;
}

void PhotoLibrary::SetFirstFolder(fs::path folder) {
    ChosenFolder() = std::move(folder);
}

std::vector<PhotoLibrary::Entry> PhotoLibrary::Browse(const fs::path& folder) {
    std::vector<Entry> entries;
    std::error_code error;
    // A folder that can't be opened gives an empty list; an error on the way ends the loop and
    // keeps what was found.
    for (fs::directory_iterator each(folder, error), end; !error && each != end; each.increment(error)) {
        if (each->path().filename().string().starts_with('.')) continue;
        // An error variable of its own, so that one unreadable entry doesn't end the loop.
        std::error_code unreadable;
        const bool isFolder = each->is_directory(unreadable);
        if (isFolder || (IsPhoto(each->path()) && each->is_regular_file(unreadable)))
            entries.push_back({each->path(), isFolder});
    }
    // False sorts before true, so the negation puts folders first.
    std::ranges::sort(entries, {}, [](const Entry& entry) { return std::pair(!entry.isFolder, entry.path); });
    return entries;
}

Picture PhotoLibrary::Load(const fs::path& file) {
    Picture photo = Picture::FromFile(file);
    if (!photo) Log::Info("Couldn't load texture from " + file.string());
    return photo;
}

}  // namespace Platform
