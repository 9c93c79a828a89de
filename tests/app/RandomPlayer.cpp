/*
 * Plays the game at random, to find what nobody thought of testing. Play repeats Step, which
 * restarts, leaves, disturbs the services, goes back or taps, and compares the player's Wealth
 * before and after. Tap chooses among the controls that Look gathers, weighted by Wish, and while
 * gathering them Gather also reads the labels. What breaks a rule goes to Report together with the
 * step and the plan, from which the same game can be started again.
 */
#include "tests/app/RandomPlayer.h"

#include <cmath>
#include <cstdlib>
#include <regex>
#include <sstream>

#include "app/ScreenSearch.h"
#include "business/framework/BusinessKind.h"
#include "engine/input/Input.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ScreenManager.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

// The list of layouts is read once and kept, as this is asked for object after object.
bool IsWindow(const std::string& name) {
    static const std::vector<std::string> layouts = Layouts::Screens();
    return std::ranges::find(layouts, name) != layouts.end();
}

/// Its names from the window on, which stay the same from run to run.
std::string PathOf(const SceneObject& object) {
    // Climbs until a layout's name or the root. An object without a name adds nothing: buy in a
    // nameless row of the layout Shop is "Shop/buy".
    const std::string& name = object.Name();
    if (!object.Parent() || IsWindow(name)) return name;
    return PathOf(*object.Parent()) + (name.empty() ? "" : "/" + name);
}

std::string WindowOf(const SceneObject& object) {
    const std::string path = PathOf(object);
    return path.substr(0, path.find('/'));
}

Point MiddleOf(SceneObject& object) {
    return object.GetBox().ToScreen(object.GetBox().Area().Centre());
}

// True when a tap on the middle would land on this very object. One that lies off the screen,
// under another window or under a child that takes the tap is out of reach.
bool IsInReach(SceneObject& object) {
    const Point middle = MiddleOf(object);
    if (!Rect{0, 0, Screen::GetSize().width, Screen::GetSize().height}.Contains(middle)) return false;
    const Widget* target = Input::FindTapTarget(middle);
    return target && &target->Object() == &object;
}

// A button that is switched off does not count, though its widget takes taps.
bool TakesTaps(const SceneObject& object) {
    return std::ranges::any_of(object.Components(), [](const auto& component) {
        const auto* widget = dynamic_cast<const Widget*>(component.get());
        const auto* button = dynamic_cast<const Button*>(widget);
        return widget && widget->TakesTaps() && (!button || button->IsInteractable());
    });
}

/// Without one the back key ends the game.
bool HasOpenWindow() {
    return BackButtonHandler::Instance->windowStack.Count() > 0;
}

// With one business at +500 and one at -300 the costs are 300, not a gain of 200.
double HourlyCosts() {
    double costs = 0;
    for (const auto& business : Economy().GetBusinessList())
        costs += std::max(0.0, -business->GetIncome(false));
    return costs;
}

}  // namespace

// A snapshot: the fields are filled where the variable is declared, so the place of that line
// decides what is compared. With a fortune of 1,000, a balance of 300 and businesses worth 500,
// Goods is 700 and Priced 200.
struct RandomPlayer::Wealth {
    double fortune = Economy().GetFortune();
    double balance = Economy().Balance;
    double capital = Economy().GetCapitalization();
    double hourly = Economy().GetIncomePerHour();
    /// An hour of the businesses that lose money, whatever the others earn.
    double costs = HourlyCosts();
    int tickets = Economy().TicketsBalance;
    std::size_t businesses = Economy().GetBusinessList().size();

    double Goods() const { return fortune - balance; }
    /// What the markets price anew all the time.
    double Priced() const { return std::abs(Goods() - capital); }
    std::string Text() const {
        std::ostringstream text;
        text.precision(12);
        text << "fortune " << fortune << ", balance " << balance << ", businesses " << businesses << " worth "
             << capital << ", hourly " << hourly << ", tickets " << tickets;
        return text.str();
    }
};

