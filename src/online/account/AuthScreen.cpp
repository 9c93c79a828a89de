/*
 * Draws the account page from the state of `AccountLink`, `AccountFlows` and the device's
 * connection, and hands the player's taps on to `AccountFlows` without changing an account itself.
 * `Bind` builds a row for each provider that the layout has, `Follow` names the events after which
 * the page is stale, and `Redraw` then sets rows, texts and buttons afresh. The screen keeps only
 * pointers from `Bind`, so a redraw never depends on the one before.
 */
#include "online/account/AuthScreen.h"

#include "core/BalanceCounter.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "online/account/AccountFlows.h"
#include "online/account/AccountLink.h"
#include "shell/developer/HiddenDebugAccess.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using Services::AccountLink;

REGISTER_COMPONENT(AuthScreen);

namespace {
/// Of uploads that have failed: one follows each hour.
constexpr TimeSpan LongestUnmentioned = TimeSpan::FromHours(2);
}  // namespace

bool AuthScreen::IsOpen() {
    return ScreenManager::Instance && ScreenOpener::Of(ScreenOf<AuthScreen>()).IsOpen();
}

void AuthScreen::Bind(Binder& find) {
    // The layout says which providers are offered.
    for (const Services::SocialNetInfo& info : Services::SocialNets) {
        // A provider's elements are found by its word: "google" makes "google/link",
        // "google/unlink" and "google/linked". A layout that has the group needs both buttons in
        // it, since they are used right below.
        const std::string id = std::string(info.word) + "/";
        if (!find.Has(info.word)) continue;
        Row& row = _rows.emplace_back(Row{info.net});
        find(id + "link", row.link);
        find(id + "unlink", row.unlink);
        find(id + "linked", row.linked);
        // The handler copies `net` and not a reference to `row`, because `_rows` may move its
        // elements when the next one is added.
        row.link->Clicked().Subscribe([net = info.net] { AccountFlows::Instance->Login(net); });
        row.unlink->Clicked().Subscribe([net = info.net] { AccountFlows::Instance->SignOut(net); });
    }
    find("headline", _headline);
    find("description", _description);
    find("offline", _offline);
    find("working", _working);
    find("deleteAccount", _deleteAccountButton);
    _deleteAccountButton->Clicked().Subscribe([] { AccountFlows::Instance->DeleteAccount(); });
}

void AuthScreen::Follow() {
    // The tick is among the events because the hours in the description grow with time alone.
    RedrawOn(AccountLink::Changed(), AccountFlows::Instance->OnStateChanged, Device::ReachabilityChanged(),
             BalanceCounter::Instance->OnGlobalTick);
    WhileShown(Input::DigitPressed(), &AuthScreen::OnDigit);
}

void AuthScreen::OnShown() {
    AccountFlows::Instance->FreeFromPage();
}

void AuthScreen::Redraw() {
    const AccountFlows::State state = AccountFlows::Instance->GetState();
    const bool isBusy = state == AccountFlows::State::Busy;
    const bool isIdle = state == AccountFlows::State::Idle;
    for (const Row& row : _rows) {
        const bool isLinked = AccountLink::IsLinked(row.net);
        row.link->Object().SetActive(!isLinked);
        row.unlink->Object().SetActive(isLinked);
        row.linked->SetActive(isLinked);
        // The two conditions differ in a state that is neither Idle nor Busy: no further link can
        // be started then, but unlinking stays possible.
        row.link->SetInteractable(isIdle && Device::IsOnline());
        row.unlink->SetInteractable(!isBusy && Device::IsOnline());
    }
    const bool isLinked = AccountLink::IsLinked();
    _headline->SetText(Localize(isLinked ? "cloud_save_on" : "cloud_save_off"));
    // Without a copy time the difference is about zero, which gives the ordinary text. A copy 3.5
    // hours old is late and shows 3; one of exactly two hours is not late yet.
    const TimeSpan sinceCopy = Clock::UtcNow() - AccountLink::CopyTime().value_or(Clock::UtcNow());
    _description->SetText(!isLinked ? Localize("cloud_save_off_desc")
                          : sinceCopy > LongestUnmentioned
                              ? Localize("cloud_save_late_desc", static_cast<int>(sinceCopy.TotalHours()))
                              : Localize("cloud_save_on_desc"));
    _offline->SetActive(!Device::IsOnline());
    _working->SetActive(!isIdle);
    _deleteAccountButton->Object().SetActive(isLinked);
    _deleteAccountButton->SetInteractable(!isBusy);
}

void AuthScreen::OnDigit(int digit) {
    if (digit == 1 && HiddenDebugAccess::IsUnlocked()) AccountFlows::Instance->CheckCloud();
}

}  // namespace Korvane::Tessivar::Game
