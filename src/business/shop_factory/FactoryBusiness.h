#pragma once

#include "business/shop_factory/StagedBusiness.h"

namespace Korvane::Tessivar::Game {

class FactoryBusinessInfo : public StagedBusinessInfo {
public:
    using StagedBusinessInfo::StagedBusinessInfo;

    BusinessType Type() const override { return BusinessType::Factory; }
    std::string DefaultNameKey() const override { return "factory_business"; }

protected:
    int RowType() const override;
};

/// A small factory pays the simple tax, a large one the regular tax.
class FactoryBusiness : public StagedBusiness {
public:
    explicit FactoryBusiness(std::unique_ptr<FactoryBusinessInfo> info);

    /// Counted from the deadline itself.
    TimeSpan GetLateTaxPaymentTime(bool includingTax) const override;

    std::string_view SkipPlacement() const override { return "BusFactorySkipLevelUp"; }

protected:
    std::string_view EventName() const override { return "factory"; }
    int EventSize() const override { return Info().Size() == BusinessSize::Small ? 1 : 2; }
};

}  // namespace Korvane::Tessivar::Game
