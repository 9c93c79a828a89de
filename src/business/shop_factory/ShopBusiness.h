/*
 * Makes a shop out of a staged business by supplying the event name and size number for its
 * reports.
 */
#pragma once

#include "business/shop_factory/StagedBusiness.h"

namespace Korvane::Tessivar::Game {

using ShopBusinessInfo = BusinessRecord<ShopsFactoriesDataTable>;

class ShopBusiness : public StagedBusiness {
public:
    explicit ShopBusiness(DataTable row);
    static DataTable NewRow(int size) { return StagedBusiness::NewRow(DataTable::Kind::Shop, size); }

private:
    std::string_view EventName() const override { return "shop"; }
    // The enum's value is reported as it is, so renumbering the sizes would change the events.
    int EventSize() const override { return static_cast<int>(Row().Size); }
};

}  // namespace Korvane::Tessivar::Game
