#pragma once

#include <string>

#include "core/config/Catalogue.h"
#include "engine/base/Event.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// An advertising contract of a sport club, offered or running.
class FootballAdContract {
public:
    FootballAdContract() = default;
    /// The same contract, concluded by nobody.
    FootballAdContract(const FootballAdContract& contract);
    FootballAdContract& operator=(const FootballAdContract&) = delete;

    /// The position in the sport's catalogue; while the contract runs, the id of its row.
    int Id = -1;
    /// The club's id once concluded, else -1.
    int OwnerId = -1;
    /// The advertiser; ties a saved row to its catalogue contract.
    std::string Name;
    /// Club rating needed to conclude it.
    int MinLevel = 0;
    /// Hours that a conclusion lasts.
    int Duration = 0;
    UtcTime ExpireTime;
    bool IsActive = false;
    /// Money per hour while it runs.
    double Payment = 0;
    /// Raised by `OpenContractDetails` with the contract's id.
    Event<int> OnAdContractClicked;
    /// Raised by `UpdateContractTime`, once a second while the contract runs.
    Event<> OnGlobalTick;

    bool IsExpired() const;
    /// The duration that the contract's details show.
    int ExtendedDuration() const { return _extendedDuration; }
    void SetExtendedDuration(int hours) { _extendedDuration = hours; }
    void OpenContractDetails() { OnAdContractClicked.Raise(Id); }
    void UpdateContractTime() { OnGlobalTick.Raise(); }

    friend void Describe(Fields<FootballAdContract>& fields);

private:
    int _extendedDuration = 1;
};

}  // namespace Korvane::Tessivar::Game
