/*
 * Gathers the release notes a player has not seen and shows them as one text. TryOpen decides
 * whether to open and fills _historyNotes; Open shows the object and Setup fills in the labels.
 * UpdateDescription builds the text from the stored keys, so it can run again on its own when the
 * language changes.
 */
#include "shell/windows/ReleaseNotePopupView.h"

#include <algorithm>

#include "core/settings/ReleaseNotesContainer.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Box.h"
#include "save/GameData.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::LocalizationManager;
using Localization::Localize;

namespace {

/// Longer notes scroll.
constexpr float MostHeight = 1000;

}  // namespace

REGISTER_COMPONENT(ReleaseNotePopupView);

void ReleaseNotePopupView::Bind(Binder& find) {
    find("version", _updateVersionText);
    find("title", _title);
    find("description", _description);
    find("notes", _notes);
}

const std::vector<ReleaseNoteInfo>& ReleaseNotePopupView::ReleaseNotes() {
    return Settings::ReleaseNotesContainer->GetNotes();
}

bool ReleaseNotePopupView::IsNewPlayer() {
    return Preferences::GetString("first_login_version") == Device::Version();
}

// Walks the notes from the front and stops at the first one seen. If 1.3 and 1.2 are unseen and
// 1.1 is seen, the keys of 1.3 and 1.2 are kept. When the given note was already shown, none are
// kept and nothing opens.
bool ReleaseNotePopupView::TryOpen(const ReleaseNoteInfo& releaseInfo) {
    _releaseInfo = releaseInfo;
    const bool wasShown = GameData::GetReleaseNoteWasShown(releaseInfo.Version);
    _historyNotes.clear();
    for (const ReleaseNoteInfo& note : ReleaseNotes()) {
        if (wasShown || GameData::GetReleaseNoteWasShown(note.Version)) break;
        _historyNotes.push_back(note.DescriptionKey);
    }
    const bool opens = !wasShown && !IsNewPlayer();
    if (opens) Open();
    // Set after the loop, which would otherwise stop at this very note. It is also set when
    // nothing opens, so a new player does not get this note later.
    GameData::SetReleaseNoteWasShown(releaseInfo.Version, true);
    return opens;
}

void ReleaseNotePopupView::Open() {
    Object().SetActive(true);
    Setup();
}

void ReleaseNotePopupView::Follow() {
    WhileShown(LocalizationManager::LanguageChanged(), &ReleaseNotePopupView::UpdateDescription);
}

void ReleaseNotePopupView::Setup() {
    _updateVersionText->SetTranslationKey("update_version", {_releaseInfo.Version});
    _title->SetTranslationKey(_releaseInfo.TitleKey);
    UpdateDescription();
}

void ReleaseNotePopupView::UpdateDescription() {
    std::string text;
    // Joins the translated texts with a line break between them and none before the first.
    for (const std::string& key : _historyNotes)
        text += (text.empty() ? "" : "\n") + Localize(key);
    _description->SetTranslationKey("");
    _description->Text()->SetText(text);
    // The height depends on the width at which the text wraps, so the layout is brought up to date
    // first. A text of 300 gives a height of 300, one of 1400 is held at 1000.
    _notes->GetBox().RebuildNow();
    _notes->GetBox().SetHeight(std::min(MostHeight, _description->GetBox().MeasureHeight(_notes->GetBox().Width())));
}

// Needs at least one note. It bypasses TryOpen, so no note is marked as shown in the save.
void ReleaseNotePopupView::OpenPrepared() {
    _releaseInfo = ReleaseNotes().front();
    _historyNotes = {_releaseInfo.DescriptionKey};
    Open();
}

}  // namespace Korvane::Tessivar::Game
