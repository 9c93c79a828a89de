#pragma once

namespace Korvane::Tessivar::Game {

/// A business that lives from single sales instead of an income per hour.
class ISalesBasedBusiness {
public:
    virtual ~ISalesBasedBusiness() = default;
    /// The money of the sales that are under way.
    virtual double GetPending() const = 0;
    /// False for one with running costs: the list of businesses shows those.
    virtual bool IsListedByPending() const { return true; }
};

}  // namespace Korvane::Tessivar::Game
