#include "online/account/AccountFlows.h"

#include <algorithm>
#include <cmath>

#include "core/BalanceCounter.h"
#include "core/DownloadService.h"
#include "core/StringFormatter.h"
#include "engine/base/Errors.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/account/AccountLink.h"
#include "online/account/AccountPopups.h"
#include "online/account/AuthScreen.h"
#include "online/cloud/CloudSaveService.h"
#include "platform/sign_in/ProviderPage.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/ErrorWindowHandler.h"
#include "shell/windows/QuestionPopup.h"

namespace Korvane::Tessivar::Game {

using namespace Services;
using Localization::Localize;
using Saves::CloudSaveService;

namespace {

/// From the decision to delete an account to the proof of whose it is.
constexpr double LongestDecisionMinutes = 1;

SignInService& Accounts() {
    return *GameServices::Get<SignInService>();
}

CloudSaveService& CloudSave() {
    return *GameServices::Get<CloudSaveService>();
}

void ShowError(std::string_view header, std::string_view description) {
    ScreenOf<ErrorWindowHandler>().ShowError(header, description);
}

void Report(std::string_view event, SocialNet net) {
    FirebaseService::SendSimpleMessageToAll(FormatInvariant(event, InfoOf(net).word));
}

Task<bool> Confirm(Question question) {
    const TaskSource<bool> answer;
    question.onYes = [answer] { answer.TrySetResult(true); };
    question.onNo = [answer] { answer.TrySetResult(false); };
    QuestionPopup::Ask(std::move(question));
    return answer.Task();
}

Task<bool> ConfirmRestore(RestoreConfirmAction action) {
    const std::string key = action == RestoreConfirmAction::UseCloud ? "profile_restore_confirm_accept_"
                                                                     : "profile_restore_confirm_decline_";
    const std::string device = RestoreChoicePopup::TextOf(CloudSaveService::DeviceFigures());
    const std::string cloud = RestoreChoicePopup::TextOf(CloudSave().SavedFigures());
    return Confirm({.title = Localize(key + "header"),
                    .text = Localize(key + "desc", device, cloud),
                    .yes = Localize("restore"),
                    .destroys = true});
}

Task<bool> ConfirmDeletion() {
    for (int step = 1; step <= 2; ++step) {
        const std::string key = "delete_account_confirm_" + std::to_string(step);
        auto question = Confirm({.title = Localize(key + "_header"),
                                 .text = Localize(key + "_desc"),
                                 .yes = Localize("delete"),
                                 .destroys = true});
        const bool isConfirmed = co_await question;
        if (!isConfirmed) co_return false;
    }
    co_return true;
}

Task<DeleteAccountResult> DeleteBehindPopup() {
    AccountWaitPopup::Show("delete_account_in_progress");
    auto deletion = Accounts().DeleteCurrentAccountAsync();
    const DeleteAccountResult result = co_await deletion;
    AccountWaitPopup::Hide();
    co_return result;
}

Task<SignInAnswer> Reauthenticate() {
    using enum SocialNet;
    for (const SocialNet net : {Google, Facebook, PlayServiceGameCenter, Apple}) {
        if (AccountLink::IsLinked(net)) return Accounts().Reauthenticate(net);
    }
    return Task<SignInAnswer>::Completed(SignInAnswer::Failure());
}

/// Only Play Games takes a second provider beside it.
bool HasOtherSocialLogin(SocialNet net) {
    return std::ranges::any_of(SocialNets, [net](const SocialNetInfo& other) {
        return other.net != net && other.net != SocialNet::PlayServiceGameCenter && AccountLink::IsLinked(other.net);
    });
}

}  // namespace

REGISTER_COMPONENT(AccountFlows);

void AccountFlows::OnCreated() {
    Instance = this;
}

void AccountFlows::OnFirstFrame() {
    Platform::ProviderPage::Requested().Subscribe(this,
                                                  [] { TestSignInPage::Show(Platform::ProviderPage::ProviderId()); });
    Accounts().GoogleResume().Completed.Subscribe(this, &AccountFlows::ContinueResumedGoogleSignIn);
    Accounts().PageAnswered.Subscribe(this, [this] {
        _isAtPage = false;
        SetState(State::Busy);
    });
    CloudSave().SignedOut.Subscribe(this, &AccountFlows::TellOfSignOut);
    Device::ReachabilityChanged().Subscribe(this, [this] {
        if (Device::IsOnline()) FreeFromPage();
    });
    // Both may have come while the game was loading.
    ContinueResumedGoogleSignIn();
    TellOfSignOut();
}

void AccountFlows::OnPause(bool paused) {
    // Whoever comes back from the browser without an answer has given up; one that he brings along takes a moment.
    constexpr double LatestAnswer = 3;
    CancelInvoke("FreeFromPage");
    if (!paused && _isAtPage) Invoke("FreeFromPage", LatestAnswer, [this] { FreeFromPage(); });
}

bool AccountFlows::CanStart() const {
    if (_state == State::Busy) return false;
    if (!Device::IsOnline()) {
        ShowError("no_internet", "no_internet_desc");
        return false;
    }
    if (_state == State::Checking) ShowError("sync_unlink", "sync_unlink_desc");
    return _state == State::Idle;
}

Task<> AccountFlows::Run(std::function<Task<>()> flow) {
    const int number = ++_flow;
    _isAtPage = false;
    Accounts().LeavePage();
    SetState(State::Busy);
    try {
        auto running = flow();
        co_await running;
    } catch (...) {
        LogCaughtError("The account's screen");
        AccountWaitPopup::Hide();
        ShowError("sign_in_failed", "smth_went_wrong");
    }
    if (number != _flow) co_return;
    // Whoever has not decided by now has given up, or could not be asked.
    if (AccountLink::SignedInUser() && AccountLink::DecidedUserId().empty() &&
        !Accounts().GoogleResume().HasUnfinishedSignIn()) {
        Accounts().ForceSignOut();
    }
    SetState(State::Idle);
    ContinueResumedGoogleSignIn();
}

void AccountFlows::SetState(State state) {
    _state = state;
    OnStateChanged.Raise();
}

void AccountFlows::FreeFromPage() {
    if (!_isAtPage) return;
    _wasFreed = true;
    SetState(State::Idle);
}

Task<SignInAnswer> AccountFlows::VisitPage(Task<SignInAnswer> page) {
    const int number = _flow;
    CancelInvoke("FreeFromPage");
    _isAtPage = true;
    _wasFreed = false;
    const SignInAnswer answer = co_await page;
    if (number != _flow) co_return SignInAnswer();
    _isAtPage = false;
    SetState(State::Busy);
    co_return answer;
}

void AccountFlows::Login(SocialNet net) {
    if (!CanStart()) return;
    if (HasOtherSocialLogin(net)) return ShowError("sign_in_failed", "link_failed_desc");
    Report("btn_connect_{0}_click", net);
    Run([this, net] { return SignIn(net, Accounts().SignIn(net)); }).Forget();
}

void AccountFlows::ContinueResumedGoogleSignIn() {
    if (_state != State::Idle) return;
    const std::optional<SignInAnswer> answer = Accounts().GoogleResume().TryTake();
    if (!answer) return;
    ScreenManager::Instance->Show<AuthScreen>();
    Run([this, answer] { return SignIn(SocialNet::Google, Task<SignInAnswer>::Completed(*answer)); }).Forget();
}

void AccountFlows::CheckCloud() {
    if (AccountLink::SignedInUser() && CanStart()) Run([this] { return ChooseProgress(); }).Forget();
}

Task<> AccountFlows::SignIn(SocialNet net, Task<SignInAnswer> request) {
    auto visit = VisitPage(std::move(request));
    const SignInAnswer answer = co_await visit;
    if (!answer.user) {
        if (!answer.message.empty()) ShowError("sign_in_failed", answer.message);
        co_return;
    }
    Report("service_{0}_connected", net);
    // A further provider for the account that he plays with.
    if (!AccountLink::DecidedUserId().empty()) co_return AccountLink::FollowUser();
    auto choosing = ChooseProgress();
    co_await choosing;
}

Task<> AccountFlows::ChooseProgress() {
    SetState(State::Checking);
    auto check = CloudSave().HasDataOnServer();
    const CloudSaveService::CloudCopy copy = co_await check;
    SetState(State::Busy);
    if (copy == CloudSaveService::CloudCopy::Unknown) co_return ShowError("restore_failed", "restore_failed_desc");
    if (copy == CloudSaveService::CloudCopy::Missing) {
        auto upload = CloudSave().UploadAfterLoginIfNoCloud();
        co_return co_await upload;
    }

    RestoreChoicePopup::Choice choice;
    for (bool isConfirmed = false; !isConfirmed;) {
        auto question = RestoreChoicePopup::Ask(CloudSaveService::DeviceFigures(), CloudSave().SavedFigures());
        choice = co_await question;
        if (!choice) co_return;
        auto confirmation = ConfirmRestore(*choice);
        isConfirmed = co_await confirmation;
    }
    if (choice == RestoreConfirmAction::UseCloud) {
        auto restore = ExecuteCloudRestore();
        co_return co_await restore;
    }
    FirebaseService::SendSimpleMessageToAll("progress_restore_declined");
    ScreenOpener::Of(ScreenOf<AuthScreen>()).GetBack();
    CloudSave().SyncLocalProgressToCloud().Forget();
}

Task<> AccountFlows::ExecuteCloudRestore() {
    if (auto* content = GameServices::Get<IDownloadService>()) content->IsDownloaded = false;
    FirebaseService::SendSimpleMessageToAll("progress_restore_accepted");
    AccountWaitPopup::Show("restore_in_progress");
    auto restore = CloudSave().LoadFromStorage();
    const bool isRestored = co_await restore;
    AccountWaitPopup::Hide();
    if (isRestored) co_return RestoreCompletedPopup::Show();
    ScreenManager::Instance->Show<AuthScreen>();
    ShowError("restore_failed", "restore_failed_desc");
}

void AccountFlows::SignOut(SocialNet net) {
    if (CanStart()) Run([this, net] { return ExecuteSignOut(net); }).Forget();
}

Task<> AccountFlows::ExecuteSignOut(SocialNet net) {
    Log::Info("Sign out");
    const UtcTime begun = Clock::UtcNow();
    auto upload = CloudSave().SaveToStorage();
    co_await upload;
    const bool isCopied = AccountLink::CopyTime() >= begun;
    Report("service_{0}_disconnected", net);
    // Another device was ahead, or the account is gone: he has been told.
    if (!AccountLink::IsLinked()) co_return;
    auto signOut = Accounts().SignOut(net);
    co_await signOut;
    if (AccountLink::IsLinked(net)) co_return ShowError("sign_out_failed", "smth_went_wrong");
    Log::Info("Sign out done");
    if (!isCopied && !AccountLink::IsLinked()) ShowError("signed_out", "signed_out_not_copied_desc");
}

void AccountFlows::TellOfSignOut() {
    const std::string reason = AccountLink::TakeSignOutReason();
    if (!reason.empty()) ShowError("signed_out", reason);
}

void AccountFlows::DeleteAccount() {
    if (CanStart()) Run([this] { return ExecuteDeleteAccount(); }).Forget();
}

Task<> AccountFlows::ExecuteDeleteAccount() {
    auto confirmation = ConfirmDeletion();
    const bool isConfirmed = co_await confirmation;
    if (!isConfirmed) co_return;
    auto deletion = DeleteBehindPopup();
    DeleteAccountResult result = co_await deletion;
    if (result == DeleteAccountResult::NeedsReauth) {
        const UtcTime decided = Clock::UtcNow();
        auto proof = VisitPage(Reauthenticate());
        const SignInAnswer answer = co_await proof;
        if (!answer.user && answer.message.empty()) co_return;
        if (answer.user) {
            // He may have played on for hours since he decided.
            const bool hasLeft = _wasFreed || !AuthScreen::IsOpen();
            if (hasLeft || std::abs((Clock::UtcNow() - decided).TotalMinutes()) > LongestDecisionMinutes) {
                auto again = ConfirmDeletion();
                if (!co_await again) co_return;
            }
            deletion = DeleteBehindPopup();
            result = co_await deletion;
        }
    }
    if (result == DeleteAccountResult::Offline) {
        ShowError("no_internet", "no_internet_desc");
    } else if (result != DeleteAccountResult::Success) {
        ShowError("delete_account_failed", "delete_account_failed_desc");
    } else if (!BalanceCounter::Instance->ClearAllData(true)) {
        ShowError("clear_progress_failed", "clear_progress_failed_desc");
    }
}

}  // namespace Korvane::Tessivar::Game
