// The rows that the save file's own service writes.
#include "business/framework/BuySlotInfo.h"
#include "core/TimeFormatter.h"
#include "engine/time/Clock.h"
#include "markets/stocks/Stock.h"
#include "possessions/retro_cars/RetroCarInfo.h"
#include "save/DatabaseService.h"
#include "save/UniqueProjectState.h"

namespace Korvane::Tessivar::DataBase {

void DatabaseService::UpdateSlotsExpandingStartTime(LocalTime startTime) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET SLOTS_EXPANDING_START_TIME = ?",
                   Game::TimeFormatter::GetDateTimeMillis(Clock::ToUtc(startTime)));
}

void DatabaseService::UpdateSlotIdExpanding(int expandingSlotId) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET SLOT_ID_EXPANDING = ?", expandingSlotId);
}

void DatabaseService::UpdatePurchasedNoAdsEndTime(LocalTime noAdsEndTime, bool isLifetime) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET NO_ADS_END_TIME = ?, NO_ADS_LIFETIME = ?", noAdsEndTime, isLifetime);
}

void DatabaseService::UpdateInterstitialShownCount(std::int64_t count) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET INTERSTITIAL_SHOWN_COUNT = ?", count);
}

std::int64_t DatabaseService::GetInterstitialShownCount() {
    return ExecuteScalar<std::int64_t>("SELECT INTERSTITIAL_SHOWN_COUNT FROM PLAYER_TABLE");
}

void DatabaseService::UpdateBankCardInfo(int currentCardId, int openedMaxCardId) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET BANK_CARD_ID = ?, MAX_OPENED_BANK_CARD_ID = ?", currentCardId,
                   openedMaxCardId);
}

void DatabaseService::UpdateTicketBalanceInDatabase(int ticketBalance) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET TICKET_BALANCE = ?", ticketBalance);
}

void DatabaseService::AddBoughtSlotToDB(const std::shared_ptr<Game::BuySlotInfo>& slot) {
    const int added =
        ExecuteCommand("INSERT INTO BOUGHT_BUSINESS_SLOTS_TABLE (COLUMN_SLOT_ID, SLOT_PRICE) VALUES (?, ?)", slot->ID(),
                       Fraction(slot->Price()));
    if (added > 0) AfterCommit([this, slot] { BoughtSlots.push_back(slot); });
}

void DatabaseService::AddRetroCarToDB(const std::shared_ptr<Game::RetroCarInfo>& car) {
    const int added = ExecuteCommand("INSERT INTO OWNED_RETRO_CARS_TABLE (ID, PRICE) VALUES (?, ?)", car->ID(),
                                     Fraction(car->Price()));
    if (added > 0) AfterCommit([this, car] { OwnedRetroCars.push_back(car); });
}

void DatabaseService::RemoveRetroCarFromDB(const std::shared_ptr<Game::RetroCarInfo>& car) {
    if (ExecuteCommand("DELETE FROM OWNED_RETRO_CARS_TABLE WHERE ID = ?", car->ID()) < 0) return;
    AfterCommit([this, car] { std::erase(OwnedRetroCars, car); });
}

void DatabaseService::UpdateOpenedBuildings(int companyId, int maxOpenedBuildingId, int conditionCompletedProjects) {
    ExecuteCommand(
        "UPDATE BUILDING_COMPANIES_TABLE SET MAX_OPENED_BUILDING_ID = ?, CONDITION_COMPLETED_PROJECTS = ? WHERE ID = ?",
        maxOpenedBuildingId, conditionCompletedProjects, companyId);
}

void DatabaseService::UpdateConstructionUniqueProject(const UniqueProjectState& project) {
    std::string buildCounts;
    for (const int count : project.buildCounts)
        buildCounts += (buildCounts.empty() ? "" : ",") + std::to_string(count);
    ExecuteCommand(
        "UPDATE BUILDING_COMPANIES_TABLE SET UNIQUE_PROJECT_STATUS = ?, UNIQUE_PROJECT_STATUS_END_TIME = ?, "
        "UNIQUE_PROJECT_ID = ?, UNIQUE_PROJECT_STAGE = ?, UNIQUE_PROJECT_STAGE_STARTED = ?, "
        "UNIQUE_PROJECT_STAGE_END_TIME = ?, UNIQUE_PROJECT_IS_STAGE_BOOSTED = ?, UNIQUE_PROJECT_REROLL_END_TIME = ?, "
        "UNIQUE_PROJECT_SELL_STATISTIC = ?, UNIQUE_PROJECT_OFFER_SHOWN = ? WHERE ID = ?",
        project.status, Clock::ToUtc(project.statusEndTime), project.projectId, project.currentStage,
        project.isStageStarted, Clock::ToUtc(project.stageEndTime), project.isStageBoosted,
        Clock::ToUtc(project.rerollEndTime), buildCounts, project.wasOfferShown, project.companyId);
}

void DatabaseService::UpdateConstructionUniqueProjectRerollEndTime(int companyId, LocalTime rerollEndTime) {
    ExecuteCommand("UPDATE BUILDING_COMPANIES_TABLE SET UNIQUE_PROJECT_REROLL_END_TIME = ? WHERE ID = ?",
                   Clock::ToUtc(rerollEndTime), companyId);
}

void DatabaseService::UpdatePotentialGrowth(const List<Game::Stock>& growthPotentialStocks,
                                            LocalTime categoryUpdateTime) {
    RunInTransaction([&] {
        for (const auto& stock : growthPotentialStocks) {
            ExecuteCommand("UPDATE STOCKS_TABLE SET GROWTH_POTENTIAL = ? WHERE ID = ?",
                           Fraction(stock->GrowthPotentialPercent()), stock->Id);
        }
        ExecuteCommand("UPDATE PLAYER_TABLE SET STOCK_CATEGORY_UPDATE = ?", categoryUpdateTime);
    });
}

}  // namespace Korvane::Tessivar::DataBase
