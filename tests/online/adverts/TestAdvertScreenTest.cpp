#include "engine/device/Device.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Texts.h"
#include "platform/adverts/TestAdverts.h"
#include "tests/support/ServicesTest.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using Platform::AdFormat;
using Platform::MediationClient;

class TestAdvertScreenTest : public UiTest {
public:
    TestAdvertScreenTest() {
        Pictures::AddFolder(Engine::Device::PicturesFolder());
        MediationClient::SetScript({.noFill = 0, .displayFailure = 0});
        ComponentTypes::Add("TestAdvertStage", Root());
    }
    ~TestAdvertScreenTest() override { Pictures::Clear(); }

private:
    DataFolder _folder;
};

TEST_F(TestAdvertScreenTest, CountsDownAndCanThenBeClosed) {
    Open(R"(<screen><field id="name" grow="1"/></screen>)");
    MediationClient::Load(AdFormat::Rewarded, "unit");
    Step(5);
    int rewards = 0;
    MediationClient::Reports(AdFormat::Rewarded).RewardReceived.Subscribe([&](const auto&) { ++rewards; });
    bool hasKeyboard = false;
    Input::TextWanted().Subscribe([&](bool isWanted) { hasKeyboard = isWanted; });
    Input::PointerDown(Middle("name"));
    MediationClient::Show(AdFormat::Rewarded, "unit", "Garage");
    Step();
    Input::PointerUp(Middle("name"));
    EXPECT_FALSE(hasKeyboard);
    SceneObject* advert = Scenes::Find("TestAdvertScreen");
    ASSERT_NE(advert, nullptr);
    const auto text = [&] { return advert->Find("countdown")->Get<Label>()->Text(); };
    EXPECT_EQ(text(), Texts::Get("test_advert_reward_in", {"15"}));
    EXPECT_FALSE(advert->Find("close")->IsShown());
    Step(5);
    EXPECT_TRUE(advert->Find("close")->IsShown());
    // The game ended when one had tapped beside the page.
    Input::Tap({-50, 900});
    Input::KeyDown({Key::Back});
    EXPECT_FALSE(Input::WasPressed(Key::Back));
    Step(10);
    EXPECT_EQ(text(), Texts::Get("test_advert_reward_earned"));
    advert->Find("close")->Get<Button>()->Click();
    Step();
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(Scenes::Find("TestAdvertScreen"), nullptr);
}

TEST_F(TestAdvertScreenTest, ABannerThatFirstAppearsDuringAnAdvertLiesUnderIt) {
    MediationClient::CreateView(AdFormat::Banner, "banner");
    MediationClient::Load(AdFormat::Rewarded, "unit");
    Step(5);
    MediationClient::Show(AdFormat::Rewarded, "unit", "Garage");
    Step();
    MediationClient::ShowView("banner", "Banner", {});
    Step();
    ASSERT_TRUE(Scenes::Find("TestBanner")->IsShown());
    EXPECT_EQ(Input::FindTapTarget({540, 2300})->Object().Root().Name(), "TestAdvertScreen");
}

TEST_F(TestAdvertScreenTest, ABannerStandsAtTheLowerEdgeWhileItIsShown) {
    MediationClient::CreateView(AdFormat::Banner, "banner");
    Step(5);
    EXPECT_EQ(Scenes::Find("TestBanner"), nullptr);
    MediationClient::ShowView("banner", "Banner", {});
    Step();
    SceneObject* button = Scenes::Find("visit");
    ASSERT_NE(button, nullptr);
    EXPECT_EQ(button->GetBox().ScreenRect().Bottom(), 2400);
    EXPECT_EQ(button->GetBox().Height(), 170);
    MediationClient::HideView("banner");
    EXPECT_FALSE(button->IsShown());
}
