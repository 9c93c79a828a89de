#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "business/framework/DefaultBusinessInfo.h"
#include "business/framework/IBusiness.h"
#include "business/framework/INotifier.h"
#include "business/framework/ITax.h"
#include "business/framework/IncomeInterval.h"
#include "core/Wait.h"

namespace Korvane::Tessivar::Game {

enum class MergeConditionType;

/// What works the same in every kind of business: the income step, taxes, the booster, waits, renaming, closing and the
/// requirements of mergers. Kinds derive from it through `BusinessOf`, whose header shows how.
class DefaultBusiness : public IBusiness, public INotifier {
public:
    /// Of its capitalization.
    static constexpr double RenamePriceShare = 0.05;
    static constexpr int SkipRewardedTicketPrice = Wait::TicketPrice;

    /// What sets a kind apart in all this.
    struct Terms {
        BusinessType type;
        // Twin in tools/simulate.py: SIMPLE_TAX, REGULAR_TAX, AIRLINE_TAX.
        float taxPercent = 5;
        /// A debt in place of a deduction. Needs `RegularTaxBusiness` and `DescribeRegularTax`.
        bool hasRegularTax = false;
        /// False: the tax shows in the income per hour, but the income step does not take it.
        bool stepTakesTax = true;
        /// Needs `DescribeBooster`.
        bool hasBooster = false;
        /// Tables whose rows with this business as their OWNER_ID go when it is closed.
        std::vector<std::string> childTables = {};
    };

    DefaultBusinessInfo& Info() const final { return *_info; }
    Taxes::ITax* Tax() const override { return _tax.get(); }
    std::string GetName() const final { return _info->Name(); }
    BusinessType GetBusinessType() const final { return _terms.type; }
    double GetCapitalization() const override { return Common().Capitalization; }
    double GetAllTimeIncome() const final { return Common().AllTimeEarnings; }
    double GetIncome(bool includingTax) const override;
    /// What an hourly gain brings with the boosters that run now: a promised one reads like the income that it joins.
    double WithBoosters(double gain) const { return WithResidenceReward(WithBoosterOfAll(WithOwnBooster(gain))); }
    /// What the player gets for something that is sold now at that price: with the residence's reward, and after tax.
    double Proceeds(double price) const;
    double AddIncome(bool includingTax) override;
    /// How long the tax has been overdue, in which time nothing is earned.
    virtual TimeSpan GetLateTaxPaymentTime(bool /*includingTax*/) const { return {}; }

    /// It earns nothing until the player has seen to it.
    virtual bool IsIncomeSuspended() const { return false; }
    /// Localisation key of why.
    virtual const char* SuspensionReason() const { return "income_suspended"; }

    /// It has an hourly gain. A booster raises no loss, and what a stopped business is given would run out unused.
    bool HasGainToRaise() const { return !IsIncomeSuspended() && DefaultBusiness::GetIncome(false) > 0; }
    bool GainsFromBoosterOfAll() const override { return HasGainToRaise(); }
    bool IsBoosterActive() const final { return Common().IsBoosterActive; }
    bool SetIsBoosterActive(bool isActive) final;
    bool StartBoosterTimer() { return SetIsBoosterActive(true); }
    TimeSpan GetBoosterRemainingTime() const final;

    bool ChangeName(const std::string& name) override;
    /// Which of the kind's lists random names come from: a sport club has one for each sport.
    virtual int RandomNamesLevel() const { return 0; }
    bool RemoveBusiness() final;
    /// Nothing is saved or paid any more, whoever still holds the object.
    void Stop() override;

    bool CheckForComplianceBusinessRequirements(const Requirements& requirements) const final;
    /// Measures the last requirement that is no size; 1 when there is none.
    ConditionProgress GetConditionProgress(const Requirements& requirements) const final;
    std::set<BusinessIndicationType> GetActualIndications() const final;
    bool ShouldDisplayIndicator(BusinessIndicationType type, std::string& key, FormatArguments& args) const final;
    NotifyInfo GetNotifyInfo() const override { return {}; }

    /// For its own waits and those of its parts. They complete on the tick, and within an income step at their moment.
    WaitList& Waits() { return _waits; }

protected:
    /// A status line in the list of businesses.
    struct Indication {
        BusinessIndicationType type;
        /// Localisation key; empty while the line does not show.
        std::string key = {};
        FormatArguments args = {};

        /// "26 h 5 min", "5 min".
        static Indication Time(BusinessIndicationType type, TimeSpan time);
        /// The same while the wait runs.
        static Indication TimeLeft(const Wait& wait,
                                   BusinessIndicationType type = BusinessIndicationType::RemainingTime);
        static Indication OutOf(BusinessIndicationType type, int reached, int all);
    };
    struct Earnings {
        double income = 0;
        /// What a regular tax is taken from.
        double taxed = 0;
    };

    /// A row without an id is a business that opens now.
    DefaultBusiness(const Terms& terms, std::unique_ptr<DefaultBusinessInfo> info);

    // What a kind says.

    /// An hour's income now, without any booster and before tax. Negative for costs.
    virtual double HourlyProfit() const { return 0; }
    /// What it has of something that a merger can require; nothing for what it cannot be asked.
    virtual std::optional<double> ValueFor(MergeConditionType) const { return std::nullopt; }
    virtual std::vector<Indication> Indications() const { return {}; }
    /// Once a second, after the waits that were due.
    virtual void OnTick() {}
    /// Further rows in the commit that opens it (it has its id) or closes it (before the `childTables` are
    /// cleared). False undoes that.
    virtual bool OnOpening() { return true; }
    virtual bool OnClosing() { return true; }
    /// Splits the interval at the end of each wait, completes it there, and asks `BusinessOf::Earn` for each part; a
    /// regular tax is on the income that the step began with. Only a kind with periods of its own overrides this.
    virtual Earnings EarnInterval(const IncomeInterval& interval);

    // What a kind uses.

    /// Runs once the change is in the file, unless the business has ended by then: events, lists in memory.
    void AfterCommit(std::function<void()> announce);
    /// An analytics event, after the commit.
    void Report(std::string event);
    /// A gain with the booster of this business; with the one of all businesses; with the residence's reward.
    double WithOwnBooster(double amount) const;
    static double WithBoosterOfAll(double amount);
    double WithResidenceReward(double amount) const;
    /// What of a gross amount reaches the player.
    virtual double AfterTax(double amount) const;

    // For `BusinessOf`.

    BusinessRow& Common() const { return _info->Common(); }
    bool ChangeRow(const std::function<bool()>& change);
    bool BuyChange(double price, const std::function<bool()>& change);
    bool ReceiveChange(double amount, const std::function<bool()>& change);
    bool CollectChange(double income, const std::function<bool()>& change);

private:
    virtual double EarnPart(const IncomeInterval& part) = 0;
    double RequiredValue(const ConditionContainer& requirement, std::string_view error) const;
    void Tick();
    bool MoveBooster(UtcTime start);

    Terms _terms;
    std::unique_ptr<DefaultBusinessInfo> _info;
    std::unique_ptr<Taxes::ITax> _tax;
    WaitList _waits;
    Wait _booster;
    bool _hasEnded = false;
};

}  // namespace Korvane::Tessivar::Game
