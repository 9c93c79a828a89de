#pragma once

#include <memory>
#include <vector>

#include "engine/base/Names.h"
#include "engine/base/Subscriber.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

class BalanceCounter;
class BuySlotInfo;

/// How many businesses the player may own. More slots are bought one at a time, and each takes its time to come.
class BusinessSlots : public Subscriber {
public:
    explicit BusinessSlots(BalanceCounter& economy);

    int Bonus() const;
    int Limit() const;
    const std::vector<std::shared_ptr<BuySlotInfo>>& Bought() const { return _bought; }
    const int& ExpandingID() const { return _expandingID; }
    const UtcTime& ExpandingStartTime() const { return _expandingStartTime; }
    TimeSpan RemainingTime() const;
    double Progress() const;

    bool Buy(const std::shared_ptr<BuySlotInfo>& slot);
    bool Complete(int slotId);
    void CompleteWhenDue();

    /// Reads the bought slots; the one on its way comes from the player's row.
    void Load(int expandingID, UtcTime expandingStartTime);

private:
    void FollowClock();
    bool AddBoughtSlotToDB(const std::shared_ptr<BuySlotInfo>& slot);

    BalanceCounter& _economy;
    std::vector<std::shared_ptr<BuySlotInfo>> _bought;
    int _expandingID;
    UtcTime _expandingStartTime;
};

}  // namespace Korvane::Tessivar::Game
