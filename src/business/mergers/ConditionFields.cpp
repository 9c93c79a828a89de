/*
 * Tells how the merger rules are read from the configuration and which contradictions in them are
 * reported. A condition is created by the class name in its "type": ReadValue looks the name up in
 * ConditionTypes and calls the ReadCondition of that class, which reads the members listed by the
 * matching Describe. CheckRequirement and CheckMerger then compare members with each other, which
 * the rules on single fields cannot do. Problems are added to the ConfigReport with their place
 * instead of being thrown.
 */
#include <algorithm>
#include <map>

#include "business/mergers/SuperBusinessConditions.h"
#include "business/super/SuperBusinessValues.h"
#include "core/config/EnumNames.h"
#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<StageConditionContainer>& fields) {
    fields("expectedStage", &StageConditionContainer::expectedStage).AboveZero();
}
void Describe(Fields<ProfitConditionContainer>& fields) {
    fields("expectedProfit", &ProfitConditionContainer::expectedProfit).AboveZero();
}
void Describe(Fields<BusinessSizeConditionContainer>& fields) {
    // Required, because a size left out would otherwise stay Small, which is a real size and would
    // go unnoticed.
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
// The members belong to HoldingCondition, hence the pointers into the base, while the template
// parameter matches each of the classes made from HoldingConditionOf.
template <MergeConditionType Type>
void Describe(Fields<HoldingConditionOf<Type>>& fields) {
    fields("icon", &HoldingCondition::icon).Picture();
    // MergeRequirements::ProgressOf divides by this value, so zero must not get through.
    fields("expectedValue", &HoldingCondition::expectedValue).AboveZero();
}

namespace {

template <class Condition>
std::shared_ptr<ConditionContainer> ReadCondition(const Json& json, const Place& place, ConfigReport& report) {
    auto condition = std::make_shared<Condition>();
    // "type" is passed along because it stands in the JSON object but is no field of the class.
    // The condition is returned whatever the report has received.
    Fields<Condition>::Get().Read(json, *condition, place, report, "type");
    return condition;
}

using ReadFunction = std::shared_ptr<ConditionContainer> (*)(const Json&, const Place&, ConfigReport&);

// The keys have to match the "type" in the files to the letter. A new condition class can be read
// only once it has an entry here. The map is built on the first call, so it does not depend on the
// order in which static objects are initialised.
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

// Tells which conditions fit which kind of business. A bank can be asked for its total vault value
// but not for a minimum profit, and a kind without a case can be asked for nothing, so that its
// requirement is met by owning one.
bool CanBeAsked(BusinessType kind, MergeConditionType condition) {
    using enum MergeConditionType;
    switch (kind) {
        case BusinessType::Shop:
        case BusinessType::Factory:
            return condition == BusinessStage || condition == MinimumProfit || condition == BusinessSize;
        case BusinessType::Taxi:
        case BusinessType::ITCompany:
            return condition == AllTimeIncome;
        case BusinessType::Transportation:
            return condition == IntercityCarsNum || condition == CityCarsNum;
        case BusinessType::Construction:
            return condition == MinimumProfit;
        case BusinessType::Bank:
            return condition == TotalVaultValue;
        default:
            return false;
    }
}

void CheckRequirement(BusinessConditionsContainer& requirement, const Place& place, ConfigReport& report) {
    for (const auto& condition : requirement.conditions) {
        // A null entry is one whose "type" was missing or unknown. ReadValue has already reported
        // it, so it is skipped here.
        if (condition && !CanBeAsked(requirement.businessType, condition->RequirementType()))
            report.Add(place, "cannot be asked for " + NameOf(condition->RequirementType()));
    }
}

// Checks a merger as a whole. The conditions on the player have to be holdings, as HoldingFor
// throws for any other type. The investment must reach the capitalization of the business that
// comes out: with a capitalization of 800, an investment of 500 is reported and one of 800 passes.
void CheckMerger(SuperBusinessConditionsContainer& merger, const Place& place, ConfigReport& report) {
    for (const auto& condition : merger.additionalConditions) {
        if (condition && !dynamic_cast<const HoldingCondition*>(condition.get()))
            report.Add(place, "asks the player himself for " + NameOf(condition->RequirementType()));
    }
    const auto& kinds = SuperBusinessValues::All();
    const auto made = std::ranges::find(kinds, merger.businessType, &SuperBusinessValues::type);
    // Without such a super business there is no capitalization to compare with, so the check ends
    // here.
    if (made == kinds.end()) return report.Add(place, "makes no super business");
    // Closing it for an advert refunds all of that.
    if (merger.InvestmentsCondition.expectedInvestments < made->Capitalization)
        report.Add(place, "costs less than the business that it makes is worth");
}

}  // namespace

/// The member "type" names the condition's class.
void ReadValue(const Json& json, std::shared_ptr<ConditionContainer>& value, const Place& place, ConfigReport& report) {
    // The value is assigned only in the last step. With "type" missing or unknown it stays as it
    // was, which is why the checks above allow for null.
    const Json* member = MemberOf(json, "type");
    if (!member) return report.Add(place.Member("type"), "is missing");
    std::string type;
    // Calls the overload for strings, so this is no recursion.
    ReadValue(*member, type, place.Member("type"), report);
    const auto known = ConditionTypes().find(type);
    if (known == ConditionTypes().end()) return report.Add(place.Member("type"), "is no kind of condition");
    // The function gets the whole object and not just the "type", since the other members lie
    // beside it.
    value = known->second(json, place, report);
}

void Describe(Fields<BusinessConditionsContainer>& fields) {
    fields("icon", &BusinessConditionsContainer::icon).Picture();
    fields("titleKey", &BusinessConditionsContainer::titleKey).Required().Key();
    // Unique, because Merger finds a requirement by its kind of business: EligibleOf stops at the
    // first match, and Choose replaces every chosen business of that kind.
    fields("businessType", &BusinessConditionsContainer::businessType).Required().Unique();
    fields("conditions", &BusinessConditionsContainer::conditions).Required();
    // Runs on the whole requirement, since it needs the kind of business and the conditions
    // together.
    fields.Check(CheckRequirement);
}

void Describe(Fields<InvestmentsConditionContainer>& fields) {
    fields("expectedInvestments", &InvestmentsConditionContainer::expectedInvestments).AboveZero();
}

void Describe(Fields<SuperBusinessConditionsContainer>& fields) {
    fields("icon", &SuperBusinessConditionsContainer::icon).Picture();
    fields("businessKey", &SuperBusinessConditionsContainer::businessKey).Required().Key();
    fields("descriptionKey", &SuperBusinessConditionsContainer::descriptionKey).Key();
    // Merger::Begin looks a merger up by this type, so two with the same one could not be told
    // apart.
    fields("businessType", &SuperBusinessConditionsContainer::businessType).Required().Unique();
    fields("businessConditionsList", &SuperBusinessConditionsContainer::businessConditionsList).Required();
    fields("InvestmentsCondition", &SuperBusinessConditionsContainer::InvestmentsCondition).Required();
    // Not required: a merger without such conditions asks for nothing but businesses and the
    // investment.
    fields("additionalConditions", &SuperBusinessConditionsContainer::additionalConditions);
    fields.Check(CheckMerger);
}

void Describe(Fields<SuperBusinessConditionsListContainer>& fields) {
    fields("mergedBusinesses", &SuperBusinessConditionsListContainer::_mergedBusinesses).Required();
}

const ConfigFile<SuperBusinessConditionsListContainer> Settings::SuperBusinessConditions(
    "SuperBusinessConditionsListContainer");

}  // namespace Korvane::Tessivar::Game
