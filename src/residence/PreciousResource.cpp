/*
 * Keeps one resource of the residence's vault: its trade, its capacity and its ladder of tasks.
 * Purchases are bounded by free capacity, by security and by the current stage, and a finished
 * task leads to the next stage. Amount, capacity and whatever is running live in one row, which
 * Change writes only for an owned residence. The two waits read their periods from that row and
 * end in AddVaultCapacity and CompleteTask. The stage number is also kept in the preferences, from
 * where NewRow takes it up again.
 */
#include "residence/PreciousResource.h"

#include <cmath>

#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/config/EnumNames.h"
#include "daily/DailyEvents.h"
#include "engine/time/Clock.h"
#include "residence/Residence.h"
#include "residence/WholeNumbers.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

namespace {

using Row = PreciousResource::Row;

// What a row keeps of its current task. A task of another kind than `Typical` waits at the code at which that is done.
constexpr int PayTaskWaits = 0;
constexpr int PayTaskRuns = 1;
constexpr int PayTaskDone = 2;
// The same 2 means done for a pay task, so a code can be read only together with the kind of the
// task.
constexpr int OtherTaskWaits = 2;
constexpr int OtherTaskDone = 3;

std::shared_ptr<const StockParams> MarketParams() {
    // Points at a member but shares ownership of the whole container, which therefore lives as
    // long as the price walk holds the parameters.
    return {Settings::ResidenceContainer.Shared(), &Settings::ResidenceContainer->ResidenceResourceParams};
}

/// How far the price strays from the declared one.
double BandShare(ResourceType type) {
    // Indexed by the value of the type without a bounds check, so the order must follow the enum
    // and a new type needs a share here.
    constexpr std::array Shares{0.10, 0.15, 0.095};
    return Shares[static_cast<std::size_t>(type)];
}

// The index after the last stage falls back to the last one, so the ladder stays at its end.
int WithinLadder(int index) {
    return std::clamp(index, 0, static_cast<int>(std::tuple_size_v<BuyTasks>) - 1);
}

bool IsPayTask(ResourceType type, int index) {
    return BuyTasksOf(type)[static_cast<std::size_t>(index)].Task->Type() == ResourceTaskType::Typical;
}

void BeginTask(Row& row, ResourceType type, int index) {
    row.CurrentTask = WithinLadder(index);
    row.TaskCompletionStage = IsPayTask(type, row.CurrentTask) ? PayTaskWaits : OtherTaskWaits;
    row.TaskFinishTime = {};
}

// Fits a saved row to the catalogue as it is now.
Row WithinCatalogue(Row row, const ResourceInfo& info) {
    row.Capacity = std::clamp(row.Capacity, info.StartCapacity, info.MaxCapacity);
    // Comes after the capacity because it uses the corrected one: with a capacity of 50, an amount
    // of 60 and a start capacity of 100, the capacity becomes 100 and all 60 units stay, where the
    // reverse order would cut them to 50.
    row.Amount = std::clamp<std::int64_t>(row.Amount, 0, row.Capacity);
    row.MoneySpentOnIt = std::max(row.MoneySpentOnIt, 0.0);
    row.CurrentTask = WithinLadder(row.CurrentTask);
    // CompleteTask moves straight on and stores no done code, but a row that holds one would
    // otherwise stay stuck at a finished task.
    if (row.TaskCompletionStage == (IsPayTask(info.Type, row.CurrentTask) ? PayTaskDone : OtherTaskDone))
        BeginTask(row, info.Type, row.CurrentTask + 1);
    return row;
}

}  // namespace

// The key names the type and not the residence, so progress on the ladder carries over to a new
// row.
std::string PreciousResource::TaskNumberKey(ResourceType type) {
    return "resource_task_number" + NameOf(type);
}

Row PreciousResource::NewRow(const ResourceInfo& info) {
    Row row;
    row.Capacity = info.StartCapacity;
    BeginTask(row, info.Type, Prefs().GetIntValue(TaskNumberKey(info.Type), 0));
    return row;
}

// The base class reads LastPrices before the row is moved into its member; the body below must
// therefore read from the member and not from the parameter.
PreciousResource::PreciousResource(Residence& residence, const ResourceInfo& info, Row row)
    : PriceWalk(MarketParams(), info.Price, BandShare(info.Type), row.LastPrices),
      Info(info),
      _residence(residence),
      _row(WithinCatalogue(std::move(row), info)),
      _expansion(residence.Waits(),
                 {.period = [this] { return ExpansionPeriod(); },
                  .complete = [this] { return AddVaultCapacity(); },
                  .move = [this](Period to) { return Change([to](Row& own) { own.UpgradeFinishTime = to.end; }); },
                  .placement = "ResidVaultExpSkip"}),
      _taskWait(residence.Waits(),
                {.period = [this] { return TaskPeriod(); },
                 .complete = [this] { return CompleteTask(); },
                 .move = [this](Period to) { return Change([to](Row& own) { own.TaskFinishTime = to.end; }); },
                 .placement = "ResidResJobSkip"}) {
    LastDiff = _row->LastDiff;
    LastDiffPercent = _row->LastDiffPercent;
    LastUpdateTime = _row->LastUpdateTime;
}

