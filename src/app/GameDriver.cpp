/*
 * Turns the words of a script into touches, keys and simulated time for the running game. Run cuts
 * the script into commands and RunCommand picks the method; those that touch something look it up
 * by id, scroll to it if need be and feed Input at its middle. Wait is the usual way time passes:
 * it advances the clock and steps the frame loop. What can't be done is thrown as a DriverError,
 * which ends the script there. The options and chosen behaviours stay in the driver, so that Start
 * can apply them again after Close.
 */
#include "app/GameDriver.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iostream>
#include <vector>

#include "app/ScreenSearch.h"
#include "core/loading/StartUp.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Utf8.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Widget.h"
#include "platform/adverts/MediationClient.h"
#include "platform/cloud/CloudServer.h"
#include "platform/consent/ConsentManager.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "platform/sign_in/ProviderPage.h"
#include "platform/store/TestStore.h"
#include "platform/support/ReportClient.h"
#include "shell/windows/Popup.h"
#include "shell/windows/ScreenManager.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

constexpr double Frame = 1.0 / 60;

// Never returns an empty list, so callers may take the first element. The error tells something
// hidden from something that does not exist.
std::vector<SceneObject*> FindShown(std::string_view id) {
    std::vector<SceneObject*> found = ScreenSearch::FindShown(id);
    if (!found.empty()) return found;
    const bool exists = Scenes::Find(id) != nullptr;
    throw DriverError("\"" + std::string(id) + "\" is " + (exists ? "hidden" : "not on this screen"));
}

// The centre is in the box's own coordinates, while Input takes places on the screen.
Point Middle(SceneObject& object) {
    return object.GetBox().ToScreen(object.GetBox().Area().Centre());
}

// The middle must be on the screen, and the widget that would take a tap there must be inside the
// object or around it. So a label within a button counts as touchable, as the button takes the
// tap, and so does a card with a button at its middle.
bool CanBeTouched(SceneObject& object) {
    const Point middle = Middle(object);
    if (!Rect{0, 0, Screen::GetSize().width, Screen::GetSize().height}.Contains(middle)) return false;
    const Widget* target = Input::FindTapTarget(middle);
    return target && (object.Contains(&target->Object()) || target->Object().Contains(&object));
}

// Cuts the first word off the text, together with the one space behind it; further spaces stay,
// which matters for what "type" enters. Of "tap clickArea 400" it returns "tap" and leaves
// "clickArea 400". At the end of the text it returns an empty word.
std::string_view NextWord(std::string_view& text) {
    text = text.substr(std::min(text.size(), text.find_first_not_of(' ')));
    const std::string_view word = text.substr(0, text.find(' '));
    text.remove_prefix(std::min(text.size(), word.size() + 1));
    return word;
}

double ToNumber(std::string_view text, std::string_view command, double least = 0) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole word must be a number, so "4x" and an empty word are refused. The comparison is
    // written with a negation so that NaN, which compares false with everything, fails too.
    if (error != std::errc() || end != text.data() + text.size() || !(number >= least) || std::isinf(number)) {
        throw DriverError("\"" + std::string(command) + "\" needs a number");
    }
    return number;
}

using Platform::Behaviour;

// The names that scripts use for outside services, with what sets the behaviour of each. "cloud"
// and "store" stand for several calls, which all get the same behaviour.
const std::map<std::string_view, void (*)(Behaviour)>& Services() {
    static const std::map<std::string_view, void (*)(Behaviour)> services{
        {"adverts", Platform::MediationClient::SetBehaviour},
        {"cloud",
         [](Behaviour behaviour) {
             using enum Platform::CloudCall;
             for (const auto call : {GetTokens, SignIn, Link, Unlink, Reauthenticate, DeleteUser, GetMetadata, Download,
                                     Upload, DeleteObject}) {
                 Platform::CloudServer::SetBehaviour(call, behaviour);
             }
         }},
        {"consent", Platform::ConsentManager::SetBehaviour},
        {"remoteValues", Platform::RemoteConfigClient::SetBehaviour},
        {"reports", Platform::ReportClient::SetBehaviour},
        {"signIn", Platform::ProviderPage::SetBehaviour},
        {"store",
         [](Behaviour behaviour) {
             using enum Platform::StoreRequest;
             for (const auto request : {Connect, FetchProducts, FetchPurchases, Purchase, Confirm}) {
                 Platform::TestStore::SetBehaviour(request, behaviour);
             }
         }},
    };
    return services;
}

}  // namespace

// Splits at semicolons, so a text to be typed can't contain one. Blank commands are skipped, which
// allows a semicolon at the end.
void GameDriver::Run(std::string_view script) {
    while (!script.empty()) {
        const std::size_t end = std::min(script.find(';'), script.size());
        const std::string command = Utf8::Trim(std::string(script.substr(0, end)));
        // Behind the last command there is no semicolon, and end + 1 would lie past the end of the
        // script.
        script.remove_prefix(std::min(script.size(), end + 1));
        if (!command.empty()) RunCommand(command);
    }
}

