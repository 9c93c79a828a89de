/*
 * Stores, removes and reads pictures as single files. All three methods go through `PathOf`, which
 * turns a name into a path in the data folder or refuses it, and a refused name ends the call
 * without touching a file.
 */
#include "shell/phone/SpriteLoader.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <optional>
#include <span>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"

namespace Korvane::Tessivar::Game {
namespace {

// The eight bytes that each PNG file begins with.
constexpr std::string_view PngStart = "\x89PNG\r\n\x1A\n";

// "me.png" gets a path; "a/b.png", "C:x" and ".." are refused with a warning, an empty name
// without one.
std::optional<std::string> PathOf(const std::string& name) {
    const bool isPlain =
        !name.empty() && name != "." && name != ".." && std::none_of(name.begin(), name.end(), [](char letter) {
            return letter == '/' || letter == '\\' || letter == ':' || letter == '\0';
        });
    if (!isPlain) {
        if (!name.empty()) Log::Warning("\"" + name + "\" is no name for a stored picture");
        return std::nullopt;
    }
    return Device::DataFolder() + "/" + name;
}

}  // namespace

bool SpriteLoader::StoreCacheSprite(const std::string& url, const Picture& sprite) {
    const std::optional<std::string> path = PathOf(url);
    // An empty picture is turned away before writing, so a file stored earlier under the name
    // stays.
    if (!path || sprite.IsEmpty()) return false;
    const std::shared_ptr<const Bitmap> pixels = sprite.Pixels(sprite.NaturalSize());
    const std::vector<std::uint8_t> png = pixels->ToPng();
    return Files::Write(*path, {reinterpret_cast<const char*>(png.data()), png.size()});
}

void SpriteLoader::RemoveCacheSprite(const std::string& url) {
    std::error_code error;
    // With `error` passed in, a file that is missing or cannot be removed raises no exception.
    if (const std::optional<std::string> path = PathOf(url)) std::filesystem::remove(*path, error);
}

Picture SpriteLoader::GetCacheSprite(const std::string& url) {
    const std::optional<std::string> path = PathOf(url);
    const std::optional<std::string> bytes = path ? Files::Read(*path) : std::nullopt;
    if (!bytes || !bytes->starts_with(PngStart)) return {};
    return Picture::FromBytes({reinterpret_cast<const std::uint8_t*>(bytes->data()), bytes->size()});
}

}  // namespace Korvane::Tessivar::Game