// Trade.

std::int64_t PreciousResource::SecurityLimit() const {
    // An amount of money, not of units. It turns negative when rising prices lift the vault's cost
    // above what security covers.
    return ToWhole<std::int64_t>(_residence.ResidenceSecurity().Limit() - _residence.ResidenceVault().Cost());
}

std::int64_t PreciousResource::StageLimit() const {
    const double allowed = CurrentStage().Percent / 100 * static_cast<double>(Info.MaxCapacity);
    // Rounds to the nearest unit, since 29 percent of 100 comes out as 28.999999999999996 and
    // cutting that off would lose a unit.
    return ToWhole<std::int64_t>(std::nearbyint(allowed));
}

std::int64_t PreciousResource::AvailableToBuy() const {
    // Written as a negation so that a price that is not a number is caught along with zero, ahead
    // of the division.
    if (!(CurrentPrice > 0)) return 0;
    const auto guarded = ToWhole<std::int64_t>(static_cast<double>(SecurityLimit()) / CurrentPrice);
    // The tightest bound wins: with 40 units of free capacity, 800,000 left under security at a
    // price of 25,000 (32 units) and 50 units of stage room, 32 can be bought.
    return std::min({Capacity() - Amount(), guarded, StageRoom()});
}

std::int64_t PreciousResource::MostToBuy() const {
    const std::int64_t units = std::min(AvailableToBuy(), ToWhole<std::int64_t>(Economy().Balance / CurrentPrice));
    // The division may have rounded up to a quantity that costs a hair too much.
    return units > 0 && PriceOf(units) > Economy().Balance ? units - 1 : units;
}

bool PreciousResource::IsHeldBackBySecurity() const {
    // Takes the larger of the two rooms, but no more than the balance pays for: with room worth
    // 900,000, a balance of 700,000 and a security limit of 800,000, it is the money that holds
    // the player back.
    const double wanted = std::min(PriceOf(std::max(Capacity() - Amount(), StageRoom())), Economy().Balance);
    return wanted > static_cast<double>(SecurityLimit());
}

bool PreciousResource::Buy(std::int64_t units) {
    const double price = PriceOf(units);
    const auto add = [&](Row& row) {
        row.Amount += units;
        row.MoneySpentOnIt += price;
    };
    // The quantity is checked before the payment starts. A negative AvailableToBuy fails here too,
    // because units must be at least 1.
    return units >= 1 && units <= AvailableToBuy() && Economy().Buy(price, [&] {
        return Change(add, [type = Type(), units] { DailyEvents::OnResidenceResourceBought.Raise(type, units); });
    });
}

bool PreciousResource::Sell(std::int64_t units) {
    if (units < 1 || units > Amount()) return false;
    const double proceeds = PriceOf(units);
    // Sets the proceeds against the sold share of the cost: of 10 units that cost 1,000, selling 4
    // at 120 brings 480 against 400, a profit of 80. The check above keeps Amount from being zero
    // here.
    const double profit = proceeds - MoneySpentOnIt() * static_cast<double>(units) / static_cast<double>(Amount());
    return Economy().Receive(proceeds, [&] {
        Economy().AddJewelryTradingIncome(profit);
        return Change([&](Row& row) {
            row.Amount -= units;
            row.MoneySpentOnIt = PriceOf(row.Amount);
        });
    });
}

// Capacity.

const VaultExpandInfo* PreciousResource::CurrentExpandInfo() const {
    return _row->IsUpgrading ? FindExpansion(Info.ExpandInfo, static_cast<ExpandType>(_row->UpgradeType)) : nullptr;
}

std::optional<Period> PreciousResource::ExpansionPeriod() const {
    const VaultExpandInfo* running = CurrentExpandInfo();
    return running ? Period::Until(true, _row->UpgradeFinishTime, running->Duration()) : std::nullopt;
}

std::int64_t PreciousResource::AddedBy(const VaultExpandInfo& expansion) const {
    // Counts only what fits under the maximum: at 450 of 500, an expansion of 100 adds 50.
    return std::min(expansion.Amount, Info.MaxCapacity - Capacity());
}

