/*
 * Plays the servers behind sign-in and storage on a desktop by delaying, failing or passing each
 * request. A caller awaits `Reach`, does the request's work and then awaits `Return`, so an error
 * from `Return` leaves that work done. The folder and the behaviours sit in one shared state,
 * which the setters change for later requests.
 */
#include "platform/cloud/CloudServer.h"

#include <array>
#include <map>

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Delay.h"
#include "platform/analytics/CallRecorder.h"
#include "platform/base/PerRun.h"

namespace Platform {
namespace {

// In the order of `CloudCall`, whose values are the indices: `SignIn` is 1 and gives "signIn".
constexpr std::array CallNames{"getTokens",  "signIn",      "link",     "unlink", "reauthenticate",
                               "deleteUser", "getMetadata", "download", "upload", "deleteObject"};

struct State {
    std::string folder;
    std::map<CloudCall, Behaviour> behaviours;
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

void RequireNetwork() {
    if (!Device::IsOnline()) throw CloudError(CloudError::Code::Unknown, "there is no network");
}

}  // namespace

std::string CloudServer::Folder() {
    return Shared().folder.empty() ? Device::DataFolder() + "/cloud" : Shared().folder;
}

void CloudServer::SetFolder(std::string folder) {
    Shared().folder = std::move(folder);
}

void CloudServer::SetBehaviour(CloudCall call, Behaviour behaviour) {
    Shared().behaviours[call] = behaviour;
}

Task<> CloudServer::Reach(CloudCall call, TimeSpan patience, CancellationToken token) {
    CallRecorder("cloud").Record(CallNames.at(static_cast<std::size_t>(call)));
    // Read before the wait, so a change made meanwhile counts for the next request only.
    const Behaviour behaviour = Shared().behaviours[call];
    auto way = behaviour == Behaviour::StaySilent ? Delay(patience, token) : Respond(Behaviour::Answer, {});
    co_await way;
    // Comes before the other checks, so that a cancelled request ends as cancelled and not with a
    // `CloudError`.
    token.ThrowIfCancelled();
    RequireNetwork();
    if (behaviour == Behaviour::StaySilent) throw CloudError(CloudError::Code::RetryLimitExceeded, "no answer in time");
    if (behaviour == Behaviour::Fail) throw CloudError(CloudError::Code::Unknown, "the server refused");
}

Task<> CloudServer::Return() {
    auto way = Respond(Behaviour::Answer, {});
    co_await way;
    RequireNetwork();
}

void CloudServer::Store(const std::string& path, std::string_view content) {
    if (!Files::Write(path, content)) throw CloudError(CloudError::Code::Unknown, "the server could not store it");
}

}  // namespace Platform
