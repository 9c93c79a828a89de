/*
 * Declares how the release notes' config file fills the list of notes: each note is asked for a
 * version and two localisation keys, so the wording itself is not part of this data.
 */
#include "core/settings/ReleaseNotesContainer.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<ReleaseNoteInfo>& fields) {
    fields("Version", &ReleaseNoteInfo::Version).Required();
    fields("TitleKey", &ReleaseNoteInfo::TitleKey).Required().Key();
    fields("DescriptionKey", &ReleaseNoteInfo::DescriptionKey).Required().Key();
}

void Describe(Fields<ReleaseNotesContainer>& fields) {
    fields("releaseNotes", &ReleaseNotesContainer::releaseNotes).Required();
}

const ConfigFile<ReleaseNotesContainer> Settings::ReleaseNotesContainer("ReleaseNotesContainer");

}  // namespace Korvane::Tessivar::Game
