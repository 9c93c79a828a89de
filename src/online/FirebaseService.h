#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/GameServices.h"
#include "engine/base/Subscriber.h"
#include "platform/analytics/EventValue.h"

namespace Korvane::Services {

/// An event that waits for its service.
struct AnalyticsEvent {
    std::string EventName;
    Platform::EventParameters Parameters;
};

/// Reports what happens in the game to every analytics service: Facebook, AppsFlyer and Firebase. What comes before a
/// service is ready waits for it, for AppsFlyer also beyond the end of the game. No failure of a service reaches the
/// caller. Without a running `FirebaseService`, events are written to the log and go nowhere.
///
///     FirebaseService::SendSimpleMessageToAll("business_opened", {{"type", "Shop"}, {"count", 3}});
class FirebaseService : public IGameService, public Subscriber {
public:
    using EventParameters = Platform::EventParameters;
    using EventValue = Platform::EventValue;

    static inline Ref<FirebaseService> Instance;
    /// The remote values of this run are in force.
    static inline bool RemoteConfigDone = false;

    /// Always completes, whatever the services answer.
    Task<> Init() override;

    /// To all services, with the days since the install as `DayN`, which the caller must not use itself.
    static void SendSimpleMessageToAll(std::string_view message, const EventParameters& parameters = {});
    /// To Firebase only, without `DayN`.
    static void SendSimpleMessageToAll(std::string_view message, std::string_view key, const EventValue& value);
    /// To all services, once per install. What comes before the player was asked for consent waits for it, also beyond
    /// the end of the game, except for Firebase.
    static void SendSimpleMessageToAllOnce(std::string_view message);
    /// The same for what its sender knows to come only once.
    static void SendFirst(std::string_view message, const EventParameters& parameters);

    /// To one service each. A sum of 0 is left out.
    static void LogEvent(std::string_view message, const EventParameters& parameters = {});
    static void LogAppsflyerEvent(std::string_view eventName, const EventParameters& parameters = {});
    static void LogFacebookEvent(std::string_view eventId, const EventParameters& args, float valueToSum = 0);
    static void LogFacebookPurchase(double value, std::string_view currency, const EventParameters& parameters = {});

    /// Firebase takes events.
    bool FirebaseReady() const { return _firebaseReady; }
    /// The advert placements have started the AppsFlyer client.
    bool AppsflyerReady() const { return _appsflyerReady; }
    /// Sends what waits for AppsFlyer.
    void SetAppsflyerReady(bool ready);

private:
    /// Adds what every event carries, and writes it to the logs.
    static EventParameters Complete(std::string_view message, const EventParameters& parameters);
    void SendFirsts();

    void QueueForAppsflyer(std::string_view eventName, const EventParameters& parameters);
    void RestoreAppsflyerQueue();
    void SendAppsflyerQueue();
    Task<> RetryAppsflyerQueue();
    void WhenFacebookIsReady(std::function<void()> send);
    void SendFacebookQueue();

    bool _firebaseReady = false;
    bool _appsflyerReady = false;
    bool _isRetrying = false;
    std::deque<AnalyticsEvent> _firebaseEvents;
    std::deque<AnalyticsEvent> _appsflyerEvents;
    /// Events that come once per install and wait for consent.
    std::deque<AnalyticsEvent> _firsts;
    std::vector<std::function<void()>> _facebookEvents;
};

}  // namespace Korvane::Services
