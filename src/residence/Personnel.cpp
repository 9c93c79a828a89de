/*
 * Runs the paid expansions of a residence's staff or security. Expand takes the payment and notes
 * the expansion in the residence's row; the wait reads it back through ExpansionPeriod and ends in
 * AddLevel, which raises the level and frees the row for the next one. The object itself keeps no
 * progress: level, spending and the running expansion are read from the saved row, through the
 * member pointers that Of picks for the type.
 */
#include "residence/Personnel.h"

#include <cmath>

#include "core/BalanceCounter.h"
#include "daily/DailyEvents.h"
#include "engine/time/Clock.h"
#include "residence/Residence.h"
#include "residence/WholeNumbers.h"

namespace Korvane::Tessivar::Game {

namespace {

constexpr const char* SkipPlacement = "RewardedResidSkipStaffSecur";

/// Where the residence's row keeps one kind of personnel.
struct Members {
    int Residence::Row::* level;
    bool Residence::Row::* isUpgrading;
    int Residence::Row::* upgradeType;
    UtcTime Residence::Row::* finishTime;
    std::int64_t Residence::Row::* spent;
};

Members Of(PersonnelType type) {
    if (type == PersonnelType::Staff) {
        return {&Residence::Row::StaffLevel, &Residence::Row::IsStaffUpgrading, &Residence::Row::StaffUpgradeType,
                &Residence::Row::StaffUpgradeFinishTime, &Residence::Row::SpentOnStaff};
    }
    return {&Residence::Row::SecurityLevel, &Residence::Row::IsSecurityUpgrading, &Residence::Row::SecurityUpgradeType,
            &Residence::Row::SecurityUpgradeFinishTime, &Residence::Row::SpentOnSecurity};
}

}  // namespace

// The callbacks hold `this`, so the object must stay at its address for as long as the wait can
// call them.
Personnel::Personnel(Residence& residence, PersonnelType type)
    : _residence(residence),
      _type(type),
      _expansion(residence.Waits(),
                 {.period = [this] { return ExpansionPeriod(); },
                  .complete = [this] { return AddLevel(); },
                  .move =
                      [this](Period to) {
                          // Only the end is saved; ExpansionPeriod combines it with the duration
                          // from the configuration.
                          return _residence.Change([&](Residence::Row& row) { row.*Of(_type).finishTime = to.end; });
                      },
                  .placement = SkipPlacement,
                  .advertPlacement = SkipPlacement}) {}

const PersonnelInfo& Personnel::Info() const {
    const ResidenceValueContainer& values = *Settings::ResidenceContainer;
    return _type == PersonnelType::Staff ? values.StaffExpansionInfo : values.SecurityExpansionInfo;
}

int Personnel::Level() const {
    return _residence.Saved().*Of(_type).level;
}

double Personnel::SpentOnUpgrades() const {
    return static_cast<double>(_residence.Saved().*Of(_type).spent);
}

const PersonnelExpansionInfo* Personnel::CurrentExpansionInfo() const {
    const Residence::Row& row = _residence.Saved();
    // The flag decides whether anything runs; the type is looked up only while it is set. The
    // result can still be null if the configuration has no expansion of the saved type.
    if (!(row.*Of(_type).isUpgrading)) return nullptr;
    return FindExpansion(ExpansionsInfo(), static_cast<ExpandType>(row.*Of(_type).upgradeType));
}

std::optional<Period> Personnel::ExpansionPeriod() const {
    const PersonnelExpansionInfo* running = CurrentExpansionInfo();
    return running ? Period::Until(true, _residence.Saved().*Of(_type).finishTime, running->Duration()) : std::nullopt;
}

int Personnel::HighestUsefulLevel() const {
    const std::vector<ImprovementInfo>& improvements = Settings::ResidenceContainer->ImprovementsInfo;
    // Needs at least one improvement in the configuration, as the maximum of an empty range is
    // undefined.
    if (_type == PersonnelType::Staff) return std::ranges::max(improvements, {}, &ImprovementInfo::StaffCost).StaffCost;
    double fullVaults = 0;
    for (const auto& resource : _residence.ResidenceVault().PreciousResources())
        fullVaults += resource->HighestPrice() * static_cast<double>(resource->Info.MaxCapacity);
    // Rounds up, because a part of a level cannot be had: vaults worth 2,500,000 when full, at
    // 1,000,000 per level, need 3 levels, while 2 would leave 500,000 unguarded.
    return ToWhole<int>(std::ceil(fullVaults / Info().ValuePerLevel));
}

bool Personnel::IsWorthwhile(const PersonnelExpansionInfo& expansion) const {
    // Levels beyond the useful ones do not count. With 3 missing, expansions of 1, 5 and 10 levels
    // are worth 1, 3 and 3, so the largest brings nothing over the middle one.
    const int missing = HighestUsefulLevel() - Level();
    return Game::IsWorthwhile(ExpansionsInfo(), expansion,
                              [missing](const auto& each) { return std::min(each.Level, missing); });
}

bool Personnel::Expand(ExpandType type) {
    const PersonnelExpansionInfo* expansion = FindExpansion(ExpansionsInfo(), type);
    // Refuses before any money is touched, also while another expansion runs, since the row has
    // room for one.
    if (!expansion || CurrentExpansionInfo() || !IsWorthwhile(*expansion)) return false;
    return BalanceCounter::Instance->Buy(expansion->Cost, [&] {
        return _residence.Change([&, mine = Of(_type)](Residence::Row& row) {
            row.*mine.isUpgrading = true;
            row.*mine.upgradeType = static_cast<int>(type);
            row.*mine.finishTime = Clock::UtcNow() + expansion->Duration();
        });
    });
}

bool Personnel::AddLevel() {
    // Must run only while an expansion is noted in the row, as the pointer is null otherwise.
    const PersonnelExpansionInfo& expansion = *CurrentExpansionInfo();
    const auto grow = [&, mine = Of(_type)](Residence::Row& row) {
        AddWithinRange(row.*mine.level, expansion.Level);
        // The cost counts as spent only now, so a running expansion is not yet part of
        // SpentOnUpgrades.
        AddWithinRange(row.*mine.spent, expansion.Cost);
        row.*mine.isUpgrading = false;
        row.*mine.upgradeType = 0;
    };
    // The event takes the type by value and so does not depend on this object when it is raised.
    return _residence.Change(grow, [type = _type] { DailyEvents::OnResidencePersonnelExpanded.Raise(type); });
}

}  // namespace Korvane::Tessivar::Game
