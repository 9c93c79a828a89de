#pragma once

#include "business/shop_factory/StagedBusiness.h"

namespace Korvane::Tessivar::Game {

using FactoryBusinessInfo = BusinessRecord<ShopsFactoriesDataTable>;

/// A small factory pays the simple tax, a large one the regular tax.
class FactoryBusiness : public StagedBusiness {
public:
    explicit FactoryBusiness(const DataTable& row);
    static DataTable NewRow(int size) { return StagedBusiness::NewRow(DataTable::Kind::Factory, size); }

    /// Counted from the deadline itself.
    TimeSpan GetLateTaxPaymentTime(bool includingTax) const override;

private:
    std::string_view EventName() const override { return "factory"; }
    int EventSize() const override { return Row().Size == BusinessSize::Small ? 1 : 2; }
};

}  // namespace Korvane::Tessivar::Game
