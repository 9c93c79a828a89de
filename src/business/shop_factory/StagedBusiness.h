#pragma once

#include <string_view>

#include "business/framework/BusinessKind.h"
#include "business/framework/ITax.h"
#include "business/framework/RegularTaxBusiness.h"
#include "business/shop_factory/StagedBusinessInfo.h"

namespace Korvane::Tessivar::Game {

/// A business that earns a fixed profit and grows by stages: each is paid for, takes its time, and raises the profit.
class StagedBusiness : public RegularTaxBusiness {
public:
    StagedBusinessInfo& Info() const override { return *_info; }
    Taxes::ITax* Tax() const override { return _tax.get(); }
    double GetCapitalization() const override { return State().Capitalization; }
    double GetAllTimeIncome() const override { return State().AllTimeIncome; }
    double GetIncome(bool includingTax) const override;
    double AddIncome(bool includingTax) override;

    // Stages.

    int GetCurrentStage() const { return State().Stage; }
    int GetMaxStage() const { return _info->Values().MaxStage; }
    bool IsMaxStage() const { return _info->IsMaxStage(); }
    /// The next stage is being built.
    bool IsUpdating() const { return State().IsUpgrading; }
    TimeSpan GetRemainingTime() const;
    /// The price of the next stage, and of the one after it.
    double GetNecessaryInvestments() const { return _info->GetNecessaryInvestments(); }
    double GetNextLevelInvestments() const;
    /// What the next stage adds to an hour's income.
    double GetExpectedGrowth() const;
    /// Pays for the next stage and begins it. False when that is not possible now.
    bool OpenNewPoints();
    /// Finishes the stage that is being built: an advert was watched for it.
    bool SkipExpandTime() { return UpdateBusinessLevel(); }
    void SkipExpandTimeForTickets();
    /// What tickets for this are noted under; the advert's placement is the same after "Rewarded".
    virtual std::string_view SkipPlacement() const = 0;

    // The booster of this business. It has been paid for.

    bool IsBoosterActive() const override { return State().IsBoosterActive; }
    bool SetIsBoosterActive(bool isActive) override;
    void StartBoosterTimer() { SetIsBoosterActive(true); }

    bool CheckForComplianceBusinessRequirements(const Requirements& requirements) const override;
    ConditionProgress GetConditionProgress(const Requirements& requirements) const override;
    std::set<BusinessIndicationType> GetActualIndications() const override;
    bool ShouldDisplayIndicator(BusinessIndicationType type, std::string& key, FormatArguments& args) const override;
    NotifyInfo GetNotifyInfo() const override;

    /// Reads the rows of the kind whose TYPE this is.
    static std::vector<StagedBusinessInfo::Row> ReadRows(DataBase::DatabaseService& database, int rowType);
    /// The sizes as the player chooses from them.
    static std::vector<BusinessKind::Variant> Variants(const StagedBusinessSizes& sizes);

protected:
    using TaxMaker = std::unique_ptr<Taxes::ITax> (*)(StagedBusinessInfo& info);
    StagedBusiness(std::unique_ptr<StagedBusinessInfo> info, TaxMaker makeTax);

    /// The kind in event names, and the number of its size there: "shop", 2.
    virtual std::string_view EventName() const = 0;
    virtual int EventSize() const = 0;

private:
    StagedBusinessState& State() const { return _info->State; }
    /// An hour's income with the booster of this business.
    double BoostedProfit() const;
    /// What the business has of a required thing; throws `error` when it has no such thing.
    double ValueFor(const ConditionContainer& requirement, std::string_view error) const;
    bool UpdateBusinessLevel();
    void AnnounceUpgrade();
    void CheckTimers();
    void FollowTimers();

    std::unique_ptr<StagedBusinessInfo> _info;
    std::unique_ptr<Taxes::ITax> _tax;
};

}  // namespace Korvane::Tessivar::Game
