/*
 * Binds the switches and buttons of the developers' menu to the advert, analytics and attribution
 * services. The switches are only a view of settings kept elsewhere: `OnShown` loads them, and
 * each change is passed on at once. The text about logs is derived from its switch, so it has to
 * be refreshed after the switch has moved.
 */
#include "shell/developer/DevMenuWindow.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "online/retention/AppsflyerService.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "shell/developer/CheatPanelView.h"

namespace Korvane::Tessivar::Game {

using Platform::AppsFlyerClient;
using Services::AdsService;
using Services::AppsflyerService;
using Services::FirebaseService;
using Services::GameServices;

REGISTER_COMPONENT(DevMenuWindow);

void DevMenuWindow::Bind(Binder& find) {
    find("enableLogs", _enableLogsToggle);
    find("logsState", _logsStateText);
    find("appsFlyerSandbox", _appsFlyerSandboxToggle);
    _enableLogsToggle->Changed().Subscribe(this, &DevMenuWindow::ToggleLogs);
    _appsFlyerSandboxToggle->Changed().Subscribe(&DevMenuWindow::ChangeAppsFlyerSandboxMode);
    CheatPanelView::BindButton(find, "mediationDebugger", [] {
        if (auto* ads = GameServices::Get<AdsService>()) ads->ShowMediationDebugger();
    });
    CheatPanelView::BindButton(find, "hvaOn", [] { FirebaseService::SendSimpleMessageToAll("hva_on"); });
    CheatPanelView::BindButton(find, "hvaOff", [] { FirebaseService::SendSimpleMessageToAll("hva_off"); });
}

// The switches are set silently so that loading a setting does not run the change handlers and
// write it back. Only a stored 1 counts as on.
void DevMenuWindow::OnShown() {
    _enableLogsToggle->SetOnSilently(Preferences::GetInt(AdsService::IS_VERBOSE_LOGGING_ENABLED_KEY) == 1);
    _appsFlyerSandboxToggle->SetOnSilently(AppsflyerService::GetSandboxMode());
    ShowLogsState();
}

void DevMenuWindow::ToggleLogs(bool enabled) {
    // Stored before the service is looked up, so the choice is kept even when there is no advert
    // service to tell.
    Preferences::SetInt(AdsService::IS_VERBOSE_LOGGING_ENABLED_KEY, enabled ? 1 : 0);
    if (auto* ads = GameServices::Get<AdsService>()) ads->EnableLogs(enabled);
    ShowLogsState();
}

// Reads the switch, not the stored setting, so both callers come here once the switch has its new
// state.
void DevMenuWindow::ShowLogsState() {
    _logsStateText->SetText(_enableLogsToggle->IsOn() ? "Logs enabled" : "Logs disabled");
}

// One switch drives both the purchase and the uninstall sandbox, so the two stay alike as long as
// they are changed here.
void DevMenuWindow::ChangeAppsFlyerSandboxMode(bool enabled) {
    AppsflyerService::SetSandboxMode(enabled);
    AppsFlyerClient::SetPurchaseSandbox(enabled);
    AppsFlyerClient::SetUninstallSandbox(enabled);
    Log::Info(std::string("AppsFlyerSandboxMode: ") + (enabled ? "True" : "False"));
}

}  // namespace Korvane::Tessivar::Game
