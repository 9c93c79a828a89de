#pragma once

#include "core/GameServices.h"
#include "engine/time/Instant.h"

namespace Korvane::Services {

/// Counts the days since the install, and reports when a player comes back after 1, 2, … 180 of them.
class RetentionController : public IGameService {
public:
    Task<> Init() override;

    /// Whole days from the install to the start of this run.
    int Day() const { return _day; }
    /// This start was the first one after such a milestone.
    bool NeedSend() const { return _needSend; }

private:
    void CheckForRetention(LocalTime installed, int daysFromInstall);

    int _day = 0;
    bool _needSend = false;
};

}  // namespace Korvane::Services
