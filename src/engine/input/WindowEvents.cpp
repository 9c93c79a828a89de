#include "engine/input/WindowEvents.h"

#include <SDL.h>
#include <algorithm>
#include <string_view>

#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/time/Clock.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

/// Theme units that one notch of the wheel scrolls.
constexpr float WheelStep = 150;

SDL_FingerID currentFinger = 0;
bool hasFinger = false;
/// As the last key told it: the system's own state is that of now, later than the events of this frame.
bool isControlHeld = false;
/// What the input method composes, and what was taken from it unfinished: some hand that over all the same.
std::string composing;
std::string taken;
/// Until the end of the frame.
bool isKeyboardAsked = false;

Point ToScreen(float x, float y) {
    return Screen::FromPixels(Screen::GetDisplay()->ToPixels({x, y}));
}

Point FingerOnScreen(const SDL_TouchFingerEvent& finger) {
    const Size size = Screen::GetDisplay()->PixelSize();
    return Screen::FromPixels({finger.x * size.width, finger.y * size.height});
}

/// Keyboards of other alphabets have the commands where the Latin letters lie.
SDL_Keycode Letter(const SDL_Keysym& key) {
    constexpr SDL_Keycode FirstBeyondLatin = 0x370;
    if (key.sym < FirstBeyondLatin || (key.sym & SDLK_SCANCODE_MASK) != 0) return key.sym;
    if (key.scancode < SDL_SCANCODE_A || key.scancode > SDL_SCANCODE_Z) return key.sym;
    return SDLK_a + (key.scancode - SDL_SCANCODE_A);
}

Key ToKey(const SDL_Keysym& key) {
    const bool isCommand = (key.mod & (KMOD_CTRL | KMOD_GUI)) != 0;
    switch (Letter(key)) {
        case SDLK_ESCAPE:
            return Key::Escape;
        case SDLK_AC_BACK:
            return std::string_view(SDL_GetPlatform()) == "Android" ? Key::Back : Key::Escape;
        case SDLK_SPACE:
            return Key::Space;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_TAB:
            return Key::Tab;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_a:
            return isCommand ? Key::SelectAll : Key::None;
        case SDLK_c:
            return isCommand ? Key::Copy : Key::None;
        case SDLK_x:
            return isCommand ? Key::Cut : Key::None;
        case SDLK_v:
            return isCommand ? Key::Paste : Key::None;
        default:
            return Key::None;
    }
}

/// Control and Alt together type what stands third on a key.
bool HoldsControl(const SDL_Keysym& key) {
    return (key.mod & KMOD_CTRL) != 0 && (key.mod & KMOD_ALT) == 0;
}

/// In seconds
double AgeOf(Uint32 timestamp) {
    return (SDL_GetTicks() - timestamp) / 1000.0;
}

void HandleFinger(const SDL_TouchFingerEvent& finger, Uint32 type) {
    const double age = AgeOf(finger.timestamp);
    if (type == SDL_FINGERDOWN && !hasFinger) {
        hasFinger = true;
        currentFinger = finger.fingerId;
        Input::PointerDown(FingerOnScreen(finger), age);
    } else if (hasFinger && finger.fingerId == currentFinger && type == SDL_FINGERMOTION) {
        Input::PointerMove(FingerOnScreen(finger), age);
    } else if (hasFinger && finger.fingerId == currentFinger && type == SDL_FINGERUP) {
        hasFinger = false;
        Input::PointerUp(FingerOnScreen(finger), age);
    }
}

void HandleMouse(const SDL_Event& event) {
    const double age = AgeOf(event.common.timestamp);
    if (event.type == SDL_MOUSEMOTION) {
        Input::PointerMove(ToScreen(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)), age);
    } else if (event.type == SDL_MOUSEWHEEL) {
        int x = 0;
        int y = 0;
        SDL_GetMouseState(&x, &y);
        const float direction = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1.0f : 1.0f;
        // Beside the page, and over the margins of a list, it scrolls too.
        constexpr float Margin = 60;
        Point position = ToScreen(static_cast<float>(x), static_cast<float>(y));
        position.x = std::clamp(position.x, Margin, Screen::Width - Margin);
        Input::Wheel(position, Point{event.wheel.preciseX, -event.wheel.preciseY} * (WheelStep * direction));
    } else if (event.button.button == SDL_BUTTON_LEFT) {
        const Point position = ToScreen(static_cast<float>(event.button.x), static_cast<float>(event.button.y));
        if (event.type == SDL_MOUSEBUTTONDOWN) {
            Input::PointerDown(position, age);
        } else {
            Input::PointerUp(position, age);
        }
    }
}

void HandleWindow(const SDL_WindowEvent& window) {
    if (window.event == SDL_WINDOWEVENT_FOCUS_GAINED) FrameLoop::Focus(true);
    if (window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        // It may go up where nobody tells.
        hasFinger = false;
        Input::PointerCancel();
        FrameLoop::Focus(false);
    }
}

