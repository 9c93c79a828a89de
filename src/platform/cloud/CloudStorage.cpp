/*
 * Keeps each stored object as one file below the server's folder. An operation awaits the way
 * there, works on the file and awaits the way back; the two that read share `Fetch`. `FileOf`
 * checks the user and the address only after the request has arrived, so whoever is signed in at
 * that moment counts. The generation, a new random token with each upload, is how `Upload` notices
 * that an object was replaced since its caller last saw it.
 */
#include "platform/cloud/CloudStorage.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/storage/Files.h"
#include "platform/base/PerRun.h"
#include "platform/base/Secrets.h"
#include "platform/sign_in/AuthClient.h"

namespace Platform {
namespace {

using Code = CloudError::Code;

struct RetryTimes {
    TimeSpan download = TimeSpan::FromMinutes(10);
    TimeSpan upload = TimeSpan::FromMinutes(10);
};

RetryTimes& Patience() {
    static PerRun<RetryTimes> times;
    return times.Get();
}

/// One file, so that both change at once: a line with the metadata, then the content.
struct StoredObject {
    ObjectMetadata metadata;
    std::string content;
};

/// The server's rules of access.
std::string FileOf(const std::string& address) {
    constexpr std::string_view Scheme = "gs://";
    const std::string userId = AuthClient::VerifiedUserId();
    const std::filesystem::path path = address.starts_with(Scheme) ? address.substr(Scheme.size()) : "";
    // The parent's name alone would not do: "a/../../USER/main.db" also has the parent USER, yet
    // climbs out of the storage folder.
    const bool leavesStorage = path.is_absolute() || std::find(path.begin(), path.end(), "..") != path.end();
    if (leavesStorage || path.parent_path().filename() != userId)
        throw CloudError(Code::NotAuthorized, "the object is not the user's");
    return CloudServer::Folder() + "/storage/" + path.string();
}

StoredObject Read(const std::string& file) {
    const std::optional<std::string> text = Files::Read(file);
    if (!text) throw CloudError(Code::ObjectNotFound, "there is no such object");
    const std::size_t end = text->find('\n');
    // With `false` the parser returns a discarded value for broken text and does not throw;
    // `is_object` then turns it down.
    const auto head = nlohmann::json::parse(text->substr(0, end), nullptr, false);
    if (end == std::string::npos || !head.is_object()) throw CloudError(Code::Unknown, "the object cannot be read");
    // Only the first line break divides the file, so the content may hold more of them. The head
    // has none, as `dump` without indentation writes a single line.
    std::string content = text->substr(end + 1);
    // The hash is worked out from the content at each reading and is not stored in the head.
    ObjectMetadata metadata{head.value("generation", ""), ToHex(Md5(content)), head.value("custom", CustomMetadata())};
    return {std::move(metadata), std::move(content)};
}

Task<StoredObject> Fetch(CloudCall call, std::string address, CancellationToken token = {}) {
    auto way = CloudServer::Reach(call, Patience().download, token);
    co_await way;
    StoredObject object = Read(FileOf(address));
    co_await CloudServer::Return();
    // A download that is cancelled by now throws here, before `Download` touches the local file.
    token.ThrowIfCancelled();
    co_return object;
}

}  // namespace

void CloudStorage::SetMaxRetryTimes(TimeSpan download, TimeSpan upload) {
    Patience() = {download, upload};
}

Task<ObjectMetadata> CloudStorage::GetMetadata(std::string address) {
    auto fetch = Fetch(CloudCall::GetMetadata, address);
    const StoredObject object = co_await fetch;
    co_return object.metadata;
}

Task<ObjectMetadata> CloudStorage::Download(std::string address, std::string file, CancellationToken token) {
    auto fetch = Fetch(CloudCall::Download, address, token);
    const StoredObject object = co_await fetch;
    if (!Files::Write(file, object.content)) throw CloudError(Code::Unknown, "the download could not be written");
    co_return object.metadata;
}

Task<ObjectMetadata> CloudStorage::Upload(std::string address, std::string content, CustomMetadata custom,
                                          std::string ifGeneration) {
    auto way = CloudServer::Reach(CloudCall::Upload, Patience().upload);
    co_await way;
    const std::string file = FileOf(address);
    // A missing object counts as generation "". If two devices both know generation A, the first
    // upload makes it B and the second, still asking for A, fails here.
    if (ifGeneration != (Files::Exists(file) ? Read(file).metadata.generation : ""))
        throw CloudError(Code::PreconditionFailed, "the object has changed");
    const ObjectMetadata metadata{RandomToken(), ToHex(Md5(content)), custom};
    const nlohmann::json head{{"generation", metadata.generation}, {"custom", custom}};
    // Stored before the way back: if `Return` then throws, the object is already replaced and the
    // caller has not learnt its new generation. Repeating the upload with the old one ends in
    // `PreconditionFailed`.
    CloudServer::Store(file, head.dump() + "\n" + content);
    co_await CloudServer::Return();
    co_return metadata;
}

Task<> CloudStorage::Delete(std::string address) {
    auto way = CloudServer::Reach(CloudCall::DeleteObject, Patience().upload);
    co_await way;
    // `remove` returns false when there was nothing to delete.
    if (!std::filesystem::remove(FileOf(address))) throw CloudError(Code::ObjectNotFound, "there is no such object");
    co_await CloudServer::Return();
}

}  // namespace Platform
