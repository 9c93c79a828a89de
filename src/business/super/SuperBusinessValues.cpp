/*
 * Keeps the constants of the super businesses in one table and answers what a stage costs, how
 * long its build takes and what it earns. `SuperBusiness` finds its entry by type through `Of` and
 * holds a reference to it, while a saved row finds its own by `rowType`. Stages count from 1 and
 * the lists from 0, so the lookups take one off.
 */
#include "business/super/SuperBusinessValues.h"

#include <algorithm>
#include <stdexcept>

#include "business/super/SuperBusinessesDataTable.h"
#include "core/config/EnumNames.h"

namespace Korvane::Tessivar::Game {

// Twin in tools/simulate.py: mergers().
const std::vector<SuperBusinessValues>& SuperBusinessValues::All() {
    using Row = SuperBusinessesDataTable;
    // Names that kinds share are those that the statistics have always been kept under.
    static const std::vector<SuperBusinessValues> all = {
        {.type = BusinessType::ClothingBrand,
         .rowType = Row::CLOTHING_BRAND_ID,
         .name = "clothing_brand",
         .stageKey = "clothing_brand_stage_",
         .series = "brand",
         .eventName = "clothing_brand",
         .upgraded = &DailyEvents::OnClothingBrandUpgraded,
         .ticketPlacement = "BusBrandBoostStage",
         .advertPlacement = "RewardedBusBrandBoostStage",
         .Capitalization = 7'660'000,
         .builds = {{800'000, 600}, {2'300'000, 960}, {15'000'000, 300}, {500'000, 1}},
         .ProfitGrowFactor = 0.055,
         .ProfitAtFinal = 1'750'000},
        {.type = BusinessType::SpaceAgency,
         .rowType = Row::SPACE_AGENCY_ID,
         .name = "space_agency",
         .stageKey = "space_agency_stage_",
         .series = "space",
         .eventName = "space_agency",
         .upgraded = &DailyEvents::OnSpaceAgencyUpgraded,
         .ticketPlacement = "BusSpaceBoostStage",
         .advertPlacement = "RewardedBusSpaceBoostStage",
         .Capitalization = 791'118'078.36,
         .builds = {{450e6, 1200}, {70e6, 720}, {500e6, 600}, {830e6, 2100}, {80e6, 360}, {30e6, 1}},
         .ProfitGrowFactor = 0.051,
         .ProfitAtFinal = 168'000'000},
        {.type = BusinessType::HoldingCompany,
         .rowType = Row::HOLDING_COMPANY_BRAND_ID,
         .name = "holding_company",
         .stageKey = "holding_company_stage_",
         .series = "holding",
         .eventName = "holding_company",
         .upgraded = &DailyEvents::OnHoldingCompanyUpgraded,
         .ticketPlacement = "BusHoldingBoostStage",
         .advertPlacement = "RewardedBusHoldingBoostStage",
         .Capitalization = 52e9,
         .builds = {{1'500'000, 600}, {2'000'000, 120}, {120e9, 240}, {4e9, 20}},
         .StagesProfit = {2'236'000'000, 2'236'064'500, 2'236'150'500, 7'396'150'500, 8'700'000'000}},
        {.type = BusinessType::HotelIndustry,
         .rowType = Row::HOTEL_INDUSTRY_ID,
         .name = "hotel_industry",
         .stageKey = "hotel_industry_stage_",
         .series = "hotel",
         .eventName = "hotel_industry",
         .upgraded = &DailyEvents::OnHotelIndustryUpgraded,
         .ticketPlacement = "BusBrandBoostStage",
         .advertPlacement = "RewardedBusHotelBoostStage",
         .Capitalization = 41'004'601.23,
         .builds = {{3e6, 1080}, {10e6, 1440}, {1e6, 720}, {7e6, 60}},
         .ProfitGrowFactor = 0.016,
         .ProfitAtFinal = 992'073.62},
        {.type = BusinessType::BlockchainPlatform,
         .rowType = Row::BLOCKCHAIN_PLATFORM_ID,
         .name = "blockchain_platform",
         .stageKey = "blockchain_platform_stage_",
         .series = "blockchain",
         .eventName = "hotel_industry",
         .upgraded = &DailyEvents::OnBlockchainPlatformUpgraded,
         .ticketPlacement = "BusBlockchainBoostStage",
         .advertPlacement = "RewardedBusBlockchainBoostStage",
         .Capitalization = 1.6e9,
         .builds = {{275e6, 240}, {380e6, 960}, {135e6, 720}, {1400e6, 60}},
         .ProfitGrowFactor = 0.015,
         .ProfitAtFinal = 56'850'000}};
    // The table is built on the first call and is const from then on, so the references that `Of`
    // gives out, and that each business keeps, do not move.
    return all;
}

const SuperBusinessValues& SuperBusinessValues::Of(BusinessType type) {
    const auto found = std::ranges::find(All(), type, &SuperBusinessValues::type);
    // The throw keeps a caller from getting a reference to nothing. It also means that a
    // `SuperBusiness` cannot be constructed for a type without an entry here.
    if (found == All().end()) throw std::invalid_argument(NameOf(type) + " is no super business");
    return *found;
}

SuperBusinessValues::Build SuperBusinessValues::BuildFrom(int stage) const {
    // Stage 4 of a space agency reads `builds[3]`: 830 million and 2100 minutes. Its last stage,
    // 7, gives zeros, and so does 8, which `GetNextLevelInvestments` asks for when the business
    // stands at the last stage.
    return stage >= 1 && stage < MaxStage() ? builds[static_cast<std::size_t>(stage - 1)] : Build{};
}

double SuperBusinessValues::ProfitAt(int stage, double capitalization) const {
    // A kind with its own list ignores the capitalization. The list needs one entry more than
    // there are builds, as the holding company has 5 for 4; `at` throws for a stage outside it,
    // and stage 0 turns into a huge index that throws too.
    if (!StagesProfit.empty()) return StagesProfit.at(static_cast<std::size_t>(stage - 1));
    // A hotel chain at stage 2, with its first 3 million invested, earns 0.016 * 44,004,601.23 =
    // 704,073.62 an hour. At stage 5 it gets the fixed 992,073.62, whatever its capitalization is.
    return stage < MaxStage() ? ProfitGrowFactor * capitalization : ProfitAtFinal;
}

}  // namespace Korvane::Tessivar::Game
