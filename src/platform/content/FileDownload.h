#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Names.h"
#include "engine/time/TimeSpan.h"

namespace Platform {

/// When a transfer counts as failed.
struct TransferLimits {
    TimeSpan connecting = TimeSpan::FromSeconds(10);
    /// Without a byte arriving.
    TimeSpan stalling = TimeSpan::FromSeconds(20);
    std::int64_t bytes = 256 * 1024 * 1024;
};

struct FileRequest {
    std::string url;
    std::string file;
    TransferLimits limits;
    /// Gets the place of what has arrived, and throws when that is not what was asked for.
    std::function<void(const std::string& file)> check;
    /// Asked many times a second.
    std::function<bool()> isCancelled;
};

/// Puts what an http address holds into a file, which appears, or replaces the one before, only when it is complete and
/// checked. A redirect is a failure. Blocks: for worker threads. Throws when it fails or was cancelled; the error never
/// names the address, which may give access.
void DownloadFile(const FileRequest& request);

}  // namespace Platform