bool PreciousResource::IsWorthwhile(const VaultExpandInfo& expansion) const {
    return Game::IsWorthwhile(Info.ExpandInfo, expansion, [this](const auto& each) { return AddedBy(each); });
}

bool PreciousResource::ExpandVault(ExpandType type) {
    const VaultExpandInfo* expansion = FindExpansion(Info.ExpandInfo, type);
    if (!expansion || CurrentExpandInfo() || !IsWorthwhile(*expansion)) return false;
    return Economy().Buy(expansion->Cost, [&] {
        return Change([&](Row& row) {
            row.IsUpgrading = true;
            row.UpgradeType = static_cast<int>(type);
            row.UpgradeFinishTime = Clock::UtcNow() + expansion->Duration();
        });
    });
}

bool PreciousResource::AddVaultCapacity() {
    // Needs a running expansion, as the pointer is null otherwise.
    const VaultExpandInfo& expansion = *CurrentExpandInfo();
    const auto grow = [&](Row& row) {
        row.Capacity += AddedBy(expansion);
        row.IsUpgrading = false;
        row.UpgradeType = 0;
    };
    // The cost goes to the residence's row first, and the vault grows only if that succeeded.
    return _residence.Change([&](Residence::Row& row) { AddWithinRange(row.SpentOnVaultExpand, expansion.Cost); }) &&
           Change(grow, [type = Type()] { DailyEvents::OnResidenceVaultExpanded.Raise(type); });
}

// The ladder.

const VaultStage& PreciousResource::CurrentStage() const {
    return BuyTasksOf(Type())[static_cast<std::size_t>(CurrentTaskIndex())];
}

bool PreciousResource::IsTaskDue() const {
    // A MaxCapacity stage is not due even at its limit.
    return IsReachedLimit() && CurrentStage().Task->Type() != ResourceTaskType::MaxCapacity;
}

std::optional<Period> PreciousResource::TaskPeriod() const {
    // Only pay tasks have terms and thus a period; for the others the wait has nothing to wait
    // for.
    const TypicalResourceTaskInfo* terms = CurrentStage().Task->PayTerms();
    if (!terms) return std::nullopt;
    return Period::Until(_row->TaskCompletionStage == PayTaskRuns, _row->TaskFinishTime, terms->Duration());
}

bool PreciousResource::Execute(const IResourceTask& task) {
    // Compares addresses, so only the very object of the current stage is accepted, not an equal
    // one from elsewhere. A period means that the task already runs.
    if (!_residence.IsOwned() || &task != CurrentStage().Task.get() || TaskPeriod()) return false;
    if (const TypicalResourceTaskInfo* terms = task.PayTerms()) {
        return Economy().Buy(terms->Cost, [&] {
            return Change([&](Row& row) {
                row.TaskCompletionStage = PayTaskRuns;
                row.TaskFinishTime = Clock::UtcNow() + terms->Duration();
            });
        });
    }
    // Handing over and moving on share a transaction, so that the player does not give something
    // up without reaching the next stage.
    return Database().TryRunInTransaction([&] { return task.HandOver() && CompleteTask(); });
}

bool PreciousResource::CompleteTask() {
    return Change([this](Row& row) {
        BeginTask(row, Type(), row.CurrentTask + 1);
        // Reads the number back from the row, where BeginTask has already kept it within the
        // ladder.
        Prefs().SetIntValue(TaskNumberKey(Type()), row.CurrentTask);
    });
}

// The row.

bool PreciousResource::AddToDB() {
    // Set before the insert, so that the new row is stored with its residence, which must have its
    // own Id by then. A row that already has an Id is not inserted again.
    _row.Unsaved().ResidenceId = _residence.Saved().Id;
    Prefs().SetIntValue(TaskNumberKey(Type()), CurrentTaskIndex());
    return _row->Id != 0 || _row.Insert();
}

bool PreciousResource::Change(const std::function<void(Row&)>& change, std::function<void()> afterwards) {
    if (!_residence.IsOwned() || !_row.Change(change)) return false;
    // Reached only once the row is changed, so a failed change announces nothing.
    Residence::Announce(std::move(afterwards));
    return true;
}

void PreciousResource::UpdateDB() {
    if (!_residence.IsOwned()) return;
    // Saves the state of the price walk, which the constructor restores from the same fields.
    _row.Change([this](Row& row) {
        row.LastPrices = HistoryText();
        row.LastDiff = LastDiff;
        row.LastDiffPercent = LastDiffPercent;
        row.LastUpdateTime = LastUpdateTime;
    });
}

}  // namespace Korvane::Tessivar::Game
