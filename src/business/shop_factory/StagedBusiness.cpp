#include "business/shop_factory/StagedBusiness.h"

#include <algorithm>
#include <stdexcept>

#include "business/framework/Booster.h"
#include "business/framework/IncomeInterval.h"
#include "business/framework/StateChange.h"
#include "business/mergers/ConditionContainer.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"

namespace Korvane::Tessivar::Game {

using Services::FirebaseService;

StagedBusiness::StagedBusiness(std::unique_ptr<StagedBusinessInfo> info, TaxMaker makeTax)
    : _info(std::move(info)), _tax(makeTax(*_info)) {
    if (_info->IsOld()) Save();
    FollowTimers();
}

std::vector<StagedBusinessInfo::Row> StagedBusiness::ReadRows(DataBase::DatabaseService& database, int rowType) {
    return database.Query<StagedBusinessInfo::Row>("SELECT * FROM SHOPS_FACTORIES_TABLE WHERE TYPE = ? ORDER BY ID",
                                                   rowType);
}

std::vector<BusinessKind::Variant> StagedBusiness::Variants(const StagedBusinessSizes& sizes) {
    std::vector<BusinessKind::Variant> variants;
    for (const auto& values : sizes)
        variants.push_back({values->BusinessLevelString, values->Picture, values->Capitalization});
    return variants;
}

double StagedBusiness::BoostedProfit() const {
    return IsBoosterActive() ? (1 + Booster::OfBusiness({}).share) * State().Profit : State().Profit;
}

double StagedBusiness::GetIncome(bool includingTax) const {
    const double income = WithCommonBoosters(BoostedProfit());
    return includingTax ? AfterTax(income) : income;
}

double StagedBusiness::AddIncome(bool includingTax) {
    const IncomeInterval interval(
        GetLateTaxPaymentTime(includingTax),
        IsBoosterActive() ? std::optional(Booster::OfBusiness(State().BoosterStartTime)) : std::nullopt);
    StateChange change(State());

    double income = State().Profit * interval.Hours();
    const double tax = Tax()->CalculateIncomeTax(income);
    const UtcTime upgraded = _info->UpgradeEndTime();
    const bool isUpgraded = IsUpdating() && upgraded <= interval.End();
    if (isUpgraded) {
        income = State().Profit * interval.HoursUntil(upgraded);
        _info->CompleteUpgrade();
        income += State().Profit * interval.HoursSince(upgraded);
    }
    if (includingTax) {
        income = AfterTax(income);
        Tax()->AddTaxAmount(tax);
    }
    State().AllTimeIncome += income;
    if (!Save()) throw std::runtime_error("its record was not written");
    BalanceCounter::Instance->AddToBalance(income);
    change.KeepWhenSaved(Database(), *this, [this, isUpgraded] {
        if (isUpgraded) AnnounceUpgrade();
        OnBusinessInfoChanged.Raise();
    });
    return income;
}

TimeSpan StagedBusiness::GetRemainingTime() const {
    return TimeFormatter::GetRemainingTime(_info->UpgradeEndTime());
}

double StagedBusiness::GetNextLevelInvestments() const {
    return (State().Capitalization + GetNecessaryInvestments()) * _info->Values().AffiliateFactor;
}

double StagedBusiness::GetExpectedGrowth() const {
    return BoostedProfit() * _info->Values().ProfitGrowFactor - BoostedProfit();
}

bool StagedBusiness::OpenNewPoints() {
    if (IsUpdating() || IsMaxStage()) return false;
    StateChange change(State());
    const double price = GetNecessaryInvestments();
    _info->StartUpgrade();
    if (!SaveWithPayment(price)) return false;
    change.Keep();
    FollowTimers();
    OnBusinessInfoChanged.Raise();
    return true;
}

void StagedBusiness::SkipExpandTimeForTickets() {
    BalanceCounter::Instance->UseTickets(SkipRewardedTicketPrice, SkipPlacement(),
                                         [this] { return UpdateBusinessLevel(); });
}

bool StagedBusiness::UpdateBusinessLevel() {
    if (!IsUpdating()) return false;
    StateChange change(State());
    _info->CompleteUpgrade();
    if (!Save()) return false;
    change.KeepWhenSaved(Database(), *this, [this] {
        AnnounceUpgrade();
        OnBusinessInfoChanged.Raise();
    });
    return true;
}

void StagedBusiness::AnnounceUpgrade() {
    FollowTimers();
    const auto send = [this](std::string_view event) {
        FirebaseService::SendSimpleMessageToAll(FormatInvariant("{0}_{1}_stage_reached", EventName(), event));
        FirebaseService::SendSimpleMessageToAll(
            FormatInvariant("{0}{1}_{2}_stage_reached", EventName(), EventSize(), event));
    };
    send("new");
    if (IsMaxStage()) send("max");
    BalanceCounter::Instance->OnBusinessUpgraded.Raise();
    // TODO(daily): tell the daily tasks that a business of this kind was upgraded.
}

bool StagedBusiness::SetIsBoosterActive(bool isActive) {
    if (IsBoosterActive() == isActive) return false;
    StateChange change(State());
    State().IsBoosterActive = isActive;
    if (isActive) State().BoosterStartTime = Clock::UtcNow();
    if (!Save()) return false;
    change.KeepWhenSaved(Database(), *this, [this] {
        FollowTimers();
        OnBusinessInfoChanged.Raise();
    });
    return true;
}

void StagedBusiness::FollowTimers() {
    auto& tick = BalanceCounter::Instance->OnGlobalTick;
    tick.Unsubscribe(this, &StagedBusiness::CheckTimers);
    if (IsUpdating() || IsBoosterActive()) tick.Subscribe(this, &StagedBusiness::CheckTimers);
}

void StagedBusiness::CheckTimers() {
    if (IsUpdating() && GetRemainingTime() <= TimeSpan::Zero()) UpdateBusinessLevel();
    if (IsBoosterActive() && GetBoosterRemainingTime() <= TimeSpan::Zero()) SetIsBoosterActive(false);
    // The screens show the time that is left.
    OnBusinessInfoChanged.Raise();
}

double StagedBusiness::ValueFor(const ConditionContainer& requirement, std::string_view error) const {
    switch (requirement.RequirementType()) {
        case MergeConditionType::BusinessStage:
            return GetCurrentStage();
        case MergeConditionType::MinimumProfit:
            return BoostedProfit();
        case MergeConditionType::BusinessSize:
            return static_cast<double>(_info->Size());
        default:
            throw std::out_of_range(FormatInvariant(error, NameOf(requirement.RequirementType())));
    }
}

bool StagedBusiness::CheckForComplianceBusinessRequirements(const Requirements& requirements) const {
    return std::all_of(requirements.begin(), requirements.end(), [this](const auto& requirement) {
        const double value = ValueFor(*requirement, "Can not check business by requirement {0}");
        const double expected = requirement->GetExpectedValue();
        return requirement->RequirementType() == MergeConditionType::BusinessSize ? value == expected
                                                                                  : value >= expected;
    });
}

ConditionProgress StagedBusiness::GetConditionProgress(const Requirements& requirements) const {
    // The last stage or profit required is what the player sees.
    double value = 0;
    double expected = 0;
    bool isMoney = false;
    for (const auto& requirement : requirements) {
        const double own = ValueFor(*requirement, "Can not progress by requirement {0}");
        if (requirement->RequirementType() != MergeConditionType::BusinessSize) {
            value = own;
            expected = requirement->GetExpectedValue();
            isMoney = isMoney || requirement->RequirementTypeIsMoney();
        } else if (own != requirement->GetExpectedValue()) {
            return {0, expected, false};
        }
    }
    return {expected > 0 ? value / expected : 1, expected, isMoney};
}

std::set<BusinessIndicationType> StagedBusiness::GetActualIndications() const {
    return {BusinessIndicationType::Stage, BusinessIndicationType::RemainingTime};
}

bool StagedBusiness::ShouldDisplayIndicator(BusinessIndicationType type, std::string& key,
                                            FormatArguments& args) const {
    if (type == BusinessIndicationType::Stage) {
        key = "out_of_template";
        args = {GetCurrentStage(), GetMaxStage()};
        return true;
    }
    if (type != BusinessIndicationType::RemainingTime || !IsUpdating()) return false;
    const TimeSpan left = GetRemainingTime();
    key = "hours_minutes";
    args = {static_cast<int>(left.TotalHours()), left.Minutes()};
    return true;
}

NotifyInfo StagedBusiness::GetNotifyInfo() const {
    const bool canGrow = !IsUpdating() && !IsMaxStage();
    if (!canGrow || BalanceCounter::Instance->Balance < GetNecessaryInvestments()) return {};
    return {true, 1, false};
}

}  // namespace Korvane::Tessivar::Game
