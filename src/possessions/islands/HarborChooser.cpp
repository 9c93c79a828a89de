/*
 * Shows where a yacht lies and lets the player choose another harbor. HarborRow keeps the present
 * harbor with a callback and passes both to the HarborChooser screen, which offers the public
 * harbor and the owned islands and hands the tapped one to the callback. A null harbor stands for
 * the public one in names, pictures and choices alike.
 */
#include "possessions/islands/HarborChooser.h"

#include "engine/scene/ComponentTypes.h"
#include "possessions/Items.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(HarborChooser);
REGISTER_COMPONENT(HarborRow);

namespace {

std::string NameOf(const Harbor& harbor) {
    return harbor ? harbor->GetName() : Localization::Localize("public_harbor");
}

std::string PictureOf(const Harbor& harbor) {
    return harbor ? harbor->Image1 : "harbor-public";
}

}  // namespace

void HarborChooser::Open(Harbor current, std::function<void(const Harbor&)> onChosen) {
    _current = std::move(current);
    _onChosen = std::move(onChosen);
    ScreenOpener::Of(*this).Activate(true);
    MarkChanged();
}

void HarborChooser::OpenPrepared() {
    // Choose calls the callback without testing it, so even a screen opened without a yacht needs
    // one that does nothing.
    Open(nullptr, [](const Harbor&) {});
}

void HarborChooser::Redraw() {
    Exhibits places;
    // The mark compares pointers, so the current harbor must be the very record that `Items`
    // lists; a null one marks the public harbor. The tile's action holds its own copy of the
    // pointer.
    const auto offer = [&](const Harbor& harbor) {
        places.push_back({.record = harbor.get(),
                          .name = NameOf(harbor),
                          .picture = PictureOf(harbor),
                          .isMarked = harbor == _current,
                          .open = [this, harbor] { Choose(harbor); }});
    };
    offer(nullptr);
    for (const auto& island : Items::Instance().GetIslandInfos()) {
        if (island->IsOwned) offer(island);
    }
    _harbors->Show(std::move(places));
}

void HarborChooser::Choose(const Harbor& harbor) {
    ScreenOpener::Of(*this).ActOnce([&] {
        _onChosen(harbor);
        return true;
    });
}

void HarborRow::Bind(Binder& find) {
    find("picture", _picture);
    find("name", _name);
    Get<Button>()->Clicked().Subscribe(this, &HarborRow::OpenChooser);
}

// Only this method changes what the row shows. A choice does not alter the row by itself, so its
// owner has to call Show again with the new harbor.
void HarborRow::Show(Harbor harbor, std::function<void(const Harbor&)> onChosen) {
    _harbor = std::move(harbor);
    _onChosen = std::move(onChosen);
    _picture->SetPicture(PictureOf(_harbor));
    _name->SetText(NameOf(_harbor));
}

void HarborRow::OpenChooser() {
    ScreenOf<HarborChooser>().Open(_harbor, _onChosen);
}

}  // namespace Korvane::Tessivar::Game