RandomPlayer::Plan RandomPlayer::Plan::FromEnvironment() {
    Plan plan;
    const char* words = std::getenv("PLAYER");
    std::istringstream from(words ? words : "");
    for (std::string word; from >> word;) {
        // A word without an equals sign is split before its last letter, which keeps substr in
        // range. Its value is then empty, so the word is refused below.
        const std::size_t equals = std::min(word.find('='), word.size() - 1);
        const std::string name = word.substr(0, equals);
        std::istringstream value(word.substr(equals + 1));
        if (name == "seed")
            value >> plan.seed;
        else if (name == "steps")
            value >> plan.steps;
        else if (name == "language")
            value >> plan.language;
        else if (name == "width")
            value >> plan.width;
        else if (name == "height")
            value >> plan.height;
        else if (name == "money")
            value >> plan.money;
        else
            value.setstate(std::ios::failbit);
        if (!value) throw std::invalid_argument("PLAYER does not understand " + word);
    }
    return plan;
}

// Writes the words in the form that FromEnvironment reads.
std::string RandomPlayer::Plan::Text() const {
    std::ostringstream text;
    text << "seed=" << seed << " steps=" << steps << " language=" << language << " width=" << width
         << " height=" << height << " money=" << money;
    return text.str();
}

void RandomPlayer::Play() {
    for (_step = 0; _step < _plan.steps; ++_step) {
        // Comes first, since GrowRich and Step need a running game.
        if (FrameLoop::IsQuitting() || !ScreenManager::Instance) _game.Reopen();
        // Stands outside Step, so the gift falls between two snapshots and is not taken for a
        // gain.
        if (_step % 200 == 0) GrowRich();
        if (_step % 500 == 0) {
            // Without the first letter a word fits both "Business" and "business"; the one listed
            // twice has two chances in nine. The choice at step 0 matters, because an empty word
            // would be found in any path.
            _liked = _dice.Pick(std::vector<std::string>{"usiness", "usiness", "businessList", "nvestments", "tems",
                                                         "rofile", "esidence", "aily", "onfirm"});
        }
        Step();
    }
}

void RandomPlayer::Step() {
    const Wealth before;
    // One sum tests both figures, as an infinite or undefined part leaves no finite result.
    if (!std::isfinite(before.fortune + before.hourly)) Report("no number", _lastTapped, before.Text());
    // A restart would free him from a screen that is stuck.
    if (_idleSteps == 0) {
        if (Happens(0.006)) return Restart();
        if (Happens(0.015)) return Leave();
        if (Happens(0.005)) return TroubleServices();
    }
    if (Happens(0.035) && HasOpenWindow()) {
        _lastTapped = "back";
        _game.Back();
    } else {
        Tap();
    }
    // The red button closes a business with its refund, and takes up another state of the game.
    if (!ScreenManager::Instance || FrameLoop::IsQuitting() || _lastTapped.ends_with("/destroy")) return;
    // Taken after the game is known to be there still, as it reads the economy.
    const Wealth after;
    // Prices move meanwhile.
    const double slack =
        1000 + std::abs(before.hourly) / 100 + 0.02 * std::max(before.Priced(), after.Priced()) + 1e-9 * before.fortune;
    // What pays by itself, and what a wait that is skipped was paid for.
    static const std::regex gives("/(collect|double|rewardButton|skip\\w*)$");
    // What was paid for long ago is worth something from the moment on in which it is built: that is no gain, unless he
    // bought something just now and paid nothing.
    static const std::regex buys("/(buy\\w*|confirm|trade)$");
    const bool isFree = std::regex_search(_lastTapped, buys) && after.balance >= before.balance;
    // A fortune that grows is not enough, since a good purchase may raise it. The balance must
    // have grown too, or a purchase must have cost nothing.
    const bool hasGained = after.fortune > before.fortune + slack && (isFree || after.balance > before.balance + slack);
    if ((hasGained || after.tickets > before.tickets) && !std::regex_search(_lastTapped, gives))
        Report("gain", _lastTapped, before.Text() + " -> " + after.Text());
    // Going back should cost neither tickets nor money.
    if (_lastTapped == "back" && (after.tickets < before.tickets || after.fortune < before.fortune - slack))
        Report("loss", "back", before.Text() + " -> " + after.Text());
    // Salaries are paid also by who has nothing.
    if (after.balance < -1 - std::abs(before.hourly) / 100 && before.balance >= 0)
        Report("debt", _lastTapped, before.Text() + " -> " + after.Text());
}

