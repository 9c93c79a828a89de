#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "business/framework/BusinessIndicationType.h"
#include "business/framework/ConditionProgress.h"
#include "business/framework/IBusinessInfo.h"
#include "engine/base/Event.h"
#include "engine/text/Format.h"
#include "engine/time/TimeSpan.h"

namespace Korvane::Tessivar::Game {

class ConditionContainer;
namespace Taxes {
class ITax;
}

/// A business that the player owns. `BalanceCounter` keeps the list of them and pays their income.
class IBusiness : public Subscriber {
public:
    using Requirements = std::vector<std::shared_ptr<ConditionContainer>>;

    /// Raised once, by `RemoveBusiness`.
    Event<> OnBusinessRemoved;
    /// Raised after every change that a screen shows.
    Event<> OnBusinessInfoChanged;
    /// Raised when a timed upgrade ended on which `OnBusinessInfoChanged` stays silent.
    Event<> OnBusinessTimerUpdated;

    // The same objects for the whole life of the business.
    virtual IBusinessInfo& Info() const = 0;
    virtual Taxes::ITax* Tax() const = 0;

    virtual std::string GetName() const = 0;
    virtual BusinessType GetBusinessType() const = 0;
    /// Income per hour now, boosters included. It may be negative.
    virtual double GetIncome(bool includingTax) const = 0;
    /// The money invested.
    virtual double GetCapitalization() const = 0;
    /// What was paid for work that is not finished, or a building not sold. It is no part of the capitalization.
    virtual double GetMoneyInWork() const { return 0; }
    virtual double GetAllTimeIncome() const = 0;

    /// The booster of all businesses raises something that it earns now.
    virtual bool GainsFromBoosterOfAll() const { return GetIncome(false) > 0; }
    /// Never negative. Kinds without a booster of their own return `TimeSpan::MinValue()`.
    virtual TimeSpan GetBoosterRemainingTime() const = 0;
    virtual bool IsBoosterActive() const = 0;
    /// False when nothing changed. May be the `write` of a payment.
    virtual bool SetIsBoosterActive(bool isActive) = 0;

    /// Pays the income from the economy's `LastUpdateTime` up to now through `BalanceCounter::AddToBalance`, saves the
    /// record and returns the sum. Only the economy's income step calls this, within its transaction: what changes in
    /// memory goes into `DatabaseService::AfterCommit`, because a step that could not be saved is paid again. After an
    /// error, the statements and the payment of this business are undone.
    virtual double AddIncome(bool includingTax) = 0;

    /// Pays a share of the capitalization for the new name; false when the balance does not cover it.
    virtual bool ChangeName(const std::string& name) = 0;

    /// Ends the business: deletes its rows, and after the commit calls `Stop` and raises `OnBusinessRemoved`. False
    /// when its row did not go. Owners call `BalanceCounter::CloseBusiness` instead.
    virtual bool RemoveBusiness() = 0;
    /// Ends the subscriptions and timers and leaves the rows alone: the object leaves the game, the business may stay
    /// in the save file. Override it to stop what other objects run for this one.
    virtual void Stop() { EndSubscriptions(); }

    // Requirements of a merger. Kinds that never merge throw.
    virtual bool CheckForComplianceBusinessRequirements(const Requirements& requirements) const = 0;
    virtual ConditionProgress GetConditionProgress(const Requirements& requirements) const = 0;

    /// The status lines of this kind.
    virtual std::set<BusinessIndicationType> GetActualIndications() const = 0;
    /// Whether the line shows now; fills its text's key and arguments only then.
    virtual bool ShouldDisplayIndicator(BusinessIndicationType type, std::string& key, FormatArguments& args) const = 0;
};

/// The screen of one kind of business.
class IBusinessView {
public:
    virtual ~IBusinessView() = default;
    virtual void SetupBusiness(std::shared_ptr<IBusiness> business) = 0;
};

}  // namespace Korvane::Tessivar::Game
