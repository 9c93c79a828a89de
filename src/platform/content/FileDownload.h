#pragma once

#include <atomic>
#include <cstdint>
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

/// Puts what an http address holds into a file, which appears only when it is complete. Blocks: for worker threads.
/// Throws when it fails or was cancelled; the error never names the address, which may give access.
void DownloadFile(const std::string& url, const std::string& file, const TransferLimits& limits,
                  const std::atomic<bool>& isCancelled);

}  // namespace Platform
