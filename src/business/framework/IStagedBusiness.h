#pragma once

#include "core/Wait.h"

namespace Korvane::Tessivar::Game {

/// A business that grows by numbered stages, each of which is paid for and takes its time. What screens, tasks and the
/// shop ask of it, whatever its kind; `StagedBusinessOf` implements it.
class IStagedBusiness {
public:
    virtual ~IStagedBusiness() = default;

    /// From 1 to `GetMaxStage`.
    virtual int GetCurrentStage() const = 0;
    virtual int GetMaxStage() const = 0;
    bool IsMaxStage() const { return GetCurrentStage() >= GetMaxStage(); }
    /// The price of the next stage, and of the one after it.
    virtual double GetNecessaryInvestments() const = 0;
    virtual double GetNextLevelInvestments() const = 0;
    /// No dot leads to a stage that brings nothing now.
    virtual bool IsNextStageWorthIt() const { return true; }

    /// Pays for the next stage and begins it. False when that is not possible now.
    virtual bool StartUpgrade() = 0;
    /// Runs while the next stage is being built.
    virtual Wait& Upgrade() = 0;
};

}  // namespace Korvane::Tessivar::Game
