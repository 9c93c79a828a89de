/*
 * Maps the rows of the dealers, the market cards and the owned cars to their table columns, and
 * keeps the figures of a car within its rules. The two car tables share the columns of `Car`
 * through one helper and then add their own. Mend must run on a row that was read before
 * UpdateMarketValue does, because the latter indexes six conditions without checking the length.
 */
#include "business/dealer/CarDealerDataTables.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "save/SqlValue.h"

namespace Korvane::Tessivar::Game {
namespace {

/// A car that is worth less goes for scrap.
constexpr double LeastValue = 478;
// The value drops straight to this: 478 stays 478, but 477.99 becomes 100.
constexpr double ScrapValue = 100;

template <class Row>
void DescribeCar(DataBase::Columns<Row>& columns, const char* table) {
    columns.Table(table);
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("IMAGE_NAME", &Row::ImageName);
    columns.List("CONDITION", &Row::Condition);
    columns("BUY_PRICE", &Row::BuyPrice);
}

}  // namespace

void Describe(DataBase::Columns<CarDealershipsDataTable>& columns) {
    using Row = CarDealershipsDataTable;
    // The pack is the path of member pointers from the row to a DealerUpdate, and the last step
    // picks the field. With "SHOWROOM" the columns are IS_SHOWROOM_UPDATING, SHOWROOM_TIME_LEFT
    // and SHOWROOM_UPDATE_TYPE.
    const auto describeUpdate = [&columns](const std::string& name, auto... update) {
        columns(("IS_" + name + "_UPDATING").c_str(), update..., &DealerUpdate::IsRunning);
        columns.LocalTicks((name + "_TIME_LEFT").c_str(), update..., &DealerUpdate::EndTime).OrTimeLeft();
        columns((name + "_UPDATE_TYPE").c_str(), update..., &DealerUpdate::Type);
    };
    DescribeBusiness(columns, "CAR_DEALERSHIP_TABLE");
    columns("CAR_SERVICE_CAPACITY", &Row::Service, &Row::Premises::Capacity);
    describeUpdate("CAR_SERVICE", &Row::Service, &Row::Premises::Expansion);
    columns("SHOWROOM_CAPACITY", &Row::Showroom, &Row::Premises::Capacity);
    describeUpdate("SHOWROOM", &Row::Showroom, &Row::Premises::Expansion);
    columns("SPECIALIZATION", &Row::Specialization);
    // Changeover lies directly in the row, so this path is one step shorter than those of the
    // premises.
    describeUpdate("SPECIALIZATION", &Row::Changeover);
    columns.List("REPAIR_WORKS_COUNT", &Row::RepairWorksCount);
    columns.UtcTicks("LAST_USED_CAR_MARKET_UPDATE_TIME", &Row::CarMarketUpdateTime);
}

void Describe(DataBase::Columns<UsedCarMarketCarsDataTable>& columns) {
    using Row = UsedCarMarketCarsDataTable;
    DescribeCar(columns, "USED_CAR_MARKET_CARD");
    columns.List("LOWER_BOUNDS", &Row::LowerBounds);
    columns.List("UPPER_BOUNDS", &Row::UpperBounds);
    columns("SPECIALIZATION", &Row::Specialization);
    columns("IS_FAVORITE", &Row::IsFavorite);
    columns("IS_DIAGNOSED", &Row::IsDiagnosed);
}

void Describe(DataBase::Columns<CarDealershipOwnedCarsDataTable>& columns) {
    using Row = CarDealershipOwnedCarsDataTable;
    DescribeCar(columns, "CAR_DEALERSHIP_OWNED_CARS");
    columns("OWNER_ID", &Row::OwnerId);
    columns("MARKET_VALUE", &Row::MarketValue);
    columns("SPEND_ON_REPAIR", &Row::SpendOnRepair);
    columns.List("REPAIRS_IN_PROCESS", &Row::RepairsInProcess);
    columns("IS_REPAIRING", &Row::IsRepairing);
    columns("IS_SELLING", &Row::IsSelling);
    columns.LocalTicks("TIME_LEFT", &Row::OperationEndTime).OrTimeLeft();
}

void Car::Mend() {
    // A NaN passes both comparisons with 0, so the finite check has to catch it. Testing the sum
    // covers both prices at once.
    if (!std::isfinite(Price + BuyPrice) || Price < 0 || BuyPrice < 0) throw std::out_of_range("no car has this price");
    // A short list is filled up with 0, which counts as ruined, and a longer one is cut.
    Condition.resize(CarDealership::AssemblyCount);
    for (double& condition : Condition)
        condition = std::clamp(condition, 0.0, BestCondition);
}

// Takes off, for each assembly, its share of the new price times what it lacks. At a price of
// 10000 with the engine at 0.5 and the rest perfect, 10000 * 0.4 * 0.5 = 2000 goes and 8000 is
// left.
void CarDealershipOwnedCarsDataTable::UpdateMarketValue() {
    double value = Price;
    // An assembly that is better than new adds nothing, so that no repair can lower the value.
    for (std::size_t k = 0; k < CarDealership::AssemblyCount; ++k)
        value -= Price * CarDealership::ASSEMBLIES_PRICE_AFFECT[k] * (1 - std::min(Condition[k], 1.0));
    MarketValue = DataBase::RoundedTo(2, value);
    // The shares add up to 1.48, so a badly worn car can come out below zero. This floor also
    // catches that.
    if (MarketValue < LeastValue) MarketValue = ScrapValue;
}

}  // namespace Korvane::Tessivar::Game
