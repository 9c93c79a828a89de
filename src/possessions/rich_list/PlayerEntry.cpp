/*
 * Stores the player's texts, and the name of his photo file, in the preferences, and the photo
 * itself in the sprite cache. Save puts both into one transaction, and Erase removes the file once
 * its transaction is committed. Loading a photo falls back to the built-in portrait, and CutPhoto
 * prepares a picked picture for saving.
 */
#include "possessions/rich_list/PlayerEntry.h"

#include <algorithm>

#include "core/PrefsService.h"
#include "platform/base/Secrets.h"
#include "save/DatabaseService.h"
#include "shell/phone/SpriteLoader.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

namespace {

constexpr std::string_view FirstNameKey = "first_name_player";
constexpr std::string_view LastNameKey = "last_name_player";
constexpr std::string_view SpecializationKey = "specialization_player";
constexpr std::string_view PhotoNameKey = "photo_name_player";
constexpr std::string_view PhotoFilePrefix = "user_avatar";
/// Older games had one name for everybody's.
constexpr std::string_view SharedPhotoFile = "user_avatar.png";

/// Each game has a name of its own for its photo: a restored one must not find that of whoever played here before.
std::string OwnPhotoFile() {
    const std::string name = Prefs().GetStringValue(PhotoNameKey, "");
    // The shared name starts with the prefix too, so it needs its own test. A game that still has
    // it gets a new name with its next saved photo.
    if (name.starts_with(PhotoFilePrefix) && name != SharedPhotoFile) return name;
    // Eight random bytes make 16 hex digits between "user_avatar_" and ".png".
    return std::string(PhotoFilePrefix) + "_" + Platform::ToHex(Platform::SecureRandomBytes(8)) + ".png";
}

void Store(const PlayerEntry& entry) {
    Prefs().SetStringValue(FirstNameKey, entry.firstName);
    Prefs().SetStringValue(LastNameKey, entry.lastName);
    Prefs().SetStringValue(SpecializationKey, entry.specialization);
}

}  // namespace

PlayerEntry PlayerEntry::Load() {
    return {Prefs().GetStringValue(FirstNameKey, ""), Prefs().GetStringValue(LastNameKey, ""),
            Prefs().GetStringValue(SpecializationKey, "")};
}

bool PlayerEntry::Save(const Picture& newPhoto) const {
    return Database().TryRunInTransaction([&] {
        Store(*this);
        // The photo stored before keeps its file and name.
        if (!newPhoto) return true;
        const std::string file = OwnPhotoFile();
        Prefs().SetStringValue(PhotoNameKey, file);
        // A photo that cannot be stored fails the transaction, and the texts with it.
        return SpriteLoader::StoreCacheSprite(file, newPhoto);
    });
}

void PlayerEntry::Erase() {
    // Read before the name is blanked below, as the removal still needs it.
    const std::string file = Prefs().GetStringValue(PhotoNameKey, "");
    Store({});
    Prefs().SetStringValue(PhotoNameKey, "");
    if (!file.starts_with(PhotoFilePrefix)) return;
    // A deleted file cannot be rolled back, so it goes after the commit; otherwise a failed wipe
    // could leave an entry without its photo.
    Database().AfterCommit([file] { SpriteLoader::RemoveCacheSprite(file); });
}

std::string PlayerEntry::NameOr(std::string_view key, std::string_view between) const {
    if (firstName.empty()) return Localization::Localize(key);
    return lastName.empty() ? firstName : firstName + std::string(between) + lastName;
}

Picture PlayerEntry::LoadPhoto() {
    // A save from another device names a file that is not here.
    const Picture own = SpriteLoader::GetCacheSprite(Prefs().GetStringValue(PhotoNameKey, ""));
    return own ? own : Pictures::Get("player");
}

Picture PlayerEntry::CutPhoto(const Picture& picture) {
    const std::shared_ptr<const Bitmap> whole = picture.Pixels(picture.NaturalSize());
    if (!whole) return {};
    const int side = std::min(whole->Width(), whole->Height());
    // Of 800 by 600 pixels, side is 600, left 100 and top 0, which keeps columns 100 to 699.
    const int left = (whole->Width() - side) / 2;
    const int top = (whole->Height() - side) / 2;
    Bitmap square(side, side);
    for (int y = 0; y < side; ++y)
        std::copy_n(whole->Row(top + y) + left, side, square.Row(y));
    // Pictures are shrunk but not enlarged: a side of 600 becomes 480, one of 300 stays.
    return Picture::FromBitmap(side > PhotoSize ? square.Resized(PhotoSize, PhotoSize) : std::move(square));
}

}  // namespace Korvane::Tessivar::Game
