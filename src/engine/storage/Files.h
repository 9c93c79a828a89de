#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// Whole files at once. Failures are returned, never thrown.
class Files {
public:
    static bool Exists(const std::string& path);
    /// Nothing when the file is missing or cannot be read.
    static std::optional<std::string> Read(const std::string& path);
    /// Creates missing folders. Whatever happens meanwhile, the path holds either all of the old or all of the new
    /// content. An error is logged.
    static bool Write(const std::string& path, std::string_view content);
    /// A name beside a damaged file that nothing has yet.
    static std::string NameAside(const std::string& path);
    /// Renames a damaged file to a free name beside it, which is returned; empty when that failed.
    static std::string SetAside(const std::string& path);
};

}  // namespace Engine
