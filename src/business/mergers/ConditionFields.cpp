#include <map>

#include "business/mergers/SuperBusinessConditions.h"
#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<StageConditionContainer>& fields) {
    fields("expectedStage", &StageConditionContainer::expectedStage).AboveZero();
}
void Describe(Fields<ProfitConditionContainer>& fields) {
    fields("expectedProfit", &ProfitConditionContainer::expectedProfit).AboveZero();
}
void Describe(Fields<BusinessSizeConditionContainer>& fields) {
    fields("size", &BusinessSizeConditionContainer::size).Required();
}
void Describe(Fields<InterCityConditionContainer>& fields) {
    fields("expectedCarsNum", &InterCityConditionContainer::expectedCarsNum).AboveZero();
}
void Describe(Fields<CityCarsConditionContainer>& fields) {
    fields("expectedCarsNum", &CityCarsConditionContainer::expectedCarsNum).AboveZero();
}
void Describe(Fields<TotalVaultValueContainer>& fields) {
    fields("expectedValue", &TotalVaultValueContainer::expectedValue).AboveZero();
}
void Describe(Fields<AllTimeIncomeConditionContainer>& fields) {
    fields("AllTimeIncome", &AllTimeIncomeConditionContainer::AllTimeIncome).AboveZero();
}
void Describe(Fields<SharesValueContainer>& fields) {
    fields("icon", &SharesValueContainer::icon).Picture();
    fields("expectedValue", &SharesValueContainer::expectedValue).AboveZero();
}
void Describe(Fields<RealEstateValueConditionContainer>& fields) {
    fields("icon", &RealEstateValueConditionContainer::icon).Picture();
    fields("expectedValue", &RealEstateValueConditionContainer::expectedValue).AboveZero();
}
void Describe(Fields<IslandsCountConditionContainer>& fields) {
    fields("icon", &IslandsCountConditionContainer::icon).Picture();
    fields("expectedValue", &IslandsCountConditionContainer::expectedValue).AboveZero();
}
void Describe(Fields<CryptocurrenciesValueContainer>& fields) {
    fields("icon", &CryptocurrenciesValueContainer::icon).Picture();
    fields("expectedValue", &CryptocurrenciesValueContainer::expectedValue).AboveZero();
}

namespace {

template <class Condition>
std::shared_ptr<ConditionContainer> ReadCondition(const Json& json, const Place& place, ConfigReport& report) {
    auto condition = std::make_shared<Condition>();
    Fields<Condition>::Get().Read(json, *condition, place, report, "type");
    return condition;
}

using ReadFunction = std::shared_ptr<ConditionContainer> (*)(const Json&, const Place&, ConfigReport&);

const std::map<std::string, ReadFunction>& ConditionTypes() {
    static const std::map<std::string, ReadFunction> types = {
        {"StageConditionContainer", &ReadCondition<StageConditionContainer>},
        {"ProfitConditionContainer", &ReadCondition<ProfitConditionContainer>},
        {"BusinessSizeConditionContainer", &ReadCondition<BusinessSizeConditionContainer>},
        {"InterCityConditionContainer", &ReadCondition<InterCityConditionContainer>},
        {"CityCarsConditionContainer", &ReadCondition<CityCarsConditionContainer>},
        {"TotalVaultValueContainer", &ReadCondition<TotalVaultValueContainer>},
        {"AllTimeIncomeConditionContainer", &ReadCondition<AllTimeIncomeConditionContainer>},
        {"SharesValueContainer", &ReadCondition<SharesValueContainer>},
        {"RealEstateValueConditionContainer", &ReadCondition<RealEstateValueConditionContainer>},
        {"IslandsCountConditionContainer", &ReadCondition<IslandsCountConditionContainer>},
        {"CryptocurrenciesValueContainer", &ReadCondition<CryptocurrenciesValueContainer>},
    };
    return types;
}

}  // namespace

/// The member "type" names the condition's class.
void ReadValue(const Json& json, std::shared_ptr<ConditionContainer>& value, const Place& place, ConfigReport& report) {
    const Json* member = MemberOf(json, "type");
    if (!member) return report.Add(place.Member("type"), "is missing");
    std::string type;
    ReadValue(*member, type, place.Member("type"), report);
    const auto known = ConditionTypes().find(type);
    if (known == ConditionTypes().end()) return report.Add(place.Member("type"), "is no kind of condition");
    value = known->second(json, place, report);
}

void Describe(Fields<BusinessConditionsContainer>& fields) {
    fields("icon", &BusinessConditionsContainer::icon).Picture();
    fields("titleKey", &BusinessConditionsContainer::titleKey).Required().Key();
    fields("businessType", &BusinessConditionsContainer::businessType).Required();
    fields("conditions", &BusinessConditionsContainer::conditions).Required();
}

void Describe(Fields<InvestmentsConditionContainer>& fields) {
    fields("expectedInvestments", &InvestmentsConditionContainer::expectedInvestments).AboveZero();
}

void Describe(Fields<SuperBusinessConditionsContainer>& fields) {
    fields("icon", &SuperBusinessConditionsContainer::icon).Picture();
    fields("businessKey", &SuperBusinessConditionsContainer::businessKey).Required().Key();
    fields("businessType", &SuperBusinessConditionsContainer::businessType).Required().Unique();
    fields("businessConditionsList", &SuperBusinessConditionsContainer::businessConditionsList).Required();
    fields("InvestmentsCondition", &SuperBusinessConditionsContainer::InvestmentsCondition).Required();
    fields("additionalConditions", &SuperBusinessConditionsContainer::additionalConditions);
}

void Describe(Fields<SuperBusinessConditionsListContainer>& fields) {
    fields("mergedBusinesses", &SuperBusinessConditionsListContainer::_mergedBusinesses).Required();
}

}  // namespace Korvane::Tessivar::Game
