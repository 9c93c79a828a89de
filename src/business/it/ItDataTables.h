#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

template <class Row>
class Columns;

/// An IT company.
struct ItCompaniesDataTable {
    int Id = 0;
    std::string Title;
    double Capitalization = 0;
    double AllTimeEarnings = 0;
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

}  // namespace Korvane::Tessivar::DataBase
