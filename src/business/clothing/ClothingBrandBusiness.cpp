/*
 * Runs a clothing brand whose collections are offered, launched, earn for a time and then go.
 * Offers and running collections share one list, _collections, and the level info beside it keeps
 * the refill times, the task counts and the rewards taken. At the top stage OnTick fills free
 * slots with offers, StartCollection turns an offer into a running collection, and EarnInterval
 * pays it and clears it away once it has ended. Changes that belong together are made inside one
 * Change or Buy, and new or removed list entries follow only after the commit.
 */
#include "business/clothing/ClothingBrandBusiness.h"

#include "business/clothing/ClothingBrandLevels.h"
#include "core/TimeFormatter.h"
#include "core/economy/IncomeTimers.h"
#include "daily/DailyEvents.h"
#include "online/FirebaseService.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

using DataBase::SavedRow;

namespace {

const BusinessKind::Registered kind(BusinessType::ClothingBrand,
                                    ClothingBrandBusiness::Kind<ClothingBrandBusiness>("ClothingBrandView"));

// A brand with Id 0 has no row that others could refer to, so nothing is looked up. A missing
// level row stays nullopt, which the constructor tells apart from a stored one.
ClothingBrandBusiness::FashionLine ReadFashionLine(int brand) {
    if (brand == 0) return {};
    const auto levels = SavedRow<ClothingBrandLevelInfo>::Read("OWNER_ID = ?", brand);
    return {levels.empty() ? std::nullopt : std::optional(levels.front()),
            SavedRow<ClothingCollectionInfo>::Read("OWNER_ID = ?", brand)};
}

// Returns a reference, so the same helper serves to read and to set the time. Every slot other
// than 1 is taken for slot 2.
auto& RefillTime(auto& levelInfo, int slot) {
    return slot == 1 ? levelInfo.TimeSlot1 : levelInfo.TimeSlot2;
}

// The end itself already counts as run out. Offers never do, whatever their EndTime holds.
bool HasRunOut(const SavedRow<ClothingCollectionInfo>& collection) {
    return collection->IsRunning() && collection->EndTime <= Clock::UtcNow();
}

void CountLaunch(ClothingBrandLevelInfo& levelInfo, const ClothingBrandCollection& collection) {
    using enum ClothingTaskKind;
    // Looked up by the index of the parameter, so the order here must match that of
    // AllCollectionParameters' values.
    constexpr std::array Right = {RightStyle, RightMaterial, RightPricing, RightAudience};
    for (const CollectionParameters parameter : AllCollectionParameters) {
        if (collection.GetSelectionResult(parameter) == CollectionConfiguratorResult::Best)
            levelInfo.Count(Right[IndexOf(parameter)]);
    }
    if (collection.IsPerfect()) levelInfo.Count(Perfect);
    levelInfo.Count(Collections);
}

}  // namespace

ClothingBrandBusiness::ClothingBrandBusiness(const DataTable& row)
    : ClothingBrandBusiness(row, ReadFashionLine(row.Id)) {}

ClothingBrandBusiness::ClothingBrandBusiness(const DataTable& row, FashionLine line)
    : SuperBusinessOf(row, {"CLOTHING_BRAND_LEVEL_TABLE", "CLOTHING_COLLECTIONS_TABLE"}),
      _levelInfo(line.level.value_or(ClothingBrandLevelInfo())) {
    _levelInfo.Unsaved().Repair();
    for (ClothingCollectionInfo& saved : line.collections) {
        saved.KeepSound();
        // Entries are judged one by one against those already kept. Of two offers for the same
        // slot the first stays and the second is deleted, because CanOffer then finds the slot
        // taken.
        SavedRow collection(std::move(saved));
        // An offer has cost nothing, so one that does not fit makes room for a new one.
        if (collection->IsRunning() || (line.level && CanOffer(*collection)))
            _collections.push_back(std::move(collection));
        else
            collection.Delete();
    }
    // The levels may ask for less than when it was saved.
    if (row.Id != 0) ChangeLevelInfo([](ClothingBrandLevelInfo& info) { info.AddExperience(0); });
}

// The empty change is enough: ChangeLevelInfo first inserts the level row when there is none.
bool ClothingBrandBusiness::OnOpening() {
    return ChangeLevelInfo([](ClothingBrandLevelInfo&) {});
}

