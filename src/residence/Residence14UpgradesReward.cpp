/*
 * Keeps in the save's preferences which business carries the reward and whether the choice is
 * still open. Activation stores the business by type and id and closes the choice; when a
 * residence begins, the choice reopens if no owned business matches what was stored.
 */
#include "residence/Residence14UpgradesReward.h"

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/economy/OwnedBusinesses.h"
#include "residence/Residence.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

namespace {

constexpr const char* TypeKey = "business_booster_used_type";
constexpr const char* IdKey = "business_booster_used_id";

const OwnedBusinesses::List& Businesses() {
    return BalanceCounter::Instance->Owned().All();
}

}  // namespace

bool Residence14UpgradesReward::IsBusinessUsedReward(const IBusiness& business) {
    return Prefs().GetIntValue(RewardKey, 0) != 0 &&
           Prefs().GetIntValue(TypeKey, 0) == static_cast<int>(business.GetBusinessType()) &&
           Prefs().GetIntValue(IdKey, 0) == business.Info().Id();
}

bool Residence14UpgradesReward::BoosterCanBeActivated() {
    return Prefs().GetBoolValue(RewardKey, false) && !Prefs().GetBoolValue(ActivatedKey, false);
}

bool Residence14UpgradesReward::ActivateBooster(IBusiness& business) {
    const bool isOwned = std::ranges::any_of(Businesses(), [&](const auto& each) { return each.get() == &business; });
    if (!isOwned || !BoosterCanBeActivated()) return false;
    // One transaction for all three values, so that a closed choice is not saved without the
    // business it refers to. Listeners hear of it only once that has succeeded.
    const bool isSaved = Database().RunInTransaction([&] {
        Prefs().SetIntValue(TypeKey, static_cast<int>(business.GetBusinessType()));
        Prefs().SetIntValue(IdKey, business.Info().Id());
        Prefs().SetIntValue(ActivatedKey, 1);
    });
    if (isSaved) business.OnBusinessInfoChanged.Raise();
    return isSaved;
}

void Residence14UpgradesReward::Restore() {
    if (Residence::Owned()) Prefs().SetIntValue(ActivatedKey, 0);
}

// An empty list of businesses counts as unused too. With type 2 and id 7 stored and no such
// business owned, `ActivatedKey` returns to 0.
void Residence14UpgradesReward::RestoreIfUnused() {
    if (Prefs().GetBoolValue(ActivatedKey, false) &&
        std::ranges::none_of(Businesses(), [](const auto& business) { return IsBusinessUsedReward(*business); }))
        Restore();
}

}  // namespace Korvane::Tessivar::Game
