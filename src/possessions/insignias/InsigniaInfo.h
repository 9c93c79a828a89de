#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// An honour that the player earns by reaching a milestone and may show in one of three slots of the profile.
class InsigniaInfo {
public:
    int Id = 0;
    /// Which earning rule applies, 0 to 4.
    int Code = 0;
    /// Shown as it stands; also finds the catalogue entry and its picture.
    std::string Name;
    /// Localisation key of the condition text.
    std::string ConditionsID;
    /// In the catalogue ";" parts the lines.
    std::string ConditionsRu;
    std::string ConditionsEn;
    /// Picture name, empty for none.
    std::string Image;
    bool IsOwned = false;
    /// Profile slot 0 to 2, -1 when not placed.
    int Slot = -1;
    /// A tap on the insignia's cell calls it.
    std::function<void(const std::shared_ptr<InsigniaInfo>&)> OnOpenInfoClicked;

    /// The condition text in the player's language.
    std::string GetConditions() const;

    friend void Describe(Fields<InsigniaInfo>& fields);
};

using InsigniaValuesContainer = Catalogue<InsigniaInfo>;

namespace Settings {
extern const ConfigFile<InsigniaValuesContainer> insigniaContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
