/*
 * Lets the player edit his texts and photo. The form is filled from the stored entry when shown,
 * and each redraw compares it with that entry to decide whether it can be saved. A picked photo
 * waits in _newPhoto until the save, which then raises OnInfoChanged for the rich list to rebuild
 * itself.
 */
#include "possessions/rich_list/EditPlayerScreen.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/text/Utf8.h"
#include "shell/phone/PhotoPicker.h"
#include "shell/windows/ErrorWindowHandler.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(EditPlayerScreen);

void EditPlayerScreen::Bind(Binder& find) {
    find("firstName", _firstName);
    find("lastName", _lastName);
    find("specialization", _specialization);
    find("photo", _photo);
    find("needsName", _needsName);
    find("save", _saveButton);
    find.OnClick("editPhoto", this, &EditPlayerScreen::EditPhoto);
    _saveButton->Clicked().Subscribe(this, &EditPlayerScreen::SavePlayer);
}

void EditPlayerScreen::Follow() {
    RedrawOn(_firstName->Changed(), _lastName->Changed(), _specialization->Changed());
}

void EditPlayerScreen::OnShown() {
    const PlayerEntry stored = PlayerEntry::Load();
    _firstName->SetTextSilently(stored.firstName);
    _lastName->SetTextSilently(stored.lastName);
    _specialization->SetTextSilently(stored.specialization);
    _photo->SetPicture(PlayerEntry::LoadPhoto());
    // A photo picked earlier but not saved would otherwise count as a change and go out with the
    // next save.
    _newPhoto = {};
}

void EditPlayerScreen::Redraw() {
    const PlayerEntry typed = Typed();
    // Typed texts are trimmed first, so "Ann " against a stored "Ann" is no change.
    const bool isChanged = _newPhoto || typed != PlayerEntry::Load();
    _saveButton->SetInteractable(isChanged && !typed.firstName.empty());
    _needsName->SetActive(isChanged && typed.firstName.empty());
}

PlayerEntry EditPlayerScreen::Typed() const {
    return {Utf8::Trim(_firstName->Text()), Utf8::Trim(_lastName->Text()), Utf8::Trim(_specialization->Text())};
}

void EditPlayerScreen::EditPhoto() {
    PhotoPicker::Pick([editor = Ref<EditPlayerScreen>(this)](const Picture& picture) {
        // The answer may come after the screen has gone, hence the test of the reference.
        if (editor) editor->SetNewPhoto(picture);
    });
}

void EditPlayerScreen::SetNewPhoto(const Picture& picture) {
    const Picture photo = PlayerEntry::CutPhoto(picture);
    if (!photo) return;
    _newPhoto = photo;
    _photo->SetPicture(photo);
    // Follow watches the text fields but not the photo, so the redraw is asked for here.
    MarkChanged();
}

void EditPlayerScreen::SavePlayer() {
    ScreenOpener::Of(*this).ActOnce([this] {
        if (!Typed().Save(_newPhoto)) {
            ScreenOf<ErrorWindowHandler>().ShowError("entry_not_saved", "clear_progress_failed_desc");
            return false;
        }
        OnInfoChanged.Raise();
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
