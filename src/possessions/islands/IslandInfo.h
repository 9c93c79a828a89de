#pragma once

#include <string>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// An island, owned or for sale: a private harbor for any number of yachts.
class IslandInfo {
public:
    static constexpr int CommissionPercent = 8;

    int Id = 0;
    /// Localisation keys of name and description.
    std::string NameID;
    std::string DescID;
    /// The English name also joins a saved island to its catalogue entry.
    std::string NameEn;
    std::string NameRU;
    std::string DescEn;
    std::string DescRu;
    double Price = 0;
    /// Picture names: the first for lists and harbor, the second for the second page of the details.
    std::string Image1;
    std::string Image2;
    bool IsOwned = false;
    /// Offered for purchase on the island screen.
    bool CanBeBought = true;

    /// Name and description in the player's language.
    std::string GetName() const;
    std::string GetDescription() const;
    double SellPrice() const { return Price * (100 - CommissionPercent) / 100; }

    friend void Describe(Fields<IslandInfo>& fields);
};

using IslandValuesContainer = Catalogue<IslandInfo>;

namespace Settings {
extern const ConfigFile<IslandValuesContainer> islandsContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
