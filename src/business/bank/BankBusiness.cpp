/*
 * Runs a bank whose deposits and loans settle at regular paydays and whose hourly profit changes
 * with them. The constructor restores the last payday from the preferences and repairs the row
 * before anything is earned. EarnInterval then pays for a past stretch of time, payday by payday,
 * and OnTick carries on from there while the game runs. The row and a few preferences named by its
 * id hold the state together, so the time of the last payday is written to both.
 */
#include "business/bank/BankBusiness.h"

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "business/framework/BusinessConstants.h"
#include "business/mergers/ConditionContainer.h"
#include "core/PrefsService.h"
#include "daily/DailyEvents.h"
#include "engine/base/Log.h"

namespace Korvane::Tessivar::Game {
namespace {

const BusinessKind::Registered kind(
    BusinessType::Bank,
    {.name = "bank_business",
     .view = "BankBusinessView",
     .nameQuestion = "write_bank_title",
     .variants = [] { return std::vector<BusinessKind::Variant>{{.price = BusinessConstants::BankInvestments}}; },
     .create = BusinessKind::New<BankBusiness>,
     .load = BusinessKind::Rows<BankBusiness>(),
     .events = {"bank_opened"}});

// What each bank keeps among the preferences of the save.
constexpr std::string_view RunsOnNewIncome = "bank_new_income";
// Set once the compensation is claimed, and at opening for a bank that has none to claim. True
// therefore means that nothing is due, whatever the key says.
constexpr std::string_view IsCompensated = "bank_compensation_available";
// UTC ticks, written as text.
constexpr std::string_view LastPayday = "bank_last_payday";

constexpr double CompensatedHours = 48;
// In percent. A move of this size or less counts as none, so a slider that barely shifts raises no
// event.
constexpr double LeastRateChange = 0.01;

// Each upgrade takes longer than the one before, until that would be too long.
constexpr double MoreUpgradeMinutes = 15;
constexpr double LongestUpgradeMinutes = 635;
constexpr double UpgradeMinutesAfterLongest = 200;

/// Whether it moved.
bool MoveRate(double& percent, double wanted, const BankRate& rate) {
    // Limited before the comparison, so asking for more than the most when the rate is already
    // there does not count as a move.
    wanted = std::clamp(wanted, rate.least, rate.most);
    if (std::abs(percent - wanted) <= LeastRateChange) return false;
    percent = wanted;
    return true;
}

}  // namespace

// A row with id 0 is new. A saved row without the flag still has a stage from the old income rules
// and is rebuilt before Repair, which checks values against that stage. The flag is set last,
// within a Change, so a refused write leaves the bank marked as old.
BankBusiness::BankBusiness(DataTable row)
    : StagedBusinessOf({.type = BusinessType::Bank, .taxPercent = 9, .hasRegularTax = true, .hasBooster = true},
                       std::move(row), "BusBankVaultExpSkip") {
    const bool isNew = Row().Id == 0;
    const bool isOld = !isNew && !HasFlag(RunsOnNewIncome);
    RepairRow().LastIncomeTime = isNew ? Clock::UtcNow() : ReadLastPayday();
    if (isOld) RepairRow().RebuildStage();
    Repair();
    if (isOld) Change([this](DataTable&) { SetFlag(RunsOnNewIncome); });
}

BanksDataTable BankBusiness::NewRow(int /*variant*/) {
    DataTable row;
    row.Capitalization = DataTable::DefaultCapitalization;
    return row;
}

// Brings the row within its limits. The order matters: the vault limits the money, the money
// limits the loans, and the profit and interest are worked out from the results. With a vault of
// 1000, money of 1200 and loans of 1100 both become 1000.
void BankBusiness::Repair() {
    RepairStage();
    DataTable& row = RepairRow();
    // Just a vault that is too small is changed; a larger one is kept.
    if (const std::int64_t expected = DataTable::GetExpectedVaultCapacity(row.Stage); row.VaultCapacity < expected) {
        Log::Warning(FormatInvariant("Bank {0} stage {1} vault capacity {2} repaired to {3}", row.Id, row.Stage,
                                     row.VaultCapacity, expected));
        row.VaultCapacity = expected;
    }
    row.DepositPercent = std::clamp(row.DepositPercent, DataTable::DepositRate.least, DataTable::DepositRate.most);
    // Also of a bank from the time of the old formula, which allowed cheaper loans.
    row.CreditPercent = std::clamp(row.CreditPercent, DataTable::CreditRate.least, DataTable::CreditRate.most);
    row.TotalMoney = std::clamp(row.TotalMoney, 0.0, static_cast<double>(row.VaultCapacity));
    row.MoneyInCredits = std::clamp(row.MoneyInCredits, 0.0, row.TotalMoney);
    // Loans of zero are taken as not set and get their usual share of the money.
    if (row.MoneyInCredits == 0) row.MoneyInCredits = row.TotalMoney * row.MoneyInCreditsFactor();
    // A base profit may be below its target while it grows, but not at zero or above the target.
    if (row.BaseProfit <= 0 || row.BaseProfit > row.TargetBaseProfit()) row.BaseProfit = row.TargetBaseProfit();
    row.ChangeProfit();
    row.LastCreditIncome = row.CreditInterest();
    row.LastDepositPayment = row.DepositInterest();
}

// A new bank starts on the current income rules, so it needs neither a rebuild nor compensation.
// The keys contain the row's id, so the row needs its own id by now.
bool BankBusiness::OnOpening() {
    SetFlag(IsCompensated);
    SetFlag(RunsOnNewIncome);
    SaveLastPayday();
    return true;
}

double BankBusiness::GetExpectedGrowth() const {
    const double growth = Row().TargetBaseProfit() * (DataTable::BaseProfitGrowFactor - 1) * Row().ProfitMultiplier();
    return WithBoosters(growth);
}

bool BankBusiness::IsNextStageWorthIt() const {
    // The file keeps cents.
    return GetExpectedGrowth() > 0 && Row().BaseProfit > Row().TargetBaseProfit() - 0.01;
}

bool BankBusiness::SetValues(double deposits, double credits) {
    // Checked first because clamping does not stop a NaN, which would then spread through the
    // profit.
    return std::isfinite(deposits) && std::isfinite(credits) && Change([&](DataTable& row) {
               // Each event waits for the commit and is raised just for a rate that moved.
               if (MoveRate(row.DepositPercent, deposits, DataTable::DepositRate))
                   AfterCommit([] { DailyEvents::OnBankDepositPercentChanged.Raise(); });
               if (MoveRate(row.CreditPercent, credits, DataTable::CreditRate))
                   AfterCommit([] { DailyEvents::OnBankCreditPercentChanged.Raise(); });
               row.ChangeProfit();
               Report("bank_configuration_changed");
           });
}

void BankBusiness::EnterStage(DataTable& row) {
    row.VaultCapacity = DataTable::ExpandedVault(row.VaultCapacity);
    row.UpdateCost *= DataTable::AffiliateGrowFactor;
    row.UpdateTime += MoreUpgradeMinutes;
    // Starts again from the lower value rather than staying at the limit: 630 becomes 645, which
    // is over 635, so the next upgrade takes 200 and the one after it 215.
    if (row.UpdateTime > LongestUpgradeMinutes) row.UpdateTime = UpgradeMinutesAfterLongest;
    ReportStage("bank");
    AfterCommit([] { DailyEvents::OnBankUpgraded.Raise(); });
}

// Splits the interval at its paydays, because each one changes the profit. With a period of one
// hour, a last payday at 9:40 and an interval from 10:00 to 12:00, the stretches end at 10:40,
// 11:40 and 12:00.
DefaultBusiness::Earnings BankBusiness::EarnInterval(const IncomeInterval& interval) {
    double income = 0;
    UtcTime paid = interval.Start();
    // The period that was begun goes on where the paid time does.
    const UtcTime last = std::max(Row().LastIncomeTime + interval.TimeBefore(), paid - DataTable::Period);
    RepairRow().LastIncomeTime = last;
    for (UtcTime payday = last + DataTable::Period; payday <= interval.End(); payday = payday + DataTable::Period) {
        // The exchange returns the start of this stretch and moves paid on to the payday. The
        // stretch is earned at the profit from before PayDay changes it.
        income += interval.Between(std::exchange(paid, payday), payday).Earned(HourlyProfit());
        // An upgrade that ends on the payday itself comes after it.
        Waits().CompleteUntil(payday - TimeSpan(1));
        const bool isSaved = Change([payday](DataTable& row) {
            row.PayDay();
            row.LastIncomeTime = payday;
        });
        // Going on would add income from a payday that the row does not have.
        if (!isSaved) throw std::runtime_error("a payday was not written");
    }
    Waits().CompleteUntil(interval.End());
    // The rest after the last payday, or the whole interval if it held none.
    income += interval.Since(paid).Earned(HourlyProfit());
    SaveLastPayday();

    // In case the file refused it at the start: this step saves the rebuilt stage.
    if (!HasFlag(RunsOnNewIncome)) SetFlag(RunsOnNewIncome);
    AfterCommit([this] { _addedIncome = true; });
    return {.income = income, .taxed = income};
}

// Does nothing until EarnInterval has been committed, so that time which is still to be paid there
// is not settled here first. After that it writes when a payday is due or when the start of the
// period has shifted.
void BankBusiness::OnTick() {
    const UtcTime now = Clock::UtcNow();
    const UtcTime last = Period::From(true, Row().LastIncomeTime, DataTable::Period)->FollowingClock().start;
    const bool isDue = last + DataTable::Period < now;
    if (!_addedIncome || !(isDue || last != Row().LastIncomeTime)) return;
    Change([&](DataTable& row) {
        // A late tick makes one payday, and the next period counts from now.
        row.LastIncomeTime = isDue ? now : last;
        if (isDue) row.PayDay();
        SaveLastPayday();
    });
}

bool BankBusiness::IsCompensationDue() const {
    return Row().Id != 0 && !HasFlag(IsCompensated);
}

double BankBusiness::GetCompensation() const {
    // The interest of one period, loans less deposits, is turned into an hourly sum and paid for
    // 48 hours. With 30 against 10 and two periods an hour that is 40 an hour, or 1920. A bank
    // that loses money gets zero, not a charge.
    return CompensatedHours * std::max(0.0, PeriodsPerHour * (Row().CreditInterest() - Row().DepositInterest()));
}

bool BankBusiness::ClaimCompensation() {
    // The flag is set in the change that brings the money, so a second claim finds nothing due.
    return IsCompensationDue() && Receive(GetCompensation(), [this](DataTable&) { SetFlag(IsCompensated); });
}

std::optional<double> BankBusiness::ValueFor(MergeConditionType type) const {
    return type == MergeConditionType::TotalVaultValue ? std::optional(Row().TotalMoney) : std::nullopt;
}

bool BankBusiness::HasFlag(std::string_view name) const {
    return Prefs().GetBoolValue(KeyOf(name), false);
}

void BankBusiness::SetFlag(std::string_view name) {
    Prefs().SetBoolValue(KeyOf(name), true);
}

std::string BankBusiness::KeyOf(std::string_view name) const {
    // The id keeps the banks apart: bank 7 has its payday under "bank_last_payday_7".
    return FormatInvariant("{0}_{1}", name, Row().Id);
}

UtcTime BankBusiness::ReadLastPayday() const {
    const std::string text = Prefs().GetStringValue(KeyOf(LastPayday), "");
    std::int64_t ticks = 0;
    // Earlier versions did not keep it.
    if (std::from_chars(text.data(), text.data() + text.size(), ticks).ec != std::errc())
        return BalanceCounter::Instance->LastUpdateTime;
    // The same form that SaveLastPayday writes.
    return DataBase::SavedTime::Read(ticks, DataBase::TimeForm::UtcTicks);
}

void BankBusiness::SaveLastPayday() {
    const std::string key = KeyOf(LastPayday);
    const std::string text = std::to_string(DataBase::UtcTicks(Row().LastIncomeTime));
    // Compared first, so an unchanged payday causes no write.
    if (Prefs().GetStringValue(key, "") != text) Prefs().SetStringValue(key, text);
}

}  // namespace Korvane::Tessivar::Game
