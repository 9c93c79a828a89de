/*
 * Keeps the on/off state of buttons, alone or in a group, and draws a sliding switch and a tick.
 * Taps, setters and a group's selection go through Toggle::Change, which stores the state, shows
 * it through the virtual ShowState, switches the others in the group off and then raises the
 * events, the toggle's before the group's. Toggles enter themselves into their group's list when
 * attached and leave it in their destructor. CheckMark takes no part in this and only shows what
 * it is told.
 */
#include "engine/ui/Toggle.h"

#include <algorithm>

#include "engine/ui/Attributes.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

constexpr Size SwitchSize{120, 72};
constexpr float SwitchEdge = 9;
constexpr float CheckSize = 60;
constexpr float CheckIcon = 39;

}  // namespace

Toggle::~Toggle() {
    if (_group) std::erase(_group->_toggles, this);
}

void Toggle::OnAttached() {
    Button::OnAttached();
    // Looked up only here, so the group has to exist above the toggle by now. Without one, _group
    // stays null and the toggle works alone.
    _group = Object().GetInParents<ToggleGroup>();
    if (_group) _group->_toggles.push_back(this);
}

void Toggle::SetOn(bool on) {
    Change(on, false);
}
void Toggle::SetOnSilently(bool on) {
    Change(on, true);
}

// Silently leaves out the events, but ShowState and OnSelected run all the same. Setting the state
// it already has does nothing.
void Toggle::Change(bool on, bool silently) {
    if (_isOn == on) return;
    _isOn = on;
    ShowState();
    const Ref<ToggleGroup> group = _group;
    if (group && on) group->OthersOff(*this, silently);
    if (group) group->OnSelected();
    if (silently) return;
    const Ref<Toggle> self = this;
    // Going off tells the group only if nothing is on afterwards: if a listener switches on
    // another toggle here, that one's own Change has told the group already.
    _changed.Raise(on);
    // A listener may have closed the screen.
    if (group && self && (on || group->Selected() < 0)) group->_changed.Raise(group->Selected());
}

void Toggle::Click() {
    if (!IsInteractable()) return;
    const Ref<Toggle> self = this;
    // One that is on stays on if its group may not be empty, yet Button::Click still runs.
    if (!_isOn || !_group || _group->MayBeOff()) SetOn(!_isOn);
    if (self) Button::Click();
}

void Toggle::ShowState() {
    const auto& fill = _isOn ? _onFill : _offFill;
    const auto& ink = _isOn ? _onInk : _offInk;
    if (fill) SetFill(*fill);
    if (ink) SetInk(*ink);
}

void Toggle::SetOnColours(const std::optional<StateColours>& fill, const std::optional<StateColours>& ink) {
    // Taken on the first call only: a later one may come while the on colours are applied, and
    // would keep those as the off ones.
    if (!_offFill) _offFill = GetFill();
    if (!_offInk) _offInk = GetInk();
    _onFill = fill;
    _onInk = ink;
    ShowState();
}

void Toggle::SetOnFill(const StateColours& fill) {
    SetOnColours(fill, _onInk);
}

void Toggle::Read(Attributes& from) {
    // Has to come first, because GetFill and GetInk below supply the colours for off.
    Button::Read(from);
    const auto read = [&](const std::string& name, const std::optional<StateColours>& off) {
        std::optional<StateColours> colours;
        ThemeColour colour = Colour();
        if (from.Take(name, colour)) colours = ReadStates(from, name, colour);
        // What has no colour for "not to be tapped" keeps the one it has while off.
        if (colours && off && !colours->disabled) colours->disabled = off->disabled;
        return colours;
    };
    const std::optional<StateColours> fill = read("on-fill", GetFill());
    SetOnColours(fill, read("on-ink", GetInk()));
    bool isOn = false;
    if (from.Take("on", isOn)) SetOnSilently(isOn);
}

// ---- ToggleGroup

int ToggleGroup::Selected() const {
    const auto found = std::find_if(_toggles.begin(), _toggles.end(), [](const Toggle* each) { return each->IsOn(); });
    return found == _toggles.end() ? -1 : static_cast<int>(found - _toggles.begin());
}

