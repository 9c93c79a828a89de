/*
 * Keeps an oil and gas company whose progress is a count of concluded contracts. Buying wells
 * raises the production; once it covers both targets, StartUpgrade can begin the timed step, and
 * CompleteUpgrade then moves the stage on and multiplies the targets. What is missing, what it
 * costs and how much may be bought is worked out afresh by WellsFor from the row and the settings,
 * so no count of wells is stored that could drift from the production.
 */
#include "business/oil_gas/OilGasBusiness.h"

#include <algorithm>
#include <cmath>

#include "core/BalanceCounter.h"
#include "daily/DailyEvents.h"

namespace Korvane::Tessivar::Game {
namespace {

const BusinessKind::Registered kind(BusinessType::OilGas, {.name = "oil_business",
                                                           .view = "OilGasBusinessView",
                                                           .nameQuestion = "write_oilgas_title",
                                                           .variants = BusinessKind::OnlyVariant<OilGasBusiness>,
                                                           .create = BusinessKind::New<OilGasBusiness>,
                                                           .load = BusinessKind::Rows<OilGasBusiness>(),
                                                           .events = {"oil_gas_opened"}});

}  // namespace

OilGasBusiness::OilGasBusiness(DataTable saved)
    : UpgradingBusiness({.type = BusinessType::OilGas, .taxPercent = 9, .hasRegularTax = true, .hasBooster = true},
                        std::move(saved), "BusOilGasSkipLevelUp") {
    DataTable& row = RepairRow();
    // Old saves hold the profit with the booster that ran.
    row.SetStage(row.Stage);
    // At the last stage there is no contract left to finish, so an upgrade still marked as running
    // is dropped. This must follow SetStage, which may have lowered the stage to the maximum.
    row.IsUpdating = row.IsUpdating && !IsMaxStage();
}

OilGasDataTable OilGasBusiness::NewRow(int /*variant*/) {
    // Stage and Profit keep their zeros here; SetStage in the constructor works out the profit for
    // stage 0.
    DataTable row;
    row.Capitalization = Values().Capitalization;
    row.LastIncomeTime = Clock::UtcNow();
    for (const WellsType type : WellsTypes)
        row.Of(type) = {Values().Of(type).Production, Values().Of(type).Target};
    return row;
}

std::string OilGasBusiness::GetNextCustomer() const {
    // The count of completed contracts is also the index of the next customer. At the last stage
    // it would point one past the end, hence the check.
    return IsMaxStage() ? std::string() : Values().Customers[static_cast<std::size_t>(GetCurrentStage())];
}

double OilGasBusiness::WellsFor(WellsType type, int contract) const {
    // UsefulWells asks for contract MaxStage() - 1, which lies behind a company at the last stage,
    // and NextStageFutureCost can ask for one past the end. Both get 0.
    if (IsMaxStage() || contract >= Values().MaxStage()) return 0;
    const WellValues& well = Values().Of(type);
    const OilGasDataTable::Supply& supply = Row().Of(type);
    // The stored target belongs to the current stage, so it is raised by the factor once for each
    // contract in between. With a target of 100, a factor of 1.5, a production of 120 and 10 from
    // a well, the current contract needs none, and the one after it needs (150 - 120) / 10 = 3.
    const double target = supply.Target * std::pow(well.TargetFactor, contract - GetCurrentStage());
    return std::max(0.0, std::ceil((target - supply.Production) / well.WellProduction));
}

bool OilGasBusiness::NextStageAvailable() const {
    // Also true at the last stage, where nothing is missing, so StartUpgrade has to check for that
    // stage itself.
    return std::ranges::all_of(WellsTypes, [this](WellsType type) { return MissingWells(type) == 0; });
}

double OilGasBusiness::NextStageCurrentCost() const {
    double cost = 0;
    for (const WellsType type : WellsTypes)
        cost += GetWellsPrice(type, MissingWells(type));
    return cost;
}

double OilGasBusiness::NextStageFutureCost() const {
    double cost = 0;
    for (const WellsType type : WellsTypes)
        cost += GetWellsPrice(type, WellsFor(type, GetCurrentStage() + 1));
    return cost;
}

bool OilGasBusiness::StartUpgrade() {
    return !IsMaxStage() && NextStageAvailable() && BeginFreeUpgrade();
}

void OilGasBusiness::CompleteUpgrade(DataTable& row) {
    // Stage and targets must move together: WellsFor takes the stored target as that of the
    // current stage, and would be one factor off if just one of them changed.
    row.SetStage(row.Stage + 1);
    for (const WellsType type : WellsTypes)
        row.Of(type).Target *= Values().Of(type).TargetFactor;
    Report("oil_gas_new_stage_reached");
    if (IsMaxStage()) Report("oil_gas_max_stage_reached");
    AfterCommit([] { BalanceCounter::Instance->OnBusinessUpgraded.Raise(); });
    AfterCommit([] { DailyEvents::OnOilGasContractConcluded.Raise(); });
}

double OilGasBusiness::GetMaxWellBuyCount(WellsType type) const {
    // A balance of 1,050 and a price of 100 make 10 wells, cut to 7 if no more are useful. A
    // negative balance gives 0.
    const double affordable = std::floor(BalanceCounter::Instance->Balance / Values().Of(type).WellPrice);
    return std::clamp(affordable, 0.0, UsefulWells(type));
}

bool OilGasBusiness::BuyWells(WellsType type, double count) {
    const double price = GetWellsPrice(type, count);
    // The range is written as a negated condition so that NaN, which fails both comparisons, is
    // refused too. At the last stage UsefulWells is 0, so no count passes.
    if (!(count >= 1 && count <= UsefulWells(type)) || count != std::floor(count)) return false;
    return Buy(price, [&](DataTable& row) {
        row.Of(type).Production += Values().Of(type).WellProduction * count;
        row.Capitalization += price;
        // Takes its values by copy, unlike the lambda around it, so it does not depend on the
        // locals of this call.
        AfterCommit([count, type] { DailyEvents::OnOilGasWellsBought.Raise(count, type); });
        Report("oil_gas_wells_bought");
    });
}

std::vector<DefaultBusiness::Indication> OilGasBusiness::Indications() const {
    return {Indication::OutOf(BusinessIndicationType::OilGasContracts, GetCurrentStage(), Values().MaxStage()),
            Indication::TimeLeft(Upgrade())};
}

NotifyInfo OilGasBusiness::GetNotifyInfo() const {
    // A cost of 0 passes with any positive balance: the wells suffice and the contract waits to be
    // concluded.
    if (IsUpdating() || IsMaxStage() || BalanceCounter::Instance->Balance <= NextStageCurrentCost()) return {};
    return {true, 1, false};
}

}  // namespace Korvane::Tessivar::Game