// All lasting changes of experience, tasks and rewards should come through here, because it
// compares the level before and after. It returns false when a write fails, and callers pass that
// on so that their own change fails too.
bool ClothingBrandBusiness::ChangeLevelInfo(const std::function<void(ClothingBrandLevelInfo&)>& change) {
    if (_levelInfo->Id == 0) {
        // The owner is filled in only now, since a new brand had no Id when it was constructed.
        _levelInfo.Unsaved().OwnerId = Row().Id;
        if (!_levelInfo.Insert()) return false;
    }
    const int before = _levelInfo->Level;
    if (!_levelInfo.Change(change)) return false;
    // One change may gain several levels. From 3 to 5 it reports 4 and 5, each with its own reward
    // event where it has one.
    for (int level = before + 1; level <= _levelInfo->Level; ++level) {
        if (ClothingBrandLevel::Get(level).HasReward) AfterCommit([this] { ReceivedReward.Raise(); });
        Report("clothing_brand_new_ceo_level_reached");
        if (level == ClothingBrandLevel::MaxLevel()) Report("clothing_brand_max_ceo_level_reached");
    }
    return true;
}

// The budget is held against the limit of the highest level, not of the present one, so an offer
// is not dropped for its size when the brand's level is lower than expected.
bool ClothingBrandBusiness::CanOffer(const ClothingCollectionInfo& offer) const {
    return IsMaxStage() && std::ranges::count(Slots, offer.Slot) > 0 && !GetOffer(offer.Slot) &&
           ClothingCollectionData::Find(offer.Name) && offer.BudgetMin > 0 && offer.BudgetMin < offer.BudgetMax &&
           offer.BudgetMax <= ClothingCollectionInfo::HighestBudget(ClothingBrandLevel::MaxLevel());
}

std::optional<ClothingCollectionInfo> ClothingBrandBusiness::GetOffer(int slot) const {
    for (const auto& collection : _collections) {
        if (!collection->IsRunning() && collection->Slot == slot) return *collection;
    }
    return std::nullopt;
}

int ClothingBrandBusiness::GetOfferCount() const {
    return static_cast<int>(std::ranges::count_if(Slots, [this](int slot) { return GetOffer(slot).has_value(); }));
}

TimeSpan ClothingBrandBusiness::GetSlotRemainingTime(int slot) const {
    return TimeFormatter::GetRemainingTime(RefillTime(LevelInfo(), slot));
}

// Runs on every tick, so it writes a row only when the corrected end differs from the stored one.
void ClothingBrandBusiness::FollowClock() {
    for (auto& collection : _collections) {
        const UtcTime end = Period{collection->StartTime(), collection->EndTime}.FollowingClock().end;
        if (collection->IsRunning() && end != collection->EndTime)
            collection.Change([end](ClothingCollectionInfo& info) { info.EndTime = end; });
    }
    for (const int slot : Slots) {
        const UtcTime end = BalanceCounter::Instance->Timers().ReadyTime(RefillTime(LevelInfo(), slot), SlotFillTime);
        if (end != RefillTime(LevelInfo(), slot))
            _levelInfo.Change([&](ClothingBrandLevelInfo& info) { RefillTime(info, slot) = end; });
    }
}

void ClothingBrandBusiness::OnTick() {
    // Comes first, as the checks below compare these times with the clock.
    FollowClock();
    const Life life = GetLife();
    // A stopped brand has no income step, but its collections run out all the same.
    if (IsIncomeSuspended() && std::ranges::any_of(_collections, HasRunOut))
        Change([this](DataTable&) { RemoveEndedCollections(); });
    for (const int slot : Slots) {
        // Asked again for each slot, since filling the one before may have effects beyond this
        // method. HasEnded stands first so that the brand's stage is not read after its end.
        if (life.HasEnded() || !IsMaxStage()) return;
        if (!GetOffer(slot) && GetSlotRemainingTime(slot) == TimeSpan::Zero()) GenerateNextCollection(slot);
    }
}

