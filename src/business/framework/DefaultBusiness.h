#pragma once

#include <memory>

#include "business/framework/DefaultBusinessInfo.h"
#include "business/framework/IBusiness.h"
#include "business/framework/INotifier.h"

namespace Korvane::Tessivar::Game {

/// Base of every kind of business: what works the same in all of them. A kind adds its income, its capitalization and
/// what the player does with it.
class DefaultBusiness : public IBusiness, public INotifier {
public:
    /// Of its capitalization.
    static constexpr double RenamePriceShare = 0.05;

    /// Tickets for finishing a wait at once.
    int SkipRewardedTicketPrice = 1;

    DefaultBusinessInfo& Info() const override = 0;
    std::string GetName() const override { return Info().Name(); }
    BusinessType GetBusinessType() const override { return Info().Type(); }
    bool ChangeName(const std::string& name) override;
    /// Which of the kind's lists random names come from: a sport club has one for each sport.
    virtual int RandomNamesLevel() const { return 0; }
    bool RemoveBusiness() override;
    /// Nothing is saved or paid any more, whoever still holds the object.
    void Stop() override;
    TimeSpan GetBoosterRemainingTime() const override;
    NotifyInfo GetNotifyInfo() const override { return {}; }

    // Kinds that never merge keep these.
    bool CheckForComplianceBusinessRequirements(const Requirements& requirements) const override;
    ConditionProgress GetConditionProgress(const Requirements& requirements) const override;

protected:
    /// The income that the player sees: with the boosters that do not belong to this business alone.
    double WithCommonBoosters(double incomePerHour) const;

    /// False when the record was not written: the file refuses, or the business has ended.
    bool Save();
    /// Saves the record together with a payment and spends it; false, and neither happens, when the balance does not
    /// cover it either.
    bool SaveWithPayment(double price);

    static DataBase::DatabaseService& Database();

private:
    bool _hasEnded = false;
};

}  // namespace Korvane::Tessivar::Game
