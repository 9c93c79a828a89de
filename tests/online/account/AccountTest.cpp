#include "core/BalanceCounter.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"
#include "online/account/AccountFlows.h"
#include "online/account/AccountLink.h"
#include "online/account/AuthScreen.h"
#include "platform/adverts/TestAdverts.h"
#include "platform/device/AppLinks.h"
#include "platform/sign_in/ProviderPage.h"
#include "shell/developer/HiddenDebugAccess.h"
#include "shell/windows/ScreenManager.h"
#include "tests/support/DevicesTest.h"

using namespace Engine;
using namespace Korvane::Services;
using namespace Platform;
using Korvane::Tessivar::Game::AccountFlows;
using Korvane::Tessivar::Game::AuthScreen;
using Korvane::Tessivar::Game::BalanceCounter;
using Korvane::Tessivar::Game::HiddenDebugAccess;
using Korvane::Tessivar::Game::ScreenOf;
using Korvane::Tessivar::Game::ScreenOpener;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

class AccountTest : public DevicesTest {
protected:
    static std::string UserId() { return AuthClient::CurrentUser().value_or(AuthUser()).userId; }
    static SignInService& Accounts() { return *GameServices::Get<SignInService>(); }
    /// Where the browser that is open now would come back to.
    static std::string Redirect(const std::string& name) {
        return BrowserSignIn(ProviderIds::Google).RedirectFor(name);
    }
    /// The system ended the game during a sign-in with Google, whose answer is on its way.
    void BeginToResume() {
        Use("phone");
        OpenAccount();
        Tap("google/link");
        const std::string redirect = Redirect("ada");
        Kill();
        OpenAccount();
        AppLinks::LaunchAddress() = redirect;
        Accounts().GoogleResume().TryStart();
    }
    void ReachLastQuestion() {
        OpenAccount();
        Tap("deleteAccount");
        Tap("yes");
    }
    void LoseNetworkForAMoment() {
        AllowLog("Store disconnected");
        Device::SetReachability(Reachability::NotReachable);
        Wait(1);
        Device::SetReachability(Reachability::LocalNetwork);
    }
    void Delete() {
        ReachLastQuestion();
        Tap("yes");
    }
};

TEST_F(AccountTest, PlayGamesTakesASecondProviderWhichIsUnlinkedAlone) {
    Use("phone");
    SignIn("playservices");
    const std::string userId = UserId();
    SignIn("google");
    EXPECT_FALSE(IsShown("RestoreChoicePopup")) << "there is one game";
    EXPECT_EQ(Preferences::GetString("GoogleLoginID"), userId);
    OpenAccount();
    Tap("fb/link");
    ExpectError("link_failed_desc");

    CloudServer::SetBehaviour(CloudCall::Unlink, Behaviour::Fail);
    ExpectLog("UnlinkAsync encountered an error");
    Tap("google/unlink");
    ExpectError("smth_went_wrong");
    CloudServer::SetBehaviour(CloudCall::Unlink, Behaviour::Answer);
    Tap("google/unlink");
    EXPECT_EQ(UserId(), userId);
    EXPECT_TRUE(IsShown("google/link"));

    SetBalance(777);
    Tap("playservices/unlink");
    EXPECT_EQ(UserId(), "");
    EXPECT_FALSE(IsShown("deleteAccount"));
    EXPECT_EQ(CloudBalance(), 777);
}

TEST_F(AccountTest, LinkingAProviderThatHasAnAccountSignsInToThatOne) {
    BeginOnPhone(2'500'000);
    const std::string userId = UserId();
    Use("tablet");
    SignIn("playservices");
    ExpectLog("Credential already in use");
    SignIn("google");
    Choose("cloud");
    EXPECT_EQ(UserId(), userId);
    EXPECT_EQ(Balance(), 2'500'000);
    EXPECT_FALSE(AccountLink::IsLinked(SocialNet::PlayServiceGameCenter));
}

TEST_F(AccountTest, AFailedUploadDoesNotStopTheSignOut) {
    BeginOnPhone(100);
    CloudServer::SetBehaviour(CloudCall::Upload, Behaviour::StaySilent);
    ExpectLog("Upload Not Finished");
    Tap("google/unlink");
    Sleep(TimeSpan::FromSeconds(10));
    EXPECT_FALSE(Preferences::HasKey("GoogleLoginID"));
    EXPECT_EQ(Events("service_google_disconnected"), 1);
    ExpectError("signed_out_not_copied_desc");
}

// That the upload had failed took its place.
TEST_F(AccountTest, ASignOutTellsThatAnotherDeviceWasAhead) {
    BeginOnPhone(100);
    Use("tablet");
    SignIn();
    Choose("device");
    Use("phone");
    OpenAccount();
    ExpectLog("another device has written since");
    Tap("google/unlink");
    ExpectError("signed_out_other_device_desc");
}

