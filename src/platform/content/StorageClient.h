#pragma once

#include <string>
#include <string_view>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"
#include "engine/time/TimeSpan.h"

namespace Platform {

/// An account of an S3-compatible object storage.
struct StorageAccount {
    /// "https://storage.example.com", with a port if it is not the usual one.
    std::string address;
    std::string region = "us-east-1";
    std::string accessKeyId;
    std::string secretAccessKey;
};

/// Makes links with which anybody can read one object for a while (signature version 4, path style).
class StorageClient {
public:
    explicit StorageClient(StorageAccount account) : _account(std::move(account)) {}

    const std::string& Address() const { return _account.address; }
    /// An empty bucket stands for an address that names it already.
    std::string GetPresignedUrl(std::string_view bucket, std::string_view key, UtcTime now, TimeSpan validity) const;

private:
    StorageAccount _account;
};

/// Everything but letters, digits and -._~ as %XX.
std::string EscapeForUrl(std::string_view text, bool keepsSlashes = false);
std::string UnescapeFromUrl(std::string_view text);
/// Host and port of an absolute http address, in lower case; empty when it is none.
std::string HostOf(std::string_view url);
/// What follows the host, without "?" and the rest.
std::string PathOf(std::string_view url);

}  // namespace Platform
