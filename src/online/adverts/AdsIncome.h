#pragma once

#include "engine/base/Subscriber.h"
#include "engine/time/Instant.h"
#include "platform/adverts/MediationClient.h"

namespace Korvane::Services {

/// Reports what adverts earn: every impression at once, a sum every few minutes, and sums of the first days after the
/// install at each start. The sums outlive the game.
class AdsIncome : public Subscriber {
public:
    /// Takes up the sum of the last run.
    void InitAccumulatedIncome();
    /// The reports of a start; the retention controller must be ready.
    void SendAccumulatedIncome();
    /// Each second: sends the sum when its time has come.
    void SendIncomeEvent();

    void OnImpression(const Platform::AdInfo& advert);
    /// Once a frame: keeps what the impressions since the last frame have earned.
    void Update();

private:
    LocalTime _incomeSendDate;
    double _accumulatedIncome = 0;
    double _addedIncome = 0;
    bool _needUpdateAccumulatedIncome = false;
};

}  // namespace Korvane::Services
