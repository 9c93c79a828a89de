/*
 * Opens the screens that Layouts lists on phones of several sizes and languages and fails where
 * FindFaults sees something a player could not read or touch. A second fixture builds the cells of
 * list templates by themselves, because an empty list leaves them unbuilt. The last test hands
 * FindFaults a screen that is wrong on purpose, so that its silence about the real ones means
 * something.
 */
#include <algorithm>
#include <pugixml.hpp>
#include <sstream>

#include "core/BalanceCounter.h"
#include "engine/storage/Files.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ScreenManager.h"
#include "tests/support/GameTest.h"
#include "tests/support/ScreenFaults.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

struct Phone {
    const char* name;
    const char* locale;
    int height;
    // Stands after the height so that the phones of usual width can leave it out; the drawn one
    // gives 480 and 216, a fifth of 2400 by 1080.
    int width = 1080;
    bool isDrawn = false;
};

class EveryLayoutTest : public GameTest, public testing::WithParamInterface<Phone> {
protected:
    /// The player is as rich as one can get: his figures are the longest.
    EveryLayoutTest() : GameTest(GetParam().width, GetParam().height, GetParam().locale, BarsOf(GetParam())) {
        BalanceCounter::Instance->SetBalance(99999999936127264);
        BalanceCounter::Instance->SetTicketBalance(1234);
    }

    /// A large phone has a line for gestures, a small one three buttons.
    static Bars BarsOf(const Phone& phone) {
        // Runs while the arguments of the base constructor are made, before there is a fixture,
        // and so has to be static.
        if (phone.isDrawn) return {};
        return phone.height == 2400 ? Bars{132, 63} : Bars{72, 144};
    }

    /// Long frames: each motion ends in its first.
    void Settle() {
        for (int i = 0; i < 3; ++i)
            Step(1);
    }
};

TEST_P(EveryLayoutTest, CanBeReadAndTouched) {
    for (const std::string& name : Layouts::Screens()) {
        SCOPED_TRACE(name);
        SceneObject* screen = nullptr;
        // A layout that throws ends the test for this phone, as the lines below need the screen.
        ASSERT_NO_THROW(screen = &ScreenManager::Instance->Open(name));
        Settle();
        EXPECT_TRUE(screen->IsShown());
        EXPECT_THAT(FindFaults(*screen), testing::IsEmpty());
        // Asking for the pixels forces the drawing; what comes back is not compared.
        if (GetParam().isDrawn) Screen::Pixels();
        // Clears the windows away, so that the next layout is judged without this one above or
        // below it.
        BackButtonHandler::Instance->BackAll();
        Settle();
    }
}

class CellsTest : public GameTest {
protected:
    /// The same lines as in the file, with nothing but the cell.
    static void Build(const pugi::xml_node& cell, const std::string& file, const std::string& text) {
        std::ostringstream xml;
        cell.print(xml, "", pugi::format_raw);
        const auto lines = std::count(text.begin(), text.begin() + cell.offset_debug(), '\n');
        Layouts::OpenText(std::string(static_cast<std::size_t>(lines), '\n') + "<screen>" + xml.str() + "</screen>",
                          ScreenManager::Instance->Object(), file)
            .Destroy();
    }
};

// A list builds a cell when it has something to show: what is wrong in it would wait for a player.
TEST_F(CellsTest, EveryCellCanBeBuilt) {
    for (const std::string& name : Layouts::Screens()) {
        const std::string text = Files::Read(PROJECT_FOLDER "/assets/layouts/" + name + ".xml").value();
        pugi::xml_document file;
        ASSERT_TRUE(file.load_string(text.c_str()));
        // Takes the elements directly inside a template with an id. A cell that fails does not
        // keep the next from being tried.
        for (const pugi::xpath_node& cell : file.select_nodes("//template[@id]/*"))
            EXPECT_NO_THROW(Build(cell.node(), name + ".xml", text));
    }
}

using ScreenFaultsTest = UiTest;

TEST_F(ScreenFaultsTest, FindsWhatAPlayerWouldStumbleOver) {
    SceneObject& screen =
        Open(R"(<screen><label id="cut" text="Much too long for this" lines="1" width="100" place="start"/>
        <label id="typed" text="Much too long for this" style="name" width="100" place="start"/>
        <box height="600"><button id="a" anchor="top-left" width="200" height="200"/>
        <button id="b" anchor="top-left" offset="150 0" width="200" height="200"/>
        <button id="c" anchor="bottom-right" offset="20 0" width="60" height="60"/>
        <button id="d" anchor="bottom-right" offset="-60 0" width="60" height="60"/></box></screen>)");
    const std::vector<std::string> faults = FindFaults(screen);
    using testing::HasSubstr;
    // Button a reaches from 0 to 200 and b from 150 to 350, so they share 50. c is pushed 20 past
    // the right edge; d ends 60 before that edge and c begins 40 before it, which leaves a gap of
    // 20. ElementsAre also fixes number and order, so the label typed, just as long but in the
    // style name, must not be reported.
    EXPECT_THAT(faults, testing::ElementsAre(HasSubstr("cut is cut"), HasSubstr("b overlaps"),
                                             HasSubstr("c sticks out"), HasSubstr("d is too close")));
}

// The lambda makes the phone's name the end of the test's name, so names must differ and hold
// nothing but letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Screens, EveryLayoutTest,
                         testing::Values(Phone{"EnglishTall", "en-US", 2400}, Phone{"EnglishSmall", "en-US", 1920},
                                         Phone{"GermanTall", "de-DE", 2400}, Phone{"GermanSmall", "de-DE", 1920},
                                         Phone{"JapaneseTall", "ja-JP", 2400}, Phone{"JapaneseSmall", "ja-JP", 1920},
                                         Phone{"RussianSmall", "ru-RU", 1920}, Phone{"FrenchSmall", "fr-FR", 1920},
                                         Phone{"DanishSmall", "da-DK", 1920}, Phone{"SpanishSmall", "es-ES", 1920},
                                         Phone{"ItalianSmall", "it-IT", 1920}, Phone{"KoreanSmall", "ko-KR", 1920},
                                         Phone{"PolishSmall", "pl-PL", 1920}, Phone{"PortugueseSmall", "pt-PT", 1920},
                                         Phone{"SwedishSmall", "sv-SE", 1920}, Phone{"TurkishSmall", "tr-TR", 1920},
                                         // Few pixels are enough to find what fails only when it is drawn.
                                         Phone{"Drawn", "en-US", 480, 216, true}),
                         [](const auto& each) { return std::string(each.param.name); });

}  // namespace
