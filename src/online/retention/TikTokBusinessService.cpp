/*
 * Passes advert revenue and milestones to the TikTok client, and holds them back while it can't
 * take them. Initialize starts the client, and its answer leads to OnStarted, which sends what has
 * waited, or to Fail. Revenue waits in the memory of the shared Client, milestones in the
 * preferences. Milestones also need the player's answer about consent, so SendPending runs both
 * after the start and after each such answer.
 */
#include "online/retention/TikTokBusinessService.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/MainThread.h"
#include "engine/text/Format.h"
#include "online/OnlineSettings.h"
#include "platform/analytics/TikTokClient.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentManager.h"

namespace Korvane::Services {
namespace {

using Platform::ConsentManager;
using Platform::EventParameters;
using Platform::TikTokClient;

constexpr std::string_view PendingMilestonesKey = "tiktok_pending_milestones";

// Starting lasts from Initialize to the client's answer. Failed is not final: Initialize may start
// again from it.
struct Client : Subscriber {
    enum class State { NotStarted, Starting, Started, Failed };
    State state = State::NotStarted;
    std::vector<EventParameters> pendingAdRevenue;
};

Client& SharedClient() {
    static Platform::PerRun<Client> client;
    return client.Get();
}

std::string Header(std::string_view message) {
    return "[tik_tok] " + std::string(message);
}

// Splits the stored text at line feeds and skips empty pieces, so no text gives no names.
std::vector<std::string> PendingMilestones() {
    std::vector<std::string> names;
    const std::string text = Preferences::GetString(PendingMilestonesKey);
    for (std::size_t start = 0; start < text.size();) {
        // The last name has no line feed after it; the smaller value then is the end of the text,
        // and the next start ends the loop.
        const std::size_t end = std::min(text.find('\n', start), text.size());
        if (end > start) names.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return names;
}

/// Before the player has answered, the client would forget them with the end of the run.
bool TakesMilestones() {
    return SharedClient().state == Client::State::Started &&
           ConsentManager::Answer() != Platform::ConsentAnswer::Unknown;
}

void SendPending() {
    // The queue is emptied before sending, so a later call doesn't send the same records again.
    // Revenue doesn't wait for the consent answer.
    for (const EventParameters& record : std::exchange(SharedClient().pendingAdRevenue, {}))
        TikTokClient::SendAdRevenue(record);
    if (!TakesMilestones()) return;
    for (const std::string& name : PendingMilestones())
        TikTokClient::SendEvent(name);
    // Deleted only after the names have been handed over; while milestones can't be taken, the
    // return above keeps them stored.
    Preferences::DeleteKey(PendingMilestonesKey);
    Preferences::Save();
}

void Fail(std::string_view message) {
    SharedClient().state = Client::State::Failed;
    // Queued revenue is given up, but stored milestones stay for a later successful start.
    SharedClient().pendingAdRevenue.clear();
    Log::Error(Header(message));
}

void OnStarted(bool success, int code, const std::string& message) {
    if (!success) return Fail(FormatInvariant("SDK initialisation failed: code={0}, message={1}", code, message));
    // Must be set before SendPending, because TakesMilestones looks at it.
    SharedClient().state = Client::State::Started;
    // If the player has not answered yet, this sends the stored milestones once he does.
    ConsentManager::Answered().Subscribe(&SharedClient(), [] { SendPending(); });
    SendPending();
    Log::Info(Header("SDK initialized"));
}

}  // namespace

void TikTokBusinessService::Initialize() {
    if (SharedClient().state == Client::State::Starting || SharedClient().state == Client::State::Started) return;
    const OnlineSettings settings = OnlineSettings::Load();
    if (settings.tikTokAppId.empty() || settings.tikTokAppSecret.empty()) return Fail("credentials are missing");
    // Set before the client is called, so that another Initialize returns while the answer is
    // outstanding, and so that the Failed of the catch block below is not overwritten.
    SharedClient().state = Client::State::Starting;
    try {
        TikTokClient::Start({.accessToken = settings.tikTokAppSecret,
                             .appId = "com.Quillnest.Tradevanta",
                             .tikTokAppId = settings.tikTokAppId},
                            [](bool success, int code, const std::string& message) {
                                // The answer is handled on the main thread, like the rest of the
                                // state changes it causes. The lambda copies the message, since
                                // the reference may not outlive the callback.
                                MainThread::Post([=] { OnStarted(success, code, message); });
                            });
    } catch (const std::exception& error) {
        Fail(std::string("SDK initialisation failed\n") + error.what());
    }
}

void TikTokBusinessService::TrackAdRevenue(const AdRevenueImpression& payload) {
    EventParameters record{{"device_ad_mediation_platform", "applovin_max_sdk"},
                           {"revenue", payload.revenue},
                           {"country_code", payload.countryCode},
                           {"network_name", payload.networkName},
                           {"ad_format", payload.adFormat},
                           {"ad_unit_id", payload.adUnitId},
                           {"placement", payload.placement},
                           {"network_placement", payload.networkPlacement}};
    const std::string summary =
        FormatInvariant("{0} USD {1} {2}", payload.revenue, payload.adFormat, payload.networkName);
    switch (SharedClient().state) {
        case Client::State::Started:
            TikTokClient::SendAdRevenue(record);
            return Log::Info(Header("ad revenue sent: " + summary));
        case Client::State::Failed:
            return Log::Info(Header("ad revenue dropped: SDK is not running"));
        case Client::State::NotStarted:
        case Client::State::Starting:
            // Before the start the record waits in memory; SendPending passes it on, and Fail
            // discards it.
            SharedClient().pendingAdRevenue.push_back(std::move(record));
            return Log::Info(Header("ad revenue queued: " + summary));
    }
}

// Sends the milestone at once or adds it to the stored list. Names must not contain a line feed,
// because that separates them in the preferences.
void TikTokBusinessService::TrackMilestone(std::string_view eventName) {
    if (eventName.empty()) return;
    const std::string name(eventName);
    if (TakesMilestones()) {
        TikTokClient::SendEvent(name);
        return Log::Info(Header("milestone sent: " + name));
    }
    const std::vector<std::string> pending = PendingMilestones();
    // A name waits only once, however often it is reported. This looks at waiting names only: one
    // that was sent directly is not remembered here.
    if (std::find(pending.begin(), pending.end(), name) != pending.end())
        return Log::Info(Header("milestone already queued: " + name));
    const std::string text = Preferences::GetString(PendingMilestonesKey);
    Preferences::SetString(PendingMilestonesKey, text.empty() ? name : text + "\n" + name);
    Preferences::Save();
    Log::Info(Header("milestone queued: " + name));
}

}  // namespace Korvane::Services
