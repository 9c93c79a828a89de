#pragma once

#include <string>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// An honour that the player earns by reaching a milestone and may show in one of three slots of the profile.
class InsigniaInfo {
public:
    static constexpr int SlotCount = 3;
    static constexpr int NoSlot = -1;

    int Id = 0;
    /// Which earning rule applies, 0 to 4.
    int Code = 0;
    /// Shown as it stands; also finds the catalogue entry and its picture.
    std::string Name;
    /// Localisation key of the condition text.
    std::string ConditionsID;
    /// Only kept in the save file; ";" parts the lines.
    std::string ConditionsRu;
    std::string ConditionsEn;
    /// Picture name, empty for none.
    std::string Image;
    bool IsOwned = false;
    /// Profile slot 0 to 2.
    int Slot = NoSlot;

    /// The condition text in the player's language.
    std::string GetConditions() const;
    /// Whether its condition holds now.
    bool IsAvailableToReceive() const;
    /// The greatest ones keep their condition a secret until the player is on the way to it.
    bool IsAvailableToShowCondition() const;
    /// Earned, and not received yet.
    bool IsWaiting() const { return !IsOwned && IsAvailableToReceive(); }

    friend void Describe(Fields<InsigniaInfo>& fields);
};

using InsigniaValuesContainer = Catalogue<InsigniaInfo>;

namespace Settings {
extern const ConfigFile<InsigniaValuesContainer> insigniaContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
