#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Subscriber.h"
#include "engine/drawing/Picture.h"
#include "engine/tasks/Task.h"
#include "platform/content/ContentCatalogue.h"
#include "platform/content/FileDownload.h"

namespace Platform {

/// Pictures by name, alone or in bundles: those that ship with the game, and those that a server holds, which are kept
/// below the data folder ("content") once they were downloaded.
///
/// The server's `ContentCatalogue` is fetched once a run; until then, and when the server fails, the last one counts.
/// What is on the device waits for no server.
class ContentStore : public Subscriber {
public:
    using AddressChange = std::function<std::string(const std::string& url)>;

    /// Without an address (a folder of the server) there are only the pictures that ship with the game.
    explicit ContentStore(std::string address = {}, TransferLimits limits = {});
    ~ContentStore() override;

    /// Asked for every address right before it is requested: to add what gives access.
    void SetAddressChange(AddressChange change) { _change = std::move(change); }

    /// Bytes still to be downloaded for a bundle or a picture. Fails when the server never told what there is.
    Task<std::int64_t> GetDownloadSize(std::string key);
    /// Gets what is missing of a bundle or a picture; fails when a part of it could not be had.
    Task<> Download(std::string key);
    /// Downloads the picture if need be. Empty when there is none of this name anywhere.
    Task<Picture> Load(std::string name);

private:
    using File = ContentCatalogue::File;

    /// Of a bundle or a picture. Waits for this run's catalogue unless the last one has them all on the device.
    Task<std::vector<File>> MissingFiles(std::string key);
    /// Fails when there is no catalogue at all; the next call then tries again.
    Task<> UpdateCatalogue();
    Task<> FetchCatalogue();
    /// Empty when it is not there. A file that holds no picture is deleted.
    Picture ReadDownloaded(const std::string& name) const;
    /// One download at a time for each file: whoever asks meanwhile waits for the same one.
    Task<> Fetch(File file);
    Task<> FetchPicture(File file);
    Task<> Receive(const std::string& path, std::int64_t mostBytes, std::function<void(const std::string&)> check);
    std::string PlaceOf(const std::string& path) const;
    bool IsHere(const File& file) const;

    std::string _address;
    TransferLimits _limits;
    AddressChange _change;
    std::optional<ContentCatalogue> _catalogue;
    std::optional<Task<>> _catalogueUpdate;
    std::map<std::string, Task<>> _running;
    std::shared_ptr<std::atomic<bool>> _isCancelled = std::make_shared<std::atomic<bool>>(false);
};

}  // namespace Platform
