/*
 * Serves the operators' values in three stages: `Fetch` merges the bundled file with the changes
 * file into `fetched`, `Activate` moves that into `active` and stores it on disk, and the getters
 * read `active` before the defaults. The stored copy is loaded when `State` is made, so activated
 * values outlast a restart. `SetDefaults` also tidies the changes file, so it belongs before the
 * first `Fetch`.
 */
#include "platform/remote_config/RemoteConfigClient.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "engine/text/Numbers.h"
#include "engine/time/Clock.h"
#include "platform/base/PerRun.h"

namespace Platform {
namespace {

using Json = nlohmann::ordered_json;

std::string SourceFile() {
    return Device::DataFolder() + "/remote_config.json";
}
std::string ActivatedFile() {
    return Device::DataFolder() + "/services/remote_config_activated.json";
}

// A missing file is an empty object, while a damaged one is null. Callers tell them apart with
// `is_object`, so that damage is never taken for "no changes".
Json Read(const std::string& path) {
    const std::optional<std::string> text = Files::Read(path);
    if (!text) return Json::object();
    // With false, a syntax error gives a discarded value instead of an exception, and that is no
    // object either.
    Json values = Json::parse(*text, nullptr, false);
    if (values.is_object()) return values;
    Log::Warning("Remote values: \"" + path + "\" holds no JSON object");
    return nullptr;
}

Json Bundled() {
    return Json::parse(Resources::Read("config/RemoteConfig.json").value_or("{}"));
}

/// Nothing when the file of the changes is damaged.
std::optional<Json> OperatorsValues() {
    const Json changes = Read(SourceFile());
    if (!changes.is_object()) return std::nullopt;
    Json values = Bundled();
    // Replaces whole members by key, so a change wins over the bundled value.
    values.update(changes);
    return values;
}

/// Earlier versions wrote all their defaults into the file of the changes, where they would hide the new ones.
void DropDefaults(const Json& defaults) {
    constexpr std::string_view Former[] = {"2,005", "1000.00,3280.00,5379.20,8821.89,32552.77,53370.00,"};
    const Json stored = Read(SourceFile());
    if (!stored.is_object()) return;
    Json changes = Json::object();
    for (const auto& [key, value] : stored.items()) {
        const auto today = defaults.find(key);
        const bool isFormer = value.is_string() && std::ranges::any_of(Former, [&](std::string_view beginning) {
                                  return value.get_ref<const std::string&>().starts_with(beginning);
                              });
        // Only what differs from today's default is a real change. With a default of 5, a stored 5
        // is dropped and a stored 7 stays.
        if (!isFormer && (today == defaults.end() || *today != value)) changes[key] = value;
    }
    // Entries are only ever removed here, so an equal count means that nothing has to be written.
    if (changes.size() < stored.size()) Files::Write(SourceFile(), changes.dump(4) + "\n");
}

struct State {
    Behaviour behaviour = Behaviour::Answer;
    Json defaults = Json::object();
    Json active = Json::object();
    // Waits for `Activate`; empty when nothing new was fetched since the last one.
    std::optional<Json> fetched;
    TimeSpan minimumInterval;
    UtcTime fetchTime;
    // Follows `fetchTime` only on activation, so `FetchTime` describes the values in force and not
    // those that wait.
    UtcTime activeFetchTime;

    State() {
        if (Json stored = Read(ActivatedFile()); stored.is_object()) active = std::move(stored);
    }
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

}  // namespace

Task<> RemoteConfigClient::SetMinimumFetchInterval(TimeSpan interval) {
    Shared().minimumInterval = interval;
    return Respond(Behaviour::Answer, {});
}

Task<> RemoteConfigClient::SetDefaults(EventParameters defaults) {
    Json values = Json::object();
    for (const auto& [key, value] : defaults) {
        std::visit(
            [&, name = key](const auto& kind) {
                // A parameter without a value sets no default.
                if constexpr (!std::is_same_v<std::decay_t<decltype(kind)>, std::monostate>) values[name] = kind;
            },
            value.Get());
    }
    // What a key would be without any change by the operators: the bundled value, or else the
    // game's default.
    Json today = values;
    today.update(Bundled());
    DropDefaults(today);
    Shared().defaults = std::move(values);
    return Respond(Behaviour::Answer, {});
}

Task<> RemoteConfigClient::Fetch(std::optional<TimeSpan> cacheExpiration) {
    // Being offline overrides whatever behaviour was set.
    const Behaviour behaviour = Device::IsOnline() ? Shared().behaviour : Behaviour::Fail;
    co_await Respond(behaviour, "the remote values could not be fetched");
    State& state = Shared();
    const UtcTime now = Clock::UtcNow();
    // The first fetch is never fresh, nor is one that lies in the future because the clock was set
    // back. With an interval of an hour and a fetch at 12:00, a call at 12:40 changes nothing and
    // one at 13:00 reads again.
    const bool isFresh = state.fetchTime != UtcTime::MinValue() && now >= state.fetchTime &&
                         now - state.fetchTime < cacheExpiration.value_or(state.minimumInterval);
    if (isFresh) co_return;
    std::optional<Json> values = OperatorsValues();
    // A damaged file leaves the earlier values and the fetch time alone, so the interval doesn't
    // hold up the next try.
    if (!values) co_return;
    state.fetched = std::move(values);
    state.fetchTime = now;
}

Task<bool> RemoteConfigClient::Activate() {
    co_await Respond(Behaviour::Answer, {});
    State& state = Shared();
    if (!state.fetched) co_return false;
    // Has to be compared before the move below empties `fetched`.
    const bool hasChanged = *state.fetched != state.active;
    state.active = std::move(*state.fetched);
    // A moved-from optional still holds a value, so without this the next call would activate an
    // emptied one.
    state.fetched.reset();
    state.activeFetchTime = state.fetchTime;
    if (hasChanged) Files::Write(ActivatedFile(), state.active.dump());
    co_return hasChanged;
}

Task<bool> RemoteConfigClient::FetchAndActivate() {
    co_await Fetch();
    co_return co_await Activate();
}

UtcTime RemoteConfigClient::FetchTime() {
    return Shared().activeFetchTime;
}

std::string RemoteConfigClient::GetText(std::string_view key) {
    for (const Json* values : {&Shared().active, &Shared().defaults}) {
        const auto found = values->find(key);
        // A null counts as missing, so an operator can fall back to the default with it.
        if (found == values->end() || found->is_null()) continue;
        return found->is_string() ? found->get<std::string>() : found->dump();
    }
    return {};
}

std::int64_t RemoteConfigClient::GetInteger(std::string_view key) {
    // Cuts towards zero: "2.9" gives 2.
    return static_cast<std::int64_t>(GetDouble(key));
}

double RemoteConfigClient::GetDouble(std::string_view key) {
    // The limits lie just inside the range of a 64-bit integer, about 9.22e18, so the cast in
    // `GetInteger` can't overflow. Text that is no number gives 0.
    return std::clamp(ParseNumber(GetText(key), Culture::Invariant().Numbers()).value_or(0), -9e18, 9e18);
}

bool RemoteConfigClient::GetBool(std::string_view key) {
    // JSON values arrive here as text: true and 1 match, but 1.0 becomes "1.0" and counts as
    // false.
    const std::string text = Culture::Invariant().ToLower(GetText(key));
    constexpr std::string_view True[] = {"1", "true", "t", "yes", "y", "on"};
    return std::find(std::begin(True), std::end(True), text) != std::end(True);
}

void RemoteConfigClient::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}

}  // namespace Platform
