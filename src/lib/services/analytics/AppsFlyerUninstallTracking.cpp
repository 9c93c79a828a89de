/*
 * Passes the Firebase messaging token to AppsFlyer, both when asked for at the start and whenever
 * the event brings one.
 */
#include "lib/services/analytics/AppsFlyerUninstallTracking.h"

#include "platform/analytics/AppsFlyerClient.h"
#include "platform/analytics/FirebaseClient.h"
#include "platform/base/PerRun.h"

namespace Velloria::Analytics {
namespace {

class Tracking : public Subscriber {
public:
    Tracking() { Platform::FirebaseClient::MessagingTokenReceived().Subscribe(this, &Tracking::SendUninstallToken); }

    Task<> RequestToken() {
        try {
            SendUninstallToken(co_await Platform::FirebaseClient::GetMessagingToken());
        } catch (const std::exception&) {
            // The event brings it later.
        }
    }

private:
    void SendUninstallToken(const std::string& token) {
        // An empty token is dropped, so it cannot replace one sent earlier.
        if (!token.empty()) Platform::AppsFlyerClient::SetUninstallToken(token);
    }
};

}  // namespace

void AppsFlyerUninstallTracking::Initialize() {
    static Platform::PerRun<Tracking> tracking;
    // `Tracking` subscribes in its constructor, so a repeated call asks for the token again but
    // adds no second subscription.
    tracking.Get().RequestToken().Forget();
}

}  // namespace Velloria::Analytics
