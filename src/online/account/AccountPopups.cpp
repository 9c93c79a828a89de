#include "online/account/AccountPopups.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/tasks/MainThread.h"
#include "engine/text/Utf8.h"
#include "online/account/SocialNet.h"
#include "platform/sign_in/ProviderPage.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/InternetPopupHandler.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using Platform::ProviderPage;

namespace {

/// Below it a game needs no picture that is downloaded.
constexpr double LeastFortuneWithContent = 5000;

std::string FortuneText(std::optional<double> fortune) {
    return fortune ? StringFormatter::FormatNumberMoney(*fortune) : "?";
}
std::string TicketsText(std::optional<int> tickets) {
    return tickets ? Localize("iap_tickets", *tickets) : "";
}

}  // namespace

REGISTER_COMPONENT(RestoreChoicePopup);
REGISTER_COMPONENT(AccountWaitPopup);
REGISTER_COMPONENT(RestoreCompletedPopup);
REGISTER_COMPONENT(TestSignInPage);

void RestoreChoicePopup::Bind(Binder& find) {
    for (const auto& [name, option] : {std::pair("device/", &_device), {"cloud/", &_cloud}}) {
        find(name + std::string("fortune"), option->fortune);
        find(name + std::string("tickets"), option->tickets);
    }
    find.OnClick("device/choose", this, [this] { Choose(RestoreConfirmAction::KeepLocal); });
    find.OnClick("cloud/choose", this, [this] { Choose(RestoreConfirmAction::UseCloud); });
}

Task<RestoreChoicePopup::Choice> RestoreChoicePopup::Ask(const Figures& device, const Figures& cloud) {
    auto& popup = ScreenManager::Instance->Show<RestoreChoicePopup>();
    Show(popup._device, device);
    Show(popup._cloud, cloud);
    popup._choice.reset();
    popup._answer = {};
    return popup._answer.Task();
}

void RestoreChoicePopup::Show(const Option& option, const Figures& figures) {
    option.fortune->SetText(MarkAmount(FortuneText(figures.fortune)));
    option.tickets->SetText(TicketsText(figures.tickets));
}

std::string RestoreChoicePopup::TextOf(const Figures& figures) {
    return FortuneText(figures.fortune) + (figures.tickets ? " · " + TicketsText(figures.tickets) : "");
}

void RestoreChoicePopup::OpenPrepared() {
    Ask({99'999.99, 9}, {999.9e12, 1'999}).Forget();
}

void RestoreChoicePopup::Choose(RestoreConfirmAction action) {
    ScreenOpener::Of(*this).ActOnce([&] {
        _choice = action;
        return true;
    });
}

void RestoreChoicePopup::OnHidden() {
    // Not from within the hiding: whoever waits opens the next window.
    MainThread::Post([answer = _answer, choice = _choice] { answer.TrySetResult(choice); });
}

void AccountWaitPopup::Bind(Binder& find) {
    find("title", _title);
}

void AccountWaitPopup::Show(std::string_view titleKey) {
    auto& popup = ScreenManager::Instance->Show<AccountWaitPopup>();
    popup._title->SetText(Localize(titleKey));
    ScreenOpener::Of(popup).canBeClosed = false;
}

void AccountWaitPopup::Hide() {
    ScreenOpener::Of(ScreenOf<AccountWaitPopup>()).GetBack();
}

void AccountWaitPopup::OpenPrepared() {
    Show("restore_in_progress");
    ScreenOpener::Of(*this).canBeClosed = true;
}

void RestoreCompletedPopup::Bind(Binder& find) {
    find("fortune", _fortune);
}

void RestoreCompletedPopup::Show() {
    ScreenManager::Instance->Show<RestoreCompletedPopup>()._loadsContent =
        BalanceCounter::Instance->GetFortune() >= LeastFortuneWithContent;
}

void RestoreCompletedPopup::Follow() {
    WhileShown(ScreenOpener::Of(*this).onGetBackBegin, &RestoreCompletedPopup::LoadContent);
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged);
}

void RestoreCompletedPopup::Redraw() {
    _fortune->SetText(MarkAmount(FortuneText(BalanceCounter::Instance->GetFortune())));
}

void RestoreCompletedPopup::LoadContent() {
    if (!std::exchange(_loadsContent, false)) return;
    ScreenOf<InternetPopupHandler>().ShowPopup();
}

void TestSignInPage::Bind(Binder& find) {
    find("title", _title);
    find("account", _account);
    find("approve", _approve);
    find.OnClick("approve", this, [this] { ScreenOpener::Of(*this).ActOnce([this] { return _isApproved = true; }); });
}

void TestSignInPage::Show(std::string_view providerId) {
    auto& page = ScreenManager::Instance->Show<TestSignInPage>();
    for (const Services::SocialNetInfo& info : Services::SocialNets) {
        if (info.Recognises(providerId)) page._title->SetText(info.name);
    }
    page._account->SetText(ProviderPage::SuggestedAccount());
    page._isApproved = false;
    page.MarkChanged();
}

void TestSignInPage::OpenPrepared() {
    Show(Platform::ProviderIds::PlayGames);
}

void TestSignInPage::Follow() {
    RedrawOn(_account->Changed());
    WhileShown(ScreenOpener::Of(*this).onGetBackBegin, &TestSignInPage::Answer);
}

void TestSignInPage::Redraw() {
    _approve->SetInteractable(!Utf8::Trim(_account->Text()).empty());
}

void TestSignInPage::Answer() {
    ProviderPage::Answer(_isApproved ? std::optional(Utf8::Trim(_account->Text())) : std::nullopt);
}

}  // namespace Korvane::Tessivar::Game
