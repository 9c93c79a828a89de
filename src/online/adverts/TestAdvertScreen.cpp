/*
 * Draws the test adverts whose state TestAdverts holds. The stage listens for opened adverts and
 * changed views and builds a root object for each layout: a new one for every fullscreen advert,
 * one reused for the banner. The screen polls the remaining times until it can be closed, and
 * passes clicks and the close request back to TestAdverts.
 */
#include "online/adverts/TestAdvertScreen.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Layouts.h"
#include "platform/adverts/TestAdverts.h"

namespace Korvane::Services {

REGISTER_COMPONENT(TestAdvertScreen);
REGISTER_COMPONENT(TestBanner);
REGISTER_COMPONENT(TestAdvertStage);

using Platform::AdFormat;
using Platform::TestAdverts;

namespace {

// Rounds up, so that 4.2 shows as 5 and 0.1 as 1: the label does not reach 0 while time is left.
std::string WholeSeconds(double seconds) {
    return std::to_string(std::lround(std::ceil(seconds)));
}

}  // namespace

void TestAdvertScreen::Bind(Binder& find) {
    find("countdown", _countdown);
    find("facts", _facts);
    find("close", _close);
    find("visit", _visit);
    _close->Clicked().Subscribe(this, &TestAdvertScreen::Close);
    _visit->Clicked().Subscribe(this, [] { TestAdverts::Click(); });
}

void TestAdvertScreen::OnShown() {
    if (const Platform::AdInfo* advert = TestAdverts::Open())
        _facts->SetText(advert->adUnitId + " · " + advert->placement);
    StartRoutine(CountDown());
}

Routine TestAdvertScreen::CountDown() {
    // Taken once before the loop, since the format decides the texts to the end.
    const bool isRewarded = TestAdverts::Open() && TestAdverts::Open()->format == AdFormat::Rewarded;
    for (;;) {
        const double toClose = TestAdverts::SecondsToClose();
        const double toReward = isRewarded ? TestAdverts::SecondsToReward() : 0;
        // The button depends on toClose alone. With 7.5 seconds to the reward and 0 to closing,
        // the label counts 8 while the advert can already be closed.
        _close->Object().SetActive(toClose == 0);
        if (toReward > 0) {
            _countdown->SetKey("test_advert_reward_in", {WholeSeconds(toReward)});
        } else if (toClose > 0) {
            _countdown->SetKey("test_advert_close_in", {WholeSeconds(toClose)});
        } else {
            _countdown->SetKey(isRewarded ? "test_advert_reward_earned" : "test_advert_title");
            co_return;
        }
        // Each round asks for the remaining times anew, so late wake-ups do not add up.
        co_await RealSeconds(0.2);
    }
}

void TestAdvertScreen::Close() {
    // A refused close leaves the screen as it is. The whole root goes, because BuildOnTop made it
    // for this advert alone.
    if (TestAdverts::Close()) Object().Root().Destroy();
}

void TestBanner::Bind(Binder& find) {
    Button* visit = nullptr;
    find("visit", visit);
    visit->Clicked().Subscribe(this, [] {
        for (const Platform::VisibleAdView& view : TestAdverts::Views())
            TestAdverts::ClickView(view.advert.adUnitId);
    });
}

void TestAdvertStage::OnCreated() {
    TestAdverts::Opened().Subscribe(this, &TestAdvertStage::ShowAdvert);
    TestAdverts::ViewsChanged().Subscribe(this, &TestAdvertStage::ShowBanner);
    // It may have begun before this scene was there.
    if (TestAdverts::Open()) ShowAdvert();
    ShowBanner();
}

SceneObject& TestAdvertStage::BuildOnTop(std::string_view layout) {
    // The latest root lies above all others.
    return Layouts::Open(layout, Scenes::AddRoot(std::string(layout)));
}

SceneObject& TestAdvertStage::Banner() {
    if (!_banner) _banner = BuildOnTop("TestBanner");
    return *_banner;
}

void TestAdvertStage::ShowAdvert() {
    // Built first, the banner lies under the advert whenever it appears.
    Banner();
    BuildOnTop("TestAdvertScreen").SetActive(true);
}

void TestAdvertStage::ShowBanner() {
    const std::vector<Platform::VisibleAdView> views = TestAdverts::Views();
    const bool isVisible = std::any_of(views.begin(), views.end(), [](const Platform::VisibleAdView& view) {
        return view.advert.format == AdFormat::Banner;
    });
    // A banner that was never needed is not built just to be hidden.
    if (isVisible || _banner) Banner().SetActive(isVisible);
}

}  // namespace Korvane::Services
