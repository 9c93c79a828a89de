/*
 * Registers the shop as a kind of business and gives StagedBusiness its terms, the same for each
 * size. The registered functions list the variants, create a shop and load the saved ones, while
 * the stages themselves are run by the base class.
 */
#include "business/shop_factory/ShopBusiness.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr auto Shop = ShopsFactoriesDataTable::Kind::Shop;

// The table also holds factories, so the TYPE condition keeps their rows from being loaded as
// shops.
const BusinessKind::Registered shopKind(BusinessType::Shop, {.name = "shop_business",
                                                             .view = "ShopBusinessView",
                                                             .variantQuestion = "choose_shop_type",
                                                             .nameQuestion = "write_shop_title",
                                                             .variants = [] { return StagedBusiness::Variants(Shop); },
                                                             .create = BusinessKind::New<ShopBusiness>,
                                                             .load = BusinessKind::Rows<ShopBusiness>("TYPE = ?", Shop),
                                                             .events = {"shop_opened", "shop{0}_opened"}});

}  // namespace

// The row is moved into the base in the same call, so the terms beside it must not read from it.
ShopBusiness::ShopBusiness(DataTable row)
    : StagedBusiness({.type = BusinessType::Shop, .taxPercent = 5, .hasBooster = true}, std::move(row),
                     "BusShopSkipLevelUp") {}

}  // namespace Korvane::Tessivar::Game
