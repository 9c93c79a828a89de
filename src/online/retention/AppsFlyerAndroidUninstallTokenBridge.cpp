/*
 * Brings together two things that can come in either order: a push token from Firebase and the
 * start of AppsFlyer. Each is noted in the shared state, and each then calls TryRegisterUninstall,
 * which acts once both are there. SetUp gets the token in two ways, by subscription and by a
 * request of its own.
 */
#include "online/retention/AppsFlyerAndroidUninstallTokenBridge.h"

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "platform/analytics/FirebaseClient.h"
#include "platform/base/PerRun.h"

namespace Korvane::Services {
namespace {

constexpr std::string_view LogPrefix = "[sdk_log] [Appsflyer]";

struct State {
    std::string lastToken;
    bool isAppsFlyerStarted = false;
    bool isRegistered = false;
};

State& Shared() {
    static Platform::PerRun<State> state;
    return state.Get();
}

void TryRegisterUninstall() {
    State& state = Shared();
    if (!state.isAppsFlyerStarted || state.lastToken.empty() || state.isRegistered) return;
    try {
        Platform::AppsFlyerClient::SetUninstallToken(state.lastToken);
        // Set only when the call has not thrown, so after a failure the next token or start notice
        // tries again.
        state.isRegistered = true;
        Log::Info(
            FormatInvariant("{0}: uninstall FCM token registered, length={1}", LogPrefix, state.lastToken.size()));
    } catch (const std::exception& error) {
        Log::Error(FormatInvariant("{0} uninstall FCM token registration failed\n{1}", LogPrefix, error.what()));
    }
}

// Nobody awaits this task, so it logs its failure itself.
Task<> RequestToken() {
    try {
        auto request = Platform::FirebaseClient::GetMessagingToken();
        AppsFlyerAndroidUninstallTokenBridge::SetFcmToken(co_await request);
    } catch (const std::exception& error) {
        Log::Error(FormatInvariant("{0} uninstall FCM GetTokenAsync failed: {1}", LogPrefix, error.what()));
    }
}

}  // namespace

void AppsFlyerAndroidUninstallTokenBridge::SetUp() {
    // Subscribed before the request, so that a token announced in the meantime is not missed. If
    // both ways deliver one, isRegistered stops the second registration.
    Platform::FirebaseClient::MessagingTokenReceived().Subscribe(SetFcmToken);
    Log::Info(FormatInvariant("{0}: uninstall tracking subscribed to FCM TokenReceived", LogPrefix));
    RequestToken().Forget();
}

void AppsFlyerAndroidUninstallTokenBridge::SetFcmToken(const std::string& token) {
    // An empty token must not replace a usable one received earlier.
    if (token.empty()) return Log::Info(FormatInvariant("{0} uninstall FCM token is empty", LogPrefix));
    Shared().lastToken = token;
    TryRegisterUninstall();
}

void AppsFlyerAndroidUninstallTokenBridge::NotifyAppsFlyerSdkStarted() {
    Shared().isAppsFlyerStarted = true;
    TryRegisterUninstall();
}

}  // namespace Korvane::Services