void RandomPlayer::Tap() {
    std::vector<SceneObject*> controls = Look();
    // The shade of a window that is stuck takes taps too, and the banner lies over all.
    std::vector<SceneObject*> choice = controls;
    std::erase_if(choice, [](const SceneObject* control) { return WindowOf(*control) == "TestBanner"; });
    const std::string only = choice.size() == 1 ? PathOf(*choice.front()) : "";
    // Stuck means that there is nothing to tap, or the same single control as the last time. Sixty
    // such steps in a row are reported and end in a restart; before that the back key is tried in
    // every tenth.
    const bool isStuck = choice.empty() || (!only.empty() && only == _onlyChoice);
    _onlyChoice = only;
    _idleSteps = isStuck ? _idleSteps + 1 : 0;
    if (_idleSteps == 60) {
        Report("nothing answers", _lastTapped);
        _idleSteps = 0;
        return _game.Reopen();
    }
    if (_idleSteps % 10 == 9 && HasOpenWindow()) return _game.Back();
    if (choice.empty()) return _game.Wait(5);
    std::vector<double> wishes;
    double sum = 0;
    // The wishes are added up, so a control owns a stretch as wide as its wish. Wishes of 1, 0 and
    // 3 give 1, 1 and 4; a draw of 2 finds the third, and the second has no width to be hit.
    for (const SceneObject* control : controls)
        wishes.push_back(sum += Wish(PathOf(*control)));
    const auto wish = static_cast<std::size_t>(std::ranges::upper_bound(wishes, _dice.Double() * sum) - wishes.begin());
    // The limit holds the index in range if rounding lets the draw reach the sum. The Ref is there
    // because the control may vanish while it is scrolled into view, which is checked below.
    const Ref<SceneObject> control(controls[std::min(wish, controls.size() - 1)]);
    const std::string name = PathOf(*control);
    // Counted even if the control can't be reached, so that he loses interest in that one too.
    ++_taps[name];
    if (!IsInReach(*control)) ScreenSearch::Reveal(*control);
    if (!control || !control->IsShown() || !IsInReach(*control)) return;
    _lastTapped = name;
    // Asked before the tap, which may close the window and the control with it.
    const bool isField = control->Get<InputField>() != nullptr;
    const Point place = MiddleOf(*control);
    if (Happens(0.04)) {
        const Point by{_dice.Float(-400, 400), _dice.Float(-1600, 800)};
        Input::PointerDown(place);
        // Moves in five parts with a frame before each, so that the game sees a stroke and not a
        // jump.
        for (const float part : {0.2f, 0.4f, 0.6f, 0.8f, 1.0f}) {
            _game.Wait(0.016);
            Input::PointerMove(place + by * part);
        }
        Input::PointerUp(place + by);
    } else {
        // Three quick taps go to the same place, whatever the first has opened there.
        for (int times = Happens(0.12) ? 3 : 1; times > 0; --times) {
            Input::PointerDown(place);
            _game.Wait(0.016);
            Input::PointerUp(place);
            _game.Wait(0.1);
        }
    }
    if (isField && Input::Focused()) TypeNonsense();
    // Mostly 0.66 seconds pass, but one time in ten a single frame, so that the next step meets a
    // window still in motion.
    for (int frames = Happens(0.1) ? 1 : 6; frames > 0; --frames)
        _game.Step(0.11);
}

