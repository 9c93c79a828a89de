#pragma once

#include <stdexcept>
#include <string>

#include "engine/tasks/Cancellation.h"
#include "engine/time/TimeSpan.h"
#include "platform/base/Behaviour.h"

namespace Platform {

/// Why the authentication or the storage did not do what it was asked.
class CloudError : public std::runtime_error {
public:
    enum class Code {
        Unknown,
        RetryLimitExceeded,
        /// Nobody is signed in, or the account is no more.
        NotAuthenticated,
        NotAuthorized,
        InvalidCredential,
        CredentialAlreadyInUse,
        RequiresRecentLogin,
        ObjectNotFound,
        /// The object is not the one that the request was to replace.
        PreconditionFailed,
    };

    CloudError(Code code, const std::string& message) : std::runtime_error(message), _code(code) {}

    /// Whether any error is one of these, with this code.
    static bool Has(const std::exception& error, Code code) {
        const auto* own = dynamic_cast<const CloudError*>(&error);
        return own && own->_code == code;
    }

private:
    Code _code;
};

enum class CloudCall {
    GetTokens,
    SignIn,
    Link,
    Unlink,
    Reauthenticate,
    DeleteUser,
    GetMetadata,
    Download,
    Upload,
    DeleteObject
};

/// What stands in for the servers of accounts and storage on a desktop: a folder. Games that are given the same one are
/// devices in the same world.
///
/// A request takes a frame to arrive and its answer another to come back, so a game can end while the server has done
/// what the game never hears of.
class CloudServer {
public:
    /// "cloud" in the data folder, unless this run was given another.
    static std::string Folder();
    static void SetFolder(std::string folder);
    static void SetBehaviour(CloudCall call, Behaviour behaviour);

    /// The way there. Fails without network, and after `patience` when the server stays silent.
    static Task<> Reach(CloudCall call, TimeSpan patience = TimeSpan::FromSeconds(30), CancellationToken token = {});
    /// The way back.
    static Task<> Return();
    /// Throws when the server's disk refuses.
    static void Store(const std::string& path, std::string_view content);
};

}  // namespace Platform