TEST_F(AccountTest, ARefusalIsToldAndGivingUpIsNot) {
    Use("phone");
    OpenAccount();
    Tap("fb/link");
    Back();
    EXPECT_FALSE(IsShown("ErrorWindowHandler"));

    CloudServer::SetBehaviour(CloudCall::SignIn, Behaviour::Fail);
    ExpectLog("SignInAndRetrieveDataWithCredentialAsync encountered an error");
    SignIn("fb");
    ExpectError("sign_in_failed_desc");

    ProviderPage::SetBehaviour(Behaviour::Fail);
    Tap("playservices/link");
    ExpectError("sign_in_pgs_failed_desc");
    ExpectLog("Sign-In Error");
    Tap("google/link");
    ExpectError("sign_in_failed_desc");
    EXPECT_EQ(UserId(), "");
}

TEST_F(AccountTest, APageThatNeverAnswersHoldsNobody) {
    Use("phone");
    OpenAccount();
    ProviderPage::SetBehaviour(Behaviour::StaySilent);
    Tap("google/link");
    EXPECT_EQ(AccountFlows::Instance->GetState(), AccountFlows::State::Busy);
    // On a phone he comes back from the browser.
    FrameLoop::Pause(true);
    FrameLoop::Pause(false);
    Wait(4);
    EXPECT_EQ(AccountFlows::Instance->GetState(), AccountFlows::State::Idle);
    Tap("google/link");
    EXPECT_EQ(AccountFlows::Instance->GetState(), AccountFlows::State::Busy);
    Back();
    OpenAccount();
    ProviderPage::SetBehaviour(Behaviour::Answer);
    SignIn("fb");
    EXPECT_TRUE(AccountLink::IsLinked(SocialNet::Facebook));

    SetBalance(777);
    Sleep(TimeSpan::FromMinutes(10));
    ProviderPage::SetBehaviour(Behaviour::StaySilent);
    Delete();
    Sleep(TimeSpan::FromHours(3));
    EXPECT_EQ(CloudBalance(), 777);
    LoseNetworkForAMoment();
    Tap("fb/unlink");
    EXPECT_FALSE(AccountLink::IsLinked());
}

// It covered the questions that follow a sign-in.
TEST_F(AccountTest, NoAdvertComesBetweenAPageAndItsAnswer) {
    Use("phone");
    MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    Preferences::SetInt("ad_wake_up_enabled", 1);
    Wait(100);
    const auto meetsAdvert = [this] {
        FrameLoop::Pause(true);
        FrameLoop::Pause(false);
        Wait(5);
        return TestAdverts::Open() != nullptr;
    };
    OpenAccount();
    ProviderPage::SetBehaviour(Behaviour::StaySilent);
    Tap("google/link");
    EXPECT_FALSE(meetsAdvert());
    EXPECT_FALSE(meetsAdvert()) << "he only looked in, and goes on at the page";
    Back();
    EXPECT_TRUE(meetsAdvert());
}

// The network's return let a second one begin beside it.
TEST_F(AccountTest, APageThatWasLeftFreesNobodyFromWhatBeganAfterIt) {
    Use("phone");
    SignIn("playservices");
    OpenAccount();
    ProviderPage::SetBehaviour(Behaviour::StaySilent);
    Tap("google/link");
    LoseNetworkForAMoment();
    CloudServer::SetBehaviour(CloudCall::Upload, Behaviour::StaySilent);
    AllowLog("Upload Not Finished");
    Tap("playservices/unlink");
    LoseNetworkForAMoment();
    EXPECT_EQ(AccountFlows::Instance->GetState(), AccountFlows::State::Busy);
}

TEST_F(AccountTest, APageThatAnswersLateDeletesNothingUnasked) {
    BeginOnPhone(2'500'000);
    const std::function<void()> pastimes[] = {[&] { LoseNetworkForAMoment(); },
                                              [] { ScreenOpener::Of(ScreenOf<AuthScreen>()).GetBack(); },
                                              [&] { Sleep(TimeSpan::FromSeconds(60)); }};
    for (const auto& doSomethingElse : pastimes) {
        SCOPED_TRACE(&doSomethingElse - pastimes);
        Sleep(TimeSpan::FromMinutes(10));
        Delete();
        doSomethingElse();
        Wait(1);
        EnterName("ada");
        EXPECT_EQ(Balance(), 2'500'000);
        EXPECT_TRUE(IsShown("QuestionPopup"));
        if (&doSomethingElse != std::end(pastimes) - 1) Tap("no");
    }
    Tap("yes");
    Tap("yes");
    EXPECT_EQ(Balance(), 0);
}

