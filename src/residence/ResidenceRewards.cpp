/*
 * Keeps the table of residence rewards and carries out their receipt. An entry ties a preference
 * key to a function that builds its conditions, an optional grant and an optional analytics event.
 * Receiving one checks the conditions, runs the grant and sets the preference in a single
 * transaction; the preference is what the other queries read to tell whether it was received. The
 * place of an entry in the table also picks its texts and pictures in the catalogue, so both must
 * keep the same order.
 */
#include "residence/ResidenceRewards.h"

#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/config/RecordSearch.h"
#include "engine/base/Log.h"
#include "markets/real_estate/RealEstate.h"
#include "online/FirebaseService.h"
#include "possessions/Items.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "residence/Residence.h"
#include "residence/Residence14UpgradesReward.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

namespace {

using enum ResourceType;

/// A reward that the catalogue lacks stays to be received later.
template <class Record>
std::shared_ptr<Record> FindGift(const Records<Record>& records, std::string Record::* member,
                                 const std::string& name) {
    // A null result makes the grant return false, so `Activate` leaves the key unset and the
    // reward stays open.
    auto found = FindRecord(records, member, name);
    if (!found) Log::Error("There is no \"" + name + "\" to be given as a reward");
    return found;
}

bool GrantCar(const std::string& name, double moneySpent) {
    using namespace VehicleOptions;
    const auto entry = FindGift(Settings::carValuesContainer->Items, &CarInfo::carName, name);
    // Builds a new car from the catalogue record with the last of the listed engines, so the
    // record itself is not handed to the player.
    return entry &&
           Items::Instance().AddCar(std::make_shared<CarInfo>(*entry, Engines.back().key, RewardEquipment, moneySpent));
}

bool GrantVan() {
    return GrantCar("Marcedes-Benc V-class VIP", 234'000);
}

bool GrantConceptCar() {
    return GrantCar("Roeve Vision R", 56e6);
}

bool GrantYacht() {
    const auto entry = FindGift(Settings::yachtValuesContainer->Items, &TransportInfo::Name, "Armored Voyager");
    if (!entry) return false;
    // The yacht is a copy of the catalogue record; its decor and the sum spent are set before it
    // joins the items.
    const auto yacht = std::make_shared<YachtInfo>(*entry, true, true, nullptr);
    yacht->decor = VehicleOptions::RewardDecor;
    yacht->MoneySpent = 47.125e9;
    return Items::Instance().AddYacht(yacht);
}

bool GrantBuilding() {
    return BalanceCounter::Instance->GetRealEstate().AddGift("re_157");
}

// Gives nothing by itself: the slots are counted from the preference that `Activate` sets, so it
// only announces the change.
bool GrantSlot() {
    Residence::Announce([] { BalanceCounter::Instance->OnBusinessSlotsInfoChanged.Raise(); });
    return true;
}

bool GrantCard() {
    return BalanceCounter::Instance->BankCardHandler().SetUniqueCard(true);
}

// Turns a condition and its compile-time arguments into a plain function, which a constexpr table
// can point to. `Only<UpgradesCountCondition, 5>` builds its list with `UpgradesCountCondition(5)`
// when called, not before.
template <auto Condition, auto... Arguments>
ResidenceConditions Only() {
    return {Condition(Arguments...)};
}

ResidenceConditions Everything() {
    return {ResourceBoughtCondition(Silver), ResourceBoughtCondition(Gold), ResourceBoughtCondition(Diamonds),
            UpgradesCountCondition(14)};
}

// The order matters twice: `Info` uses the position as an index into `RewardsInfo`, and
// `EverythingBoughtReward` takes the last entry. A new reward therefore goes before the last one,
// with its catalogue entry at the same place.
constexpr std::array AllRewards{
    ResidenceReward({"residence_5_reward_claimed", Only<UpgradesCountCondition, 5>, GrantVan, nullptr}),
    ResidenceReward(
        {"residence_silver_bought", Only<ResourceBoughtCondition, Silver>, GrantBuilding, "ResidenceAllSilverBought"}),
    ResidenceReward(
        {"residence_max_vault_expand", Only<VaultsUpgradedCondition>, GrantYacht, "ResidenceAllVaultsExpanded"}),
    ResidenceReward(
        {Residence14UpgradesReward::RewardKey, Only<UpgradesCountCondition, 14>, nullptr, "ResidenceFullyImproved"}),
    ResidenceReward(
        {"residence_gold_bought", Only<ResourceBoughtCondition, Gold>, GrantConceptCar, "ResidenceAllGoldBought"}),
    ResidenceReward({ResidenceRewards::AllDiamondsBoughtKey, Only<ResourceBoughtCondition, Diamonds>, GrantSlot,
                     "ResidenceAllDiamondBought"}),
    ResidenceReward({"residence_everything_bought", Everything, GrantCard, "ResidenceCompleted"}),
};

}  // namespace

const RewardInfo& ResidenceReward::Info() const {
    // Works only for elements of `AllRewards`; a copy of a reward would yield a meaningless index.
    // The silver reward is the second entry, so the difference is 1 and it reads `RewardsInfo[1]`.
    return Settings::ResidenceContainer->RewardsInfo[static_cast<std::size_t>(this - AllRewards.data())];
}

bool ResidenceReward::IsActivated() const {
    return Prefs().GetBoolValue(Key(), false);
}

bool ResidenceReward::Activate() const {
    if (!IsWaiting()) return false;
    return Database().TryRunInTransaction([this] {
        // The grant comes before the key, so a failed grant returns false with the key untouched.
        // A null grant counts as success.
        if (_rules.grant && !_rules.grant()) return false;
        Prefs().SetBoolValue(Key(), true);
        Residence::Announce([event = _rules.event] {
            if (!event) return;
            Services::FirebaseService::SendSimpleMessageToAll(event, "player_fortune",
                                                              BalanceCounter::Instance->GetFortune());
        });
        return IsActivated();
    });
}

const std::array<ResidenceReward, 7>& ResidenceRewards::Rewards() {
    return AllRewards;
}

int ResidenceRewards::ActivatedCount() {
    return static_cast<int>(std::ranges::count_if(AllRewards, &ResidenceReward::IsActivated));
}

bool ResidenceRewards::IsAnyWaiting() {
    return std::ranges::any_of(AllRewards, &ResidenceReward::IsWaiting);
}

bool ResidenceRewards::IsUniqueCardUsed() {
    return BalanceCounter::Instance->BankCardHandler().CarriesUniqueCard();
}

bool ResidenceRewards::UseUniqueCard(bool isUsed) {
    // A reward not yet received is activated first; if its conditions are not met, the card stays
    // as it is and the result is false.
    if (!EverythingBoughtReward().IsActivated() && !EverythingBoughtReward().Activate()) return false;
    if (!BalanceCounter::Instance->BankCardHandler().SetUniqueCard(isUsed)) return false;
    Residence::Announce();
    return true;
}

void ResidenceRewards::Reset() {
    for (const ResidenceReward& reward : AllRewards)
        Prefs().SetIntValue(reward.Key(), 0);
    // The reward for 14 upgrades has a second preference besides its key in the table, so the loop
    // does not reach it.
    Prefs().SetIntValue(Residence14UpgradesReward::ActivatedKey, 0);
}

}  // namespace Korvane::Tessivar::Game
