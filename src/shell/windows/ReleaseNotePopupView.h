#pragma once

#include <string>
#include <vector>

#include "core/settings/ReleaseNotesContainer.h"
#include "shell/texts/LocalizationText.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// What is new, shown once after each update to players who knew the version before.
class ReleaseNotePopupView : public View, public IPreparedScreen {
public:
    /// Opens with this note and all older ones that the player has not seen; true when it did.
    bool TryOpen(const ReleaseNoteInfo& releaseInfo);
    /// Nobody who installed this version first needs to hear what is new.
    static bool IsNewPlayer();

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    static const std::vector<ReleaseNoteInfo>& ReleaseNotes();
    void Follow() override;
    void Open();
    void Setup();
    void UpdateDescription();

    Localization::LocalizationText* _updateVersionText = nullptr;
    Localization::LocalizationText* _title = nullptr;
    Localization::LocalizationText* _description = nullptr;
    SceneObject* _notes = nullptr;
    ReleaseNoteInfo _releaseInfo;
    /// The keys of their texts, the newest first.
    std::vector<std::string> _historyNotes;
};

}  // namespace Korvane::Tessivar::Game
