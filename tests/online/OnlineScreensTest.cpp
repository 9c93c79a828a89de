/*
 * Checks the screens that deal with the world outside the game: consent, support, reports and
 * adverts. OnlineScreensTest builds single layouts and moves time with Step, while OnlineGameTest
 * runs the whole game to see how windows, the back key and restarts work together. Mail opener,
 * report client and advert script are replaced by settings made in the test, so failures can be
 * produced at will. Much of this state is static, so a test clears or replaces what it has set.
 */
#include "core/RemoteConfigService.h"
#include "engine/device/Device.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "online/adverts/AdsService.h"
#include "online/support/SupportMail.h"
#include "platform/adverts/MediationClient.h"
#include "platform/consent/ConsentManager.h"
#include "platform/device/SystemApps.h"
#include "platform/support/ReportClient.h"
#include "shell/developer/CheatsConfig.h"
#include "tests/support/GameTest.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using Korvane::Services::AdsService;
using Korvane::Services::GameServices;
using Korvane::Services::RemoteConfigService;
using Korvane::Tessivar::Game::CheatsConfig;
using Platform::ConsentAnswer;
using Platform::ConsentManager;

class OnlineScreensTest : public UiTest {
public:
    OnlineScreensTest() { Pictures::AddFolder(Engine::Device::PicturesFolder()); }
    // Pictures are shared by all tests in the process, so the folder added above must not stay.
    ~OnlineScreensTest() override { Pictures::Clear(); }

private:
    DataFolder _folder;
};

TEST_F(OnlineScreensTest, TheConsentWindowStaysUntilThePlayerAnswers) {
    // This only notes that an answer is needed. The window comes from the ConsentQuestion
    // component, which is why a step is needed before it can be tapped.
    ConsentManager::LoadAndShowFormIfRequired();
    ComponentTypes::Add("ConsentQuestion", Root());
    Step();
    EXPECT_EQ(ConsentManager::Answer(), ConsentAnswer::Unknown);
    Tap("deny");
    Step();
    EXPECT_EQ(ConsentManager::Answer(), ConsentAnswer::Denied);
    EXPECT_EQ(Root().Find("ConsentWindow"), nullptr);
}

TEST_F(OnlineScreensTest, TheSupportKeyCanBeCopied) {
    Layouts::Open("HelpScreen", Root()).SetActive(true);
    Step(1);
    Tap("copySupportKey");
    EXPECT_EQ(Clipboard::GetText(), Korvane::Services::SupportMailInfoUtils::GetSupportKey());
    EXPECT_TRUE(Find("copiedToClipboard").IsShown());
    // The note goes away by itself within this second. It has to be gone before the second tap, or
    // the check there would find the old one.
    Step(1);
    EXPECT_FALSE(Find("copiedToClipboard").IsShown());

    // The system says so itself.
    Device::SetOperatingSystem("Android OS 13 / API-33");
    Tap("copySupportKey");
    EXPECT_FALSE(Find("copiedToClipboard").IsShown());
}

TEST_F(OnlineScreensTest, SupportOffersItselfAfterAWhile) {
    std::string address;
    // Catches the address instead of opening a program. The lambda refers to a local variable, and
    // the second opener below replaces it before that variable ends.
    Platform::SystemApps::SetOpener([&](const std::string& opened) {
        address = opened;
        return true;
    });
    Open(R"(<screen name="Test"><use template="support_button"/></screen>)");
    // 76 steps of 0.25 make 19 seconds without a button, and five more make 20.25, so it appears
    // in between. Small steps let time pass as frames do.
    for (int i = 0; i < 19 * 4; ++i)
        Step(0.25);
    EXPECT_FALSE(Find("supportButton").IsShown());
    for (int i = 0; i < 5; ++i)
        Step(0.25);
    EXPECT_TRUE(Find("supportButton").IsShown());
    Tap("supportButton");
    EXPECT_TRUE(address.starts_with("mailto:"));

    // Without a mail program it shows whom to write to.
    Platform::SystemApps::SetOpener([](const std::string&) { return false; });
    // The address comes from the remote configuration, which this test has to provide itself. It
    // is registered only now, as the first tap does without it, and cleared at the end for the
    // tests that follow.
    GameServices::Add(std::make_shared<RemoteConfigService>())->SupportEmailRecipients = {"help@example.com"};
    Tap("supportButton");
    EXPECT_EQ(Find("supportButton").Get<Button>()->GetLabel()->Text(), "help@example.com");
    GameServices::Clear();
}

