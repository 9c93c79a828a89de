#pragma once

#include "business/framework/RegularTaxBusiness.h"
#include "business/framework/UpgradingBusiness.h"
#include "business/oil_gas/OilGasDataTable.h"

namespace Korvane::Tessivar::Game {

/// Grows by supply contracts. One can be concluded when the wells produce the oil and the gas that it asks for; it
/// takes its time and then raises the profit. Wells stay for good.
class OilGasBusiness : public UpgradingBusiness<OilGasDataTable, RegularTaxBusiness> {
public:
    explicit OilGasBusiness(DataTable row);
    static DataTable NewRow(int variant);

    static const OilGasValues& Values() { return *Settings::OilGasValuesContainer; }
    int GetCurrentStage() const { return Row().Stage; }
    bool IsMaxStage() const { return GetCurrentStage() >= Values().MaxStage(); }
    /// Empty after the last contract.
    std::string GetNextCustomer() const;
    /// An hour's profit with its own booster alone.
    double GetBoostedProfit() const { return WithOwnBooster(Row().Profit); }
    /// An hour's income after the next contract, with all that raises it now.
    double GetExpectedProfit() const { return GetIncome(false) * Values().ProfitFactor; }

    /// Both productions reach their targets.
    bool NextStageAvailable() const;
    /// The wells that the next contract still needs, and those that all the contracts ahead can use. None after the
    /// last one.
    double MissingWells(WellsType type) const { return WellsFor(type, GetCurrentStage()); }
    double UsefulWells(WellsType type) const { return WellsFor(type, Values().MaxStage() - 1); }
    /// The price of those, and of the wells that are missing for the contract after it.
    double NextStageCurrentCost() const;
    double NextStageFutureCost() const;
    /// Concludes the next contract. False when that is not possible now.
    bool StartUpgrade();

    // Counts of wells outgrow an int.

    static double GetWellsPrice(WellsType type, double count) { return Values().Of(type).WellPrice * count; }
    /// The useful ones that the balance pays for.
    double GetMaxWellBuyCount(WellsType type) const;
    /// False without the money, for more than can be used, and for anything but a whole number above 0.
    bool BuyWells(WellsType type, double count);

    NotifyInfo GetNotifyInfo() const override;

private:
    double HourlyProfit() const override { return Row().Profit; }
    void CompleteUpgrade(DataTable& row) override;
    std::vector<Indication> Indications() const override;
    /// For a contract by its number from 0.
    double WellsFor(WellsType type, int contract) const;
};

}  // namespace Korvane::Tessivar::Game
