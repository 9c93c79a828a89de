/*
 * Turns the server's JSON list into two maps, one of files by picture name and one of bundles.
 * Broken JSON or a value of the wrong type rejects the whole list, while an unsuitable path or
 * size costs only its own entry.
 */
#include "platform/content/ContentCatalogue.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/storage/Files.h"

namespace Platform {
namespace {

// Refuses the catalogue's own name too, since a picture stored there would overwrite the list.
bool IsPlainPath(const std::string& path) {
    const std::filesystem::path parsed(path);
    if (path.empty() || path == ContentCatalogue::FileName || parsed.is_absolute() ||
        path.find('\\') != std::string::npos)
        return false;
    return std::find(parsed.begin(), parsed.end(), "..") == parsed.end();
}

}  // namespace

std::optional<ContentCatalogue> ContentCatalogue::Read(const std::string& file) {
    try {
        // A missing file is parsed as empty text, which is not JSON and so ends in the `catch`.
        const auto json = nlohmann::json::parse(Engine::Files::Read(file).value_or(""));
        if (!json.at("files").is_object()) return std::nullopt;
        ContentCatalogue catalogue;
        for (const auto& [path, size] : json.at("files").items()) {
            const File listed{path, size.get<std::int64_t>()};
            // "paintings/harbour.png" is filed under "harbour"; a later file with the same stem
            // replaces the earlier.
            if (IsPlainPath(path) && listed.size > 0) catalogue._files[std::filesystem::path(path).stem()] = listed;
        }
        catalogue._bundles = json.value("bundles", decltype(_bundles)());
        return catalogue;
    } catch (const nlohmann::json::exception&) {
        return std::nullopt;
    }
}

const ContentCatalogue::File* ContentCatalogue::Find(std::string_view name) const {
    const auto file = _files.find(name);
    return file == _files.end() ? nullptr : &file->second;
}

std::vector<ContentCatalogue::File> ContentCatalogue::FilesOf(std::string_view key) const {
    std::vector<File> files;
    const auto add = [&](std::string_view name) {
        if (const File* file = Find(name)) files.push_back(*file);
    };
    // A bundle goes before a picture of the same name. Names in it that the catalogue lacks are
    // skipped.
    if (const auto bundle = _bundles.find(key); bundle != _bundles.end()) {
        std::for_each(bundle->second.begin(), bundle->second.end(), add);
    } else {
        add(key);
    }
    return files;
}

}  // namespace Platform
