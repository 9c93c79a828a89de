/*
 * Derives what a staged business earns and shows from its stage, its capitalization and the
 * constants of its kind. The constructor repairs the stage and reckons the profit anew, and
 * `EnterStage` reckons it again for a new stage. The boost changes only the row, through `Change`,
 * and shortens a build by moving its start back.
 */
#include "business/super/SuperBusiness.h"

#include "shell/developer/CheatsConfig.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {
namespace {

const BusinessKind::Registered kinds[] = {{BusinessType::SpaceAgency, SpaceAgencyBusiness::Kind()},
                                          {BusinessType::HoldingCompany, HoldingCompanyBusiness::Kind()},
                                          {BusinessType::HotelIndustry, HotelIndustryBusiness::Kind()},
                                          {BusinessType::BlockchainPlatform, BlockchainPlatformBusiness::Kind()}};

}  // namespace

// The base is built before `_values` is bound, so its arguments look the values up by type.
SuperBusiness::SuperBusiness(BusinessType type, DataTable row, std::vector<std::string> childTables)
    : StagedBusinessOf({.type = type,
                        .taxPercent = 9,
                        .hasRegularTax = true,
                        .hasBooster = true,
                        .childTables = std::move(childTables)},
                       std::move(row), SuperBusinessValues::Of(type).ticketPlacement,
                       SuperBusinessValues::Of(type).advertPlacement),
      _values(SuperBusinessValues::Of(type)) {
    // The stage comes first, as the profit is looked up by it, and a stage outside a kind's own
    // profit list would throw.
    RepairStage();
    RepairRow().Profit = _values.ProfitAt(GetCurrentStage(), GetCapitalization());
}

void SuperBusiness::EnterStage(DataTable& row) {
    row.Profit = _values.ProfitAt(row.Stage, row.Capitalization);
    ReportStage(_values.eventName);
    AfterCommit([upgraded = _values.upgraded] { upgraded->Raise(); });
}

double SuperBusiness::GetNextStageProfit() const {
    return _values.ProfitAt(std::min(GetCurrentStage() + 1, GetMaxStage()),
                            GetCapitalization() + GetNecessaryInvestments());
}

double SuperBusiness::GetProgress() const {
    // A space agency has 7 stages, so half way through the build from stage 3 this is (2 + 0.5) /
    // 5 = 0.5. A kind needs at least two builds, or the divisor is not positive.
    return std::min(1.0, (GetCurrentStage() - 1 + Upgrade().Progress()) / (GetMaxStage() - 2));
}

std::string SuperBusiness::StageText(int stage, std::string_view part) const {
    return Localization::Localize(FormatInvariant("{0}{1}_{2}", _values.stageKey, stage, part), GetName());
}

bool SuperBusiness::CanBoost() const {
    return GetRemainingTime() > TimeSpan::Zero() && (!Row().IsBoosted || CheatsConfig::SkipAd);
}

bool SuperBusiness::BoostExpandTime() {
    return CanBoost() && Change([left = GetRemainingTime()](DataTable& row) {
               row.IsBoosted = true;
               // With 40 minutes left the start moves back by 30, which leaves 10. The 1.0
               // matters: 1 / 4 in whole numbers is 0, and the build would end at once.
               row.UpgradeStartTime = row.UpgradeStartTime - left * (1 - 1.0 / BoostFactor);
           });
}

}  // namespace Korvane::Tessivar::Game
