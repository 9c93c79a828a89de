#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "tests/support/UiTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class InputFieldTest : public UiTest {
protected:
    InputField& Build(const std::string& attributes = "") {
        Open("<screen><field id=\"field\" " + attributes +
             "/><button id=\"other\" style=\"plain\" text=\"Other\"/></screen>");
        InputField& field = *Find("field").Get<InputField>();
        field.Selected().Subscribe([this] { events.push_back("selected"); });
        field.Deselected().Subscribe([this] { events.push_back("deselected"); });
        field.Changed().Subscribe([this](const std::string& text) { events.push_back("changed " + text); });
        field.Edited().Subscribe([this](const std::string& text) { events.push_back("edited " + text); });
        return field;
    }
    static void Press(Key key, bool shift = false) { Input::KeyDown({key, shift}); }

    std::vector<std::string> events;
};

TEST_F(InputFieldTest, TellsWhatHappensInOrder) {
    InputField& field = Build();
    Tap("field");
    Input::Text("a");
    Input::Text("b");
    Press(Key::Enter);
    EXPECT_THAT(events, ElementsAre("selected", "changed a", "changed ab", "edited ab", "deselected"));
    events.clear();
    field.SetTextSilently("quiet");
    field.SetText("quiet");
    field.SetText("loud");
    EXPECT_THAT(events, ElementsAre("changed loud"));
}

TEST_F(InputFieldTest, CountIsAWholeNumberUpToTheMostOrNothing) {
    InputField& field = Build();
    const std::pair<const char*, int> cases[] = {{"7", 7}, {"007", 7}, {"501", 500}, {"99999999999999999999", 500},
                                                 {"", 0},  {"-3", 0},  {"2.5", 0},   {"3x", 0}};
    for (const auto& [text, count] : cases) {
        field.SetText(text);
        EXPECT_EQ(field.WholeNumber(500), count) << text;
    }
}

TEST_F(InputFieldTest, TapBesideItEndsTheTypingFirst) {
    InputField& field = Build();
    Find("other").Get<Button>()->Clicked().Subscribe([this] { events.push_back("clicked"); });
    Tap("field");
    Input::Text("a");
    Tap("field");
    EXPECT_TRUE(field.IsSelected());
    Tap("other");
    EXPECT_THAT(events, ElementsAre("selected", "changed a", "edited a", "deselected", "clicked"));
}

// The first click hid the banner, the page moved down, and the second ended the typing or threw the slider that came.
TEST_F(InputFieldTest, DoubleClickIsForTheFieldThatItMovesAway) {
    Open(R"(<screen><box id="above" height="150"/><slider id="slider" height="150"/><field id="field"/></screen>)");
    InputField& field = *Find("field").Get<InputField>();
    Slider& slider = *Find("slider").Get<Slider>();
    field.Selected().Subscribe([this] { Find("above").SetActive(true); });
    for (const double held : {0.1, 0.7}) {
        for (const float dragged : {0.0f, 200.0f}) {
            SCOPED_TRACE(testing::Message() << "held " << held << ", dragged " << dragged);
            Find("above").SetActive(false);
            Step();
            Step(1);
            const Point place = Middle("field");
            Input::PointerDown(place);
            Step(held);
            Input::PointerUp(place);
            Step(0.2);
            ASSERT_EQ(Input::FindTapTarget(place), &slider);
            Drag(place, place + Point{dragged, 0});
            EXPECT_TRUE(field.IsSelected());
            EXPECT_EQ(slider.Value(), 0);
            Step(1);
            Input::Tap(place);
            EXPECT_FALSE(field.IsSelected());
            EXPECT_GT(slider.Value(), 0);
            slider.SetValue(0);
        }
    }
}

// Closing the phone's keyboard once took the last letter of the next typed name.
TEST_F(InputFieldTest, ClosingTheKeyboardKeepsWhatWasTyped) {
    InputField& field = Build();
    for (const char* name : {"Harbour Cabs", "Night Cabs"}) {
        field.Select();
        field.SelectAll();
        Input::Text(name);
        Press(Key::Back);
        EXPECT_EQ(field.Text(), name);
        EXPECT_FALSE(field.IsSelected());
    }
}