void RandomPlayer::TypeNonsense() {
    // Among them are numbers at the edge: 2147483648 is one more than a signed 32-bit integer
    // holds, and 1e308 becomes infinite when it is doubled as a double. Others look like
    // placeholders, markup or a query, or are blank or very wide.
    Input::Text(_dice.Pick(std::vector<std::string>{"1", "2", "7", "40", "1000", "0", "-5", "0.0001",
                                                    "99999999999999999999999", "1e308", "2147483648", "Maple",
                                                    "O'Neil\"; DROP TABLE x;--", "{0} {1}", "<b>bold", "   ",
                                                    "株式会社テスト", "Ünïcödé Wwwwwwwwwwwwwwwwwwwwwwwwwwwwwww"}));
    Input::KeyDown({Key::Back});
}

void RandomPlayer::Restart() {
    _game.Wait(16);
    // Taken after the wait, so that what is earned in it does not count as a difference.
    const Wealth saved;
    _game.Reopen();
    // A business that was stopped is stopped again in the first second.
    _game.Wait(2);
    const Wealth loaded;
    const auto differ = [](double left, double right, double slack) {
        // With 1e9 on the left and a slack of 1 the two may lie 1,001 apart.
        return std::abs(left - right) > slack + 1e-6 * std::abs(left);
    };
    // A fiftieth of an hour is 72 seconds of income, against the two seconds waited.
    const double income = std::abs(saved.hourly) / 50;
    // The best shares pay 2 % an hour, every three hours.
    const double rent = 0.06 * saved.Priced();
    if (saved.tickets != loaded.tickets || saved.businesses != loaded.businesses ||
        differ(saved.capital, loaded.capital, 1) || differ(saved.hourly, loaded.hourly, 1) ||
        loaded.balance < saved.balance - 1 - income || loaded.balance > saved.balance + 1 + income + rent ||
        differ(saved.Goods(), loaded.Goods(), 1 + 0.02 * saved.Goods())) {
        Report("a restart changes what he owns", std::to_string(_step), saved.Text() + " -> " + loaded.Text());
    }
}

void RandomPlayer::Leave() {
    const Wealth before;
    // From a minute to a day and a half.
    const double hours = std::pow(2000, _dice.Double()) / 60;
    // Either the game is closed for that time, or the clock moves on while it stays in memory.
    if (Happens(0.3)) {
        _game.Reopen(TimeSpan::FromHours(hours));
    } else {
        _game.Play("sleep " + std::to_string(hours));
    }
    const Wealth after;
    // Costs of 300 an hour over 8 hours with a balance of 1,000,000 allow 300 * 9 + 1 + 1 = 2,702.
    // The larger costs count, since a business may begin to lose money meanwhile.
    const double costs = std::max(before.costs, after.costs) * (hours + 1) + 1 + 1e-6 * before.balance;
    if (after.tickets < before.tickets || after.businesses < before.businesses ||
        after.balance < before.balance - costs)
        Report("an absence costs", std::to_string(_step), before.Text() + " -> " + after.Text());
}

void RandomPlayer::TroubleServices() {
    // Online stands there twice, and so does the answer below, so that trouble does not last for
    // the whole game.
    _game.Play(_dice.Pick(std::vector<std::string>{"offline", "online", "online"}));
    for (const std::string service : {"adverts", "cloud", "consent", "remoteValues", "reports", "signIn", "store"})
        _game.Play(_dice.Pick(std::vector<std::string>{"answer ", "answer ", "fail ", "silence "}) + service);
}

void RandomPlayer::GrowRich() {
    // Without money in the plan he plays from what he earns himself.
    if (_plan.money <= 0) return;
    if (Economy().Balance < _plan.money) Economy().SetBalance(_plan.money);
    if (Economy().TicketsBalance < 50) Economy().SetTicketBalance(100);
    // A rich player with fewer than four businesses gets one of each kind that can be opened,
    // which leads him to their screens early.
    if (_plan.money > 1e11 && Economy().GetBusinessList().size() < 4) {
        for (const auto& [type, kind] : BusinessKind::All()) {
            if (kind.CanBeOpened()) BusinessKind::Open(type, 0, "Business");
        }
    }
    _game.Wait(1);
}

