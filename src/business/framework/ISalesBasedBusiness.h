#pragma once

namespace Korvane::Tessivar::Game {

/// A business that lives from single sales instead of an income per hour.
class ISalesBasedBusiness {
public:
    virtual ~ISalesBasedBusiness() = default;
    /// What the sales that are under way would pay now.
    virtual double GetPending() const = 0;
    /// What the net worth would gain if the player sold all that is finished and waits for him.
    virtual double GetGainFromFinished() const { return 0; }
    /// False for one with running costs: the list of businesses shows those.
    virtual bool IsListedByPending() const { return true; }
};

}  // namespace Korvane::Tessivar::Game
