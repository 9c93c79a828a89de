#pragma once

#include <functional>
#include <memory>

#include "business/it/ITEmployee.h"
#include "core/Wait.h"
#include "engine/base/Event.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

/// A project of an IT company, from its start until it is sold or dropped. The company does all that to it.
class ITProject : public std::enable_shared_from_this<ITProject> {
public:
    /// The work is done; and once more when the project is sold.
    Event<> OnProjectCompleted;
    Event<> OnProjectCanceled;

    /// Finds its team among the staff. `complete` is the company's way to `CompleteWork`.
    ITProject(ItProjectsDataTable row, const ITPeople& staff, WaitList& waits,
              std::function<bool(ITProject&)> complete);

    const ItProjectsDataTable& Row() const { return *_row; }
    bool IsCompleted() const { return _row->IsCompleted; }
    /// Empty once the work has ended.
    const ITPeople& Employees() const { return _employees; }
    const Wait& Work() const { return _work; }
    /// The first of the catalogue's for a picture that it no longer has.
    const std::string& Picture() const;

private:
    friend class ITBusiness;

    // Each is a part of a change of the company; false when the file refuses.
    bool StartProject();
    bool CompleteWork();
    bool FinishProject();
    bool CancelProject();

    /// The team works on that project, or is free again.
    bool UpdateEmployeesOnProjectInfo(int projectId);
    void RaiseAfterCommit(Event<>& event);

    DataBase::SavedRow<ItProjectsDataTable> _row;
    ITPeople _employees;
    /// Without acceleration, which so shows as a head start.
    TimeSpan _duration;
    bool _isDropped = false;
    Wait _work;
};

using ITProjects = std::vector<std::shared_ptr<ITProject>>;

}  // namespace Korvane::Tessivar::Game