void ClothingBrandBusiness::GenerateNextCollection(int slot) {
    Change([&](DataTable& brand) {
        const auto& trends = ClothingCollectionData::All();
        // LastCollection is in fact the index of the trend to offer next, and must be within the
        // list. With five trends, index 4 offers the last one and stores 0, so they come round
        // again.
        const auto next = static_cast<std::size_t>(LevelInfo().LastCollection);
        SavedRow offer(ClothingCollectionInfo{.OwnerId = brand.Id, .Slot = slot, .Name = trends[next]->Name});
        offer.Unsaved().SetBudgetNumbers(LevelInfo().Level);
        if (!offer.Insert()) return false;
        // The list grows only once the row is committed, so a failed change leaves no offer
        // without a row. The lambda keeps a copy because the local offer is gone by then.
        AfterCommit([this, saved = *offer] { _collections.emplace_back(saved); });
        return ChangeLevelInfo(
            [&](ClothingBrandLevelInfo& info) { info.LastCollection = static_cast<int>((next + 1) % trends.size()); });
    });
}

bool ClothingBrandBusiness::StartCollection(const ClothingBrandCollection& collection) {
    // Looks up the brand's own entry by Id, so the budget limits checked below are the saved ones
    // and not those the caller's object carries. A collection that is already running is not found
    // and cannot start twice.
    const auto offer = std::ranges::find_if(
        _collections, [&](const auto& own) { return !own->IsRunning() && own->Id == collection.Offer().Id; });
    if (offer == _collections.end() || !collection.IsAllSelected()) return false;
    const bool isWithinLimits = collection.Budget >= (*offer)->BudgetMin && collection.Budget <= (*offer)->BudgetMax;

    // Kept aside because launch overwrites the slot, and note needs it afterwards to start the
    // right refill.
    const int slot = (*offer)->Slot;
    const auto launch = [&](ClothingCollectionInfo& info) {
        info.Slot = ClothingCollectionInfo::Running;
        info.Budget = collection.Budget;
        // The multiplier is fixed at the launch; the later income is worked out from the stored
        // row.
        info.ProfitMult = collection.GetIncomeMult();
        info.EndTime = Clock::UtcNow() + ClothingCollectionInfo::Duration;
    };
    const auto note = [&](ClothingBrandLevelInfo& info) {
        RefillTime(info, slot) = Clock::UtcNow() + SlotFillTime;
        CountLaunch(info, collection);
    };
    // The checks stand before Buy, so a suspended brand or a budget outside the limits spends
    // nothing. Inside, the launch and the level info must both be written, or the callback returns
    // false.
    return !IsIncomeSuspended() && isWithinLimits && Buy(collection.Budget, [&](DataTable&) {
        ReportLaunch(collection);
        return offer->Change(launch) && ChangeLevelInfo(note);
    });
}

// Called from within the purchase, so the message and the daily events wait for its commit.
// Whether the collection is perfect is copied, as the reference may no longer hold when they run.
void ClothingBrandBusiness::ReportLaunch(const ClothingBrandCollection& collection) {
    Report(FormatInvariant("clothing_brand_collection_started_{0}_score", collection.GetScore()));
    AfterCommit(
        [] { Services::FirebaseService::SendSimpleMessageToAllOnce("clothing_brand_first_collection_started"); });
    Report("clothing_brand_collection_started");
    AfterCommit([isPerfect = collection.IsPerfect()] {
        if (isPerfect) DailyEvents::OnClothingCollectionPerfectStarted.Raise();
        DailyEvents::OnClothingCollectionStarted.Raise();
    });
}

std::vector<ClothingCollectionInfo> ClothingBrandBusiness::GetCollections() const {
    std::vector<ClothingCollectionInfo> running;
    for (const auto& collection : _collections) {
        if (collection->IsRunning()) running.push_back(*collection);
    }
    // The one that ends soonest comes first, and equal ends keep their order in the list.
    std::ranges::stable_sort(running, {}, &ClothingCollectionInfo::EndTime);
    return running;
}

double ClothingBrandBusiness::GetCollectionsIncome() const {
    double income = 0;
    for (const auto& collection : _collections) {
        if (collection->IsRunning()) income += WithBoosters(collection->CollectionIncome());
    }
    return income;
}

double ClothingBrandBusiness::GetIncome(bool includingTax) const {
    // The base income is taken without tax, so that the tax is applied once to the whole sum.
    const double income = SuperBusiness::GetIncome(false) + GetCollectionsIncome();
    return includingTax ? AfterTax(income) : income;
}

