#pragma once

#include <array>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// Chooses how much money and how many tickets a bundle holds.
enum class BundleType { small = 0, medium = 1 };

constexpr auto EnumNames(BundleType) {
    return std::array{std::pair{BundleType::small, "small"}, std::pair{BundleType::medium, "medium"}};
}

/// A store bundle and the possessions that it grants.
class BundleValueInfo {
public:
    /// Bundle number, 1 to 6.
    int Id = 0;
    /// Localisation key of the name.
    std::string NameId;
    BundleType type = BundleType::small;
    /// Picture names of the granted possessions; islands by the key of their name.
    std::vector<std::string> carIDs;
    std::vector<std::string> aircraftIDs;
    std::vector<std::string> yachtIDs;
    std::vector<std::string> realEstateIDs;
    std::vector<std::string> islandIDs;

    friend void Describe(Fields<BundleValueInfo>& fields);
};

/// Bundle n stands at position n - 1.
class BundleValuesContainer {
public:
    std::vector<std::shared_ptr<BundleValueInfo>> Items;

    /// The list itself.
    const std::vector<std::shared_ptr<BundleValueInfo>>& GetItemsList() const { return Items; }

    friend void Describe(Fields<BundleValuesContainer>& fields);
};

namespace Settings {
extern const ConfigFile<Game::BundleValuesContainer> BundleValuesContainer;
}  // namespace Settings

/// The bundle of that number. Throws when there is none.
const BundleValueInfo& BundleInfo(int id);

}  // namespace Korvane::Tessivar::Game