// The buttons were lit and did nothing.
TEST_F(AccountTest, WhileTheAccountServerIsSlowTheAccountScreenIsAtWork) {
    Use("phone");
    OpenAccount();
    ProviderPage::SetBehaviour(Behaviour::StaySilent);
    const std::pair<CloudCall, const char*> slow[] = {
        {CloudCall::GetTokens, "Sign-In Error"},
        {CloudCall::SignIn, "SignInAndRetrieveDataWithCredentialAsync encountered an error"}};
    for (const auto& [call, error] : slow) {
        CloudServer::SetBehaviour(call, Behaviour::StaySilent);
        for (const bool returnsFirst : {true, false}) {
            Tap("google/link");
            const std::string redirect = Redirect("ada");
            if (!returnsFirst) AppLinks::Received().Raise(redirect);
            FrameLoop::Pause(true);
            FrameLoop::Pause(false);
            Wait(1);
            Back();
            OpenAccount();
            if (returnsFirst) AppLinks::Received().Raise(redirect);
            Wait(4);
            EXPECT_EQ(AccountFlows::Instance->GetState(), AccountFlows::State::Busy);
            ExpectLog(error);
            Sleep(TimeSpan::FromSeconds(30));
            ExpectError("sign_in_failed_desc");
            EXPECT_EQ(AccountFlows::Instance->GetState(), AccountFlows::State::Idle);
        }
        CloudServer::SetBehaviour(call, Behaviour::Answer);
    }
}

TEST_F(AccountTest, APageThatAnswersLateCountsUntilSomethingElseBegins) {
    Use("phone");
    OpenAccount();
    ProviderPage::SetBehaviour(Behaviour::StaySilent);
    for (const bool beginsAnew : {false, true}) {
        Tap("google/link");
        const std::string redirect = Redirect("ada");
        LoseNetworkForAMoment();
        if (beginsAnew) Tap("fb/link");
        AppLinks::Received().Raise(redirect);
        Wait(2);
        EXPECT_EQ(AccountLink::IsLinked(), !beginsAnew);
        if (!beginsAnew) Tap("google/unlink");
    }
}

TEST_F(AccountTest, WithoutTheServiceEverySignInAnswersWithItsError) {
    SignInService neverStarted;
    for (const SocialNetInfo& info : SocialNets)
        EXPECT_THAT(neverStarted.SignIn(info.net).Result().message, HasSubstr("failed_desc"));
}

TEST_F(AccountTest, AppleGetsTheDigestOfTheNonceAndFirebaseTheNonce) {
    Use("phone");
    const auto answer = Accounts().SignIn(SocialNet::Apple);
    Wait(1);
    EnterName("ada");
    EXPECT_TRUE(answer.Result().user);
    EXPECT_THAT(SignInService::GenerateRandomString(32), testing::MatchesRegex("[0-9A-VX-Za-z._-]{32}"));
}

TEST_F(AccountTest, OnlyTheRedirectWithTheSavedStateResumesASignInAndOnlyOnce) {
    Use("phone");
    OpenAccount();
    Tap("google/link");
    const std::string redirect = Redirect("ada");
    std::string forged = redirect;
    forged.insert(forged.find("state=") + 6, "0");
    ExpectLog("belongs to no sign-in");
    AppLinks::Received().Raise(forged);
    Kill(forged);
    EXPECT_EQ(UserId(), "");

    Kill(redirect);
    Wait(2);
    EXPECT_TRUE(IsShown("google/unlink"));
    EXPECT_EQ(CloudBalance(), Balance());
    Tap("google/unlink");
    Kill(redirect);
    EXPECT_EQ(UserId(), "");
    EXPECT_THAT(Messages(), Not(Contains(HasSubstr("state="))));
}

TEST_F(AccountTest, AResumedSignInKeepsOthersOutAndIsHandedToARequestForGoogle) {
    BeginToResume();
    EXPECT_EQ(Accounts().SignIn(SocialNet::Facebook).Result().message, "sign_in_failed_desc");
    EXPECT_EQ(Accounts().Reauthenticate(SocialNet::Google).Result().message, "sign_in_failed_desc");
    const auto left = Accounts().SignIn(SocialNet::Google);
    const auto answer = Accounts().SignIn(SocialNet::Google);
    EXPECT_EQ(left.Result().message, "") << "whoever taps again has given up the first";
    Wait(1);
    EXPECT_TRUE(answer.Result().user);
    EXPECT_FALSE(Accounts().GoogleResume().HasUnfinishedSignIn());
}