void GameDriver::RunCommand(std::string_view command) {
    std::string_view rest = command;
    const std::string_view verb = NextWord(rest);
    if (verb == "close") return Close();
    if (verb == "start") return Start();
    if (verb == "back") return Back();
    if (verb == "wait") return Wait(ToNumber(NextWord(rest), command));
    if (verb == "sleep") return Sleep(ToNumber(NextWord(rest), command));
    if (verb == "offline") return Device::SetReachability(Reachability::NotReachable);
    if (verb == "online") return Device::SetReachability(Reachability::LocalNetwork);
    // The verbs above stand without an object. From here on one is required, so an unknown verb
    // without an object gets this error and not the one at the end.
    const std::string_view object = NextWord(rest);
    if (object.empty()) throw DriverError("\"" + std::string(command) + "\" is no command that names something");
    // The count may be left out. A fraction is cut off, so 2.9 taps twice.
    if (verb == "tap") return Tap(object, rest.empty() ? 1 : static_cast<int>(ToNumber(NextWord(rest), command)));
    // The rest is handed over unsplit, so that spaces between the typed words survive.
    if (verb == "type") return Type(object, rest);
    if (verb == "drag") {
        constexpr double Furthest = 1e5;
        // ToNumber refuses negative numbers by default, but a drag needs them to go left or up.
        const auto right = static_cast<float>(ToNumber(NextWord(rest), command, -Furthest));
        const auto down = static_cast<float>(ToNumber(NextWord(rest), command, -Furthest));
        // The seconds are read from all that is left, so a further word behind them is refused.
        return rest.empty() ? Drag(object, {right, down}) : Drag(object, {right, down}, ToNumber(rest, command));
    }
    if (verb == "reveal") {
        Reveal(object);
        return;
    }
    if (verb == "answer") return SetBehaviour(object, Behaviour::Answer);
    if (verb == "fail") return SetBehaviour(object, Behaviour::Fail);
    if (verb == "silence") return SetBehaviour(object, Behaviour::StaySilent);
    if (verb == "open") return Open(object);
    if (verb == "shot") return Shot(std::string(object));
    if (verb == "print") {
        std::cout << Text(object) << std::endl;
        return;
    }
    throw DriverError("\"" + std::string(verb) + "\" is no command");
}

void GameDriver::Tap(std::string_view id, int count) {
    // A player sees a button before he taps it. What never rests he taps all the same.
    constexpr int MostFrames = 60;
    // Waits at most 60 frames, one simulated second, while a tap there would count as stray. The
    // object is looked up anew each time, as it may be moving.
    for (int i = 0; i < MostFrames && Input::IsStrayTap(Middle(Touchable(id))); ++i)
        Wait(Frame);
    for (int i = 0; i < count; ++i) {
        // Looked up again for every tap, because the one before may have moved or covered the
        // object. A tap takes two frames, so 400 taps last about 13 simulated seconds.
        const Point place = Middle(Touchable(id));
        Input::PointerDown(place);
        Wait(Frame);
        Input::PointerUp(place);
        Wait(Frame);
    }
}

void GameDriver::Drag(std::string_view id, Point by, double seconds) {
    const Point from = Middle(Reveal(id));
    Input::PointerDown(from);
    // At least two moves, even for a drag of no time. The default of 0.3 seconds gives 18.
    const int frames = std::max(2, static_cast<int>(seconds / Frame));
    for (int i = 1; i <= frames; ++i) {
        Wait(Frame);
        // Measured from the start and not added up, so rounding does not gather and the last move
        // lands on the same place as the lift. No frame passes between those two, so the finger
        // does not rest first.
        Input::PointerMove(from + by * (static_cast<float>(i) / static_cast<float>(frames)));
    }
    Input::PointerUp(from + by);
    Wait(Frame);
}

SceneObject& GameDriver::Reveal(std::string_view id) {
    const std::vector<SceneObject*> found = FindShown(id);
    // Of several with one id, the one that is seen at its own middle is preferred to one that is
    // covered or out of sight. If none is, the first is scrolled to.
    const auto seen = std::ranges::find_if(
        found, [](SceneObject* object) { return object->Contains(Input::FindSolid(Middle(*object))); });
    SceneObject& object = seen != found.end() ? **seen : *found.front();
    ScreenSearch::Reveal(object);
    return object;
}

void GameDriver::Type(std::string_view id, std::string_view text) {
    Tap(id);
    // The tap must have given the focus to something, or the text would go nowhere.
    if (!Input::Focused()) throw DriverError("Nothing can be typed into \"" + std::string(id) + "\"");
    Input::Text(text);
    // Puts the keyboard away.
    Input::KeyDown({Key::Back});
    Wait(Frame);
}

