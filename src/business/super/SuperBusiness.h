#pragma once

#include "business/framework/StagedBusinessOf.h"
#include "business/super/SuperBusinessValues.h"
#include "business/super/SuperBusinessesDataTable.h"

namespace Korvane::Tessivar::Game {

/// What a merger makes: a business that is built up in a few great stages, by its `SuperBusinessValues`. No build can
/// be skipped; one in its life can be shortened.
class SuperBusiness : public StagedBusinessOf<SuperBusinessesDataTable> {
public:
    /// What the boost divides the remaining time by.
    static constexpr int BoostFactor = 4;

    const SuperBusinessValues& Values() const { return _values; }
    int GetMaxStage() const final { return _values.MaxStage(); }
    double GetNecessaryInvestments() const final { return _values.BuildFrom(GetCurrentStage()).investments; }
    double GetNextLevelInvestments() const final { return _values.BuildFrom(GetCurrentStage() + 1).investments; }
    /// An hour's profit once the next stage is built, without boosters.
    double GetNextStageProfit() const;
    /// 0 to 1: the way from the first stage to the last one that is built upon.
    double GetProgress() const;

    // What is done at a stage; at the last one, what has come of it. They may hold the name of the business.
    std::string GetStageNameByStage(int stage) const { return StageText(stage, "name"); }
    std::string GetCurrentStageName() const { return GetStageNameByStage(GetCurrentStage()); }
    std::string GetCurrentStageDescription() const { return StageText(GetCurrentStage(), "description"); }

    /// A build has time left, and the boost is unused.
    bool CanBoost() const;
    bool BoostExpandTime();

protected:
    SuperBusiness(BusinessType type, DataTable row, std::vector<std::string> childTables);

    double HourlyProfit() const override { return Row().Profit; }
    void EnterStage(DataTable& row) override;

private:
    std::string StageText(int stage, std::string_view part) const;

    const SuperBusinessValues& _values;
};

/// One kind of super business. One that is more than its stages derives from it:
///
///     class BrandBusiness : public SuperBusinessOf<BusinessType::ClothingBrand> {
///     public:
///         explicit BrandBusiness(DataTable row) : SuperBusinessOf(std::move(row), {"COLLECTIONS_TABLE"}) {}
///     };
///     const BusinessKind::Registered kind(BusinessType::ClothingBrand,
///     BrandBusiness::Kind<BrandBusiness>("BrandView"));
template <BusinessType Type>
class SuperBusinessOf : public SuperBusiness {
public:
    explicit SuperBusinessOf(DataTable row, std::vector<std::string> childTables = {})
        : SuperBusiness(Type, std::move(row), std::move(childTables)) {}

    static DataTable NewRow(int /*variant*/) {
        const SuperBusinessValues& values = SuperBusinessValues::Of(Type);
        DataTable row;
        row.Type = values.rowType;
        row.Capitalization = values.Capitalization;
        return row;
    }

    /// It has no variants: money alone does not open it.
    template <class Business = SuperBusinessOf>
    static BusinessKind Kind(std::string view = "SuperBusinessView") {
        const SuperBusinessValues& values = SuperBusinessValues::Of(Type);
        BusinessKind kind;
        kind.name = values.name;
        kind.view = std::move(view);
        kind.nameQuestion = "write_" + values.name + "_title";
        kind.create = BusinessKind::New<Business>;
        kind.load = BusinessKind::Rows<Business>("TYPE = ?", values.rowType);
        kind.events = {values.name + "_opened"};
        return kind;
    }
};

using SpaceAgencyBusiness = SuperBusinessOf<BusinessType::SpaceAgency>;
using HoldingCompanyBusiness = SuperBusinessOf<BusinessType::HoldingCompany>;
using HotelIndustryBusiness = SuperBusinessOf<BusinessType::HotelIndustry>;
using BlockchainPlatformBusiness = SuperBusinessOf<BusinessType::BlockchainPlatform>;

}  // namespace Korvane::Tessivar::Game
