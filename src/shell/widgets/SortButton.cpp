#include "shell/widgets/SortButton.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SortButton);
REGISTER_COMPONENT(SelectWellsButton);
REGISTER_COMPONENT(ToggleButtonGroup);

void SortButton::OnCreated() {
    Get<Toggle>()->Clicked().Subscribe(this, &SortButton::Raise);
}

void ToggleButtonGroup::OnCreated() {
    for (int i = 0; i < static_cast<int>(Buttons().size()); ++i)
        Buttons()[static_cast<std::size_t>(i)]->Clicked().Subscribe(this, [this, i] { UpdateButtonStates(i); });
}

void ToggleButtonGroup::DeselectAll() {
    ChangeSelection(_allowNoSelection ? -1 : 0);
}
void ToggleButtonGroup::ChangeSelection(int index) {
    _selectedButton = index;
    Get<ToggleGroup>()->SelectSilently(index);
}
void ToggleButtonGroup::UpdateButtonStates(int index) {
    ChangeSelection(index);
    OnSelectionChanged.Raise(index);
}
void ToggleButtonGroup::SetBackgroundColor(const ThemeColour& colour) {
    for (Toggle* button : Buttons())
        button->SetOnFill({colour, {}, {}});
}

}  // namespace Korvane::Tessivar::Game