// -1 works even if MayBeOff is false, since only Click asks that. An index past the end does
// nothing.
void ToggleGroup::Select(int index) {
    if (index < 0) {
        const int selected = Selected();
        if (selected >= 0) _toggles[static_cast<std::size_t>(selected)]->SetOn(false);
    } else if (index < static_cast<int>(_toggles.size())) {
        _toggles[static_cast<std::size_t>(index)]->SetOn(true);
    }
}

// OnSelected runs for each toggle that changes by itself: from 0 to 2, first with none on, then
// with 2.
void ToggleGroup::SelectSilently(int index) {
    for (int i = 0; i < static_cast<int>(_toggles.size()); ++i)
        _toggles[static_cast<std::size_t>(i)]->SetOnSilently(i == index);
}

void ToggleGroup::OthersOff(const Toggle& but, bool silently) {
    // A copy, as a listener that attaches a toggle changes _toggles during the loop.
    const std::vector<Toggle*> toggles = _toggles;
    for (Toggle* each : toggles) {
        if (each == &but || !each->IsOn()) continue;
        // Set directly, not through Change, so that the group's event comes once, from the toggle
        // that went on.
        each->_isOn = false;
        each->ShowState();
        if (!silently) each->_changed.Raise(false);
    }
}

void ToggleGroup::Read(Attributes& from) {
    from.Take("may-be-off", _mayBeOff);
}

// ---- Switch

void Switch::ShowState() {
    const float target = IsOn() ? 1.0f : 0.0f;
    _sliding.Stop();
    const auto place = [this](float to) {
        _place = to;
        Repaint();
    };
    if (!IsShown()) return place(target);
    const Theme::Motion& motion = Theme::GetMotion("press");
    // Slides from where the thumb is now: switched off at 0.4, it goes from 0.4 to 0 without a
    // jump.
    _sliding = Animate(*this, motion.seconds, [place, from = _place, target](double share) {
        place(static_cast<float>(Mix(from, target, share)));
    });
    _sliding.SetEase(EaseByName(motion.ease)).SetRealTime();
}

void Switch::OnHidden() {
    Toggle::OnHidden();
    _sliding.Stop(true);
}

Box::Span Switch::ContentWidth() {
    return {SwitchSize.width, SwitchSize.width, SwitchSize.width};
}
float Switch::ContentHeight(float /*width*/) {
    return SwitchSize.height;
}

void Switch::OnDraw(Canvas& canvas, const Rect& area) {
    const Rect track = Rect::Around(area.Centre(), SwitchSize);
    const float opacity = IsInteractable() ? 1 : 0.4f;
    const Colour under = Theme::GetColour("raised").Mix(Theme::GetColour("positive"), _place * opacity);
    canvas.FillRounded(track, SwitchSize.height / 2, under);
    const float radius = SwitchSize.height / 2 - SwitchEdge;
    // The thumb's radius is 72 / 2 - 9 = 27, and its centre travels 120 - 72 = 48, from 36 to 84
    // inside the track.
    const float way = SwitchSize.width - SwitchSize.height;
    const Colour thumb = Theme::GetColour("textMuted").Mix(Theme::GetColour("background"), _place);
    canvas.FillCircle({track.x + SwitchSize.height / 2 + way * _place, track.Centre().y}, radius,
                      thumb.WithAlpha(opacity));
}

// ---- CheckMark

void CheckMark::SetChecked(bool checked) {
    if (_isChecked == checked) return;
    _isChecked = checked;
    Repaint();
}
Box::Span CheckMark::ContentWidth() {
    return {CheckSize, CheckSize, CheckSize};
}
float CheckMark::ContentHeight(float /*width*/) {
    return CheckSize;
}
void CheckMark::OnDraw(Canvas& canvas, const Rect& area) {
    const float size = std::min(area.width, area.height);
    canvas.FillCircle(area.Centre(), size / 2, _isChecked ? GetColour() : Theme::GetColour("raised"));
    PictureOptions options;
    options.tint = Theme::GetColour(_isChecked ? "background" : "textMuted");
    // The icon keeps its proportion when the box is smaller: 39 in a box of 60, 26 in one of 40.
    const float icon = size * CheckIcon / CheckSize;
    canvas.DrawPicture(_isChecked ? "icon_check" : _offIcon, Rect::Around(area.Centre(), {icon, icon}), options);
}
void CheckMark::Read(Attributes& from) {
    ReadColour(from, "colour");
    from.Take("checked", _isChecked);
    from.Take("off-icon", _offIcon);
}

}  // namespace Engine
