#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// A filter or an on-off button: a `<toggle>` whose new state is told to the screen. Layouts: `<toggle style="pill"
/// component="SortButton">`.
class SortButton : public View {
public:
    /// After a tap, with the new state.
    Event<bool> OnButtonClicked;

    bool IsSelected() const { return Get<Toggle>()->IsOn(); }
    /// Raises nothing.
    void SelectState(bool state) { Get<Toggle>()->SetOnSilently(state); }
    void Activate() { SelectState(true); }
    void Deactivate() { SelectState(false); }
    void SetInteractable(bool value) { Get<Toggle>()->SetInteractable(value); }

    void OnCreated() override;

private:
    void Raise() { OnButtonClicked.Raise(IsSelected()); }
};

/// The same for an oil well or a card in a list; its texts differ, not what it does.
class SelectWellsButton : public SortButton {};

/// Buttons of which one is selected, such as the orders of a list. Layouts: `<toggles component="ToggleButtonGroup"
/// set-allow-no-selection="true">` around the toggles.
class ToggleButtonGroup : public View {
public:
    /// After a tap on a button, also on the selected one, with its index.
    Event<int> OnSelectionChanged;

    /// The index of the button chosen last; -1 for none.
    int CurrentSelection() const { return _selectedButton; }
    const std::vector<Toggle*>& Buttons() const { return Get<ToggleGroup>()->Toggles(); }
    /// As each time it appears: nothing selected or, where that may not be, the first button.
    void DeselectAll();
    /// Raises nothing.
    void ChangeSelection(int index);
    /// Nothing selected; `CurrentSelection` stays.
    void ResetSelection() { Get<ToggleGroup>()->SelectSilently(-1); }
    /// Of the selected button.
    void SetBackgroundColor(const ThemeColour& colour);

    void Bind(Binder& find) override { find.Setting("allow-no-selection", _allowNoSelection); }
    void OnCreated() override;
    void OnShown() override { DeselectAll(); }

private:
    void UpdateButtonStates(int index);

    int _selectedButton = -1;
    bool _allowNoSelection = false;
};

}  // namespace Korvane::Tessivar::Game
