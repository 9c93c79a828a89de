#include "engine/ui/Layouts.h"
#include "engine/ui/Texts.h"
#include "shell/LocalizationManager.h"
#include "tests/support/ScreenFaults.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using Korvane::Localization::LocalizationManager;

namespace {

struct Device {
    const char* name;
    const char* language;
    int height;
};

class EveryLayoutTest : public UiTest, public testing::WithParamInterface<Device> {
protected:
    EveryLayoutTest() : UiTest(1080, GetParam().height) {
        LocalizationManager::SetLanguage(GetParam().language);
        Texts::SetLocaliser([](std::string_view key, const std::vector<std::string>& arguments) {
            return LocalizationManager::Localize(key, FormatArguments(arguments.begin(), arguments.end()));
        });
    }
    ~EveryLayoutTest() override {
        Texts::SetLocaliser(nullptr);
        LocalizationManager::SetLanguage("en");
    }
};

// The screens stand as their files describe them: no view has been given data yet.
TEST_P(EveryLayoutTest, CanBeReadAndTouched) {
    for (const std::string& name : Layouts::Screens()) {
        SCOPED_TRACE(name);
        SceneObject* screen = nullptr;
        ASSERT_NO_THROW(screen = &Layouts::Open(name, Root()));
        screen->GetBox().RebuildNow();
        EXPECT_THAT(FindFaults(*screen), testing::IsEmpty());
        screen->Destroy();
        Step();
    }
}

using ScreenFaultsTest = UiTest;

TEST_F(ScreenFaultsTest, FindsWhatAPlayerWouldStumbleOver) {
    SceneObject& screen = Open(R"(<screen><label id="cut" text="Much too long for this" lines="1" width="100" place="start"/>
        <label id="typed" text="Much too long for this" style="name" width="100" place="start"/>
        <box height="600"><button id="a" anchor="top-left" width="200" height="200"/>
        <button id="b" anchor="top-left" offset="150 0" width="200" height="200"/>
        <button id="c" anchor="bottom-right" offset="20 0" width="60" height="60"/>
        <button id="d" anchor="bottom-right" offset="-60 0" width="60" height="60"/></box></screen>)");
    const std::vector<std::string> faults = FindFaults(screen);
    using testing::HasSubstr;
    EXPECT_THAT(faults, testing::ElementsAre(HasSubstr("cut is cut"), HasSubstr("b overlaps"),
                                             HasSubstr("c sticks out"), HasSubstr("d is too close")));
}

INSTANTIATE_TEST_SUITE_P(Screens, EveryLayoutTest,
                         testing::Values(Device{"EnglishTall", "en", 2640}, Device{"EnglishSmall", "en", 1920},
                                         Device{"GermanTall", "de", 2640}, Device{"GermanSmall", "de", 1920},
                                         Device{"JapaneseTall", "ja", 2640}, Device{"JapaneseSmall", "ja", 1920}),
                         [](const auto& each) { return std::string(each.param.name); });

}  // namespace
