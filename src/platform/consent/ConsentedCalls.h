#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Names.h"
#include "engine/base/Subscriber.h"
#include "platform/analytics/CallRecorder.h"

namespace Platform {

/// The one way to an outside service that knows of consent. The service is told whether it has the player's before
/// anything else (the call "consent"), and again with every answer.
class ConsentedCalls : public Subscriber {
public:
    explicit ConsentedCalls(std::string service);

    /// Runs at once with the player's consent and never without it. Until they have answered it waits, in memory only.
    void WithConsent(std::function<void()> action);
    /// For what the service links to this device: see `WithConsent`.
    void Send(std::string_view call, std::string_view name = {}, const EventParameters& parameters = {});
    /// For settings, and for what a service that has no consent takes without knowing from whom.
    void SendAnonymous(std::string_view call, std::string_view name = {},
                       const EventParameters& parameters = {}) const {
        _recorder.Record(call, name, parameters);
    }

private:
    void FollowAnswer();

    CallRecorder _recorder;
    std::vector<std::function<void()>> _waiting;
};

}  // namespace Platform
