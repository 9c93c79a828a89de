#pragma once

#include <vector>

#include "business/dealer/CarDealership.h"
#include "business/framework/BusinessRow.h"

namespace Korvane::Tessivar::Game {

/// A change to a dealer that takes its time.
struct DealerUpdate {
    bool IsRunning = false;
    UtcTime EndTime;
    /// Which expansion, or to which specialization.
    int Type = -1;
};

/// A car dealer.
struct CarDealershipsDataTable : BusinessRow {
    struct Premises {
        int Capacity = 5;
        DealerUpdate Expansion;
    };

    Premises Service;
    Premises Showroom;
    int Specialization = 1;
    DealerUpdate Changeover;
    /// The repairs that it has completed, of each assembly.
    std::vector<int> RepairWorksCount = std::vector<int>(CarDealership::AssemblyCount);
    /// When it last refreshed the market; the smallest time for never.
    UtcTime CarMarketUpdateTime = UtcTime::MinValue();

    Premises& Of(CarDealership::Department which) {
        return which == CarDealership::Department::Service ? Service : Showroom;
    }
    const Premises& Of(CarDealership::Department which) const {
        return which == CarDealership::Department::Service ? Service : Showroom;
    }
};
void Describe(DataBase::Columns<CarDealershipsDataTable>& columns);

/// What a used car is, on the market and at a dealer.
struct Car {
    static constexpr double BestCondition = 1.01;

    int Id = 0;
    std::string Title = "unnamed";
    /// When it was new.
    double Price = 0;
    std::string ImageName;
    /// Of each assembly, in hundredths as the file keeps them: 0 is ruined, 1 or a little more is perfect.
    std::vector<double> Condition;
    /// What a dealer pays for it.
    double BuyPrice = 0;

    /// Makes the lists of a row that was read six long. Throws for prices that no car can have.
    void Mend();
};

/// A card of the market.
struct UsedCarMarketCarsDataTable : Car {
    /// Between them lies each condition, as far as the player knows.
    std::vector<double> LowerBounds;
    std::vector<double> UpperBounds;
    int Specialization = 1;
    bool IsFavorite = false;
    bool IsDiagnosed = false;
};
void Describe(DataBase::Columns<UsedCarMarketCarsDataTable>& columns);

/// A car that a dealer owns.
struct CarDealershipOwnedCarsDataTable : Car {
    int OwnerId = 0;
    double MarketValue = 0;
    /// Of the repairs that are completed.
    double SpendOnRepair = 0;
    /// 1 for each assembly in the running repair.
    std::vector<int> RepairsInProcess = std::vector<int>(CarDealership::AssemblyCount);
    bool IsRepairing = false;
    bool IsSelling = false;
    /// Of the repair or the sale.
    UtcTime OperationEndTime;

    void UpdateMarketValue();
};
void Describe(DataBase::Columns<CarDealershipOwnedCarsDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
