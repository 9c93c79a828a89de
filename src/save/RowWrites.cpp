// The rows that the save file's own service writes.
#include "business/framework/BuySlotInfo.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::DataBase {

void DatabaseService::UpdateSlotsExpandingStartTime(UtcTime startTime) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET SLOTS_EXPANDING_START_TIME = ?", UnixMillis(startTime));
}

void DatabaseService::UpdateSlotIdExpanding(int expandingSlotId) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET SLOT_ID_EXPANDING = ?", expandingSlotId);
}

void DatabaseService::UpdatePurchasedNoAdsEndTime(UtcTime noAdsEndTime, bool isLifetime) {
    ExecuteCommand("UPDATE PLAYER_TABLE SET NO_ADS_END_TIME = ?, NO_ADS_LIFETIME = ?", LocalTicks(noAdsEndTime),
                   isLifetime);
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

}  // namespace Korvane::Tessivar::DataBase
