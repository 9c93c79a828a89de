#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Subscriber.h"
#include "engine/drawing/Picture.h"
#include "engine/tasks/Task.h"
#include "platform/content/FileDownload.h"

namespace Platform {

/// Pictures by name, alone or in bundles: those that ship with the game, and those that a server holds, which are kept
/// below the data folder ("content") once they were downloaded.
///
/// The server's "catalogue.json" says what there is. It is read once a run; without network the last one counts:
///     {"files": {"paintings/harbour.png": 48211}, "bundles": {"first_million": ["harbour"]}}
/// A picture's name is its file's name without folder and extension; the number is the file's size.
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
    struct File {
        std::string path;
        std::int64_t size = 0;
    };

    Task<> ReadCatalogue();
    Task<> FetchCatalogue();
    bool ParseCatalogue();
    std::vector<File> FilesOf(const std::string& key) const;
    /// One download at a time for each file: whoever asks meanwhile waits for the same one.
    Task<> Fetch(std::string path, std::int64_t size);
    Task<> Receive(std::string path, std::int64_t size);
    std::string PlaceOf(const std::string& path) const;
    bool IsHere(const File& file) const;

    std::string _address;
    TransferLimits _limits;
    AddressChange _change;
    bool _hasCatalogue = false;
    std::map<std::string, File, std::less<>> _files;
    std::map<std::string, std::vector<std::string>, std::less<>> _bundles;
    std::map<std::string, Task<>> _running;
    std::shared_ptr<std::atomic<bool>> _isCancelled = std::make_shared<std::atomic<bool>>(false);
};

}  // namespace Platform
