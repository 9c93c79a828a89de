/*
 * Holds saved rows of several kinds of business in memory, as plain structs without behaviour.
 * Each struct is paired with a `Describe` overload, which `Columns<Row>::Get` calls once to learn
 * the table, the column names and the offsets of the members. `Connection` then copies values
 * between those offsets and SQL statements, so a member that is not described is neither read nor
 * written. The initial values matter: a column that is NULL or absent from a result leaves its
 * member untouched.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

// Declared only, since the `Describe` declarations take it by reference; code that calls or
// defines them needs save/Columns.h.
template <class Row>
class Columns;

/// A construction company.
struct BuildingCompaniesDataTable {
    int Id = 0;
    std::string Title;
    // Described by the plain call operator, a double is saved with two decimals: 10.126 goes into
    // the file as 10.13.
    double Profit = 0;
    double Capitalization = 0;
    double AllTimeEarnings = 0;
    int Workers = 0;
    int Metal = 0;
    int Wood = 0;
    int Concrete = 0;
    std::int64_t OpenTime = 0;
    int MaxOpenedBuildingId = 0;
    int ConditionCompletedProjects = 0;
    int UniqueProjectStatus = 0;
    std::int64_t UniqueProjectStatusEndTime = 0;
    int UniqueProjectId = 0;
    int UniqueProjectStage = 0;
    bool UniqueProjectStageStarted = false;
    std::int64_t UniqueProjectStageEndTime = 0;
    bool UniqueProjectIsStageBoosted = false;
    std::int64_t UniqueProjectRerollEndTime = 0;
    std::string UniqueProjectSellStatistic;
    bool UniqueProjectOfferShown = false;
};
// Found through the namespace of its argument when `Columns<Row>::Get` calls it without a
// qualifier, so keep it in this namespace.
void Describe(Columns<BuildingCompaniesDataTable>& columns);

/// A project of a construction company.
struct BuildingsDataTable {
    int Id = 0;
    int Type = 0;
    bool IsBoosted = false;
    std::int64_t TimeLeft = 0;
    int OwnerId = 0;
    bool IsBuilt = false;
};
void Describe(Columns<BuildingsDataTable>& columns);

/// An IT company.
struct ItCompaniesDataTable {
    int Id = 0;
    std::string Title;
    double Capitalization = 0;
    double AllTimeEarnings = 0;
    // As an int this keeps whatever number the file holds; a bool column would read 2 as false.
    int IsUpdating = 0;
    std::int64_t TimeLeft = 0;
    int ExpansionType = 0;
    int IsRefreshAvailable = 0;
    std::int64_t RefreshTimeLeft = 0;
    int MaxCapacity = 0;
    std::int64_t OpenTime = 0;
};
void Describe(Columns<ItCompaniesDataTable>& columns);

/// A project of an IT company.
struct ItProjectsDataTable {
    int Id = 0;
    int OwnedId = 0;
    std::string Title;
    double Cost = 0;
    std::string ImageName;
    std::int64_t TimeLeft = 0;
    // A std::string maps to a text column and is copied whole, so no number in it is checked on
    // reading.
    std::string EmployeesId;
    int IsCompleted = 0;
};
void Describe(Columns<ItProjectsDataTable>& columns);

/// An employee of an IT company, or somebody who asks for a job there.
struct EmployeesProjectsDataTable {
    int Id = 0;
    int OwnedId = 0;
    int Type = 0;
    int Salary = 0;
    int Skill = 0;
    std::string Name;
    int ProjectId = 0;
};
void Describe(Columns<EmployeesProjectsDataTable>& columns);

/// A super business of any kind.
struct SuperBusinessesDataTable {
    int Id = 0;
    std::string Title;
    int Type = 0;
    int Stage = 0;
    double Profit = 0;
    double Capitalization = 0;
    bool IsUpdating = false;
    bool IsBoosted = false;
    // A std::int64_t maps to `ColumnType::Long`, which is copied as it is, without the conversion
    // that a `UtcTime` column gets.
    std::int64_t TimeLeft = 0;
    std::int64_t BoosterTimeLeft = 0;
    bool IsBoosterActive = false;
    double AllTimeEarnings = 0;
    std::int64_t LastTaxUpdate = 0;
    double TaxPaid = 0;
    int InsuranceType = 0;
    double TaxToPay = 0;
    std::int64_t OpenTime = 0;
};
void Describe(Columns<SuperBusinessesDataTable>& columns);

/// A collection of a clothing brand.
struct ClothingCollectionDataTable {
    int Id = 0;
    int OwnerId = 0;
    int Slot = 0;
    std::string Name;
    double CollectionBudget = 0;
    double CollectionBudgetMin = 0;
    double CollectionBudgetMax = 0;
    double CollectionMult = 0;
    std::int64_t CollectionTime = 0;
};
void Describe(Columns<ClothingCollectionDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
