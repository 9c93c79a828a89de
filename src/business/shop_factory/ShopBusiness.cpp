#include "business/shop_factory/ShopBusiness.h"

#include "business/framework/SavedBusinesses.h"
#include "business/framework/TaxSimple.h"
#include "business/shop_factory/StagedBusinessValues.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;

namespace {

const StagedBusinessSizes& Sizes() {
    return Settings::ShopContainer->shopBusinessesInfo;
}

template <class... Saved>
std::shared_ptr<IBusiness> MakeShop(int index, const Saved&... saved) {
    return std::make_shared<ShopBusiness>(
        std::make_unique<ShopBusinessInfo>(Sizes().at(static_cast<std::size_t>(index)), saved...));
}

std::unique_ptr<Taxes::ITax> MakeTax(StagedBusinessInfo&) {
    return std::make_unique<Taxes::TaxSimple>(5);
}

const SavedBusinesses::Kind saved(BusinessType::Shop, [](DatabaseService& database, SavedBusinesses::List& list) {
    SavedBusinesses::Build(StagedBusiness::ReadRows(database, SHOP_ID), list,
                           [](const auto& row) { return MakeShop(row.Level - 1, row); });
});

const BusinessKind::Registered kind(BusinessType::Shop,
                                    {.name = "shop_business",
                                     .view = "ShopBusinessView",
                                     .variantQuestion = "choose_shop_type",
                                     .nameQuestion = "write_shop_title",
                                     .variants = [] { return StagedBusiness::Variants(Sizes()); },
                                     .create = [](int size, const std::string& name) { return MakeShop(size, name); },
                                     .events = {"shop_opened", "shop{0}_opened"}});

}  // namespace

int ShopBusinessInfo::RowType() const {
    return SHOP_ID;
}

ShopBusiness::ShopBusiness(std::unique_ptr<ShopBusinessInfo> info) : StagedBusiness(std::move(info), MakeTax) {}

}  // namespace Korvane::Tessivar::Game