DefaultBusiness::Earnings ClothingBrandBusiness::EarnInterval(const IncomeInterval& interval) {
    Earnings earnings = SuperBusiness::EarnInterval(interval);
    double earned = 0;
    for (const auto& collection : _collections) {
        if (!collection->IsRunning()) continue;
        // Only the part of the interval in which the collection was on sale counts. If it ended 20
        // minutes into an hour, it earns for those 20 minutes.
        const IncomeInterval onSale = interval.EndedAt(collection->EndTime).Since(collection->StartTime());
        earned += onSale.Earned(collection->CollectionIncome());
    }
    const auto count = [earned](ClothingBrandLevelInfo& info) { info.Count(ClothingTaskKind::Earned, earned); };
    // Throws instead of returning the earnings, so that income is not reported without its count
    // in the tasks.
    if (earned != 0 && !ChangeLevelInfo(count)) throw std::runtime_error("its tasks were not written");
    // Must follow the loop above, or a collection that ended within this interval would lose its
    // last earnings.
    RemoveEndedCollections();

    earnings.income += earned;
    // Collections add to the taxed part only if the step as a whole gains. A base loss of 500 with
    // 300 earned leaves -200 and nothing taxed.
    earnings.taxed = earnings.income > 0 ? earnings.taxed + earned : 0;
    return earnings;
}

void ClothingBrandBusiness::RemoveEndedCollections() {
    for (auto& collection : _collections) {
        if (!HasRunOut(collection)) continue;
        // Should its row stay behind, that earns nothing more, and goes after the next start.
        collection.Delete();
        // Erasing waits because the loop is still walking the list. It goes by Id, as positions
        // shift when other entries are erased.
        AfterCommit([this, id = collection->Id] {
            std::erase_if(_collections, [id](const auto& each) { return each->Id == id; });
        });
    }
}

// Takes all rewards due up to the chosen one, in order. With 2, 3 and 4 due, asking for 3 grants 2
// and then 3; asking for 5 returns false. A failure stops the run, so a later reward is never
// granted past it.
bool ClothingBrandBusiness::CollectReward(int reward) {
    const std::vector<int> due = LevelInfo().GetRewardsList();
    const auto taken = std::ranges::find(due, reward);
    // The save knows only the last one taken, so none may be passed over.
    return taken != due.end() && std::all_of(due.begin(), taken + 1, [this](int number) {
               const ClothingBrandReward& next = ClothingBrandRewards[static_cast<std::size_t>(number)];
               return Change([&](DataTable&) {
                   // The grant and the mark that it was taken share one change, and the mark is
                   // written only after the grant succeeds.
                   return next.Grant() &&
                          ChangeLevelInfo([&](ClothingBrandLevelInfo& info) { info.LastReward = next.level; });
               });
           });
}

std::vector<DefaultBusiness::Indication> ClothingBrandBusiness::Indications() const {
    using enum BusinessIndicationType;
    if (!IsMaxStage()) return SuperBusiness::Indications();
    return {{clothingBrandLevel, "slash_template", {LevelInfo().Level, ClothingBrandLevel::MaxLevel()}},
            {clothingBrandNewCollections, "num_template", {GetOfferCount()}},
            {clothingBrandActiveCollections, "num_template", {static_cast<int>(GetCollections().size())}}};
}

// The first answer that applies wins: the general one below the top stage, none while income is
// suspended, then news of collections, and last an offer the player can afford. The container may
// be absent, which counts as no news.
NotifyInfo ClothingBrandBusiness::GetNotifyInfo() const {
    if (!IsMaxStage()) return SuperBusiness::GetNotifyInfo();
    if (IsIncomeSuspended()) return {};
    const auto& badges = BalanceCounter::Instance->NotifyContainer;
    const NotifyInfo news = badges ? badges->GetClothingCollectionNotifyInfo(Row().Id) : NotifyInfo{};
    return news.ShouldNotify ? news : GetCollectionsNotify();
}

NotifyInfo ClothingBrandBusiness::GetCollectionsNotify() const {
    // An offer counts once the balance covers its smallest budget. The badge shows 1 however many
    // offers qualify.
    const bool canLaunch = !IsIncomeSuspended() && std::ranges::any_of(_collections, [](const auto& collection) {
        return !collection->IsRunning() && collection->BudgetMin <= BalanceCounter::Instance->Balance;
    });
    return canLaunch ? NotifyInfo{true, 1, false} : NotifyInfo();
}

}  // namespace Korvane::Tessivar::Game
