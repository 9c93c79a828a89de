/*
 * Passes game events to Firebase, Facebook and AppsFlyer, with a separate queue for each. `Init`
 * sets `Instance`, without which nothing reaches a service. Firebase events wait in memory until
 * `Init` is through, and Facebook calls wait as closures until its client is initialized.
 * AppsFlyer events are also stored in the preferences and retried until the client has started and
 * the consent question is answered. `SendFirst` keeps what is reported before that answer in
 * `_firsts`, also stored, and `SendFirsts` passes it on to Facebook and AppsFlyer once the player
 * has accepted.
 */
#include "online/FirebaseService.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "core/TimeLimit.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "online/EventLog.h"
#include "online/account/SignInService.h"
#include "online/retention/AppsFlyerAndroidUninstallTokenBridge.h"
#include "online/retention/RetentionController.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "platform/analytics/FacebookClient.h"
#include "platform/analytics/FirebaseClient.h"
#include "platform/consent/ConsentManager.h"

namespace Korvane::Services {
namespace {

using Platform::AppsFlyerClient;
using Platform::ConsentAnswer;
using Platform::ConsentManager;
using Platform::EventParameters;
using Platform::EventValue;
using Platform::FacebookClient;
using Platform::FirebaseClient;

constexpr std::string_view DayN = "DayN";
constexpr std::string_view PendingAppsflyerEventsKey = "pending_appsflyer_events";
constexpr std::string_view PendingFirstsKey = "pending_first_events";
constexpr std::string_view FirstLaunch = "FirstLaunch";
constexpr double QueuedSendRetrySeconds = 1.0;
// Bounds how long `Init` waits for the accounts.
constexpr TimeSpan LongestCheck = TimeSpan::FromSeconds(5);

/// What comes before the player was asked for consent is kept: no service may know of it yet.
bool HasAnswer() {
    return ConsentManager::Answer() != ConsentAnswer::Unknown;
}

/// An analytics service that fails takes nothing else along.
template <class Send>
void Try(std::string_view service, std::string_view eventName, Send send) {
    try {
        send();
    } catch (const std::exception& error) {
        Log::Error(FormatInvariant("{0} failed to take the event {1}: {2}", service, eventName, error.what()));
    }
}

std::string Describe(std::string_view key, const EventValue& value) {
    return "[" + std::string(key) + ", " + value.ToText() + "]";
}

/// Firebase knows no truth values and no missing ones.
EventParameters ForFirebase(const EventParameters& parameters) {
    EventParameters converted;
    for (const auto& [name, value] : parameters) {
        if (value.IsMissing()) continue;
        // `flag` is null for other kinds of value, which pass unchanged; true becomes 1 and false
        // 0.
        const bool* flag = std::get_if<bool>(&value.Get());
        converted.Set(name, flag ? EventValue(*flag ? 1 : 0) : value);
    }
    return converted;
}

void SendToFirebase(const AnalyticsEvent& event) {
    Try("Firebase", event.EventName, [&] { FirebaseClient::LogEvent(event.EventName, ForFirebase(event.Parameters)); });
}

/// Those that wait for a service beyond the end of the game.
std::deque<AnalyticsEvent> ReadEvents(std::string_view key) {
    std::deque<AnalyticsEvent> events;
    // With exceptions switched off, unreadable text gives a discarded value, which is not an
    // object, so the queue starts empty.
    const auto json = nlohmann::json::parse(Preferences::GetString(key), nullptr, false);
    if (!json.is_object()) return events;
    try {
        for (const auto& record : json.value("Events", nlohmann::json::array())) {
            if (!record.is_object()) continue;
            const auto name = record.value("EventName", std::string());
            const auto keys = record.value("Keys", std::vector<std::string>());
            const auto values = record.value("Values", std::vector<std::string>());
            EventParameters parameters;
            // Keys and values pair up by index, and a surplus on either side is dropped: three
            // keys with two values give two parameters. The values come back as texts, whatever
            // kind they were before.
            for (std::size_t i = 0; i < std::min(keys.size(), values.size()); ++i)
                parameters.Set(keys[i], values[i]);
            if (!name.empty()) events.push_back({name, std::move(parameters)});
        }
    } catch (const nlohmann::json::exception&) {
        // Of another shape than ours: what was read so far is kept.
    }
    return events;
}

void WriteEvents(std::string_view key, const std::deque<AnalyticsEvent>& waiting) {
    using Node = nlohmann::ordered_json;
    Node events = Node::array();
    for (const AnalyticsEvent& event : waiting) {
        Node keys = Node::array();
        Node values = Node::array();
        // Both arrays must grow together, since `ReadEvents` pairs them by position.
        for (const auto& [name, value] : event.Parameters) {
            keys.push_back(name);
            values.push_back(value.ToText());
        }
        events.push_back(Node{{"EventName", event.EventName}, {"Keys", keys}, {"Values", values}});
    }
    const std::string text = Node{{"Events", events}}.dump(-1, ' ', false, Node::error_handler_t::replace);
    // Waiting for the disk would cost a frame: an event that was sent at once leaves nothing to write.
    if (text == Preferences::GetString(key)) return;
    Preferences::SetString(key, text);
    Preferences::Save();
}

std::map<std::string, std::string> ForAppsflyer(const EventParameters& parameters) {
    std::map<std::string, std::string> texts = parameters.ToTexts();
    const std::string& platform = Device::Platform();
    // `emplace` does not overwrite, so a "Platform" parameter sent with the event wins. Whatever
    // is neither iOS nor macOS counts as Android.
    texts.emplace("Platform", platform == "iOS" || platform == "macOS" ? "iOS" : "Android");
    return texts;
}

/// The game does not wait for a late answer, but whoever wants to sign in after it can.
Task<> StartAccounts() {
    auto check = FirebaseClient::CheckDependencies();
    const std::string result = co_await check;
    // `Init` catches this and logs a warning; the sign-in is then not started.
    if (result != "Available") throw std::runtime_error(result);
    AppsFlyerAndroidUninstallTokenBridge::SetUp();
    SignInService& signIn = *GameServices::Get<SignInService>();
    // A sign-in may outlive an install that was removed.
    if (Preferences::GetInt(FirstLaunch) == 0) signIn.ForceSignOut();
    // Set before the sign-in starts, so the mark is there even when that start fails.
    Preferences::SetInt(FirstLaunch, 1);
    auto starting = signIn.Init();
    co_await starting;
}

}  // namespace

Task<> FirebaseService::Init() {
    Instance = this;
    // Both stored queues are read before the first wait, so events reported while the accounts
    // start join the restored ones.
    RestoreAppsflyerQueue();
    _firsts = ReadEvents(PendingFirstsKey);
    FacebookClient::Initialized().Subscribe(this, &FirebaseService::SendFacebookQueue);
    ConsentManager::Answered().Subscribe(this, &FirebaseService::SendFirsts);
    GameServices::Add(std::make_shared<SignInService>());
    try {
        // A check that takes longer than the limit ends up in the handler below like a failed one,
        // and the game goes on.
        auto starting = WithTimeLimit(StartAccounts(), LongestCheck);
        co_await starting;
    } catch (const std::exception& error) {
        Log::Warning(FormatInvariant("Could not resolve all Firebase dependencies: {0}", error.what()));
    }
    // Set after a failure or a timeout as well, or the events would wait for good. Those gathered
    // so far leave with the next `LogEvent`.
    _firebaseReady = true;
}

FirebaseService::EventParameters FirebaseService::Complete(std::string_view message,
                                                           const EventParameters& parameters) {
    // The caller must not pass the day himself: `DayN` belongs to this method, and a clash throws
    // instead of overwriting his value.
    if (parameters.Find(DayN)) throw std::invalid_argument("DayN is added to every event");
    const auto* retention = GameServices::Get<RetentionController>();
    EventParameters args = parameters;
    // The day is sent as text, and as "0" while there is no retention controller.
    args.Set(DayN, std::to_string(retention ? retention->Day() : 0));
    std::string summary;
    for (const auto& [name, value] : args)
        summary += Describe(name, value);

    // The support log gets the caller's own parameters, without the day; the returned copy has it.
    EventLog::Add(std::string(message), parameters);
    Log::Info(FormatInvariant("Event {0} {1}", message, summary));
    return args;
}

void FirebaseService::SendSimpleMessageToAll(std::string_view message, const EventParameters& parameters) {
    // Completed once for the three services, so they get the same day and the event is logged a
    // single time.
    const EventParameters args = Complete(message, parameters);
    LogFacebookEvent(message, args);
    LogAppsflyerEvent(message, args);
    LogEvent(message, args);
}

void FirebaseService::SendSimpleMessageToAll(std::string_view message, std::string_view key, const EventValue& value) {
    // This overload goes to Firebase and the console log alone. It does not pass through
    // `Complete`, so it carries no day and leaves no entry in `EventLog`.
    LogEvent(message, {{std::string(key), value}});
    Log::Info(FormatInvariant("Event {0} {1}", message, Describe(key, value)));
}

void FirebaseService::SendSimpleMessageToAllOnce(std::string_view message) {
    // The message itself is the preference key that marks it as sent, so it must differ from the
    // other keys in the preferences. The mark is set before sending, so a failed send is not
    // repeated by a later call.
    if (Preferences::GetInt(message) != 0) return;
    Preferences::SetInt(message, 1);
    SendFirst(message, {});
}

void FirebaseService::SendFirst(std::string_view message, const EventParameters& parameters) {
    // Once there is an answer, or while there is no instance to keep the event, it takes the
    // ordinary way.
    if (!Instance || HasAnswer()) return SendSimpleMessageToAll(message, parameters);
    const EventParameters args = Complete(message, parameters);
    // Firebase gets the event now; the other two get it from `_firsts` later, with the day on
    // which it happened.
    LogEvent(message, args);
    Instance->_firsts.push_back({std::string(message), args});
    // Written at once, so the event survives the end of the game before the player has answered.
    WriteEvents(PendingFirstsKey, Instance->_firsts);
}

void FirebaseService::SendFirsts() {
    // Called both when the player answers and when Facebook is initialized: whichever comes last
    // finds the conditions met. Until then, and after a refusal, the events stay where they are.
    if (_firsts.empty() || ConsentManager::Answer() != ConsentAnswer::Accepted || !FacebookClient::IsInitialized())
        return;
    for (const AnalyticsEvent& event : std::exchange(_firsts, {})) {
        LogFacebookEvent(event.EventName, event.Parameters);
        LogAppsflyerEvent(event.EventName, event.Parameters);
    }
    // `_firsts` was emptied by the exchange, so this clears the stored copy and the events are not
    // sent again at the next start.
    WriteEvents(PendingFirstsKey, _firsts);
}

void FirebaseService::LogEvent(std::string_view message, const EventParameters& parameters) {
    if (!Instance) return;
    auto& waiting = Instance->_firebaseEvents;
    // Joins the queue even when Firebase is ready, which keeps the order: with two events held
    // back, a third sends them first and itself last.
    waiting.push_back({std::string(message), parameters});
    if (!Instance->_firebaseReady) return;
    // The queue is swapped out before sending, so an event reported meanwhile does not disturb the
    // loop.
    for (const AnalyticsEvent& event : std::exchange(waiting, {}))
        SendToFirebase(event);
}

void FirebaseService::LogFacebookEvent(std::string_view eventId, const EventParameters& args, float valueToSum) {
    if (!Instance) return;
    // The closure may run long after this call, so it holds copies of the name and the parameters.
    // A sum of 0 means that there is none and is passed as an empty optional.
    Instance->WhenFacebookIsReady([name = std::string(eventId), args, valueToSum] {
        Try("Facebook", name, [&] {
            FacebookClient::LogAppEvent(name, valueToSum == 0 ? std::nullopt : std::optional(valueToSum), args);
        });
    });
}

void FirebaseService::LogFacebookPurchase(double value, std::string_view currency, const EventParameters& parameters) {
    if (!Instance) return;
    Instance->WhenFacebookIsReady([value, currency = std::string(currency), parameters] {
        Try("Facebook", "purchase", [&] { FacebookClient::LogPurchase(value, currency, parameters); });
    });
}

void FirebaseService::WhenFacebookIsReady(std::function<void()> send) {
    // Runs at once when it can; otherwise `SendFacebookQueue` calls it in the order of arrival.
    if (FacebookClient::IsInitialized()) return send();
    _facebookEvents.push_back(std::move(send));
}

void FirebaseService::SendFacebookQueue() {
    for (const auto& send : std::exchange(_facebookEvents, {}))
        send();
    // After the held-back calls, because the first events also wait for Facebook.
    SendFirsts();
}

void FirebaseService::LogAppsflyerEvent(std::string_view eventName, const EventParameters& parameters) {
    if (!Instance) return;
    // Queued before sending, so an event that cannot go out yet is already among those stored and
    // retried.
    Instance->QueueForAppsflyer(eventName, parameters);
    Instance->SendAppsflyerQueue();
}

void FirebaseService::SetAppsflyerReady(bool ready) {
    _appsflyerReady = ready;
    // Saves waiting for the next retry.
    if (ready) SendAppsflyerQueue();
}

void FirebaseService::QueueForAppsflyer(std::string_view eventName, const EventParameters& parameters) {
    const bool isWaiting = std::any_of(_appsflyerEvents.begin(), _appsflyerEvents.end(),
                                       [&](const AnalyticsEvent& event) { return event.EventName == eventName; });
    // An event name waits at most once. If "a" is queued with 1 and comes again with 2, the one
    // with 1 stays and the second is dropped.
    if (isWaiting) return;
    _appsflyerEvents.push_back({std::string(eventName), parameters});
}

void FirebaseService::RestoreAppsflyerQueue() {
    for (const AnalyticsEvent& event : ReadEvents(PendingAppsflyerEventsKey))
        QueueForAppsflyer(event.EventName, event.Parameters);
    // Starts with the delayed retry instead of sending right away; the retry goes on until the
    // queue is empty.
    if (!_appsflyerEvents.empty()) RetryAppsflyerQueue().Forget();
}

void FirebaseService::SendAppsflyerQueue() {
    // A refusal counts as an answer here: the queue is held only while the player has not decided.
    while (!_appsflyerEvents.empty() && AppsFlyerClient::IsInitialized() && HasAnswer()) {
        const AnalyticsEvent& event = _appsflyerEvents.front();
        try {
            AppsFlyerClient::SendEvent(event.EventName, ForAppsflyer(event.Parameters));
        } catch (const std::exception& error) {
            Log::Warning(
                FormatInvariant("Appsflyer: failed to send queued event {0}: {1}", event.EventName, error.what()));
            // The failed event stays at the front and the rest behind it, so the order holds until
            // the next try.
            break;
        }
        // Taken out only after the send has returned; `event` refers to this element and must not
        // be used afterwards.
        _appsflyerEvents.pop_front();
    }
    // Stores what is left, which also removes the events just sent from the preferences.
    WriteEvents(PendingAppsflyerEventsKey, _appsflyerEvents);
    if (!_appsflyerEvents.empty()) RetryAppsflyerQueue().Forget();
}

/// Polls, also until the player has answered: the client does not tell when somebody has started it.
Task<> FirebaseService::RetryAppsflyerQueue() {
    // One timer is enough: further calls while it runs end here.
    if (_isRetrying) co_return;
    _isRetrying = true;
    co_await Delay(TimeSpan::FromSeconds(QueuedSendRetrySeconds));
    // Lowered before sending, because `SendAppsflyerQueue` may ask for the next retry; with the
    // flag still up that request would be ignored and the polling would end.
    _isRetrying = false;
    SendAppsflyerQueue();
}

}  // namespace Korvane::Services