TEST_F(OnlineScreensTest, AReportIsWrittenAndSent) {
    SceneObject& screen = Layouts::Open("ReportScreen", Root());
    screen.SetActive(true);
    Step(1);
    // The tap gives the field the focus, without which the text would have nowhere to go, and the
    // step lets the field take it in.
    const auto type = [&](std::string_view id, std::string_view text) {
        Tap(id);
        Input::Text(text);
        Step();
    };
    // Sending with empty fields is tried first. The form must still be there to be filled in
    // afterwards.
    Tap("sendReport");
    type("emailForReplies", "player@example.com");
    type("description", "My taxi is gone");
    EXPECT_FALSE(Find("attachLogsRow").IsShown());

    Platform::ReportClient::SetBehaviour(Platform::Behaviour::Fail);
    ExpectLog("Failed to send report");
    Tap("sendReport");
    // Waits for the label's key and not its text, so the check does not depend on a language.
    StepUntil([&] { return Find("outcome").Get<Label>()->Key() == "report_failed"; });
    // After a failure the words must stay, so that the player can send them again. Only a report
    // that was sent empties the field and switches the button off.
    EXPECT_EQ(Find("description").Get<InputField>()->Text(), "My taxi is gone");

    Platform::ReportClient::SetBehaviour(Platform::Behaviour::Answer);
    Tap("sendReport");
    StepUntil([&] { return Find("outcome").Get<Label>()->Key() == "report_sent"; });
    EXPECT_EQ(Find("description").Get<InputField>()->Text(), "");
    EXPECT_FALSE(Find("sendReport").Get<Button>()->IsInteractable());
    screen.SetActive(false);
    screen.SetActive(true);
    EXPECT_EQ(Find("outcome").Get<Label>()->Text(), "") << "the thanks are for that report only";
}

/// The same in the running game.
class OnlineGameTest : public GameTest {};

TEST_F(OnlineGameTest, TheBackKeyLeavesNoQuestionUnanswered) {
    // Without a stored answer the next start asks again, so Reopen must follow.
    Preferences::DeleteKey("data_consent");
    Reopen();
    // With the question open the back key must neither quit nor close it. The same key quits once
    // the question has been answered.
    Back();
    EXPECT_FALSE(FrameLoop::IsQuitting());
    EXPECT_TRUE(IsShown("ConsentWindow"));
    Tap("accept");
    EXPECT_FALSE(IsShown("ConsentWindow"));
    Back();
    EXPECT_TRUE(FrameLoop::IsQuitting());
}

TEST_F(OnlineGameTest, HelpLeadsToAReportAndBack) {
    Open("HelpScreen");
    Tap("report");
    Wait(1);
    // The line break has to survive typing, as a description may have several lines.
    Type("description", "My taxi is gone.\nSince Monday.");
    EXPECT_EQ(Scenes::Find("ReportScreen")->Find("description")->Get<InputField>()->Text(),
              "My taxi is gone.\nSince Monday.");
    // Each Back closes one screen, first the report and then the help beneath it.
    Back();
    EXPECT_FALSE(IsShown("sendReport"));
    EXPECT_TRUE(IsShown("copySupportKey"));
    Back();
    EXPECT_FALSE(IsShown("copySupportKey"));
}

TEST_F(OnlineGameTest, ABannerLiftsTheGameUntilAdvertsAreRemoved) {
    Platform::MediationClient::SetScript({.noFill = 0});
    // How far the lower edge of the game's area lies above the bottom of a screen 2400 high. With
    // a banner the edge is at 2230, which gives 170.
    const auto lift = [] { return 2400 - Scenes::Find("aboveBanner[]")->GetBox().ScreenRect().Bottom(); };
    EXPECT_EQ(lift(), 0);
    Wait(30);
    EXPECT_TRUE(IsShown("visit"));
    EXPECT_EQ(lift(), 170);
    // The purchase has to remove a banner that is already showing and give its space back, not
    // just prevent the next one.
    GameServices::Get<AdsService>()->AddPurchasedNoAds("noAdsSevenDays");
    Wait(30);
    EXPECT_FALSE(IsShown("visit"));
    EXPECT_EQ(lift(), 0);
}

TEST_F(OnlineGameTest, DevelopersSwitchesEndWithTheGame) {
    // The switch is static and would outlive the game, so the restart has to reset it.
    CheatsConfig::SkipAd = true;
    Reopen();
    EXPECT_FALSE(CheatsConfig::SkipAd);
}
