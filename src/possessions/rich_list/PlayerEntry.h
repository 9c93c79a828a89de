#pragma once

#include <string>
#include <string_view>

#include "engine/base/Names.h"
#include "engine/drawing/Picture.h"

namespace Korvane::Tessivar::Game {

/// What the player has told the rich list about himself. The texts travel with the save file, the photo stays on the
/// device.
struct PlayerEntry {
    /// Pixels of each side of the photo: as large as it is ever shown.
    static constexpr int PhotoSize = 480;

    std::string firstName;
    std::string lastName;
    std::string specialization;

    static PlayerEntry Load();
    /// With a new photo, unless that is empty. False when the texts and the photo could not both be kept.
    bool Save(const Picture& newPhoto) const;
    /// Texts and photo.
    static void Erase();

    /// Without a first name, the text of the key.
    std::string NameOr(std::string_view key, std::string_view between = " ") const;

    /// The player's own, or the built-in portrait. It is read from its file.
    static Picture LoadPhoto();
    /// The square in the middle of a picture, at most `PhotoSize` wide.
    static Picture CutPhoto(const Picture& picture);

    bool operator==(const PlayerEntry&) const = default;
};

}  // namespace Korvane::Tessivar::Game
