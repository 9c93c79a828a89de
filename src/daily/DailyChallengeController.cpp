/*
 * Loads the saved day or draws a new one, then marks, pays and saves what the tasks earn.
 * `SetDailies` chooses between the two after each load and again when `CheckDayTime` finds that
 * the tasks in play are not today's. A task's progress runs through `CountProgress` to
 * `SetCompletedFlag`; changes to the day's record go through `Change`, which saves them or puts
 * the old record back. An empty task list means that nothing is in play, so code that reads the
 * slots has to expect it.
 */
#include "daily/DailyChallengeController.h"

#include <algorithm>
#include <limits>

#include "business/framework/IBusiness.h"
#include "business/framework/ISalesBasedBusiness.h"
#include "core/BalanceCounter.h"
#include "daily/DailyEvents.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;
using Services::FirebaseService;

REGISTER_COMPONENT(DailyChallengeController);

namespace {

constexpr std::size_t Slots = DailyRecord::DAILIES_MAX_COUNT;
// Twin in tools/simulate.py: LEAST_TASK_REWARD.
constexpr double LeastReward = 2000;

/// What a task pays below a net worth, in percent of it.
struct RewardBand {
    // Not included: a net worth of exactly 5 million falls into the second band.
    double below;
    float least;
    float most;
};
// Twin in tools/simulate.py: TASK_SHARES.
constexpr RewardBand RewardBands[] = {
    {5e6, 8, 12},    {5e7, 5, 7},        {5e8, 2, 4},     {5e9, 1.5f, 3},
    {5e10, 1, 2.1f}, {5e11, 0.8f, 1.6f}, {5e12, 0.6f, 1}, {std::numeric_limits<double>::infinity(), 0.15f, 0.25f}};

const DataBase::SavedFeature::Registered saved({
    .name = "daily tasks",
    .release =
        [] {
            // Closed first, so that what ends once the tasks have stopped listening is kept for
            // `PassOn`.
            DailyLatch::Close();
            if (const auto& controller = DailyChallengeController::Instance) controller->LetTasksGo();
        },
    .wipe =
        [](DatabaseService&) {
            // With the date kept, a draw on the same day does not call `BeginDay`, and the day
            // number is not raised a second time.
            const DailyRecord old = DailyRecord::Read();
            DailyRecord{.date = old.date, .dayNumber = old.dayNumber}.Save();
        },
});

}  // namespace

void DailyChallengeController::OnCreated() {
    // A second controller, or one that finds no clicker, stays idle: it gets no catalogue and
    // subscribes to nothing.
    if (Instance || !BalanceCounter::Instance || !BalanceCounter::Instance->ClickerHandler) return;
    Instance = this;
    _chance = RandomGenerator(static_cast<std::uint64_t>(Clock::UtcNow().Ticks()));
    _catalogue.emplace(Settings::DailyChallengeValuesContainer->dailyChallenges);
    for (DailyChallenge* task : _catalogue->All())
        task->OnProgress.Subscribe(this, &DailyChallengeController::CountProgress);
    LoadedGame::OnReplaced().Subscribe(this, &DailyChallengeController::LoadGame);
    BalanceCounter::Instance->OnGlobalTick.Subscribe(this, &DailyChallengeController::CheckDayTime);
    // Comes last, because loading and drawing need the catalogue and the random generator from
    // above.
    LoadGame();
}

void DailyChallengeController::LoadGame() {
    _isGameLoaded = true;
    SetDailies();
}

void DailyChallengeController::LetTasksGo() {
    // Keeps `CheckDayTime` from drawing tasks until `LoadGame` has run again.
    _isGameLoaded = false;
    ResetTasks();
}

void DailyChallengeController::ResetTasks() {
    // The list is emptied before the tasks are reset, so whatever looks at the slots meanwhile
    // finds none.
    for (DailyChallenge* task : std::exchange(_activeChallenges, {})) {
        if (task) task->Reset();
    }
    // Ends the offers of `BoostOffer`, which remember the number they were made under.
    ++_drawNumber;
}

bool DailyChallengeController::IsToday() const {
    return !_activeChallenges.empty() && _record.HoldsOn(Clock::Now().Date());
}

