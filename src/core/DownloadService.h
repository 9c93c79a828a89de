#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/GameServices.h"
#include "engine/base/Subscriber.h"
#include "engine/drawing/Picture.h"
#include "platform/content/ContentStore.h"
#include "platform/content/StorageClient.h"

namespace Korvane::Services {

/// The pictures that are not part of the game but downloaded. Found as `GameServices::Get<IDownloadService>()`.
class IDownloadService : public IGameService {
public:
    /// A run of `LoadSprites` goes on.
    bool IsDownloading = false;
    /// The last run got everything, or had nothing to do.
    bool IsDownloaded = false;
    /// Something went wrong in this run; it keeps trying.
    bool IsFailed = false;

    /// The share of this run's bundles that have arrived, 0 to 1.
    virtual float DownloadPercent() const = 0;
    /// The picture of this name, downloaded if need be, however long it takes. Empty when there is none.
    virtual Task<Picture> LoadObject(std::string name) = 0;
    /// Whether the bundle or picture is on the device.
    virtual Task<bool> IsCached(std::string key) = 0;
    /// Downloads the bundles that are not on the device yet; a call during a run does nothing.
    virtual Task<> LoadSprites(std::vector<std::string> keys) = 0;
};

class DownloadService : public IDownloadService, public Subscriber {
public:
    static constexpr std::string_view BucketName = "tessivar";

    /// Without an account: the publisher's, from the game's settings.
    explicit DownloadService(std::optional<Platform::StorageAccount> account = {}, Platform::TransferLimits limits = {})
        : _account(std::move(account)), _limits(limits) {}

    Task<> Init() override;

    float DownloadPercent() const override;
    Task<Picture> LoadObject(std::string name) override;
    Task<bool> IsCached(std::string key) override;
    Task<> LoadSprites(std::vector<std::string> keys) override;

    /// An address in our storage with seven days of access; any other address as it is.
    std::string GeneratePresignedUrl(const std::string& location) const;
    /// The name of the object at "/bucket/name", or the whole path when it starts with another folder.
    static std::string ExtractObjectKeyFromPathStyleUrl(std::string_view absolutePath, std::string_view bucketName);

private:
    Task<> DownloadMissing(std::vector<std::string> keys);

    std::optional<Platform::StorageAccount> _account;
    Platform::TransferLimits _limits;
    std::unique_ptr<Platform::StorageClient> _s3Client;
    std::unique_ptr<Platform::ContentStore> _store = std::make_unique<Platform::ContentStore>();
    int _assetsToDownloadCount = 0;
    int _downloadedCount = 0;
};

}  // namespace Korvane::Services
