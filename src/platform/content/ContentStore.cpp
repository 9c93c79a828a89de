/*
 * Serves pictures from the device where it can and downloads the others. `MissingFiles` compares
 * the catalogue with the files on disk, `Fetch` gets each missing one, and `Receive` hands the
 * transfer to a worker. Callers share work through two stored sets of tasks: `_catalogueUpdate`
 * for the list and `_running` for the files. A file counts as present when its size equals the
 * listed one, so a new size in the catalogue leads to a new download.
 */
#include "platform/content/ContentStore.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/tasks/Workers.h"
#include "platform/content/StorageClient.h"

namespace Platform {
namespace {

/// For a task that has logged its failure itself.
Task<> InBackground(Task<> task) {
    try {
        co_await task;
    } catch (const std::exception&) {
    }
}

}  // namespace

ContentStore::ContentStore(std::string address, TransferLimits limits) : _address(std::move(address)), _limits(limits) {
    while (_address.ends_with('/'))
        _address.pop_back();
    // Without an address the catalogue is empty rather than absent, because `MissingFiles` reads
    // it after an update that then fetches nothing.
    _catalogue = _address.empty() ? ContentCatalogue() : ContentCatalogue::Read(PlaceOf(ContentCatalogue::FileName));
}

// Tells transfers on workers to stop. They share ownership of the flag, so it outlives the store.
ContentStore::~ContentStore() {
    *_isCancelled = true;
}

Task<std::int64_t> ContentStore::GetDownloadSize(std::string key) {
    auto asking = MissingFiles(key);
    const std::vector<File> missing = co_await asking;
    std::int64_t size = 0;
    // Capped as in `FetchPicture`: with a limit of 100, sizes of 60 and 250 add up to 160.
    for (const File& file : missing)
        size += std::min(file.size, _limits.bytes);
    co_return size;
}

Task<> ContentStore::Download(std::string key) {
    auto asking = MissingFiles(key);
    const std::vector<File> missing = co_await asking;
    for (const File& file : missing) {
        // Another caller may have fetched this file while the earlier ones were awaited.
        if (IsHere(file)) continue;
        auto fetching = Fetch(file);
        co_await fetching;
    }
}

Task<Picture> ContentStore::Load(std::string name) {
    const bool isListed = _catalogue && _catalogue->Find(name);
    // A listed picture goes before one of the same name that ships with the game; the shipped one
    // then serves only if the download fails.
    const Picture atHand = !isListed && Pictures::Has(name) ? Pictures::Get(name) : ReadDownloaded(name);
    if (atHand) {
        InBackground(UpdateCatalogue()).Forget();
        co_return atHand;
    }
    try {
        auto downloading = Download(name);
        co_await downloading;
    } catch (const std::exception&) {
        if (!Pictures::Has(name)) throw;
    }
    const Picture downloaded = ReadDownloaded(name);
    co_return downloaded ? downloaded : Pictures::Get(name);
}

Picture ContentStore::ReadDownloaded(const std::string& name) const {
    const File* file = _catalogue ? _catalogue->Find(name) : nullptr;
    if (!file || !IsHere(*file)) return {};
    Picture picture = Picture::FromFile(PlaceOf(file->path));
    std::error_code ignored;
    // The file has the listed size but holds no picture. Left in place, it would count as present
    // and not be downloaded again.
    if (!picture) std::filesystem::remove(PlaceOf(file->path), ignored);
    return picture;
}

Task<std::vector<ContentStore::File>> ContentStore::MissingFiles(std::string key) {
    const auto isHere = [this](const File& file) { return IsHere(file); };
    auto updating = UpdateCatalogue();
    std::vector<File> files = _catalogue ? _catalogue->FilesOf(key) : std::vector<File>();
    // Waits only if the catalogue at hand lists nothing for the key or a file is missing. The list
    // is then read anew, as the update may have replaced it.
    if (files.empty() || !std::all_of(files.begin(), files.end(), isHere)) {
        co_await updating;
        files = _catalogue->FilesOf(key);
    }
    std::erase_if(files, isHere);
    co_return files;
}

Task<> ContentStore::UpdateCatalogue() {
    if (_address.empty()) return Task<>::Completed();
    // Callers get the same task, finished or not. It is replaced only when it ended without
    // leaving any catalogue; after a failure with an older one at hand, that one stays in use.
    if (!_catalogueUpdate || (_catalogueUpdate->IsCompleted() && !_catalogue)) _catalogueUpdate = FetchCatalogue();
    return *_catalogueUpdate;
}

Task<> ContentStore::FetchCatalogue() {
    // Shared with the check, which fills it on the worker; it is read here only after the transfer
    // was awaited.
    const auto fetched = std::make_shared<std::optional<ContentCatalogue>>();
    const auto check = [fetched](const std::string& arrived) {
        *fetched = ContentCatalogue::Read(arrived);
        if (!*fetched) throw std::runtime_error("the server sent something else");
    };
    try {
        auto receiving = Receive(ContentCatalogue::FileName, _limits.bytes, check);
        co_await receiving;
        _catalogue = std::move(*fetched);
    } catch (const std::exception& error) {
        Log::Warning(std::string("The list of downloadable pictures is not to be had: ") + error.what());
        if (!_catalogue) throw;
    }
}

Task<> ContentStore::Fetch(File file) {
    const auto found = _running.find(file.path);
    if (found != _running.end()) return found->second;
    return _running.emplace(file.path, FetchPicture(file)).first->second;
}

Task<> ContentStore::FetchPicture(File file) {
    // The size has to match exactly, because `IsHere` goes by it: a file of another size would be
    // fetched again each time.
    const auto check = [size = file.size](const std::string& arrived) {
        if (static_cast<std::int64_t>(std::filesystem::file_size(arrived)) != size)
            throw std::runtime_error("the file has another size than it should");
        if (!Picture::FromFile(arrived)) throw std::runtime_error("the file holds no picture");
    };
    // Keeps the failure until the entry in `_running` is gone. Otherwise later callers would be
    // given the failed task instead of a new attempt.
    std::exception_ptr error;
    try {
        auto receiving = Receive(file.path, std::min(file.size, _limits.bytes), check);
        co_await receiving;
    } catch (const std::exception&) {
        error = std::current_exception();
    }
    _running.erase(file.path);
    if (error) std::rethrow_exception(error);
}

Task<> ContentStore::Receive(const std::string& path, std::int64_t mostBytes,
                             std::function<void(const std::string&)> check) {
    const std::string url = _address + "/" + EscapeForUrl(path, true);
    FileRequest request{.url = _change ? _change(url) : url,
                        .file = PlaceOf(path),
                        .limits = _limits,
                        .check = std::move(check),
                        .isCancelled = [isCancelled = _isCancelled] { return *isCancelled || Workers::IsCancelled(); }};
    request.limits.bytes = mostBytes;
    // The request carries its own copies, so the worker does not reach into the store, which may
    // be gone by then.
    return RunOnWorker([request = std::move(request)] { DownloadFile(request); });
}

std::string ContentStore::PlaceOf(const std::string& path) const {
    return Device::DataFolder() + "/content/" + path;
}

bool ContentStore::IsHere(const File& file) const {
    // With an error code a missing file gives false here instead of an exception.
    std::error_code missing;
    const auto size = std::filesystem::file_size(PlaceOf(file.path), missing);
    return !missing && static_cast<std::int64_t>(size) == file.size;
}

}  // namespace Platform
