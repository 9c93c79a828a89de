/*
 * Models what a merger can ask for as a hierarchy of conditions that tell their type, their
 * expected value as a double and whether it is money. SimpleCondition fixes type and money flag as
 * template arguments for the conditions on a business, while HoldingCondition covers what the
 * player owns beside his businesses. The code that compares and displays conditions sees only the
 * base class. Each concrete class has a Describe function that names its fields for the
 * configuration.
 */
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <utility>

#include "business/framework/BusinessSize.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

// A new type needs a pair in EnumNames and a place in CanBeAsked or a HoldingConditionOf.
// HoldingFor throws for a type that it does not list, whereas DescriptionKey falls back to a
// general text.
enum class MergeConditionType {
    BusinessStage = 0,
    MinimumProfit,
    BusinessSize,
    IntercityCarsNum,
    CityCarsNum,
    TotalVaultValue,
    TotalSharesValue,
    TotalRealEstateValue,
    AllTimeIncome,
    IslandsCount,
    TotalCryptocurrencyValue
};

// The unnamed parameter only selects the overload by its type. The array takes its size from the
// pairs, so a new one needs no count to be changed.
constexpr auto EnumNames(MergeConditionType) {
    using enum MergeConditionType;
    return std::array{std::pair{BusinessStage, "BusinessStage"},
                      std::pair{MinimumProfit, "MinimumProfit"},
                      std::pair{BusinessSize, "BusinessSize"},
                      std::pair{IntercityCarsNum, "IntercityCarsNum"},
                      std::pair{CityCarsNum, "CityCarsNum"},
                      std::pair{TotalVaultValue, "TotalVaultValue"},
                      std::pair{TotalSharesValue, "TotalSharesValue"},
                      std::pair{TotalRealEstateValue, "TotalRealEstateValue"},
                      std::pair{AllTimeIncome, "AllTimeIncome"},
                      std::pair{IslandsCount, "IslandsCount"},
                      std::pair{TotalCryptocurrencyValue, "TotalCryptocurrencyValue"}};
}

/// One requirement of a merger into a super business. In the files its member "type" names the class.
class ConditionContainer {
public:
    // The class has to stay polymorphic beyond destruction too: CheckMerger recognises holdings by
    // a dynamic_cast from this base.
    virtual ~ConditionContainer() = default;

    virtual MergeConditionType RequirementType() const = 0;
    virtual double GetExpectedValue() const = 0;
    /// The expected value is an amount of money, and not a plain number.
    virtual bool RequirementTypeIsMoney() const = 0;
};

/// A requirement whose expected value is one field.
template <MergeConditionType Type, bool IsMoney>
class SimpleCondition : public ConditionContainer {
public:
    // Final, so that a class derived from this one cannot report another type than its template
    // argument.
    MergeConditionType RequirementType() const final { return Type; }
    bool RequirementTypeIsMoney() const final { return IsMoney; }
};

class StageConditionContainer : public SimpleCondition<MergeConditionType::BusinessStage, false> {
public:
    int expectedStage = 0;
    double GetExpectedValue() const override { return expectedStage; }
    friend void Describe(Fields<StageConditionContainer>& fields);
};

class ProfitConditionContainer : public SimpleCondition<MergeConditionType::MinimumProfit, true> {
public:
    double expectedProfit = 0;
    double GetExpectedValue() const override { return expectedProfit; }
    friend void Describe(Fields<ProfitConditionContainer>& fields);
};

class BusinessSizeConditionContainer : public SimpleCondition<MergeConditionType::BusinessSize, false> {
public:
    BusinessSize size = BusinessSize::Small;
    // The number of the enumerator and not an amount; ValueBars therefore draws no bar for it.
    double GetExpectedValue() const override { return static_cast<double>(size); }
    friend void Describe(Fields<BusinessSizeConditionContainer>& fields);
};

class InterCityConditionContainer : public SimpleCondition<MergeConditionType::IntercityCarsNum, false> {
public:
    int expectedCarsNum = 0;
    double GetExpectedValue() const override { return expectedCarsNum; }
    friend void Describe(Fields<InterCityConditionContainer>& fields);
};

class CityCarsConditionContainer : public SimpleCondition<MergeConditionType::CityCarsNum, false> {
public:
    // Named like the member of the intercity condition. Only the requirement type tells the two
    // apart, and CarsBars picks the matching share by it.
    int expectedCarsNum = 0;
    double GetExpectedValue() const override { return expectedCarsNum; }
    friend void Describe(Fields<CityCarsConditionContainer>& fields);
};

class TotalVaultValueContainer : public SimpleCondition<MergeConditionType::TotalVaultValue, true> {
public:
    double expectedValue = 0;
    double GetExpectedValue() const override { return expectedValue; }
    friend void Describe(Fields<TotalVaultValueContainer>& fields);
};

class AllTimeIncomeConditionContainer : public SimpleCondition<MergeConditionType::AllTimeIncome, true> {
public:
    // A 32-bit whole number, unlike the double of the other money conditions, so the highest
    // income that can be asked for is 2,147,483,647.
    std::int32_t AllTimeIncome = 0;
    double GetExpectedValue() const override { return AllTimeIncome; }
    friend void Describe(Fields<AllTimeIncomeConditionContainer>& fields);
};

/// A requirement on what the player holds beside his businesses.
class HoldingCondition : public ConditionContainer {
public:
    /// Picture name.
    std::string icon;
    // Has to be above zero once it is read, because the progress of a holding is the amount
    // divided by it.
    double expectedValue = 0;
    double GetExpectedValue() const final { return expectedValue; }
    // Islands are counted, while shares, real estate and coins are valued in money.
    bool RequirementTypeIsMoney() const final { return RequirementType() != MergeConditionType::IslandsCount; }
};

// Every type gives a class of its own, which lets the configuration create each by name while a
// single Describe template serves them all.
template <MergeConditionType Type>
class HoldingConditionOf : public HoldingCondition {
public:
    MergeConditionType RequirementType() const final { return Type; }
};

using SharesValueContainer = HoldingConditionOf<MergeConditionType::TotalSharesValue>;
using RealEstateValueConditionContainer = HoldingConditionOf<MergeConditionType::TotalRealEstateValue>;
using IslandsCountConditionContainer = HoldingConditionOf<MergeConditionType::IslandsCount>;
using CryptocurrenciesValueContainer = HoldingConditionOf<MergeConditionType::TotalCryptocurrencyValue>;

}  // namespace Korvane::Tessivar::Game
