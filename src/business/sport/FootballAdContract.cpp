#include "business/sport/FootballAdContract.h"

#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

FootballAdContract::FootballAdContract(const FootballAdContract& contract)
    : Id(contract.Id),
      Name(contract.Name),
      MinLevel(contract.MinLevel),
      Duration(contract.Duration),
      ExpireTime(contract.ExpireTime),
      IsActive(contract.IsActive),
      Payment(contract.Payment) {}

bool FootballAdContract::IsExpired() const {
    return ExpireTime <= Clock::UtcNow();
}

}  // namespace Korvane::Tessivar::Game
