#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class LayoutFile;

/// The files read so far; each is read once.
class LayoutFiles {
public:
    /// A file below templates/. `usedIn` stands in the message when it is missing.
    static std::shared_ptr<const LayoutFile> Template(std::string_view name, const std::string& usedIn);
    static std::shared_ptr<const LayoutFile> Screen(std::string_view name);
};

}  // namespace Engine
