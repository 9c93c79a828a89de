/*
 * Runs the loading scene and small widgets on an in-memory display of 1080 by 2400. The fixture
 * loads theme, layouts and pictures before it opens the screen; its destructor clears input,
 * screen and pictures, which are reached through static calls and would otherwise carry over to
 * the next test. Tests build objects from layout text or the project's scene list, move time with
 * Step, and read labels and visibility.
 */
#include <filesystem>

#include "core/NewYearShowingContent.h"
#include "core/PlayTimeTracker.h"
#include "core/loading/StartUp.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "save/GameData.h"
#include "shell/widgets/TimerWithText.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

class LoadingScreenTest : public EconomyTest {
public:
    LoadingScreenTest() {
        Theme::Load(PROJECT_FOLDER "/assets/theme.json");
        Layouts::SetFolder(PROJECT_FOLDER "/assets/layouts");
        Pictures::AddFolder(Engine::Device::PicturesFolder());
        Screen::Open(Display::OpenInMemory(1080, 2400));
    }
    ~LoadingScreenTest() override {
        Input::Clear();
        Screen::Close();
        Pictures::Clear();
    }
    static SceneObject& OpenText(const std::string& xml) {
        SceneObject& root = Scenes::AddRoot("root");
        root.GetBox();
        SceneObject& screen = Layouts::OpenText(xml, root);
        screen.SetActive(true);
        return screen;
    }
};

TEST_F(LoadingScreenTest, OffersARetryWhenTheSaveCannotBeOpened) {
    WriteData("main.db", "damaged");
    ExpectLog("DatabaseService failed");
    const std::string scenes = *Files::Read(PROJECT_FOLDER "/assets/scenes.json");
    SettingsContainer::Instance = nullptr;
    Scenes::DescribeJson(scenes);
    Scenes::LoadNow(0);
    StepUntil([] { return StartUp::Instance->State() == StartUpState::Failed; });
    Step();
    SceneObject& problem = *Scenes::Find("problem");
    EXPECT_TRUE(problem.IsShown());

    // With the damaged file gone the retry can make a new save, and scene 1 replaces the scene
    // that held the problem panel.
    std::filesystem::remove(Device::DataFolder() + "/main.db");
    const Box& retry = Scenes::Find("retry")->GetBox();
    Input::Tap(retry.ToScreen(retry.Area().Centre()));
    StepUntil([] { return Scenes::Current() == 1; });
    EXPECT_EQ(Scenes::Find("problem"), nullptr);
}

TEST_F(LoadingScreenTest, TimerCountsDownInItsLabel) {
    Start();
    TimerWithText& timer =
        *OpenText(R"(<screen component="TimerWithText"><label id="text"/></screen>)").Get<TimerWithText>();
    int ends = 0;
    timer.OnTimerEnd.Subscribe([&] { ++ends; });
    timer.SetStartTime(30);
    timer.StartTimer();
    const Label& label = *Scenes::Find("text")->Get<Label>();
    EXPECT_EQ(label.Text(), "00:30");
    Step(1);
    Step(20);
    // 30 - 1 - 20 leaves 9 seconds. The two steps of 10 below go past zero, and the end must still
    // be told just once.
    EXPECT_EQ(label.Text(), "00:09");
    Step(10);
    Step(10);
    EXPECT_EQ(ends, 1);
}

TEST_F(LoadingScreenTest, DecorationsShowInTheNewYearEditionOnly) {
    SceneObject& screen = OpenText(
        R"(<screen component="NewYearShowingContent"><label id="newYear[]" text="a"/><label id="newYear[]" text="b"/></screen>)");
    for (const bool isNewYear : {false, true, false}) {
        GameData::NewYearActivated = isNewYear;
        // Switching the screen off and on makes the component look at the flag again. The last
        // round, back at false, shows that decorations are also hidden and not just revealed.
        screen.SetActive(false);
        screen.SetActive(true);
        for (const auto& child : screen.Children())
            EXPECT_EQ(child->IsShown(), isNewYear);
    }
}

TEST_F(LoadingScreenTest, PlayTimeCountsOverAllRuns) {
    const auto reported = [this](const char* minutes) {
        return std::count(Messages().begin(), Messages().end(),
                          "Игровое время достигло " + std::string(minutes) + " минут");
    };
    // 3,700 s lies past the marks of 30 and 60 minutes, so those must not be announced again.
    // 1,600 s more makes 5,300, still short of the 5,400 s in 90 minutes; the 5,000 s spent paused
    // do not count.
    Preferences::SetFloat("play_time", 3700);
    Scenes::AddRoot("tracker").Add<PlayTimeTracker>();
    Step(1600);
    FrameLoop::Pause(true);
    Step(5000);
    FrameLoop::Pause(false);
    EXPECT_EQ(reported("90"), 0);
    // Pausing before the kill gives the tracker its chance to save. The next run adds 200 s to the
    // 5,300 and passes 5,400.
    FrameLoop::Pause(true);
    Kill();
    Scenes::AddRoot("tracker").Add<PlayTimeTracker>();
    Step(200);
    EXPECT_EQ(reported("90"), 1);
    EXPECT_EQ(reported("30") + reported("60"), 0);
}

}  // namespace