std::vector<SceneObject*> RandomPlayer::Look() {
    std::vector<SceneObject*> all;
    for (SceneObject* root : Scenes::Roots())
        Gather(*root, all);
    // What lies below another window can't be scrolled into reach.
    std::set<std::string> windows;
    // Needs the full list first: a window counts as open to him if at least one of its controls
    // can be tapped now.
    for (SceneObject* control : all) {
        if (IsInReach(*control)) windows.insert(WindowOf(*control));
    }
    std::erase_if(all, [&](SceneObject* control) {
        // Keeps also what is merely scrolled out of sight in such a window; Tap brings it into
        // view.
        return !windows.contains(WindowOf(*control)) || !(IsInReach(*control) || control->GetInParents<ScrollView>());
    });
    return all;
}

void RandomPlayer::Gather(SceneObject& object, std::vector<SceneObject*>& controls) {
    // What is hidden hides its children too, so the whole branch is left out.
    if (!object.IsShown()) return;
    const Label* label = object.Get<Label>();
    // What has room in one place may be cut in the next. What opened in this frame has no place yet.
    const auto isNew = [&] {
        const long width = std::lround(object.GetBox().Width());
        // The same text in the same width is read once. A width of 0 is not noted down, so the
        // label is read later when it has its place.
        return width > 0 && _read.insert(label->Text() + '\n' + object.Name() + std::to_string(width)).second;
    };
    // What a player has typed may look like anything.
    if (label && label->HasMarkup() && object.FindBox() && isNew()) {
        // Finds what should not be seen by a player, such as "{0" from an unfilled text,
        // "no_ads_title" from an untranslated key, an open tag, "-0.00" or "$ -5".
        static const std::regex odd(
            R"(NaN|\binf\b|∞|\{\d|<\w+[=>]|^[a-z0-9]+(_[a-z0-9]+)+$|E\+\d|e\+\d|-0[.,]00\b|\$ ?-|- \$ \d)");
        const std::string text = label->ShownText();
        if (std::regex_search(text, odd)) Report("odd text", PathOf(object), text);
        if (label->IsCut()) Report("cut text", PathOf(object), text);
    }
    if (TakesTaps(object)) controls.push_back(&object);
    for (const auto& child : object.Children())
        Gather(*child, controls);
}

double RandomPlayer::Wish(const std::string& control) const {
    // What is paid with real money arrives at any time, so he never pays.
    if (control.starts_with("TestStoreSheet") && !control.ends_with("close")) return 0;
    // Rare enough not to wipe out a long game, yet not impossible.
    if (control.starts_with("ClearProgress")) return 1e-4;
    static const std::regex rare(
        "Cheat|DevMenu|Debug|[lL]anguage|BusinessSettings|[dD]elete|[sS]ell|IAP|Purchase|[sS]hopButton|[nN]oAds|/"
        "tickets|"
        "[tT]opUp|TestBanner");
    const auto taps = _taps.find(control);
    // Interest fades with use: 1.05 for a new control, 0.55 after one tap, 0.15 after nine. A new
    // one with the liked word gets 8.4, a rare one tapped once 0.055.
    return (std::regex_search(control, rare) ? 0.1 : 1) *
           (0.05 + 1.0 / (1 + (taps == _taps.end() ? 0 : taps->second))) * (control.ends_with("/back") ? 0.3 : 1) *
           (control.find(_liked) != std::string::npos ? 8 : 1);
}

void RandomPlayer::Report(const std::string& fault, const std::string& where, const std::string& what) {
    // The same fault at the same place is reported once. The failure does not stop the test, so
    // one run can find several.
    if (!_reported.insert(fault + where).second) return;
    ADD_FAILURE() << fault << " at " << where << ": " << what << "\nstep " << _step << " of PLAYER=\"" << _plan.Text()
                  << '"';
}