void Handle(const SDL_Event& event) {
    if (Screen::GetDisplay()->HandleEvent(event)) Screen::DisplayChanged();
    switch (event.type) {
        case SDL_QUIT:
        case SDL_APP_TERMINATING:
            FrameLoop::Quit();
            break;
        case SDL_WINDOWEVENT:
            HandleWindow(event.window);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            HandleFinger(event.tfinger, event.type);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        case SDL_MOUSEMOTION:
        case SDL_MOUSEWHEEL:
            HandleMouse(event);
            break;
        case SDL_KEYDOWN: {
            const SDL_Keysym& key = event.key.keysym;
            isControlHeld = HoldsControl(key);
            taken.clear();
            Input::KeyDown(
                {ToKey(key), (key.mod & KMOD_SHIFT) != 0, (key.mod & KMOD_CTRL) != 0, event.key.repeat != 0});
            if (key.sym >= SDLK_0 && key.sym <= SDLK_9 && !Input::Focused())
                Input::DigitPressed().Raise(key.sym - SDLK_0);
            break;
        }
        case SDL_KEYUP:
            isControlHeld = HoldsControl(event.key.keysym);
            break;
        case SDL_TEXTINPUT:
            if (std::exchange(taken, {}) == event.text.text) break;
            composing.clear();
            Input::Composing({});
            if (!isControlHeld) Input::Text(event.text.text);
            break;
        case SDL_TEXTEDITING:
            composing = event.edit.text;
            if (!composing.empty()) taken.clear();
            Input::Composing(event.edit.text);
            break;
        default:
            break;
    }
}

/// These must be dealt with inside the announcement: the system may stop the app right after it.
int SDLCALL Watch(void* /*data*/, SDL_Event* event) {
    if (event->type == SDL_APP_WILLENTERBACKGROUND) FrameLoop::Pause(true);
    if (event->type == SDL_APP_DIDENTERFOREGROUND) FrameLoop::Pause(false);
    return 0;
}

void ReadAll() {
    if (!Screen::GetDisplay() || !Screen::GetDisplay()->HasWindow()) return;
    // A phone's back key closes the keyboard, and the game is not told.
    const bool isTyping = Input::WantedKeyboard() != Keyboard::None && !isKeyboardAsked;
    if (isTyping && !SDL_IsTextInputActive()) Input::Focus(nullptr);
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Handle(event);
}

void ShowKeyboard(bool isWanted) {
    if (!isWanted || !composing.empty()) SDL_StopTextInput();
    if (!composing.empty()) taken = std::exchange(composing, {});
    isKeyboardAsked = isWanted;
}

/// The page has made room for the typing by now, and the field may have moved.
void OpenKeyboard() {
    if (!std::exchange(isKeyboardAsked, false)) return;
    if (const Widget* widget = Input::Focused()) {
        const Rect place = widget->GetBox().ScreenRect().Moved(Point() - Screen::FromPixels({0, 0}));
        const float scale = Screen::Scale() / Screen::GetDisplay()->ToPixels({1, 1}).x;
        const SDL_Rect area{static_cast<int>(place.x * scale), static_cast<int>(place.y * scale),
                            static_cast<int>(place.width * scale), static_cast<int>(place.height * scale)};
        SDL_SetTextInputRect(&area);
    }
    SDL_StartTextInput();
}

SubscriptionId reading = 0;
SubscriptionId keyboard = 0;
SubscriptionId opening = 0;

}  // namespace

void WindowEvents::Start() {
    Stop();
    SDL_AddEventWatch(Watch, nullptr);
    SDL_StopTextInput();
    reading = FrameLoop::Phase(FramePhase::Input).Subscribe(&ReadAll);
    keyboard = Input::TextWanted().Subscribe(&ShowKeyboard);
    opening = FrameLoop::Phase(FramePhase::EndOfFrame).Subscribe(&OpenKeyboard);
}

void WindowEvents::Stop() {
    SDL_DelEventWatch(Watch, nullptr);
    FrameLoop::Phase(FramePhase::Input).Unsubscribe(reading);
    Input::TextWanted().Unsubscribe(keyboard);
    FrameLoop::Phase(FramePhase::EndOfFrame).Unsubscribe(opening);
    reading = keyboard = opening = 0;
    hasFinger = isControlHeld = isKeyboardAsked = false;
}

bool WindowEvents::Wait(double seconds) {
    if (!Display::IsOnPhone())
        return SDL_WaitEventTimeout(nullptr, static_cast<int>(std::max(0.0, seconds) * 1000)) != 0;
    // There SDL would look a thousand times a second, and the processor would never sleep. No touch waits longer than a
    // frame for this.
    constexpr double LookSeconds = 1.0 / 60;
    const double end = Clock::RealTime() + seconds;
    while (SDL_PollEvent(nullptr) == 0) {
        const double now = Clock::RealTime();
        if (now >= end) return false;
        FrameLoop::SleepUntil(std::min(end, now + LookSeconds));
    }
    return true;
}

}  // namespace Engine
