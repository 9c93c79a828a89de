#include "business/shop_factory/StagedBusinessValues.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {
namespace {

/// The sizes have their places: a saved business finds its values by them.
void CheckSizes(const StagedBusinessSizes& sizes, std::initializer_list<BusinessSize> expected, const Place& place,
                ConfigReport& report) {
    const bool isComplete = std::equal(sizes.begin(), sizes.end(), expected.begin(), expected.end(),
                                       [](const auto& values, BusinessSize size) { return values->Size == size; });
    if (!isComplete) report.Add(place, "must hold each size once, the smallest first");
}

}  // namespace

void Describe(Fields<StagedBusinessValues>& fields) {
    using Values = StagedBusinessValues;
    fields("Size", &Values::Size).Required();
    fields("BusinessLevelString", &Values::BusinessLevelString).Required().Key();
    fields("Picture", &Values::Picture).Required().Picture();
    fields("MaxStage", &Values::MaxStage).AboveZero();
    fields("Capitalization", &Values::Capitalization).AboveZero();
    fields("Profit", &Values::Profit).AboveZero();
    fields("ProfitGrowFactor", &Values::ProfitGrowFactor).AboveZero();
    fields("AffiliateFactor", &Values::AffiliateFactor).AboveZero();
    fields("StageUpdateMinutes", &Values::StageUpdateMinutes).Required();
    fields.Check([](Values& values, const Place& place, ConfigReport& report) {
        if (static_cast<int>(values.StageUpdateMinutes.size()) != values.MaxStage - 1) {
            report.Add(place.Member("StageUpdateMinutes"), "must hold one time for each stage but the last");
        }
    });
}

void Describe(Fields<ShopBusinessValuesContainer>& fields) {
    using Container = ShopBusinessValuesContainer;
    fields("shopBusinessesInfo", &Container::shopBusinessesInfo).Required();
    fields.Check([](Container& container, const Place& place, ConfigReport& report) {
        using enum BusinessSize;
        CheckSizes(container.shopBusinessesInfo, {Small, Medium, Large}, place, report);
    });
}

void Describe(Fields<FactoryBusinessValuesContainer>& fields) {
    using Container = FactoryBusinessValuesContainer;
    fields("factoryBusinessesInfo", &Container::factoryBusinessesInfo).Required();
    fields.Check([](Container& container, const Place& place, ConfigReport& report) {
        using enum BusinessSize;
        CheckSizes(container.factoryBusinessesInfo, {Small, Large}, place, report);
    });
}

const ConfigFile<ShopBusinessValuesContainer> Settings::ShopContainer("ShopBusinessValuesContainer");
const ConfigFile<FactoryBusinessValuesContainer> Settings::FactoryContainer("FactoryBusinessValuesContainer");

}  // namespace Korvane::Tessivar::Game
