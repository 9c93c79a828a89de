/*
 * Shows the game's version and the player's support key, and offers to copy the key or to open the
 * report screen. Bind has to run before OnCreated, which fills the texts that it finds. A copy is
 * confirmed by a note for one second, unless the system does that itself.
 */
#include "online/support/HelpScreen.h"

#include <cstdlib>

#include "engine/device/Device.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "online/support/ReportScreen.h"
#include "online/support/SupportMail.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Services {

REGISTER_COMPONENT(HelpScreen);

using Tessivar::Game::ScreenManager;

namespace {

/// Android says so by itself from version 13 on.
bool SystemTellsOfCopies() {
    constexpr std::string_view Android = "Android OS ";
    const std::string& system = Device::OperatingSystem();
    // atoi stops at the first character that is not a digit: "Android OS 13 / API-33" gives 13 and
    // passes, "Android OS 12" doesn't.
    return system.starts_with(Android) && std::atoi(system.c_str() + Android.size()) > 12;
}

}  // namespace

void HelpScreen::Bind(Binder& find) {
    find("version", _version);
    find("supportKey", _supportKey);
    find("copiedToClipboard", _copiedToClipboard);
    Button* copy = nullptr;
    find("copySupportKey", copy);
    copy->Clicked().Subscribe(this, &HelpScreen::CopySupportKey);
    Button* report = nullptr;
    find("report", report);
    report->Clicked().Subscribe(this, [] { ScreenManager::Instance->Show<ReportScreen>(); });
}

void HelpScreen::OnCreated() {
    _version->SetText(Device::Version());
    _supportKey->SetText(SupportMailInfoUtils::GetSupportKey());
}

void HelpScreen::OnHidden() {
    if (_copiedToClipboard) _copiedToClipboard->SetActive(false);
}

void HelpScreen::CopySupportKey() {
    Clipboard::SetText(_supportKey->Text());
    if (SystemTellsOfCopies()) return;
    // An earlier routine would hide the new note too soon: after copies at 0 and 0.8 seconds, it
    // would vanish at 1 instead of 1.8.
    StopRoutine(_showingCopied);
    _showingCopied = StartRoutine(ShowCopied());
}

Routine HelpScreen::ShowCopied() {
    _copiedToClipboard->SetActive(true);
    co_await Seconds(1);
    _copiedToClipboard->SetActive(false);
}

}  // namespace Korvane::Services
