/*
 * Registers the factory as a kind of business and gives StagedBusiness the terms for it, which
 * depend on the size. Stages, profit and upgrades are left to the base class; only the count of
 * late time is the factory's own.
 */
#include "business/shop_factory/FactoryBusiness.h"

#include "core/TimeFormatter.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr auto Factory = ShopsFactoriesDataTable::Kind::Factory;

// Shops are kept in the same table, so loading is limited to rows whose TYPE is Factory.
const BusinessKind::Registered factoryKind(BusinessType::Factory,
                                           {.name = "factory_business",
                                            .view = "FactoryBusinessView",
                                            .variantQuestion = "choose_factory_type",
                                            .nameQuestion = "write_factory_title",
                                            .variants = [] { return StagedBusiness::Variants(Factory); },
                                            .create = BusinessKind::New<FactoryBusiness>,
                                            .load = BusinessKind::Rows<FactoryBusiness>("TYPE = ?", Factory),
                                            .events = {"factory_opened", "factory{0}_opened"}});

DefaultBusiness::Terms TermsOf(BusinessSize size) {
    // Each size but Small counts as large. An unknown size in a saved row does too, which agrees
    // with Values(), where such a factory gets the last entry.
    const bool isLarge = size != BusinessSize::Small;
    return {
        .type = BusinessType::Factory, .taxPercent = isLarge ? 9.f : 5.f, .hasRegularTax = isLarge, .hasBooster = true};
}

}  // namespace

FactoryBusiness::FactoryBusiness(const DataTable& row)
    : StagedBusiness(TermsOf(row.Size), row, "BusFactorySkipLevelUp") {}

TimeSpan FactoryBusiness::GetLateTaxPaymentTime(bool includingTax) const {
    // The time left is negative after the deadline: two hours late is -2 hours, turned into 2.
    // Before the deadline the result would be negative and is held at zero.
    return includingTax ? TimeFormatter::ClampNonNegative(-PaymentTimeLeft()) : TimeSpan::Zero();
}

}  // namespace Korvane::Tessivar::Game
