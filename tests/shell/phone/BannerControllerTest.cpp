/*
 * Checks when the banner controller makes room at the bottom of the screen and when it asks for a
 * banner. A fake advert service counts requests and can refuse to show anything, while the fixture
 * measures the room by how much the content above has shrunk. Time passes through Step, and the
 * install date in the preferences decides whether the initial delay is over. A last test covers
 * the escaping of links.
 */
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Layouts.h"
#include "online/IBannerAds.h"
#include "shell/phone/BannerController.h"
#include "shell/phone/UrlUtils.h"
#include "tests/support/UiTest.h"

using namespace Korvane;
using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class TestBanner : public Services::IBannerAds {
public:
    bool isShown = false;
    bool isBroken = false;
    bool noAds = false;
    int requests = 0;

    Task<> Init() override { co_return; }
    bool BannerShown() const override { return isShown; }
    bool BannerReady() const override { return true; }
    bool PurchasedNoAds() const override { return noAds; }
    void ShowBanner() override {
        // Counted before the outcome is known, so requests that fail to show a banner are
        // included.
        ++requests;
        isShown = !isBroken;
    }
    void CloseBanner() override { isShown = false; }
};

class BannerControllerTest : public UiTest {
public:
    BannerControllerTest() {
        // Points the preferences at a folder of their own and reloads them, so that values stored
        // elsewhere do not leak in.
        Device::SetDataFolder(testing::TempDir() + "no-preferences");
        Preferences::Reload();
        Preferences::SetInt("ads_initial_delay", 24);
    }
    ~BannerControllerTest() override {
        // The controller was given a raw pointer to the fake, so it has to let go before the
        // fixture's members are destroyed.
        BannerController::Instance->SetAds(nullptr);
        Device::Reset();
        Preferences::Reload();
    }
    void OpenScreen() {
        Open(R"(<screen safe="none" component="BannerController"><stack id="aboveBanner[]" grow="1">
            <field id="name"/></stack></screen>)");
        BannerController::Instance->SetAds(ads.get());
        BannerController::Instance->onBannerStateChanged.Subscribe([this] { ++changes; });
    }
    // Runs one frame so that the layout is current, then returns what is missing from the full
    // height of 2400.
    float Lift() {
        Step();
        return 2400 - Find("aboveBanner[]").GetBox().Height();
    }

    std::shared_ptr<TestBanner> ads = std::make_shared<TestBanner>();
    int changes = 0;
};

TEST_F(BannerControllerTest, WaitsForTheFirstHours) {
    Preferences::SetString("InstallDate", "01/04/2026 11:00:00");
    OpenScreen();
    ads->isShown = true;
    EXPECT_EQ(Lift(), 0) << "23 hours";
    EXPECT_FALSE(ads->isShown) << "no banner without room for it";
    // One hour is missing from the 24. 3590 seconds fall just short of its 3600, and the 15 that
    // follow go past it.
    Step(3590);
    EXPECT_EQ(ads->requests, 0);
    Step(15);
    EXPECT_EQ(Lift(), BannerController::Offset);
    EXPECT_EQ(ads->requests, 0) << "first the room, so that no finger on its way to a tab meets the banner";
    Step(BannerController::RoomSeconds);
    EXPECT_EQ(ads->requests, 1);
    EXPECT_EQ(Lift(), BannerController::Offset);
    EXPECT_EQ(changes, 1);
}

TEST_F(BannerControllerTest, AsksAgainAfterFiveSeconds) {
    Preferences::SetString("InstallDate", "06/01/2026 00:00:00");
    ads->isBroken = true;
    OpenScreen();
    // Nine seconds hold the first request and the repeat five seconds later; a third would come
    // only after more than ten.
    for (int i = 0; i < 9; ++i)
        Step(1);
    EXPECT_EQ(ads->requests, 2);
}

TEST_F(BannerControllerTest, MakesRoomOnlyWhileItIsSeen) {
    Preferences::SetString("InstallDate", "01/01/2026 00:00:00");
    OpenScreen();
    EXPECT_EQ(Lift(), BannerController::Offset);
    FrameLoop::Focus(false);
    EXPECT_EQ(Lift(), BannerController::Offset) << "a window without the focus still shows it";
    auto& field = *Find("name").Get<InputField>();
    // Editing a field takes the room and the banner away. They return some seconds after the
    // editing ends, not at once.
    field.Select();
    Step(20);
    EXPECT_EQ(Lift(), 0);
    EXPECT_FALSE(ads->isShown);
    field.Deselect();
    EXPECT_EQ(Lift(), 0) << "not under the tap that ended the editing";
    Step(6);
    EXPECT_EQ(Lift(), BannerController::Offset);
    ads->noAds = true;
    EXPECT_EQ(Lift(), 0);
}

TEST(UrlUtilsTest, EscapesTheQueryOnly) {
    using Utils::UrlUtils;
    // Text before the "?" stays as it is, and values are percent-encoded as UTF-8, so "1+1"
    // becomes "1%2B1". Parts without "=" are dropped, a last one leaving its "&", and a second "?"
    // ends the query.
    const std::pair<const char*, const char*> cases[] = {
        {"https://a.b/c d", "https://a.b/c d"},
        {"mailto:x?subject=Hello World&body=1+1", "mailto:x?subject=Hello%20World&body=1%2B1"},
        {"x?a=1&flag&b=ä", "x?a=1&b=%C3%A4"},
        {"x?a=1&flag", "x?a=1&"},
        {"x?a=1?b=2", "x?a=1"},
    };
    for (const auto& [url, escaped] : cases)
        EXPECT_EQ(UrlUtils::SmartEscapeURL(url), escaped);
}

}  // namespace
