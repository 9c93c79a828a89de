/*
 * Paints an element in a checked or an unchecked look, at once or as a gradual change. Both views
 * read their colours and parts in `Bind` and then set the unchecked look, so the parts must be
 * found before `SetCheck` runs. A tap on the element's button is only passed on as an event; the
 * look changes when `SetCheck` is called. `Paint` does the colouring for both.
 */
#include "shell/widgets/CheckGraphicView.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {
namespace {

/// A button paints itself, so it must know the colours.
void Paint(const Component& element, const ThemeColour& fill, const ThemeColour& ink) {
    if (auto* button = element.Get<Button>()) {
        button->SetFill({fill, {}, {}});
        button->SetInk({ink, {}, {}});
        return;
    }
    if (auto* panel = element.Get<Panel>()) panel->SetColour(fill);
    element.GetBox().SetInk(ink);
}

template <class T>
void FindOptional(Binder& find, std::string_view id, T*& to) {
    // Leaves the pointer as it was, null in these views, when the layout lacks the part, so each
    // use of such a part must test it.
    if (find.Has(id)) find(id, to);
}

}  // namespace

REGISTER_COMPONENT(CheckGraphicView);
REGISTER_COMPONENT(CheckAnimatedGraphicView);

void CheckColours::Bind(Binder& find) {
    find.Setting("checked-fill", checkedFill);
    find.Setting("unchecked-fill", uncheckedFill);
    find.Setting("checked-ink", checkedInk);
    find.Setting("unchecked-ink", uncheckedInk);
}

// ---- CheckGraphicView

void CheckGraphicView::Bind(Binder& find) {
    _colours.Bind(find);
    FindOptional(find, "checkedIcon", _checkedIcon);
    FindOptional(find, "uncheckedIcon", _uncheckedIcon);
    FindOptional(find, "text", _text);
    SetCheck(false);
}
void CheckGraphicView::OnCreated() {
    if (auto* button = Get<Button>()) button->Clicked().Subscribe(this, &CheckGraphicView::Raise);
}

void CheckGraphicView::SetCheck(bool needCheck) {
    _checked = needCheck;
    if (_checkedIcon) _checkedIcon->SetActive(needCheck);
    if (_uncheckedIcon) _uncheckedIcon->SetActive(!needCheck);
    Paint(*this, needCheck ? _colours.checkedFill : _colours.uncheckedFill,
          needCheck ? _colours.checkedInk : _colours.uncheckedInk);
}

void CheckGraphicView::SetText(std::string_view text) {
    if (_text) _text->Text()->SetText(text);
}
void CheckGraphicView::SetLocalizationKey(std::string_view key) {
    if (_text) _text->SetTranslationKey(key);
}
void CheckGraphicView::SetLocalizationKey(std::string_view key, FormatArguments args) {
    if (_text) _text->SetTranslationKey(key, std::move(args));
}
std::string CheckGraphicView::GetText() const {
    return _text ? _text->Text()->Text() : std::string();
}

// ---- CheckAnimatedGraphicView

void CheckAnimatedGraphicView::Bind(Binder& find) {
    _colours.Bind(find);
    FindOptional(find, "checkedText", _checkedText);
    FindOptional(find, "uncheckedText", _uncheckedText);
    SetCheck(false, 0);
}
void CheckAnimatedGraphicView::OnCreated() {
    if (auto* button = Get<Button>()) button->Clicked().Subscribe(this, &CheckAnimatedGraphicView::Raise);
}
void CheckAnimatedGraphicView::OnHidden() {
    _change.Stop(true);
}

void CheckAnimatedGraphicView::SetCheck(bool needCheck, double duration) {
    // Takes effect at once and not at the end of the animation, so the button is already locked
    // while the look still turns to checked.
    if (auto* button = Get<Button>()) button->SetInteractable(!needCheck);
    const auto show = [this](double share) {
        _share = share;
        const auto mix = [&](const ThemeColour& unchecked, const ThemeColour& checked) -> ThemeColour {
            // At the ends the theme colour itself is passed on; only between them is a mix made
            // from the two colours as taken for this box.
            if (share <= 0 || share >= 1) return share <= 0 ? unchecked : checked;
            return unchecked.In(GetBox()).Mix(checked.In(GetBox()), static_cast<float>(share));
        };
        Paint(*this, mix(_colours.uncheckedFill, _colours.checkedFill),
              mix(_colours.uncheckedInk, _colours.checkedInk));
        if (_uncheckedText) _uncheckedText->GetBox().SetOpacity(static_cast<float>(1 - share));
        if (_checkedText) _checkedText->GetBox().SetOpacity(static_cast<float>(share));
    };
    // A change still running would go on painting against this one.
    _change.Stop();
    const double target = needCheck ? 1 : 0;
    if (duration <= 0 || !IsShown()) return show(target);
    // Starts from the share now shown, so turning back midway does not jump: from 0.4 to 0, half
    // the way gives 0.2. `show` is copied because the animation outlives this call.
    _change = Animate(*this, duration, [show, from = _share, target](double share) { show(Mix(from, target, share)); });
    _change.SetEase(Ease::InOutQuad);
}

}  // namespace Korvane::Tessivar::Game