// Counts to the last millisecond of the day: at 21:00 that leaves 2:59:59.999. The difference is
// taken in UTC, so a change of the clocks before midnight is allowed for.
TimeSpan DailyChallengeController::TimeLeft() {
    const LocalTime today = Clock::Now().Date();
    const LocalTime lastDay = Instance && Instance->_record.HoldsOn(today) ? Instance->_record.date : today;
    return Clock::ToUtc(lastDay.AddDays(1).AddMilliseconds(-1)) - Clock::UtcNow();
}

void DailyChallengeController::CheckDayTime() {
    // What the file has refused is tried again once it takes something.
    if (!_isGameLoaded || !Database().IsAvailable() || Database().IsSavingFailing()) return;
    // Not only after midnight: a failed draw leaves the slots empty, and this is where it is tried
    // again.
    if (!IsToday()) return SetDailies();
    // Catches completions that could not be saved when the progress came in.
    for (std::size_t slot = 0; slot < Slots; ++slot)
        SetCompletedFlag(slot);
}

void DailyChallengeController::SetDailies() {
    ResetTasks();
    _record = DailyRecord::Read();
    if (_record.hasTasks && _record.HoldsOn(Clock::Now().Date())) {
        LoadPreviousChallenges();
    } else {
        DailyLatch::Drop();
        SelectAvailableChallenges();
    }
}

void DailyChallengeController::ForceResetDailies() {
    if (_isGameLoaded) SelectAvailableChallenges();
}

void DailyChallengeController::SelectAvailableChallenges() {
    ResetTasks();
    // A copy, so that `_record` still holds the old state if the draw cannot be saved.
    DailyRecord drawn = _record;
    // A second draw on the same day keeps the day number and the series.
    if (const LocalTime today = Clock::Now().Date(); !drawn.HoldsOn(today)) drawn.BeginDay(today);
    drawn.SetRewards({GenerateReward(), GenerateReward(), GenerateReward()});
    drawn.hasTasks = true;
    _activeChallenges.resize(Slots);
    FillSlots(drawn);
}

void DailyChallengeController::LoadPreviousChallenges() {
    for (const int id : _record.challenges) {
        DailyChallenge* task = _catalogue->Find(id);
        // The same id twice would put one task object into two slots, so the second is refused
        // before it loads.
        const bool fits = task && std::ranges::count(_activeChallenges, task) == 0 && task->Load();
        // The position in the list is the slot, so a task that cannot go on leaves a null in its
        // place for `FillSlots`.
        _activeChallenges.push_back(fits ? task : nullptr);
        if (fits) Log::Info(FormatInvariant("loaded daily {0}", id));
    }
    // A slot keeps its reward and its marks when it needs another task: nothing is lost, and nothing paid twice.
    if (std::ranges::count(_activeChallenges, nullptr) > 0) FillSlots(_record);
    // Only now that the tasks listen again: the latch gives up what it kept with this call.
    DailyLatch::PassOn();
    // A loaded task may have reached its goal without its completion having been saved.
    CountProgress();
    Announce();
}

void DailyChallengeController::FillSlots(DailyRecord record) {
    DailyCatalogue::Tasks order = _catalogue->DrawOrder(record.IsFirstDay(), _chance);
    std::erase_if(order, [this](DailyChallenge* task) { return std::ranges::count(_activeChallenges, task) > 0; });
    // The choices that `Activate` saves and the record that names the tasks share one transaction,
    // so neither is kept without the other. Running out of tasks fails it too.
    const bool isSaved = Database().TryRunInTransaction([&] {
        auto next = order.begin();
        for (std::size_t slot = 0; slot < Slots; ++slot) {
            if (_activeChallenges[slot]) continue;
            if (next == order.end()) return false;
            DailyChallenge* task = _activeChallenges[slot] = *next++;
            task->Activate(_chance);
            record.challenges[slot] = task->Id();
            Log::Info(FormatInvariant("selected daily {0}", task->Id()));
        }
        return Change([&](DailyRecord& kept) { kept = record; });
    });
    if (isSaved) return;
    // The slots were filled before the save was certain, so all tasks go, even those that had
    // loaded. The empty list makes `IsToday` false, and a later `CheckDayTime` starts over.
    ResetTasks();
    Announce();
}