void GameDriver::Wait(double seconds) {
    // Short frames while something may be moving on the screen; then long ones, so that a day passes quickly.
    constexpr double Moving = 5;
    double passed = 0;
    while (passed < seconds) {
        // Waiting 10 seconds takes about 300 short frames and then 10 of half a second. The
        // minimum shortens the last frame so that the wait does not overshoot; a wait of 0 runs no
        // frame.
        const double frame = std::min(seconds - passed, passed < Moving ? Frame : 0.5);
        // The clock moves first, so that the step already works with the new time.
        Clock::Advance(TimeSpan::FromSeconds(frame));
        FrameLoop::Step();
        passed += frame;
    }
}

void GameDriver::Open(std::string_view name) {
    // The instance is what Start waits for, so this also catches a start that failed or took too
    // long.
    if (!ScreenManager::Instance) throw DriverError("The game has not opened");
    // What a new player is asked first would cover the screen.
    if (Platform::ConsentManager::IsFormOpen()) Tap("deny");
    ScreenManager::Instance->Open(name);
    Wait(1);
}

void GameDriver::Back() {
    Input::KeyDown({Key::Back});
    Wait(1);
}

std::string GameDriver::Text(std::string_view id) const {
    // Goes through all that bear the id until one has a text. A field on the object itself comes
    // before any label inside.
    for (SceneObject* object : FindShown(id)) {
        if (const InputField* field = object->Get<InputField>()) return field->Text();
        if (const Label* label = object->GetInChildren<Label>()) return label->ShownText();
    }
    throw DriverError("\"" + std::string(id) + "\" has no text");
}

void GameDriver::Shot(const std::string& file) {
    if (!Screen::Pixels().SavePng(file)) throw DriverError("Can't write " + file);
}

void GameDriver::Close() {
    Game::Close();
}

void GameDriver::Start() {
    // Set before the game starts, so that requests made while it loads are already answered this
    // way. The lookup can't miss, as SetBehaviour stores a name only after finding it.
    for (const auto& [service, behaviour] : _behaviours)
        Services().at(service)(behaviour);
    Game::Start(_options);
    if (Game::IsOpenAlready()) throw DriverError("The game is open already on this data folder");
    // Loading works in threads of its own, which simulated time does not wait for.
    constexpr int MostFrames = 20'000;
    // Loading is over when the screens exist or when it has failed. Neither failure nor running
    // out of frames throws here, so a script can still look at what the screen shows then.
    const auto isLoading = [] {
        return !ScreenManager::Instance && StartUp::Instance->State() != StartUpState::Failed;
    };
    for (int i = 0; i < MostFrames && isLoading(); ++i) {
        Wait(Frame);
        // Gives the loading threads a real millisecond for each simulated frame. All 20,000 frames
        // thus take at least 20 real seconds, while about 333 pass in the game.
        FrameLoop::SleepUntil(Clock::RealTime() + 0.001);
    }
    Wait(1);
}

void GameDriver::Sleep(double hours) {
    FrameLoop::Pause(true);
    // The hours pass in one leap while the loop is paused, with no frames in between, unlike in
    // Wait.
    Clock::Advance(TimeSpan::FromHours(hours));
    FrameLoop::Pause(false);
    Wait(1);
}

void GameDriver::SetBehaviour(std::string_view service, Behaviour behaviour) {
    // An unknown name throws before anything is set or remembered.
    const auto found = Services().find(service);
    if (found == Services().end())
        throw DriverError("There is no service \"" + std::string(service) + "\"; see --help");
    found->second(behaviour);
    _behaviours[std::string(service)] = behaviour;
}

// Tries the gentlest way first: what can be touched as the screen stands, then after scrolling,
// then after waiting for the toast. Scrolling is not undone if it doesn't help.
SceneObject& GameDriver::Touchable(std::string_view id) {
    const std::vector<SceneObject*> found = FindShown(id);
    for (SceneObject* object : found) {
        if (CanBeTouched(*object)) return *object;
    }
    // Something may float over the edge of a scroll view.
    for (const float margin : {0.0f, Screen::GetSize().height / 4}) {
        // All candidates are tried at the edge before any is moved a quarter of the screen's
        // height further in.
        for (SceneObject* object : found) {
            ScreenSearch::Reveal(*object, margin);
            if (CanBeTouched(*object)) return *object;
        }
    }
    // The toast passes by itself, and a player waits for that.
    if (Popup::Instance && Popup::Instance->button->Object().IsActive()) {
        Wait(1);
        // Starts over with a new search, as pointers found before the wait may no longer be right.
        return Touchable(id);
    }
    throw DriverError("\"" + std::string(id) + "\" can't be touched: it is covered or takes no taps");
}