// Its answer went to the request that he had left.
TEST_F(AccountTest, WhoTriesAnotherProviderMeanwhileIsStillSignedInByTheResumedOne) {
    BeginToResume();
    AccountFlows& flows = *AccountFlows::Instance;
    flows.Login(SocialNet::Google);
    flows.FreeFromPage();
    flows.Login(SocialNet::Facebook);
    Wait(1);
    ExpectError("sign_in_failed_desc");
    EXPECT_TRUE(AccountLink::IsLinked(SocialNet::Google));
}

TEST_F(AccountTest, TheKeyThatChecksTheCloudIsForDevelopers) {
    BeginOnPhone(100);
    for (const bool isUnlocked : {false, true}) {
        if (isUnlocked) HiddenDebugAccess::Unlock();
        Input::DigitPressed().Raise(1);
        Wait(1);
        EXPECT_EQ(IsShown("RestoreChoicePopup"), isUnlocked);
    }
}

TEST_F(AccountTest, DeletingAsksTwiceSignsInAgainAndLeavesNothing) {
    BeginOnPhone(2'500'000);
    BalanceCounter::Instance->SetTicketBalance(9);
    Device::SetReachability(Reachability::NotReachable);
    Tap("deleteAccount");
    ExpectError("no_internet_desc");
    Device::SetReachability(Reachability::LocalNetwork);
    ReachLastQuestion();
    Tap("no");
    EXPECT_EQ(CloudBalance(), 2'500'000);

    const std::string userId = UserId();
    Sleep(TimeSpan::FromMinutes(10));
    Delete();
    EnterName("ada");
    EXPECT_FALSE(IsShown("AuthScreen"));
    EXPECT_EQ(Balance(), 0);
    EXPECT_EQ(BalanceCounter::Instance->TicketsBalance, 0);
    EXPECT_FALSE(AccountLink::IsLinked());
    EXPECT_FALSE(Preferences::HasKey("NextDBSync"));
    EXPECT_EQ(CloudBalance(), -1);
    SignIn();
    EXPECT_NE(UserId(), userId);
    EXPECT_EQ(CloudBalance(), 0);
}

TEST_F(AccountTest, ADeletionThatIsGivenUpOrFailsPutsTheCopyBack) {
    BeginOnPhone(2'500'000);
    const std::string userId = UserId();
    Sleep(TimeSpan::FromMinutes(10));
    const auto expectAllAsBefore = [&] {
        Wait(2);
        EXPECT_FALSE(IsShown("ErrorWindowHandler"));
        EXPECT_EQ(UserId(), userId);
        EXPECT_EQ(CloudBalance(), 2'500'000);
    };

    Delete();
    Back();
    expectAllAsBefore();

    Delete();
    ExpectLog("ReauthenticateAsync failed");
    EnterName("somebody else");
    ExpectError("delete_account_failed_desc");
    expectAllAsBefore();

    for (const auto& [call, warning] : {std::pair{CloudCall::DeleteObject, "Remote save delete failed"},
                                        {CloudCall::DeleteUser, "DeleteAsync failed"}}) {
        CloudServer::SetBehaviour(call, Behaviour::Fail);
        ExpectLog(warning);
        Delete();
        ExpectError("delete_account_failed_desc");
        expectAllAsBefore();
        CloudServer::SetBehaviour(call, Behaviour::Answer);
    }

    Tap("google/unlink");
    SignIn("google", "somebody else");
    EXPECT_TRUE(AccountLink::IsLinked()) << "an ordinary sign-in";
}

TEST_F(AccountTest, KilledAtAnyStepOfADeletionAnAccountThatStaysHasItsCopy) {
    AllowLog("there is no such user");
    BeginOnPhone(2'500'000);
    int diedWithoutCopy = 0;
    for (int frames = 0; Balance() > 0; ++frames) {
        SCOPED_TRACE(frames);
        ASSERT_LT(frames, 20);
        if (!AccountLink::IsLinked()) SignIn();
        ReachLastQuestion();
        JustTap("yes");
        for (int i = 0; i < frames; ++i)
            Step();
        const bool wasDone = AccountFlows::Instance->GetState() == AccountFlows::State::Idle;
        const bool hadCopy = !CloudCopy().empty();
        Kill();
        Wait(3);
        if (IsShown("ErrorWindowHandler")) ExpectError("signed_out_no_account_desc");
        EXPECT_EQ(Balance(), wasDone ? 0 : 2'500'000);
        EXPECT_EQ(CloudBalance(), AccountLink::IsLinked() ? 2'500'000 : -1);
        diedWithoutCopy += !hadCopy && AccountLink::IsLinked();
    }
    EXPECT_GT(diedWithoutCopy, 0);
}

}  // namespace
