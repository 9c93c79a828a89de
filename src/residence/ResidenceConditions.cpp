/*
 * Works out requirements from the player's present cars, businesses and residence. Each function
 * returns a finished snapshot, the verdict together with the texts to show, so a caller has to ask
 * again after something changes.
 */
#include "residence/ResidenceConditions.h"

#include "business/oil_gas/OilGasBusiness.h"
#include "core/BalanceCounter.h"
#include "possessions/Items.h"
#include "residence/Residence.h"
#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {

// An empty list counts as met.
bool AreAllSuitable(const ResidenceConditions& conditions) {
    return std::ranges::all_of(conditions, &ResidenceCondition::IsSuitable);
}

std::shared_ptr<CarInfo> WantedCar::FindOwned() const {
    for (const auto& car : Items::Instance().GetOwnedCars()) {
        if (car->carName == name && car->MotorType == motorType && car->DesignType == designType) return car;
    }
    return nullptr;
}

bool IsUpgradedOilGas(const IBusiness& business) {
    constexpr double ProfitToExceed = 13e9;
    const auto* company = dynamic_cast<const OilGasBusiness*>(&business);
    return company && company->GetBoostedProfit() > ProfitToExceed;
}

ResidenceCondition HasCarCondition(const WantedCar& car) {
    return {CheatsConfig::NoCarsForGoldVault || car.FindOwned(), false, {car.name, car.motorType, car.designType}};
}

ResidenceCondition HasUpgradedOilGasCondition() {
    const BalanceCounter::Businesses businesses = BalanceCounter::Instance->GetBusinessList();
    // The list is held in a local so that this iterator stays valid. If the first company earns 10
    // billion and a second 20, the condition is not met.
    const auto first = std::ranges::find(businesses, BusinessType::OilGas, &IBusiness::GetBusinessType);
    return {first != businesses.end() && IsUpgradedOilGas(**first), true, {"condition_oil_name", "condition_oil_desc"}};
}

ResidenceCondition ResourceBoughtCondition(ResourceType type) {
    // Indexed by the numeric value of `ResourceType`, so the order here must match the enum, and a
    // new resource needs its key at the same position.
    constexpr std::array Keys{"condition_all_gold", "condition_all_silver", "condition_all_diamonds"};
    const PreciousResource* resource = Residence::Owned() ? &Residence::Owned()->ResidenceVault().Of(type) : nullptr;
    // Measured against the largest capacity, not the present one: 500 units filling a vault of 500
    // do not suffice when it can grow to 1000.
    return {resource && resource->Amount() >= resource->Info.MaxCapacity, true, {Keys[static_cast<std::size_t>(type)]}};
}

ResidenceCondition UpgradesCountCondition(int count) {
    const auto& residence = Residence::Owned();
    // The count becomes part of the key: 5 gives "condition_buy_5_improvements", so a new count
    // needs a text of its own.
    return {residence && residence->Improvements().PurchasedCount() >= count,
            true,
            {"condition_buy_" + std::to_string(count) + "_improvements"}};
}

ResidenceCondition VaultsUpgradedCondition() {
    const auto& residence = Residence::Owned();
    return {residence && std::ranges::all_of(residence->ResidenceVault().PreciousResources(),
                                             &PreciousResource::IsExpandLimitReached),
            true,
            {"condition_upgrade_vaults"}};
}

}  // namespace Korvane::Tessivar::Game
