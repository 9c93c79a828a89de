#include "business/shop_factory/FactoryBusiness.h"

#include "business/framework/SavedBusinesses.h"
#include "business/framework/TaxRegular.h"
#include "business/framework/TaxSimple.h"
#include "business/shop_factory/StagedBusinessValues.h"
#include "core/TimeFormatter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;

namespace {

const StagedBusinessSizes& Sizes() {
    return Settings::FactoryContainer->factoryBusinessesInfo;
}

template <class... Saved>
std::shared_ptr<IBusiness> MakeFactory(int index, const Saved&... saved) {
    return std::make_shared<FactoryBusiness>(
        std::make_unique<FactoryBusinessInfo>(Sizes().at(static_cast<std::size_t>(index)), saved...));
}

std::unique_ptr<Taxes::ITax> MakeTax(StagedBusinessInfo& info) {
    if (info.Size() == BusinessSize::Small) return std::make_unique<Taxes::TaxSimple>(5);
    return std::make_unique<Taxes::TaxRegular>(info.State.Tax, 9);
}

const SavedBusinesses::Kind saved(BusinessType::Factory, [](DatabaseService& database, SavedBusinesses::List& list) {
    SavedBusinesses::Build(StagedBusiness::ReadRows(database, FACTORY_ID), list,
                           [](const auto& row) { return MakeFactory(row.Level == 1 ? 0 : 1, row); });
});

const BusinessKind::Registered kind(BusinessType::Factory,
                                    {.name = "factory_business",
                                     .view = "FactoryBusinessView",
                                     .variantQuestion = "choose_factory_type",
                                     .nameQuestion = "write_factory_title",
                                     .variants = [] { return StagedBusiness::Variants(Sizes()); },
                                     .create = [](int size,
                                                  const std::string& name) { return MakeFactory(size, name); },
                                     .events = {"factory_opened", "factory{0}_opened"}});

}  // namespace

int FactoryBusinessInfo::RowType() const {
    return FACTORY_ID;
}

FactoryBusiness::FactoryBusiness(std::unique_ptr<FactoryBusinessInfo> info)
    : StagedBusiness(std::move(info), MakeTax) {}

TimeSpan FactoryBusiness::GetLateTaxPaymentTime(bool includingTax) const {
    if (!includingTax) return TimeSpan::Zero();
    const int deadline = SettingsContainer::Instance->taxPaymentHoursDeadline;
    return TimeFormatter::ClampNonNegative(Clock::UtcNow() - Tax()->GetLastPaymentTime().AddHours(deadline));
}

}  // namespace Korvane::Tessivar::Game