// Korean letters are joined until the next one begins: the last syllable of a name was never taken.
TEST_F(InputFieldTest, WhatIsStillComposedCounts) {
    InputField& field = Build(R"(limit="3")");
    Tap("field");
    Input::Text("삼");
    Input::Composing("성");
    Tap("other");
    EXPECT_EQ(field.Text(), "삼성");
    EXPECT_THAT(events, ElementsAre("selected", "changed 삼", "changed 삼성", "edited 삼성", "deselected"));

    field.SetText("");
    field.Select();
    Input::Composing("김");
    Tap("field");
    EXPECT_EQ(field.SelectionFrom(), field.Text().size()) << "the tap lies behind the text";
    Input::Composing("치찌개");
    Press(Key::Enter);
    EXPECT_EQ(field.Text(), "김치찌") << "the limit holds for it too";
}

TEST_F(InputFieldTest, TabGoesToTheNextFieldOrEndsTheTyping) {
    Open(
        R"(<screen><field id="first"/><row><field id="hidden" visible="false"/></row><row><field id="last"/></row></screen>)");
    Find("first").Get<InputField>()->Select();
    Input::Text("Ada");
    Press(Key::Tab);
    Input::Text("Lovelace");
    EXPECT_EQ(Find("first").Get<InputField>()->Text(), "Ada");
    EXPECT_EQ(Find("last").Get<InputField>()->Text(), "Lovelace");
    Press(Key::Tab);
    EXPECT_EQ(Input::Focused(), nullptr);
}

struct Typed {
    const char* attributes;
    const char* typed;
    const char* kept;
};
class InputFieldContentTest : public InputFieldTest, public testing::WithParamInterface<Typed> {};

TEST_P(InputFieldContentTest, TakesOnlyWhatFits) {
    InputField& field = Build(GetParam().attributes);
    field.Select();
    Input::Text(GetParam().typed);
    EXPECT_EQ(field.Text(), GetParam().kept);
    field.SetText(GetParam().typed);
    EXPECT_EQ(field.Text(), GetParam().kept);
}

INSTANTIATE_TEST_SUITE_P(All, InputFieldContentTest,
                         testing::Values(Typed{R"(limit="4")", "Grünanlage", "Grün"},
                                         Typed{"", "two\nlines\t", "twolines"},
                                         Typed{R"(content="whole")", "1,200.50 pcs", "120050"},
                                         Typed{R"(content="decimal")", "$ 12.345", "12.34"},
                                         Typed{R"(content="decimal")", "１２．５", "12.5"},
                                         Typed{R"(content="decimal")", "۱۲٫۵", "12.5"},
                                         Typed{R"(content="whole")", "٣٠٠", "300"}, Typed{"", "１２", "１２"},
                                         Typed{R"(content="decimal" decimals="4")", "0.123456", "0.1234"},
                                         Typed{R"(content="whole" limit="3")", "-98765", "987"}));

TEST_F(InputFieldTest, ReadsNumbersAsThePlayerWritesThem) {
    InputField& field = Build(R"(content="decimal" decimals="4")");
    const struct {
        const char* culture;
        const char* typed;
        double number;
    } cases[] = {{"en-GB", "1,500.5", 1500.5}, {"en-GB", "1,5", 1.5},           {"de-DE", "1.500", 1500},
                 {"de-DE", "1.500.", 1500},    {"de-DE", "1.500.000", 1500000}, {"de-DE", "1.500,5", 1500.5},
                 {"de-DE", "1.5", 1.5},        {"de-DE", "1.5.0", 1.5},         {"de-DE", "1.2345", 1.2345},
                 {"de-DE", "0.125", 0.125},    {"fr-FR", "12,5", 12.5},         {"fr-FR", "12.5", 12.5}};
    const Culture before = Culture::Current();
    for (const auto& each : cases) {
        Culture::SetCurrent(Culture::ByName(each.culture));
        field.SetText(each.typed);
        EXPECT_EQ(field.Number(), each.number) << each.culture << " " << each.typed;
    }
    Culture::SetCurrent(before);
    field.SetText("");
    EXPECT_EQ(field.Number(), std::nullopt);
    field.SetText(".");
    EXPECT_EQ(field.Number(), std::nullopt);
}

