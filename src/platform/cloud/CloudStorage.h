#pragma once

#include <map>
#include <string>

#include "platform/cloud/CloudServer.h"

namespace Platform {

using CustomMetadata = std::map<std::string, std::string>;

struct ObjectMetadata {
    /// Another one after every upload.
    std::string generation;
    /// Of the content, in hexadecimal digits.
    std::string md5Hash;
    CustomMetadata custom;
};

/// Objects under addresses such as "gs://bucket/Saves/USER/main.db". The signed-in user reaches those in a folder
/// that is named by his id, and no others. Failures are `CloudError`s.
class CloudStorage {
public:
    /// How long a transfer is tried.
    static void SetMaxRetryTimes(TimeSpan download, TimeSpan upload);

    static Task<ObjectMetadata> GetMetadata(std::string address);
    /// The file is written whole or not at all. The result describes what it holds.
    static Task<ObjectMetadata> Download(std::string address, std::string file, CancellationToken token = {});
    /// Replaces the object only while it is of this generation; an empty one stands for "while there is none".
    static Task<ObjectMetadata> Upload(std::string address, std::string content, CustomMetadata custom,
                                       std::string ifGeneration);
    static Task<> Delete(std::string address);
};

}  // namespace Platform
