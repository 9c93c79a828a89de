#pragma once

#include <string>
#include <vector>

#include "business/framework/BusinessRow.h"
#include "business/it/ITEmployeeCode.h"

namespace Korvane::Tessivar::Game {

/// An IT company.
struct ItCompaniesDataTable : BusinessRow {
    /// The size of the running or last expansion of the office.
    int UpgradeLevel = 0;
    UtcTime UpgradeEndTime = UtcTime::MaxValue();
    bool IsRefreshAvailable = false;
    UtcTime RefreshEndTime;
    /// Workstations.
    int MaxCapacity = 5;

    TimeSpan UpgradeDuration() const;
};
void Describe(DataBase::Columns<ItCompaniesDataTable>& columns);

/// A project that was started and is not yet sold.
struct ItProjectsDataTable {
    int Id = 0;
    int OwnerId = 0;
    std::string NameKey = {};
    double Cost = 0;
    std::string ImageName = {};
    UtcTime EndProjectTime = {};
    std::vector<int> EmployeesID = {};
    bool IsCompleted = false;
};
void Describe(DataBase::Columns<ItProjectsDataTable>& columns);

/// An employee of an IT company, or somebody who asks for a job there.
struct ITEmployeeDataTable {
    static constexpr int NoProject = -1;

    int Id = 0;
    /// The company's id; minus that for an offer.
    int OwnerId = 0;
    ITEmployeeCode Type = ITEmployeeCode::JUNIOR;
    /// Per hour.
    int Salary = 0;
    int Skill = 0;
    std::string Name = {};
    int ProjectId = NoProject;

    bool operator==(const ITEmployeeDataTable&) const = default;
};
void Describe(DataBase::Columns<ITEmployeeDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
