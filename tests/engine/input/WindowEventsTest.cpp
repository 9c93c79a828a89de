#include <SDL.h>
#include <cstdlib>

#include "engine/input/Input.h"
#include "engine/input/WindowEvents.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

struct Field : Widget {
    void OnText(std::string_view more) override { text += more; }
    bool OnKey(const KeyPress& press) override {
        keys.push_back(press.key);
        return true;
    }
    std::string text;
    std::vector<Key> keys;
};

/// A window of a video driver that shows nothing.
class WindowEventsTest : public UiTest {
protected:
    WindowEventsTest() {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        Screen::Open(Display::OpenWindow("Test", 540, 1200));
        WindowEvents::Start();
    }
    ~WindowEventsTest() override { WindowEvents::Stop(); }

    void Push(SDL_Event event) {
        SDL_PushEvent(&event);
        Step();
    }
    void Type(const char* letters) {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        std::snprintf(event.text.text, sizeof(event.text.text), "%s", letters);
        Push(event);
    }
    void Mouse(Uint32 type, Point onScreen) {
        const float scale = Screen::Scale();
        SDL_Event event{};
        event.type = type;
        event.button.button = SDL_BUTTON_LEFT;
        const Point origin = Screen::FromPixels({0, 0});
        event.button.x = static_cast<int>((onScreen.x - origin.x) * scale);
        event.button.y = static_cast<int>(onScreen.y * scale);
        Push(event);
    }
};

TEST_F(WindowEventsTest, MouseKeysAndTextReachTheWidgets) {
    Open(R"(<screen><button id="a" style="primary" text="A"/></screen>)");
    int clicks = 0;
    Find("a").Get<Button>()->Clicked().Subscribe([&] { ++clicks; });
    Mouse(SDL_MOUSEBUTTONDOWN, Middle("a"));
    EXPECT_EQ(clicks, 0);
    Mouse(SDL_MOUSEBUTTONUP, Middle("a"));
    EXPECT_EQ(clicks, 1);

    Key pressed = Key::None;
    Input::KeyPressed().Subscribe(Find("a").Get<Button>(), [&](const KeyPress& key) { pressed = key.key; });
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_AC_BACK;
    Push(key);
    EXPECT_EQ(pressed, Key::Escape) << "a keyboard's key is no phone's";

    Field& field = Find("a").Add<Field>();
    EXPECT_FALSE(SDL_IsTextInputActive());
    Input::Focus(&field);
    Step();
    EXPECT_TRUE(SDL_IsTextInputActive());
    Type("Käse");
    EXPECT_EQ(field.text, "Käse");
    Input::Focus(nullptr);
    EXPECT_FALSE(SDL_IsTextInputActive());
}

// They typed their letter instead.
TEST_F(WindowEventsTest, CommandsWorkOnKeyboardsOfOtherAlphabets) {
    Open(R"(<screen><button id="a" style="primary" text="A"/></screen>)");
    Field& field = Find("a").Add<Field>();
    Input::Focus(&field);
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym = {SDL_SCANCODE_V, 0x43C, KMOD_LCTRL, 0};
    Push(key);
    Type("м");
    EXPECT_EQ(field.keys, std::vector{Key::Paste});
    EXPECT_EQ(field.text, "");

    key.type = SDL_KEYUP;
    key.key.keysym.mod = KMOD_NONE;
    Push(key);
    Type("м");
    EXPECT_EQ(field.text, "м");

    // A Latin letter means itself wherever it lies, and with Alt as well the text is meant.
    key.type = SDL_KEYDOWN;
    key.key.keysym = {SDL_SCANCODE_V, SDLK_k, KMOD_LCTRL | KMOD_RALT, 0};
    Push(key);
    Type("@");
    EXPECT_EQ(field.keys.back(), Key::None);
    EXPECT_EQ(field.text, "м@");
}

// The field went on as if it were there, and no tap brought it back.
TEST_F(WindowEventsTest, APhonesKeyboardThatWasClosedComesBack) {
    Open(R"(<screen><field id="name"/></screen>)");
    Tap("name");
    Step();
    SDL_StopTextInput();
    Step();
    EXPECT_FALSE(Input::Focused());

    Tap("name");
    Step();
    EXPECT_TRUE(SDL_IsTextInputActive());

    // Whoever only holds the keys never had one.
    Field& field = Find("name").Add<Field>();
    Input::Focus(&field, Keyboard::None);
    Step();
    Step();
    EXPECT_EQ(Input::Focused(), &field);
}

// The list stopped dead under the finger, or flew off as a resting one went up.
TEST_F(WindowEventsTest, WhatAFingerDidWithinOneFrameThrowsTheListAsItWouldInMany) {
    Open(R"(<screen><scroll id="list" grow="1"><box height="9000"/></scroll></screen>)");
    const ScrollView& list = *Find("list").Get<ScrollView>();
    const Uint32 now = SDL_GetTicks();
    const auto add = [now](Uint32 type, Uint32 age, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.timestamp = now - age;
        event.tfinger.y = y;
        // `SDL_PushEvent` would date it anew.
        SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0);
    };
    const auto thrown = [&] {
        Step();
        const float dragged = list.Position().y;
        StepUntil([&] { return !list.IsMoving(); });
        return list.Position().y - dragged;
    };
    add(SDL_FINGERDOWN, 80, 0.8f);
    add(SDL_FINGERMOTION, 40, 0.7f);
    add(SDL_FINGERUP, 0, 0.6f);
    EXPECT_GT(thrown(), 1000);

    add(SDL_FINGERDOWN, 900, 0.8f);
    add(SDL_FINGERMOTION, 500, 0.7f);
    add(SDL_FINGERMOTION, 3, 0.699f);
    add(SDL_FINGERUP, 0, 0.698f);
    EXPECT_LT(thrown(), 10);
}

// The screen stayed black until something changed on it.
TEST_F(WindowEventsTest, ThePictureComesBackAfterTheBackground) {
    Open(R"(<screen><box fill="accent" grow="1"/></screen>)");
    const SDL_Surface& shown = *SDL_GetWindowSurface(SDL_GetWindowFromID(1));
    auto& pixel = *static_cast<Uint32*>(shown.pixels);
    const Uint32 before = std::exchange(pixel, 0);
    ASSERT_NE(before, 0u);
    SDL_Event event{};
    event.type = SDL_APP_DIDENTERFOREGROUND;
    Push(event);
    EXPECT_EQ(pixel, before);
}

TEST_F(WindowEventsTest, ClosingTheWindowEndsTheGame) {
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    Push(quit);
    EXPECT_TRUE(FrameLoop::IsQuitting());
}

}  // namespace
