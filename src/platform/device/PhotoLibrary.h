#pragma once

#include <filesystem>
#include <vector>

#include "engine/base/Names.h"
#include "engine/drawing/Picture.h"

namespace Platform {

/// The player's photos. A desktop has no gallery: there they are the PNG and JPEG files of his folders.
class PhotoLibrary {
public:
    struct Entry {
        std::filesystem::path path;
        bool isFolder = false;
    };

    /// Where the search begins: the player's folder of pictures, or else his home.
    static std::filesystem::path FirstFolder();
    /// Another one, for this run.
    static void SetFirstFolder(std::filesystem::path folder);

    /// Folders first, then photos, each by name. What is hidden or can't be read is left out.
    static std::vector<Entry> Browse(const std::filesystem::path& folder);
    /// Empty, and logged, when the file is no picture.
    static Picture Load(const std::filesystem::path& file);
};

}  // namespace Platform
