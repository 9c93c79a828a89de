#include "platform/content/ContentStore.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Workers.h"
#include "platform/content/StorageClient.h"

namespace Platform {
namespace {

constexpr const char* Catalogue = "catalogue.json";

/// The catalogue comes from outside: its paths must not lead out of the folder.
bool IsPlainPath(const std::string& path) {
    const std::filesystem::path parsed(path);
    if (path.empty() || path == Catalogue || parsed.is_absolute() || path.find('\\') != std::string::npos) return false;
    return std::find(parsed.begin(), parsed.end(), "..") == parsed.end();
}

}  // namespace

ContentStore::ContentStore(std::string address, TransferLimits limits) : _address(std::move(address)), _limits(limits) {
    while (_address.ends_with('/'))
        _address.pop_back();
}

ContentStore::~ContentStore() {
    *_isCancelled = true;
}

Task<std::int64_t> ContentStore::GetDownloadSize(std::string key) {
    auto reading = ReadCatalogue();
    co_await reading;
    std::int64_t size = 0;
    for (const File& file : FilesOf(key))
        size += IsHere(file) ? 0 : file.size;
    co_return size;
}

Task<> ContentStore::Download(std::string key) {
    auto reading = ReadCatalogue();
    co_await reading;
    const std::vector<File> files = FilesOf(key);
    for (const File& file : files) {
        if (IsHere(file)) continue;
        auto fetching = Fetch(file.path, file.size);
        co_await fetching;
    }
}

Task<Picture> ContentStore::Load(std::string name) {
    std::exception_ptr error;
    try {
        auto downloading = Download(name);
        co_await downloading;
    } catch (const std::exception&) {
        error = std::current_exception();
    }
    const auto file = _files.find(name);
    if (!error && file != _files.end()) {
        Picture picture = Picture::FromFile(PlaceOf(file->second.path));
        if (!picture.IsEmpty()) co_return picture;
    }
    if (error && !Pictures::Has(name)) std::rethrow_exception(error);
    co_return Pictures::Get(name);
}

Task<> ContentStore::ReadCatalogue() {
    if (_hasCatalogue || _address.empty()) return Task<>::Completed();
    const auto running = _running.find(Catalogue);
    return running != _running.end() ? running->second : FetchCatalogue();
}

Task<> ContentStore::FetchCatalogue() {
    std::exception_ptr error;
    try {
        auto fetching = Fetch(Catalogue, -1);
        co_await fetching;
    } catch (const std::exception& failure) {
        Log::Warning(std::string("The list of downloadable pictures is not to be had: ") + failure.what());
        error = std::current_exception();
    }
    if (_hasCatalogue || ParseCatalogue()) co_return;
    if (error) std::rethrow_exception(error);
    throw std::runtime_error("the list of downloadable pictures is damaged");
}

bool ContentStore::ParseCatalogue() {
    const auto json = nlohmann::json::parse(Files::Read(PlaceOf(Catalogue)).value_or(""), nullptr, false);
    if (!json.is_object()) return false;
    try {
        std::map<std::string, File, std::less<>> files;
        for (const auto& [path, size] : json.at("files").items()) {
            if (IsPlainPath(path)) files[std::filesystem::path(path).stem()] = {path, size.get<std::int64_t>()};
        }
        _bundles = json.value("bundles", decltype(_bundles)());
        _files = std::move(files);
    } catch (const nlohmann::json::exception&) {
        return false;
    }
    _hasCatalogue = true;
    return true;
}

std::vector<ContentStore::File> ContentStore::FilesOf(const std::string& key) const {
    std::vector<File> files;
    const auto add = [&](const std::string& name) {
        if (const auto file = _files.find(name); file != _files.end()) files.push_back(file->second);
    };
    if (const auto bundle = _bundles.find(key); bundle != _bundles.end()) {
        std::for_each(bundle->second.begin(), bundle->second.end(), add);
    } else {
        add(key);
    }
    return files;
}

Task<> ContentStore::Fetch(std::string path, std::int64_t size) {
    const auto found = _running.find(path);
    if (found != _running.end()) return found->second;
    return _running.emplace(path, Receive(path, size)).first->second;
}

Task<> ContentStore::Receive(std::string path, std::int64_t size) {
    std::string url = _address + "/" + EscapeForUrl(path, true);
    if (_change) url = _change(url);
    TransferLimits limits = _limits;
    if (size >= 0) limits.bytes = std::min(limits.bytes, size);
    std::exception_ptr error;
    try {
        auto work = RunOnWorker([url, limits, size, place = PlaceOf(path), isCancelled = _isCancelled] {
            DownloadFile(url, place, limits, *isCancelled);
            if (size >= 0 && static_cast<std::int64_t>(std::filesystem::file_size(place)) != size)
                throw std::runtime_error("the file has another size than it should");
        });
        co_await work;
    } catch (const std::exception&) {
        error = std::current_exception();
    }
    _running.erase(path);
    if (error) std::rethrow_exception(error);
}

std::string ContentStore::PlaceOf(const std::string& path) const {
    return Device::DataFolder() + "/content/" + path;
}

bool ContentStore::IsHere(const File& file) const {
    std::error_code missing;
    const auto size = std::filesystem::file_size(PlaceOf(file.path), missing);
    return !missing && static_cast<std::int64_t>(size) == file.size;
}

}  // namespace Platform
