#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/motion/Tween.h"
#include "engine/ui/View.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// The colours of an element that is checked or not: of its panel, and of what stands on it. Layouts:
/// `set-checked-fill`, `set-unchecked-fill`, `set-checked-ink`, `set-unchecked-ink`.
struct CheckColours {
    ThemeColour checkedFill = "positive";
    ThemeColour uncheckedFill = "raised";
    ThemeColour checkedInk = "background";
    ThemeColour uncheckedInk = "text";

    void Bind(Binder& find);
};

/// Something that is fulfilled or not, and may be tapped. The screen decides what a tap does: it calls `SetCheck`. Of
/// its parts `checkedIcon`, `uncheckedIcon` and `text` none must be there.
class CheckGraphicView : public View {
public:
    /// A tap on its button, with the present state.
    Event<bool> OnButtonClicked;

    bool Checked() const { return _checked; }
    void SetCheck(bool needCheck);

    void SetText(std::string_view text);
    void SetLocalizationKey(std::string_view key);
    void SetLocalizationKey(std::string_view key, FormatArguments args);
    /// Empty without a text.
    std::string GetText() const;
    /// They show with the next `SetCheck`.
    void SetCheckedBackgroundColor(const ThemeColour& colour) { _colours.checkedFill = colour; }
    void SetUncheckedBackgroundColor(const ThemeColour& colour) { _colours.uncheckedFill = colour; }

    void Bind(Binder& find) override;
    void OnCreated() override;

private:
    void Raise() { OnButtonClicked.Raise(_checked); }

    CheckColours _colours;
    SceneObject* _checkedIcon = nullptr;
    SceneObject* _uncheckedIcon = nullptr;
    Localization::LocalizationText* _text = nullptr;
    bool _checked = false;
};

/// Turns from one look into the other over time, and can be tapped only while it is unchecked. Its parts `checkedText`
/// and `uncheckedText` may be missing.
class CheckAnimatedGraphicView : public View {
public:
    Event<> onButtonClicked;

    void SetCheck(bool needCheck, double duration);

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnHidden() override;

private:
    void Raise() { onButtonClicked.Raise(); }

    CheckColours _colours;
    SceneObject* _checkedText = nullptr;
    SceneObject* _uncheckedText = nullptr;
    Tween _change;
    /// How far it looks checked, 0 to 1.
    double _share = 0;
};

}  // namespace Korvane::Tessivar::Game
