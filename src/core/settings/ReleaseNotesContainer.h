#pragma once

#include <string>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

struct ReleaseNoteInfo {
    /// The app version that the note belongs to.
    std::string Version;
    /// Localisation keys of title and text.
    std::string TitleKey;
    std::string DescriptionKey;

    friend void Describe(Fields<ReleaseNoteInfo>& fields);
};

class ReleaseNotesContainer {
public:
    std::vector<ReleaseNoteInfo> releaseNotes;

    const std::vector<ReleaseNoteInfo>& GetNotes() const { return releaseNotes; }

    friend void Describe(Fields<ReleaseNotesContainer>& fields);
};

namespace Settings {
extern const ConfigFile<Game::ReleaseNotesContainer> ReleaseNotesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