// Whoever typed 100 behind a given 1 once bought 1,100.
TEST_F(InputFieldTest, FirstKeyReplacesANumberThatTheGamePut) {
    InputField& field = Build(R"(content="whole")");
    field.Changed().Subscribe([&](const std::string& text) {
        if (text == "1009") field.SetTextSilently("999");
    });
    field.SetText("1");
    Step();
    const auto type = [&](const char* digits) {
        Tap("field");
        for (; *digits; ++digits)
            Input::Text({digits, 1});
        const std::string text = field.Text();
        Press(Key::Back);
        return text;
    };
    EXPECT_EQ(type("100"), "100");
    EXPECT_EQ(type("98"), "9998") << "what the player typed stays, also where the game corrected it";

    field.SetText("12");
    Tap("field");
    field.SetText("11");
    Input::Text("5");
    EXPECT_EQ(field.Text(), "5") << "the game has put another since he came to type";
}

TEST_F(InputFieldTest, EditsAtTheCaretAndCopies) {
    InputField& field = Build();
    field.SetText("Grün 👍🏽 Taxi");
    field.Select();
    Press(Key::Home);
    for (int i = 0; i < 6; ++i)
        Press(Key::Right);
    Press(Key::Backspace);
    EXPECT_EQ(field.Text(), "Grün  Taxi");
    Press(Key::End, true);
    Press(Key::Cut);
    EXPECT_EQ(field.Text(), "Grün ");
    Press(Key::Home);
    Press(Key::Paste);
    EXPECT_EQ(field.Text(), " TaxiGrün ");
}

TEST_F(InputFieldTest, TakesSeveralLinesWhenAsked) {
    InputField& field = Build(R"(style="textArea" lines="3")");
    const float height = Find("field").GetBox().Height();
    EXPECT_EQ(height, 3 * 57 + 60);
    field.Select();
    Input::Text("one\ttwo");
    Press(Key::Enter);
    Input::Text("three");
    EXPECT_EQ(field.Text(), "onetwo\nthree");
    EXPECT_TRUE(field.IsSelected());
    Press(Key::Up);
    Input::Text("!");
    EXPECT_EQ(field.Text().find('!'), 4u);
    Press(Key::Up);
    EXPECT_EQ(field.SelectionFrom(), 0u);

    // It shows no more of them, but the caret stays in sight.
    for (int i = 0; i < 20; ++i)
        Input::Text("Every word of this counts, also on the next line. ");
    Step();
    EXPECT_EQ(Find("field").GetBox().Height(), height);
    Tap("field");
    EXPECT_GT(field.SelectionFrom(), 500u);
}

TEST_F(InputFieldTest, FingerPutsCaretAndSelects) {
    InputField& field = Build();
    field.SetText("Harbour Cabs");
    Step();
    Tap("field");
    EXPECT_TRUE(field.IsSelected());
    const Point start = Find("field").GetBox().ToScreen({38, 78});
    Drag(start, {1000, start.y});
    EXPECT_EQ(field.SelectionFrom(), 0u);
    EXPECT_EQ(field.SelectionTo(), 12u);
    Input::Text("X");
    EXPECT_EQ(field.Text(), "X");

    field.SetText("Harbour Cabs");
    Step();
    Input::PointerDown(start + Point{30, 0});
    Step(0.6);
    Input::PointerUp(start + Point{30, 0});
    EXPECT_EQ(field.SelectionTo() - field.SelectionFrom(), 7u);

    field.SetInteractable(false);
    EXPECT_FALSE(field.IsSelected());
    Tap("field");
    EXPECT_FALSE(field.IsSelected());
}

using KeyboardTest = UiTest;

TEST_F(KeyboardTest, NumberFieldsAskForDigits) {
    Open(
        R"(<screen><field id="name"/><field id="count" content="whole"/><field id="sum" content="decimal"/></screen>)");
    std::vector<Keyboard> asked;
    Input::TextWanted().Subscribe([&](bool) { asked.push_back(Input::WantedKeyboard()); });
    for (const char* id : {"name", "count", "sum"})
        Find(id).Get<InputField>()->Select();
    Input::Focus(nullptr);
    EXPECT_EQ(asked, (std::vector{Keyboard::Text, Keyboard::WholeNumber, Keyboard::DecimalNumber, Keyboard::None}));
}

}  // namespace
