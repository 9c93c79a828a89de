#include "engine/device/Device.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Texts.h"
#include "online/support/SupportMail.h"
#include "platform/adverts/TestAdverts.h"
#include "platform/consent/ConsentManager.h"
#include "platform/device/SystemApps.h"
#include "tests/support/ServicesTest.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using Platform::ConsentAnswer;
using Platform::ConsentManager;

class OnlineScreensTest : public UiTest {
public:
    OnlineScreensTest() { Pictures::AddFolder(PICTURES_FOLDER); }
    ~OnlineScreensTest() override { Pictures::Clear(); }

private:
    DataFolder _folder;
};

TEST_F(OnlineScreensTest, TheConsentWindowStaysUntilThePlayerAnswers) {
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
    Step();
    Tap("copySupportKey");
    EXPECT_EQ(Clipboard::GetText(), Korvane::Services::SupportMailInfoUtils::GetSupportKey());
    EXPECT_TRUE(Find("copiedToClipboard").IsShown());
    Step(1);
    EXPECT_FALSE(Find("copiedToClipboard").IsShown());

    // The system says so itself.
    Device::SetOperatingSystem("Android OS 13 / API-33");
    Tap("copySupportKey");
    EXPECT_FALSE(Find("copiedToClipboard").IsShown());
}

TEST_F(OnlineScreensTest, SupportOffersItselfAfterAWhile) {
    std::string address;
    Platform::SystemApps::SetOpener([&](const std::string& opened) {
        address = opened;
        return true;
    });
    Open(R"(<screen name="Test"><use template="support_button"/></screen>)");
    for (int i = 0; i < 19 * 4; ++i)
        Step(0.25);
    EXPECT_FALSE(Find("supportButton").IsShown());
    for (int i = 0; i < 5; ++i)
        Step(0.25);
    EXPECT_TRUE(Find("supportButton").IsShown());
    Tap("supportButton");
    EXPECT_TRUE(address.starts_with("mailto:"));
}

TEST_F(OnlineScreensTest, ATestAdvertCountsDownAndCanThenBeClosed) {
    using Platform::AdFormat;
    using Platform::MediationClient;
    MediationClient::SetScript({.noFill = 0, .displayFailure = 0});
    MediationClient::Load(AdFormat::Rewarded, "unit");
    Step(5);
    Step(5);
    ComponentTypes::Add("TestAdvertStage", Root());
    int rewards = 0;
    MediationClient::Reports(AdFormat::Rewarded).RewardReceived.Subscribe([&](const auto&) { ++rewards; });
    MediationClient::Show(AdFormat::Rewarded, "unit", "Garage");
    Step();
    Step();
    SceneObject* advert = Scenes::Find("TestAdvertScreen");
    ASSERT_NE(advert, nullptr);
    const auto text = [&] { return advert->Find("countdown")->Get<Label>()->Text(); };
    EXPECT_EQ(text(), Texts::Get("test_advert_reward_in", {"15"}));
    EXPECT_FALSE(advert->Find("close")->IsShown());
    Step(5);
    EXPECT_TRUE(advert->Find("close")->IsShown());
    Step(10);
    EXPECT_EQ(text(), Texts::Get("test_advert_reward_earned"));
    advert->Find("close")->Get<Button>()->Click();
    Step();
    Step();
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(Scenes::Find("TestAdvertScreen"), nullptr);
}
