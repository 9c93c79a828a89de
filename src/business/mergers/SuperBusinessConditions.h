#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/framework/BusinessType.h"
#include "business/mergers/ConditionContainer.h"

namespace Korvane::Tessivar::Game {

/// What one kind of business must meet to take part in a merger.
class BusinessConditionsContainer {
public:
    /// Picture name.
    std::string icon;
    /// Localisation key.
    std::string titleKey;
    BusinessType businessType = BusinessType::Shop;
    std::vector<std::shared_ptr<ConditionContainer>> conditions;

    friend void Describe(Fields<BusinessConditionsContainer>& fields);
};

class InvestmentsConditionContainer {
public:
    /// The money that a merger costs.
    double expectedInvestments = 0;

    friend void Describe(Fields<InvestmentsConditionContainer>& fields);
};

/// All requirements of one super business.
class SuperBusinessConditionsContainer {
public:
    /// Picture name.
    std::string icon;
    /// Localisation keys.
    std::string businessKey;
    std::string descriptionKey;
    BusinessType businessType = BusinessType::Shop;
    std::vector<std::shared_ptr<BusinessConditionsContainer>> businessConditionsList;
    InvestmentsConditionContainer InvestmentsCondition;
    std::vector<std::shared_ptr<ConditionContainer>> additionalConditions;

    friend void Describe(Fields<SuperBusinessConditionsContainer>& fields);
};

class SuperBusinessConditionsListContainer {
public:
    const std::vector<std::shared_ptr<SuperBusinessConditionsContainer>>& MergeBusinesses() const {
        return _mergedBusinesses;
    }
    /// Null for a kind that no merger makes.
    std::shared_ptr<const SuperBusinessConditionsContainer> Find(BusinessType type) const {
        for (const auto& merger : _mergedBusinesses) {
            if (merger->businessType == type) return merger;
        }
        return nullptr;
    }

    friend void Describe(Fields<SuperBusinessConditionsListContainer>& fields);

private:
    std::vector<std::shared_ptr<SuperBusinessConditionsContainer>> _mergedBusinesses;
};

namespace Settings {
extern const ConfigFile<SuperBusinessConditionsListContainer> SuperBusinessConditions;
}

}  // namespace Korvane::Tessivar::Game
