/*
 * Runs the player's house from purchase or load to sale. A residence is first built as a plain
 * object and takes effect in `Begin`, which makes it the owned one, completes waits that have
 * ended, and starts its market and clock; `Release` undoes this. Operations that move money pass
 * their database writes to the economy as a callback, and for a purchase or sale the owned pointer
 * and the events follow only after the commit.
 */
#include "residence/Residence.h"

#include "core/BalanceCounter.h"
#include "daily/DailyEvents.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "markets/MarketLoop.h"
#include "online/FirebaseService.h"
#include "residence/Residence14UpgradesReward.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

namespace {

constexpr const char* BoughtOnceKey = "residence_bought_once";

const ResidenceValueContainer& Values() {
    return *Settings::ResidenceContainer;
}

// `DataId` is a position and ends at size minus one, but `ImprovementStage` is a count and may
// equal the size: with 5 mansions a position of 9 becomes 4, while with 14 improvements a stage of
// 14 stays.
Residence::Row HouseWithinCatalogue(Residence::Row row) {
    row.DataId = std::clamp(row.DataId, 0, static_cast<int>(Values().ResidencesInfo.size()) - 1);
    row.ImprovementStage = std::clamp(row.ImprovementStage, 0, static_cast<int>(Values().ImprovementsInfo.size()));
    row.SecurityLevel = std::max(row.SecurityLevel, Values().SecurityExpansionInfo.StartLevel);
    row.StaffLevel = std::max(row.StaffLevel, Values().StaffExpansionInfo.StartLevel);
    for (std::int64_t* spent : {&row.SpentOnSecurity, &row.SpentOnStaff, &row.SpentOnVaultExpand})
        *spent = std::max<std::int64_t>(*spent, 0);
    return row;
}

bool RemoveFromDB() {
    return Database().ExecuteCommand("DELETE FROM RESIDENCE_TABLE") >= 0 &&
           Database().ExecuteCommand("DELETE FROM RESIDENCE_RESOURCE_TABLE") >= 0;
}

void ReportFirstPurchase(double fortune) {
    if (Preferences::GetInt(BoughtOnceKey) != 0) return;
    Services::FirebaseService::SendSimpleMessageToAll("ResidenceBuy", "player_fortune", fortune);
    Preferences::SetInt(BoughtOnceKey, 1);
    Preferences::Save();
}

}  // namespace

// Members are built in the order of their declaration, so the row and the waits must stay declared
// ahead of the parts, which receive `*this` here.
Residence::Residence(Row row, std::vector<PreciousResource::Row> resources)
    : _row(HouseWithinCatalogue(row)),
      _vault(*this, std::move(resources)),
      _security(*this),
      _staff(*this, PersonnelType::Staff),
      _improvements(*this) {}

bool Residence::Buy(const ResidenceInfo& mansion) {
    const int dataId = PositionIn(Values().ResidencesInfo, mansion);
    if (_owned || dataId < 0) return false;
    Row row;
    row.DataId = dataId;
    std::vector<PreciousResource::Row> resources;
    for (const ResourceInfo& resource : Values().ResourcesInfo)
        resources.push_back(PreciousResource::NewRow(resource));
    // Not owned yet, so a failed payment or write just drops the object. The copy captured for the
    // commit keeps it alive until `Begin`.
    const auto residence = std::make_shared<Residence>(row, std::move(resources));
    const double fortune = Economy().GetFortune();
    return Economy().Buy(mansion.Cost, [&] {
        // What is left of a residence that could not be read would be taken for the new one's.
        if (!RemoveFromDB() || !residence->AddToDB()) return false;
        Database().AfterCommit([residence, fortune] {
            residence->Begin();
            ReportFirstPurchase(fortune);
            DailyEvents::OnResidenceBought.Raise();
        });
        return true;
    });
}

bool Residence::AddToDB() {
    return _row.Insert() &&
           std::ranges::all_of(_vault.PreciousResources(), [](const auto& resource) { return resource->AddToDB(); });
}

void Residence::Load(Row row, std::vector<PreciousResource::Row> resources) {
    std::make_shared<Residence>(row, std::move(resources))->Begin();
}

void Residence::Begin() {
    Release();
    // Must precede the transaction: `Change` refuses a residence that is not the owned one, and
    // restoring the reward does nothing while there is none.
    _owned = shared_from_this();
    Database().RunInTransaction([this] {
        // A save may lack the row of a resource.
        for (const auto& resource : _vault.PreciousResources())
            resource->AddToDB();
        _waits.CompleteUntil(Clock::UtcNow());
        Residence14UpgradesReward::RestoreIfUnused();
    });
    Records<PriceWalk> prices;
    for (const auto& resource : _vault.PreciousResources()) {
        resource->PriceChangeNotifier.Subscribe(this, [] { OnResidenceInfoChanged.Raise(); });
        prices.push_back(Share(*resource));
    }
    _market = MarketLoop::Start(std::move(prices), Settings::stockParams->Period());
    Economy().OnGlobalTick.Subscribe(&_waits, &WaitList::FollowClock);
    Announce();
}

void Residence::Release() {
    // Emptying the static first makes a repeated call return at once. The local pointer keeps the
    // object alive until its waits, subscriptions and market are stopped.
    const std::shared_ptr<Residence> residence = std::exchange(_owned, nullptr);
    if (!residence) return;
    residence->_waits.Stop();
    residence->EndSubscriptions();
    if (residence->_market) residence->_market->Remove();
}

const ResidenceInfo& Residence::Mansion() const {
    return Values().ResidencesInfo[static_cast<std::size_t>(_row->DataId)];
}

// With a mansion of 100 million, holdings of 20, improvements of 10 and expansions of 10 in all,
// this gives 140 million; the relocation fee is then 14 and the sale price 91.
double Residence::Cost() const {
    return Mansion().Cost + _vault.Cost() + _improvements.Cost() + _vault.SpentOnUpgrades() +
           _security.SpentOnUpgrades() + _staff.SpentOnUpgrades();
}

bool Residence::MoveToOtherResidence(const ResidenceInfo& mansion) {
    const int dataId = PositionIn(Values().ResidencesInfo, mansion);
    // The fee is computed before the row changes, so it rests on the old mansion: at a cost of 140
    // million, moving to one of 150 takes 164.
    return dataId >= 0 && CanMoveTo(mansion) && Economy().Buy(RelocationFee() + mansion.Cost, [&] {
        return Change([dataId](Row& row) { row.DataId = dataId; });
    });
}

bool Residence::Sell() {
    return IsOwned() && Economy().Receive(SalePrice(), [this] {
        if (!_row.Delete() || !RemoveFromDB()) return false;
        // Held back until the commit, so a sale that fails leaves the residence owned and its
        // market running.
        Database().AfterCommit(&Residence::Release);
        Announce([] { OnResidenceSell.Raise(); });
        return true;
    });
}

bool Residence::Change(const std::function<void(Row&)>& change, std::function<void()> afterwards) {
    if (!IsOwned() || !_row.Change(change)) return false;
    Announce(std::move(afterwards));
    return true;
}

void Residence::Announce(std::function<void()> afterwards) {
    Database().AfterCommit([afterwards = std::move(afterwards)] {
        Economy().RequestFortuneCheck();
        OnResidenceInfoChanged.Raise();
        if (afterwards) afterwards();
    });
}

}  // namespace Korvane::Tessivar::Game
