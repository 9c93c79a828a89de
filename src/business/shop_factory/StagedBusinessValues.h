#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/framework/BusinessSize.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// What the designers set for one size of a business that grows by stages.
struct StagedBusinessValues {
    BusinessSize Size = BusinessSize::Small;
    /// Localisation key of the size's name.
    std::string BusinessLevelString;
    std::string Picture;
    int MaxStage = 10;
    /// The price of opening it.
    double Capitalization = 4899;
    /// An hour's income at stage 1.
    double Profit = 102.06;
    /// What a stage multiplies the profit by.
    double ProfitGrowFactor = 1.35;
    /// The share of the capitalization that the next stage costs.
    double AffiliateFactor = 0.3;
    /// How long each stage takes to build: the first is that from stage 1 to 2.
    std::vector<float> StageUpdateMinutes;
};
void Describe(Fields<StagedBusinessValues>& fields);

using StagedBusinessSizes = std::vector<std::shared_ptr<StagedBusinessValues>>;

struct ShopBusinessValuesContainer {
    /// Small, medium, large.
    StagedBusinessSizes shopBusinessesInfo;
};
void Describe(Fields<ShopBusinessValuesContainer>& fields);

struct FactoryBusinessValuesContainer {
    /// Small, large.
    StagedBusinessSizes factoryBusinessesInfo;
};
void Describe(Fields<FactoryBusinessValuesContainer>& fields);

namespace Settings {
extern const ConfigFile<ShopBusinessValuesContainer> ShopContainer;
extern const ConfigFile<FactoryBusinessValuesContainer> FactoryContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
