#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "core/config/Catalogue.h"
#include "markets/StockParams.h"

namespace Korvane::Tessivar::Game {

enum class ResourceType { Gold = 0, Silver = 1, Diamonds = 2 };
inline auto EnumNames(ResourceType) {
    using enum ResourceType;
    return std::array{std::pair{Gold, "Gold"}, std::pair{Silver, "Silver"}, std::pair{Diamonds, "Diamonds"}};
}

/// The size of an expansion. Rows hold 0 while none runs.
enum class ExpandType { Small = 1, Medium = 2, Large = 3 };
inline auto EnumNames(ExpandType) {
    using enum ExpandType;
    return std::array{std::pair{Small, "Small"}, std::pair{Medium, "Medium"}, std::pair{Large, "Large"}};
}

/// A mansion. Saves name it by its position in the catalogue.
struct ResidenceInfo {
    std::string NameCode;
    std::string ProfilePictureName;
    double Cost = 0;
    /// It offers that many improvements, from the first on.
    int MaxImprovementsQuantity = 0;
};

/// Something that is paid for and comes after its time.
struct ExpansionTerms {
    ExpandType Type = ExpandType::Small;
    double Cost = 0;
    /// Minutes.
    int Time = 0;

    TimeSpan Duration() const { return TimeSpan::FromMinutes(Time); }
};

/// The expansion of that size, as a row or the player names it; null when there is none.
template <class Terms>
const Terms* FindExpansion(const std::vector<Terms>& expansions, ExpandType type) {
    const auto found = std::ranges::find(expansions, type, &ExpansionTerms::Type);
    return found == expansions.end() ? nullptr : &*found;
}

/// It adds more than a smaller size, which costs less. `added` tells what a size brings.
template <class Terms>
bool IsWorthwhile(const std::vector<Terms>& expansions, const Terms& expansion, const auto& added) {
    return added(expansion) > 0 && std::ranges::none_of(expansions, [&](const Terms& each) {
               return each.Type < expansion.Type && added(each) >= added(expansion);
           });
}

struct PersonnelExpansionInfo : ExpansionTerms {
    /// A localisation key.
    std::string Name;
    std::string ImageName;
    /// The levels that it adds.
    int Level = 0;
};

struct PersonnelInfo {
    int StartLevel = 0;
    /// Of the security: what the vault may be worth for each level.
    double ValuePerLevel = 0;
    std::vector<PersonnelExpansionInfo> ExpansionInfo;
};

struct ImprovementInfo {
    std::string NameCode;
    std::string ImageName;
    double Cost = 0;
    /// The staff level that it needs.
    int StaffCost = 0;
};

struct VaultExpandInfo : ExpansionTerms {
    /// The units of capacity that it adds.
    std::int64_t Amount = 0;
};

struct ResourceInfo {
    ResourceType Type = ResourceType::Gold;
    /// Of one unit; the market moves around it.
    double Price = 0;
    std::string ImageName;
    std::int64_t StartCapacity = 0;
    std::int64_t MaxCapacity = 0;
    std::vector<VaultExpandInfo> ExpandInfo;

    /// What one tile of the vault's shelf stands for.
    std::int64_t UnitsPerBlock() const { return Type == ResourceType::Diamonds ? 2'000'000 : 500'000; }
};

struct RewardInfo {
    std::string NameCode;
    std::string DescriptionCode;
    /// One or two.
    std::vector<std::string> ImageNames;
};

/// The catalogue of the residence. Resources stand in the order of `ResourceType`, expansions from small to large,
/// rewards in the order of `ResidenceRewards`.
struct ResidenceValueContainer {
    /// The shelf of a vault has room for that many tiles.
    static constexpr int MostBlocks = 20;

    std::vector<ResidenceInfo> ResidencesInfo;
    PersonnelInfo StaffExpansionInfo;
    PersonnelInfo SecurityExpansionInfo;
    std::vector<ImprovementInfo> ImprovementsInfo;
    std::vector<ResourceInfo> ResourcesInfo;
    std::vector<RewardInfo> RewardsInfo;
    StockParams ResidenceResourceParams;
};

/// Where a record of the catalogue stands in its list; -1 for one from elsewhere.
template <class Record>
int PositionIn(const std::vector<Record>& records, const Record& record) {
    const auto found = std::ranges::find_if(records, [&](const Record& each) { return &each == &record; });
    return found == records.end() ? -1 : static_cast<int>(found - records.begin());
}

namespace Settings {
extern const ConfigFile<ResidenceValueContainer> ResidenceContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
