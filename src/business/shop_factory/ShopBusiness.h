#pragma once

#include "business/shop_factory/StagedBusiness.h"

namespace Korvane::Tessivar::Game {

class ShopBusinessInfo : public StagedBusinessInfo {
public:
    using StagedBusinessInfo::StagedBusinessInfo;

    BusinessType Type() const override { return BusinessType::Shop; }
    std::string DefaultNameKey() const override { return "shop_business"; }

protected:
    int RowType() const override;
};

class ShopBusiness : public StagedBusiness {
public:
    explicit ShopBusiness(std::unique_ptr<ShopBusinessInfo> info);

    std::string_view SkipPlacement() const override { return "BusShopSkipLevelUp"; }

protected:
    std::string_view EventName() const override { return "shop"; }
    int EventSize() const override { return static_cast<int>(Info().Size()); }
};

}  // namespace Korvane::Tessivar::Game
