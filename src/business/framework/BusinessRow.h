#pragma once

#include <string>

#include "business/framework/Booster.h"
#include "business/framework/IRegularTaxSystemInfo.h"
#include "save/Columns.h"

namespace Korvane::Tessivar::Game {

/// What the rows of all kinds begin with. A kind's row adds plain values, and is all the state that it has:
///
///     struct BanksDataTable : BusinessRow {
///         int Stage = 1;
///     };
///     void Describe(DataBase::Columns<BanksDataTable>& columns) {
///         DescribeBusiness(columns, "BANKS_TABLE");
///         DescribeBooster(columns);
///         DescribeRegularTax(columns);
///         columns("STAGE", &BanksDataTable::Stage);
///     }
///
/// A member without a column is not saved, but taken back with the rest.
struct BusinessRow {
    /// 0 until the business is opened.
    int Id = 0;
    std::string Title;
    /// The player gave no name: the title is the kind's, in the current language.
    bool HasDefaultName = false;
    UtcTime OpenTime;
    /// The money invested. A kind adds to it what it buys.
    double Capitalization = 0;
    double AllTimeEarnings = 0;

    bool IsBoosterActive = false;
    UtcTime BoosterStartTime;

    RegularTaxInfo Tax;
    /// Only kept.
    int InsuranceType = 0;

    // Of an `UpgradingBusiness`.
    bool IsUpdating = false;
    UtcTime UpgradeStartTime;
};

template <class Row>
void DescribeBusiness(DataBase::Columns<Row>& columns, const char* table) {
    columns.Table(table);
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns.LocalTicks("OPEN_TIME", &Row::OpenTime);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
}

template <class Row>
void DescribeBooster(DataBase::Columns<Row>& columns) {
    columns("IS_BOOSTER_ACTIVE", &Row::IsBoosterActive);
    columns.LocalTicks("BOOSTER_TIME_LEFT", &Row::BoosterStartTime).OrTimeLeftOf([](const Row&) {
        return Booster::OfBusiness({}).duration;
    });
}

template <class Row>
void DescribeRegularTax(DataBase::Columns<Row>& columns) {
    columns.LocalTicks("LAST_TAX_UPDATE", &Row::Tax, &RegularTaxInfo::LastPayment);
    columns("TAX_PAID", &Row::Tax, &RegularTaxInfo::Paid);
    columns("TAX_TO_PAY", &Row::Tax, &RegularTaxInfo::Debt);
    columns("INSURANCE_TYPE", &Row::InsuranceType);
}

/// The row has `TimeSpan UpgradeDuration() const`, which must bear the numbers of a damaged row.
template <class Row>
void DescribeUpgrade(DataBase::Columns<Row>& columns) {
    columns("IS_UPDATING", &Row::IsUpdating);
    columns.LocalTicks("TIME_LEFT", &Row::UpgradeStartTime).OrTimeLeftOf(&Row::UpgradeDuration);
}

}  // namespace Korvane::Tessivar::Game
