#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

/// What a server holds, as its "catalogue.json" says:
///     {"files": {"paintings/harbour.png": 48211}, "bundles": {"first_million": ["harbour"]}}
/// A picture's name is its file's name without folder and extension; the number is the file's size.
class ContentCatalogue {
public:
    static constexpr const char* FileName = "catalogue.json";

    struct File {
        std::string path;
        std::int64_t size = 0;
    };

    /// Nothing when the file is missing or no catalogue. Paths that lead out of the folder are left out. Any thread.
    static std::optional<ContentCatalogue> Read(const std::string& file);

    /// Null when there is no picture of this name.
    const File* Find(std::string_view name) const;
    /// Of a bundle or a picture.
    std::vector<File> FilesOf(std::string_view key) const;

private:
    std::map<std::string, File, std::less<>> _files;
    std::map<std::string, std::vector<std::string>, std::less<>> _bundles;
};

}  // namespace Platform
