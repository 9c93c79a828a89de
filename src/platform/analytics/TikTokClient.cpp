/*
 * Records calls for tiktok and reports the outcome of a start through the caller's function. The
 * report is posted, so it does not arrive inside `Start`.
 */
#include "platform/analytics/TikTokClient.h"

#include "engine/tasks/MainThread.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct TikTokState {
    ConsentedCalls calls{"tiktok"};
    Behaviour behaviour = Behaviour::Answer;
};

TikTokState& SharedTikTok() {
    static PerRun<TikTokState> state;
    return state.Get();
}

}  // namespace

void TikTokClient::Start(const TikTokSettings& settings, Completed completed) {
    // Comes before the look at the behaviour, so a start that stays silent is recorded too. The
    // access token is left out.
    SharedTikTok().calls.Send("start", settings.appId);
    const Behaviour behaviour = SharedTikTok().behaviour;
    if (behaviour == Behaviour::StaySilent) return;
    // The behaviour is captured by value: a later `SetBehaviour` does not change this answer.
    // `completed` must hold a function, as an empty one throws when called.
    MainThread::Post([behaviour, completed = std::move(completed)] {
        if (behaviour == Behaviour::Answer) {
            completed(true, 0, "OK");
        } else {
            completed(false, 40001, "no connection");
        }
    });
}

void TikTokClient::SendAdRevenue(const EventParameters& record) {
    SharedTikTok().calls.Send("ad_revenue", {}, record);
}
void TikTokClient::SendEvent(std::string_view name) {
    SharedTikTok().calls.Send("event", name);
}

void TikTokClient::SetBehaviour(Behaviour behaviour) {
    SharedTikTok().behaviour = behaviour;
}

}  // namespace Platform
