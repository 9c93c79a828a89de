#include "business/shop_factory/StagedBusinessInfo.h"

#include <algorithm>
#include <cmath>

#include "business/framework/Booster.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;

StagedBusinessInfo::StagedBusinessInfo(std::shared_ptr<const StagedBusinessValues> values, const std::string& name)
    : _values(std::move(values)) {
    SetBusinessName(name);
    State.Capitalization = _values->Capitalization;
    State.Profit = _values->Profit;
    State.Tax.SetLastPaymentTime(OpenTime());
}

StagedBusinessInfo::StagedBusinessInfo(std::shared_ptr<const StagedBusinessValues> values, const Row& row)
    : DefaultBusinessInfo(row.OpenTime),
      _values(std::move(values)),
      _isOld(IsTimeLeft(row.TimeLeft) || IsTimeLeft(row.BoosterTimeLeft)) {
    SetId(row.Id);
    SetBusinessName(row.Title);
    State.Stage = std::clamp(row.Stage, 1, _values->MaxStage);
    State.Capitalization = row.Capitalization;
    // The designers may have changed the values since the row was written.
    State.Profit = _values->Profit * std::pow(_values->ProfitGrowFactor, State.Stage - 1);
    State.AllTimeIncome = row.AllTimeEarnings;
    State.IsUpgrading = row.IsUpdating && !IsMaxStage();
    State.UpgradeStartTime = ToStartTime(row.TimeLeft, UpgradeDuration());
    State.IsBoosterActive = row.IsBoosterActive;
    State.BoosterStartTime = ToStartTime(row.BoosterTimeLeft, Booster::OfBusiness({}).duration);
    State.Tax.SetLastPaymentTime(row.LastTaxUpdate);
    State.Tax.SetTaxAmountPaid(row.TaxPaid);
    State.Tax.SetCurrentTax(row.TaxToPay);
    State.InsuranceType = row.InsuranceType;
}

TimeSpan StagedBusinessInfo::UpgradeDuration() const {
    const auto& minutes = _values->StageUpdateMinutes;
    const auto index = static_cast<std::size_t>(State.Stage - 1);
    return index < minutes.size() ? TimeSpan::FromMinutes(minutes[index]) : TimeSpan::Zero();
}

void StagedBusinessInfo::StartUpgrade() {
    State.IsUpgrading = true;
    State.UpgradeStartTime = Clock::UtcNow();
}

void StagedBusinessInfo::CompleteUpgrade() {
    State.IsUpgrading = false;
    ++State.Stage;
    State.Capitalization += GetNecessaryInvestments();
    State.Profit *= _values->ProfitGrowFactor;
}

StagedBusinessInfo::Row StagedBusinessInfo::ToRow() const {
    Row row;
    row.Id = Id();
    row.Title = Name();
    row.Type = RowType();
    row.Stage = State.Stage;
    row.Level = static_cast<int>(Size());
    row.Profit = State.Profit;
    row.Capitalization = State.Capitalization;
    row.IsUpdating = State.IsUpgrading;
    row.TimeLeft = DataBase::LocalTicks(State.UpgradeStartTime);
    row.BoosterTimeLeft = DataBase::LocalTicks(State.BoosterStartTime);
    row.IsBoosterActive = State.IsBoosterActive;
    row.AllTimeEarnings = State.AllTimeIncome;
    row.LastTaxUpdate = State.Tax.LastPaymentTime();
    row.TaxPaid = State.Tax.TaxAmountPaid();
    row.InsuranceType = State.InsuranceType;
    row.TaxToPay = State.Tax.CurrentTax();
    row.OpenTime = OpenTime();
    return row;
}

std::optional<int> StagedBusinessInfo::AddToDB(DatabaseService& service) {
    const std::optional<int> id = service.Insert(ToRow());
    if (id) SetId(*id);
    return id;
}

bool StagedBusinessInfo::UpdateDBInfo(DatabaseService& service) {
    return service.Update(ToRow());
}

bool StagedBusinessInfo::RemoveFromDB(DatabaseService& service) {
    return service.ExecuteCommand("DELETE FROM SHOPS_FACTORIES_TABLE WHERE ID = ?", Id()) == 1;
}

}  // namespace Korvane::Tessivar::Game