double DailyChallengeController::GenerateReward() {
    // The net worth, and what a night's work will add to it once it is sold.
    double fortune = BalanceCounter::Instance->GetFortune();
    for (const auto& business : BalanceCounter::Instance->GetBusinessList()) {
        if (const auto* bySales = dynamic_cast<const ISalesBasedBusiness*>(business.get()))
            fortune += bySales->GetGainFromFinished();
    }
    // The first band above the net worth decides. 20 million is below 5e7 and pays 5 to 7 percent,
    // so 1 to 1.4 million; 10,000 would give 1,200 at most and is raised to 2,000.
    for (const RewardBand& band : RewardBands) {
        if (fortune < band.below) return std::max(LeastReward, fortune * _chance.Float(band.least, band.most) / 100);
    }
    // Reached only if no comparison holds, which with an infinite last band takes an infinite
    // fortune or NaN.
    return LeastReward;
}

void DailyChallengeController::CountProgress() {
    for (std::size_t slot = 0; slot < Slots; ++slot)
        SetCompletedFlag(slot);
    DailyUpdated.Raise();
}

void DailyChallengeController::SetCompletedFlag(std::size_t slot) {
    // A slot that is already marked is left alone, or `Complete` would count it again with every
    // further progress.
    if (slot >= _activeChallenges.size() || _record.rewards[slot].completed) return;
    const DailyChallenge& task = *_activeChallenges[slot];
    // After a night in the background, waits end before the new day is seen.
    if (!task.IsComplete() || !IsToday()) return;
    if (!Change([slot](DailyRecord& record) { record.Complete(slot); })) return;
    Log::Info(FormatInvariant("Completed daily{0} at slot{1}", task.Id(), slot));
    // If this was the third task, `Complete` has marked the bonus in the same change.
    if (_record.rewards[AllThree].completed) FirebaseService::SendSimpleMessageToAll("daily_tasks_fully_completed");
    FirebaseService::SendSimpleMessageToAll("daily_task_completed", {{"task_number", std::to_string(task.Id())}});
    DailyCompleted.Raise(task);
}

int DailyChallengeController::NotCollectedChallenges() const {
    return IsToday() ? static_cast<int>(std::ranges::count_if(_record.rewards, &DailyReward::IsWaiting)) : 0;
}

bool DailyChallengeController::ActiveBestSeries() const {
    // Without the first test, a player with no series at all would be at his best, since 0 >= 0.
    return _record.currentSeries != 0 && _record.currentSeries >= _record.bestSeries;
}

bool DailyChallengeController::CanCollect(std::size_t slot) const {
    return slot < _record.rewards.size() && _record.rewards[slot].IsWaiting() && IsToday();
}

bool DailyChallengeController::CollectReward(std::size_t slot) {
    if (!CanCollect(slot)) return false;
    const double amount = _record.rewards[slot].Payout();
    return BalanceCounter::Instance->Receive(amount, [&] {
        return Change([&](DailyRecord& record) {
            record.rewards[slot].collected = true;
            record.earned += amount;
        });
    });
}

RewardOffer DailyChallengeController::BoostOffer(std::size_t slot) {
    const Ref<DailyChallengeController> self = this;
    // Time passes between the offer and its grant. Another draw, midnight, collecting or an
    // earlier boost ends it, so `grant` asks once more.
    const auto isPossible = [self, slot, drawNumber = _drawNumber] {
        return self && self->_drawNumber == drawNumber && self->CanCollect(slot) &&
               !self->_record.rewards[slot].boosted;
    };
    const auto boost = [slot](DailyRecord& record) { record.rewards[slot].boosted = true; };
    return {.placement = "RewardedDoubleDailyTaskReward",
            .ticketPlacement = "DoubleDailyTaskReward",
            .tickets = TicketBoostPrice,
            .isPossible = isPossible,
            .grant = [self, isPossible, boost] { return isPossible() && self->Change(boost); },
            .deadline = Clock::UtcNow() + TimeLeft(),
            .keepsPlace = true};
}

bool DailyChallengeController::Change(const std::function<void(DailyRecord&)>& change) {
    DatabaseService& database = Database();
    return database.TryRunInTransaction([&] {
        // Registered before the change runs, because the copy it holds must be of the record as it
        // was.
        database.IfUndone([this, before = _record] { _record = before; });
        change(_record);
        _record.Save();
        database.AfterCommit([this] { Announce(); });
        return true;
    });
}

void DailyChallengeController::Announce() {
    DailyUpdated.Raise();
    BalanceCounter::Instance->OnProfileUpdated.Raise();
}

}  // namespace Korvane::Tessivar::Game
