/*
 * Downloads bundles of pictures and loads single pictures from a content store, trying again two
 * seconds after a failure. Init creates the storage client from the given account or the online
 * settings and, when there is an address, a store whose addresses go through GeneratePresignedUrl.
 * LoadSprites allows one run at a time and leaves the work to DownloadMissing, which picks out the
 * keys that are not cached and fetches them one after another. The flags and counters change
 * during the run, so progress can be read while it is suspended.
 */
#include "core/DownloadService.h"

#include "engine/base/Log.h"
#include "engine/tasks/Delay.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/OnlineSettings.h"

namespace Korvane::Services {
namespace {

constexpr int RetryMilliseconds = 2000;
constexpr TimeSpan Validity = TimeSpan::FromDays(7);

Platform::StorageAccount PublishersAccount() {
    const OnlineSettings settings = OnlineSettings::Load();
    return {.address = settings.contentAddress,
            .region = settings.contentRegion,
            .accessKeyId = settings.contentAccessKeyId,
            .secretAccessKey = settings.contentSecretAccessKey};
}

}  // namespace

Task<> DownloadService::Init() {
    _s3Client = std::make_unique<Platform::StorageClient>(_account ? *_account : PublishersAccount());
    const std::string& address = _s3Client->Address();
    // Without an address the default store from the member's initializer stays in use.
    if (!address.empty()) {
        _store = std::make_unique<Platform::ContentStore>(address + "/" + std::string(BucketName), _limits);
        _store->SetAddressChange([this](const std::string& url) { return GeneratePresignedUrl(url); });
    }
    return Task<>::Completed();
}

float DownloadService::DownloadPercent() const {
    // Outside a run the count is 0, and the test avoids dividing by it. The casts keep the
    // fraction: 3 of 4 gives 0.75, where integers would give 0.
    return _assetsToDownloadCount == 0
               ? 0
               : static_cast<float>(_downloadedCount) / static_cast<float>(_assetsToDownloadCount);
}

Task<Picture> DownloadService::LoadObject(std::string name) {
    // The loop ends only when a load finishes without throwing.
    for (;;) {
        try {
            auto loading = _store->Load(name);
            co_return co_await loading;
        } catch (const std::exception& error) {
            Log::Warning(FormatInvariant("The picture {0} is not to be had yet: {1}", name, error.what()));
        }
        // The wait stands after the handler because C++ does not allow co_await inside a catch
        // block.
        co_await Delay(RetryMilliseconds);
    }
}

Task<bool> DownloadService::IsCached(std::string key) {
    auto asking = _store->GetDownloadSize(key);
    co_return co_await asking < 1;
}

Task<> DownloadService::LoadSprites(std::vector<std::string> keys) {
    if (IsDownloading) co_return;
    // Set before the first co_await, so a call that arrives while this one is suspended returns at
    // once.
    IsDownloading = true;
    IsFailed = false;
    try {
        auto downloading = DownloadMissing(std::move(keys));
        co_await downloading;
        IsDownloaded = true;
        // DownloadMissing sets the flag on each failed attempt, even if a later one succeeds, so
        // it is cleared here.
        IsFailed = false;
    } catch (const std::exception& error) {
        IsFailed = true;
        Log::Error(std::string("The download of pictures ended: ") + error.what());
    }
    _assetsToDownloadCount = 0;
    IsDownloading = false;
}

Task<> DownloadService::DownloadMissing(std::vector<std::string> keys) {
    _assetsToDownloadCount = 0;
    _downloadedCount = 0;
    std::vector<std::string> missing;
    for (const std::string& key : keys) {
        auto asking = IsCached(key);
        if (!co_await asking) missing.push_back(key);
    }
    if (missing.empty()) {
        Log::Info("Nothing to download");
        co_return;
    }
    _assetsToDownloadCount = static_cast<int>(missing.size());
    Log::Info(FormatInvariant("Download started: {0} items", missing.size()));
    for (const std::string& key : missing) {
        // A key is tried until it arrives; the keys after it wait that long.
        for (bool isDone = false; !isDone;) {
            try {
                auto downloading = _store->Download(key);
                co_await downloading;
                isDone = true;
            } catch (const std::exception& error) {
                IsFailed = true;
                Log::Warning(FormatInvariant("Download of {0} failed: {1}", key, error.what()));
            }
            if (!isDone) co_await Delay(RetryMilliseconds);
        }
        ++_downloadedCount;
        Log::Info(FormatInvariant("Download progress: {0}", DownloadPercent()));
    }
}

std::string DownloadService::GeneratePresignedUrl(const std::string& location) const {
    const std::string host = Platform::HostOf(location);
    // An address on another host, or without one, is returned unsigned.
    if (host.empty() || host != Platform::HostOf(_s3Client->Address())) return location;
    const std::string key = ExtractObjectKeyFromPathStyleUrl(Platform::PathOf(location), BucketName);
    return key.empty() ? location : _s3Client->GetPresignedUrl(BucketName, key, Clock::UtcNow(), Validity);
}

std::string DownloadService::ExtractObjectKeyFromPathStyleUrl(std::string_view absolutePath,
                                                              std::string_view bucketName) {
    const std::string path = Platform::UnescapeFromUrl(absolutePath);
    const Culture culture = Culture::Invariant();
    std::string key;
    bool isFirst = true;
    for (std::size_t start = 0; start < path.size();) {
        const std::size_t end = std::min(path.find('/', start), path.size());
        const std::string_view piece = std::string_view(path).substr(start, end - start);
        // After the last piece end equals the size, so start passes it and the loop stops.
        start = end + 1;
        if (piece.empty()) continue;
        // Only the first piece that is not empty can be the bucket: "/tessivar/tessivar/a.png"
        // gives "tessivar/a.png". The exchange stands left of the && so that the flag is cleared
        // whatever the comparison says.
        const bool isBucket = std::exchange(isFirst, false) && culture.ToLower(piece) == culture.ToLower(bucketName);
        if (isBucket) continue;
        if (!key.empty()) key += '/';
        key += piece;
    }
    return key;
}

}  // namespace Korvane::Services
