/*
 * Keeps scheduled notifications in a JSON file and imitates the player's answer to the request for
 * permission. `Send` reads the whole schedule, changes one entry and writes everything back, so
 * the file is the only store of notifications. Channels and the chosen behaviour live in the
 * shared `State` instead, so a channel has to be registered before `Send` may name it, even if an
 * earlier run did so.
 */
#include "platform/notifications/NotificationCenter.h"

#include <nlohmann/json.hpp>
#include <set>

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/text/Times.h"
#include "platform/analytics/CallRecorder.h"
#include "platform/base/PerRun.h"

namespace Platform {
namespace {

using Json = nlohmann::json;

/// The centre's own ids stay clear of those that the game gives.
constexpr int FirstFreeId = 1'000'000;

struct State {
    Behaviour behaviour = Behaviour::Answer;
    std::set<std::string> channels;
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

std::string ScheduleFile() {
    return Device::DataFolder() + "/services/notifications.json";
}

}  // namespace

Task<bool> NotificationCenter::RequestPermission() {
    CallRecorder("notifications").Record("requestPermission");
    // Taken before the wait, so a change of behaviour meanwhile doesn't alter this answer.
    const Behaviour behaviour = Shared().behaviour;
    // A denial is a normal answer of false and not an error, so `Fail` is turned into `Answer` for
    // the wait.
    auto answer = Respond(behaviour == Behaviour::Fail ? Behaviour::Answer : behaviour, {});
    co_await answer;
    co_return behaviour == Behaviour::Answer;
}

void NotificationCenter::RegisterChannel(const NotificationChannel& channel) {
    Shared().channels.insert(channel.id);
    CallRecorder("notifications")
        .Record("registerChannel", channel.id,
                {{"name", channel.name}, {"description", channel.description}, {"showsBadge", channel.showsBadge}});
}

void NotificationCenter::Send(const Notification& notification, const std::string& channelId, std::optional<int> id) {
    if (!Shared().channels.contains(channelId)) throw std::logic_error("there is no channel " + channelId);
    std::map<int, Notification> scheduled = Scheduled();
    // The map is sorted, so its last key is the highest. With only id 5 taken the next is 1000000;
    // with 5 and 1000003 it is 1000004.
    const int freeId = scheduled.empty() ? FirstFreeId : std::max(FirstFreeId, scheduled.rbegin()->first + 1);
    scheduled[id.value_or(freeId)] = notification;
    Json list = Json::array();
    for (const auto& [number, each] : scheduled) {
        list.push_back({{"id", number},
                        {"title", each.title},
                        {"text", each.text},
                        {"fireTime", FormatTime(each.fireTime, "", Culture::Invariant())},
                        {"smallIcon", each.smallIcon},
                        {"cancelsWhenTapped", each.cancelsWhenTapped}});
    }
    if (!Files::Write(ScheduleFile(), list.dump(4))) throw std::runtime_error("the notification could not be kept");
}

std::map<int, Notification> NotificationCenter::Scheduled() {
    std::map<int, Notification> scheduled;
    try {
        // No file yet means an empty schedule.
        for (const Json& each : Json::parse(Files::Read(ScheduleFile()).value_or("[]"))) {
            // The values follow the order of the fields in `Notification`. A time that is missing
            // or can't be read becomes a default `LocalTime`.
            scheduled[each.at("id")] = {each.at("title"), each.at("text"),
                                        ParseTime(each.value("fireTime", "")).value_or(LocalTime()),
                                        each.at("smallIcon"), each.at("cancelsWhenTapped")};
        }
    } catch (const Json::exception&) {
        // Damaged: what was read so far is kept.
    }
    return scheduled;
}

void NotificationCenter::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}

}  // namespace Platform
