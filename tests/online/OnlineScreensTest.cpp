#include "engine/device/Device.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "online/support/SupportMail.h"
#include "platform/consent/ConsentManager.h"
#include "platform/device/SystemApps.h"
#include "platform/support/ReportClient.h"
#include "tests/support/ServicesTest.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using Platform::ConsentAnswer;
using Platform::ConsentManager;

class OnlineScreensTest : public UiTest {
public:
    OnlineScreensTest() { Pictures::AddFolder(Engine::Device::PicturesFolder()); }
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
    Step(1);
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

TEST_F(OnlineScreensTest, AReportIsWrittenAndSent) {
    Layouts::Open("ReportScreen", Root()).SetActive(true);
    Step(1);
    const auto type = [&](std::string_view id, std::string_view text) {
        Tap(id);
        Input::Text(text);
        Step();
    };
    Tap("sendReport");
    type("emailForReplies", "player@example.com");
    type("description", "My taxi is gone");
    EXPECT_FALSE(Find("attachLogsRow").IsShown());

    Platform::ReportClient::SetBehaviour(Platform::Behaviour::Fail);
    ExpectLog("Failed to send report");
    Tap("sendReport");
    StepUntil([&] { return Find("outcome").Get<Label>()->Key() == "report_failed"; });
    EXPECT_EQ(Find("description").Get<InputField>()->Text(), "My taxi is gone");

    Platform::ReportClient::SetBehaviour(Platform::Behaviour::Answer);
    Tap("sendReport");
    StepUntil([&] { return Find("outcome").Get<Label>()->Key() == "report_sent"; });
    EXPECT_EQ(Find("description").Get<InputField>()->Text(), "");
    EXPECT_FALSE(Find("sendReport").Get<Button>()->IsInteractable());
}
