#pragma once

#include "business/framework/DefaultBusinessInfo.h"
#include "business/framework/IRegularTaxSystemInfo.h"
#include "business/shop_factory/ShopsFactoriesDataTable.h"
#include "business/shop_factory/StagedBusinessValues.h"

namespace Korvane::Tessivar::Game {

/// What changes in the life of a business that grows by stages.
struct StagedBusinessState {
    int Stage = 1;
    /// The money invested: the opening price and every stage.
    double Capitalization = 0;
    /// An hour's income, without boosters and before tax.
    double Profit = 0;
    double AllTimeIncome = 0;
    bool IsUpgrading = false;
    UtcTime UpgradeStartTime;
    bool IsBoosterActive = false;
    UtcTime BoosterStartTime;
    RegularTaxInfo Tax;
    /// Only kept.
    int InsuranceType = 0;
};

/// The record of a shop or factory.
class StagedBusinessInfo : public DefaultBusinessInfo {
public:
    using Row = ShopsFactoriesDataTable;

    /// A new business of that size.
    StagedBusinessInfo(std::shared_ptr<const StagedBusinessValues> values, const std::string& name);
    /// A saved one.
    StagedBusinessInfo(std::shared_ptr<const StagedBusinessValues> values, const Row& row);

    const StagedBusinessValues& Values() const { return *_values; }
    BusinessSize Size() const { return _values->Size; }
    UtcTime BoosterStartTime() const override { return State.BoosterStartTime; }

    double GetNecessaryInvestments() const { return State.Capitalization * _values->AffiliateFactor; }
    bool IsMaxStage() const { return State.Stage >= _values->MaxStage; }
    UtcTime UpgradeEndTime() const { return State.UpgradeStartTime + UpgradeDuration(); }
    void StartUpgrade();
    /// The next stage is reached.
    void CompleteUpgrade();

    /// The row has the form of old saves; it should be written anew.
    bool IsOld() const { return _isOld; }

    std::optional<int> AddToDB(DataBase::DatabaseService& service) override;
    bool UpdateDBInfo(DataBase::DatabaseService& service) override;
    bool RemoveFromDB(DataBase::DatabaseService& service) override;

    StagedBusinessState State;

protected:
    /// What the column TYPE holds for this kind.
    virtual int RowType() const = 0;

private:
    TimeSpan UpgradeDuration() const;
    Row ToRow() const;

    std::shared_ptr<const StagedBusinessValues> _values;
    bool _isOld = false;
};

}  // namespace Korvane::Tessivar::Game
