#include "platform/analytics/TikTokClient.h"

#include "engine/tasks/MainThread.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct State {
    ConsentedCalls calls{"tiktok"};
    Behaviour behaviour = Behaviour::Answer;
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

}  // namespace

void TikTokClient::Start(const TikTokSettings& settings, Completed completed) {
    Shared().calls.Send("start", settings.appId);
    const Behaviour behaviour = Shared().behaviour;
    if (behaviour == Behaviour::StaySilent) return;
    MainThread::Post([behaviour, completed = std::move(completed)] {
        if (behaviour == Behaviour::Answer) {
            completed(true, 0, "OK");
        } else {
            completed(false, 40001, "no connection");
        }
    });
}

void TikTokClient::SendAdRevenue(const EventParameters& record) {
    Shared().calls.Send("ad_revenue", {}, record);
}
void TikTokClient::SendEvent(std::string_view name) {
    Shared().calls.Send("event", name);
}

void TikTokClient::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}

}  // namespace Platform
