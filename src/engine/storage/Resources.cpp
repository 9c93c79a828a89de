#include "engine/storage/Resources.h"

#include "engine/device/Device.h"
#include "engine/storage/Files.h"

namespace Engine {
namespace {

/// Whether every part of the path names something in the folder before it.
bool StaysInside(std::string_view path) {
    constexpr std::string_view Forbidden("\\:\0", 3);
    if (path.find_first_of(Forbidden) != std::string_view::npos) return false;
    while (true) {
        const std::size_t slash = path.find('/');
        const std::string_view part = path.substr(0, slash);
        if (part.empty() || part == "." || part == "..") return false;
        if (slash == std::string_view::npos) return true;
        path.remove_prefix(slash + 1);
    }
}

}  // namespace

std::optional<std::string> Resources::Locate(std::string_view path) {
    if (!StaysInside(path)) return std::nullopt;
    return Device::AssetsFolder() + "/" + std::string(path);
}

std::optional<std::string> Resources::Read(std::string_view path) {
    const std::optional<std::string> file = Locate(path);
    return file ? Files::Read(*file) : std::nullopt;
}

bool Resources::Exists(std::string_view path) {
    const std::optional<std::string> file = Locate(path);
    return file && Files::Exists(*file);
}

}  // namespace Engine
