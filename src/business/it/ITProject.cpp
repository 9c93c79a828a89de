/*
 * Keeps a project's saved row, its team and its wait in step. Each change goes to the database
 * first and returns false on failure; the employees' project, the dropped flag and the events
 * follow in `AfterCommit`. Those callbacks hold the project by `shared_from_this`, so a
 * `shared_ptr` must own it before any change.
 */
#include "business/it/ITProject.h"

#include "business/it/ITProjectsContainer.h"
#include "core/TimeFormatter.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {
namespace {

// 1,200 ids take three statements, of 500, 500 and 200.
constexpr std::ptrdiff_t IdsPerStatement = 500;

}  // namespace

// The wait's callbacks keep `this`, so the project must stay at its address. `_work` is declared
// last because they read the fields before it.
ITProject::ITProject(ItProjectsDataTable row, const ITPeople& staff, WaitList& waits,
                     std::function<bool(ITProject&)> complete)
    : _row(std::move(row)),
      _work(waits,
            {.period = [this] { return Period::Until(!IsCompleted() && !_isDropped, _row->EndProjectTime, _duration); },
             .complete = [this, complete = std::move(complete)] { return complete(*this); },
             .move = [this](Period to) { return _row.Change([to](auto& own) { own.EndProjectTime = to.end; }); }}) {
    // The binary search below needs the ids in ascending order.
    std::ranges::sort(_row.Unsaved().EmployeesID);
    if (IsCompleted()) return;
    for (const auto& employee : staff) {
        if (std::ranges::binary_search(_row->EmployeesID, employee->Id)) _employees.push_back(employee);
    }
    const ITProjectTemplate* project = Settings::ITProjectsContainer->Find(_row->NameKey);
    _duration = project ? project->GetPredictedProjectTime(_employees, false)
                        : TimeFormatter::GetRemainingTime(_row->EndProjectTime);
}

const std::string& ITProject::Picture() const {
    const auto& projects = Settings::ITProjectsContainer->itProjects;
    const auto found = std::ranges::find(projects, _row->ImageName, &ITProjectTemplate::ImageName);
    return (found == projects.end() ? projects.front() : *found).ImageName;
}

bool ITProject::StartProject() {
    return _row.Insert() && UpdateEmployeesOnProjectInfo(_row->Id);
}

bool ITProject::CompleteWork() {
    if (!_row.Change([](ItProjectsDataTable& row) { row.IsCompleted = true; })) return false;
    if (!UpdateEmployeesOnProjectInfo(ITEmployee::NoProject)) return false;
    RaiseAfterCommit(OnProjectCompleted);
    return true;
}

// Leaves the team alone, since `CompleteWork` is what frees it.
bool ITProject::FinishProject() {
    RaiseAfterCommit(OnProjectCompleted);
    return _row.Delete();
}

bool ITProject::CancelProject() {
    // The row's own copy of the ids is still read after the delete, to free the team.
    if (!_row.Delete() || !UpdateEmployeesOnProjectInfo(ITEmployee::NoProject)) return false;
    Database().AfterCommit([self = shared_from_this()] { self->_isDropped = true; });
    RaiseAfterCommit(OnProjectCanceled);
    return true;
}

bool ITProject::UpdateEmployeesOnProjectInfo(int projectId) {
    const std::vector<int>& ids = _row->EmployeesID;
    for (auto first = ids.begin(); first != ids.end();) {
        const auto end = first + std::min(IdsPerStatement, ids.end() - first);
        // The ids travel as one JSON array, so the statement has two parameters for any number of
        // them.
        const std::string batch = '[' + DataBase::JoinNumbers(std::vector<int>(first, end)) + ']';
        if (Database().ExecuteCommand(
                "UPDATE IT_EMPLOYEES_TABLE SET PROJECT_ID = ? WHERE ID IN (SELECT value FROM json_each(?))", projectId,
                batch) < 0)
            return false;
        first = end;
    }
    Database().AfterCommit([self = shared_from_this(), projectId] {
        for (const auto& employee : self->_employees) {
            employee->ProjectId = projectId;
            employee->PreSelected = false;
        }
        // Comes after the loop, which still needs the team to free each person.
        if (projectId == ITEmployee::NoProject) self->_employees.clear();
    });
    return true;
}

void ITProject::RaiseAfterCommit(Event<>& event) {
    // `self` also keeps the event alive, as it is a member of the project.
    Database().AfterCommit([self = shared_from_this(), &event] { event.Raise(); });
}

}  // namespace Korvane::Tessivar::Game
