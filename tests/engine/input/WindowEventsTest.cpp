#include <SDL.h>
#include <cstdlib>

#include "engine/input/Input.h"
#include "engine/input/WindowEvents.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Screen.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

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

    bool wasBack = false;
    Input::KeyPressed().Subscribe(Find("a").Get<Button>(),
                                  [&](const KeyPress& key) { wasBack = key.key == Key::Back; });
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_AC_BACK;
    Push(key);
    EXPECT_TRUE(wasBack);

    struct Field : Widget {
        void OnText(std::string_view more) override { text += more; }
        std::string text;
    };
    Field& field = Find("a").Add<Field>();
    EXPECT_FALSE(SDL_IsTextInputActive());
    Input::Focus(&field);
    EXPECT_TRUE(SDL_IsTextInputActive());
    SDL_Event text{};
    text.type = SDL_TEXTINPUT;
    std::snprintf(text.text.text, sizeof(text.text.text), "Käse");
    Push(text);
    EXPECT_EQ(field.text, "Käse");
    Input::Focus(nullptr);
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(WindowEventsTest, ClosingTheWindowEndsTheGame) {
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    Push(quit);
    EXPECT_TRUE(FrameLoop::IsQuitting());
}

}  // namespace
