#pragma once

#include "business/framework/BusinessKind.h"
#include "business/framework/DefaultBusiness.h"

namespace Korvane::Tessivar::Game {

/// Base of a kind of business. A kind is its row (`BusinessRow`), its entry (`BusinessKind`) and its rules:
///
///     class WellsBusiness : public BusinessOf<WellsRow> {
///     public:
///         /// A saved one, or a new one (id 0). Repairs `RepairRow()`, reads child rows, throws for a hopeless row.
///         explicit WellsBusiness(WellsRow row) : BusinessOf({.type = BusinessType::OilGas}, std::move(row)) {}
///         static WellsRow NewRow(int variant);
///
///         bool BuyWell() {
///             return Row().Wells < MaxWells && Buy(WellPrice, [this](WellsRow& row) {
///                 ++row.Wells;
///                 row.Capitalization += WellPrice;
///                 Report("well_bought");
///             });
///         }
///
///     private:
///         double HourlyProfit() const override { return Row().Wells * WellProfit; }
///     };
///
/// `Base` is `RegularTaxBusiness` for a kind that may owe tax. One with a paid, timed upgrade derives from
/// `UpgradingBusiness`; other waits are members (`Wait`). `DefaultBusiness` lists what else a kind can say and use.
template <class RowType, class Base = DefaultBusiness>
class BusinessOf : public Base {
public:
    using DataTable = RowType;

    const RowType& Row() const { return static_cast<const RowType&>(this->Common()); }

protected:
    BusinessOf(const DefaultBusiness::Terms& terms, RowType row)
        : Base(terms, std::make_unique<BusinessRecord<RowType>>(terms.type, std::move(row))) {}

    // The operations. Each runs `change(row)`, writes the row, moves the money or the ticket, commits and raises
    // `OnBusinessInfoChanged`; or it returns false and nothing has happened: `change` returned false, the player cannot
    // pay, the file refuses, the business has ended. They nest, in each other and in any payment.
    //
    // Within `change`, write further rows (a `SavedRow` takes itself back as well) and return false when that fails.
    // Events and all other memory go into `AfterCommit` and `Report`.

    bool Change(auto change) { return this->ChangeRow(On(change)); }
    bool Buy(double price, auto change) { return this->BuyChange(price, On(change)); }
    /// Money that is no income: something is given back.
    bool Receive(double amount, auto change) { return this->ReceiveChange(amount, On(change)); }
    /// Income outside the income step, after boosters and tax: a sale, a prize. It counts in both all-time incomes.
    bool Collect(double income, auto change) { return this->CollectChange(income, On(change)); }

    /// What a part of the income step earns before tax; no wait ends within it. Override it where the income is not
    /// `HourlyProfit` throughout or time leaves its marks (cars wear out). It runs as the `change` of an operation,
    /// maybe several times before the commit; throw when a further row cannot be written.
    virtual double Earn(RowType& /*row*/, const IncomeInterval& part) { return part.Earned(this->HourlyProfit()); }

    /// For the constructor alone. The next change saves it.
    RowType& RepairRow() { return static_cast<RowType&>(this->Common()); }

private:
    std::function<bool()> On(auto& change) {
        return [this, &change] { return DataBase::Apply(change, RepairRow()); };
    }
    double EarnPart(const IncomeInterval& part) final { return Earn(RepairRow(), part); }
};

}  // namespace Korvane::Tessivar::Game
