/*
 * Runs an IT company: its staff, the offers of new staff, the projects and the growth of the
 * office. Staff and offers share one table and differ by the sign of the owner's id. An operation
 * first checks its conditions, then writes rows inside Change, Buy or Collect, and leaves the
 * lists in memory to AfterCommit, so that they follow what was saved. Employees are shared
 * objects: projects are built over the staff list, which therefore has to be filled first. Hiring
 * unlocks and project accelerations live in preferences, under keys that carry the company's id.
 */
#include "business/it/ITBusiness.h"

#include <iterator>
#include <map>
#include <set>

#include "business/framework/BusinessConstants.h"
#include "business/mergers/ConditionContainer.h"
#include "core/PrefsService.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "daily/DailyEvents.h"
#include "engine/base/Random.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/Limits.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using DataBase::SavedRow;
using enum ITEmployeeCode;

namespace {

// A new company waits this long for its first offers, instead of the longer OffersRefreshTime
// between later ones.
constexpr TimeSpan FirstOffersTime = TimeSpan::FromMinutes(5);
/// Set once a save has been opened by a version that has the hiring thresholds.
constexpr const char* UpdatedKey = "it_updated";

/// Asking leaves no row behind, as reading a missing value would.
bool IsSet(const std::string& key) {
    return Prefs().HasKey(key) && Prefs().GetBoolValue(key, false);
}

// Id 0 stands for a company that has no row yet, so its starters come from here and not from the
// database.
ITBusinessInfo InfoOf(int companyId) {
    if (companyId == 0) {
        return {.Employees = {{.Type = JUNIOR, .Salary = 3750, .Skill = 15, .Name = "Vuvove Ravodez"},
                              {.Type = JUNIOR, .Salary = 3750, .Skill = 15, .Name = "Vodivi Rizor"},
                              {.Type = DESIGNER, .Salary = 30000, .Skill = 20, .Name = "Diriv Roze"}}};
    }
    // Company 7 has its staff under owner 7 and its offers under owner -7, which lets an offer be
    // hired by changing its owner alone.
    return {SavedRow<ITEmployeeDataTable>::Read("OWNER_ID = ?", companyId),
            SavedRow<ITEmployeeDataTable>::Read("OWNER_ID = ?", -companyId),
            SavedRow<ItProjectsDataTable>::Read("OWNER_ID = ?", companyId)};
}

ITPeople PeopleFrom(const std::vector<ITEmployeeDataTable>& rows) {
    return DataBase::BuildEach(rows, [](const ITEmployeeDataTable& row) {
        // The position selects the limits that RepairEmployees applies, so an unknown one stops
        // the loading here, with the id of the row in the message.
        if (!ITParams::IsPosition(row.Type)) {
            throw std::out_of_range(FormatInvariant("{0} has no position {1}", row.Id, static_cast<int>(row.Type)));
        }
        return std::make_shared<ITEmployee>(row);
    });
}

/// A day's: what an hour costs looks small beside the price of the company.
FormatArguments FirstCosts() {
    // The starters ask 3750, 3750 and 30000 an hour, 37500 together, which makes 900000 a day.
    return {StringFormatter::GetCurrencyFormatString(24 * SalariesOf(PeopleFrom(InfoOf(0).Employees)), false)};
}

const BusinessKind::Registered kind(BusinessType::ITCompany, {.name = "it_business",
                                                              .view = "ITBusinessView",
                                                              .nameQuestion = "write_it_company_title",
                                                              .nameArguments = FirstCosts,
                                                              .variants = BusinessKind::OnlyVariant<ITBusiness>,
                                                              .create = BusinessKind::New<ITBusiness>,
                                                              .load = BusinessKind::Rows<ITBusiness>(),
                                                              .events = {"it_opened"}});

const DataBase::SavedFeature::Registered saved({.name = "IT hiring", .load = [](DataBase::DatabaseService&) {
                                                    // Once this is set, UpdateOldITVersion returns at
                                                    // once. An older save gets its unlocks only if its
                                                    // companies are built before this runs.
                                                    if (!IsSet(UpdatedKey)) Prefs().SetBoolValue(UpdatedKey, true);
                                                }});

template <class List>
bool Holds(const List& list, const typename List::value_type& item) {
    return std::ranges::find(list, item) != list.end();
}

/// The analytics know the projects by their prices, counted from 1; any other is 0.
std::string CompletedProjectEvent(double cost) {
    // The position in this list becomes part of the event name, so an entry inserted in the middle
    // would renumber those after it.
    constexpr std::array Costs{240e3, 4.3e6, 14e6, 22e6, 85e6, 175e6, 310e6, 950e6, 31e9, 180e9};
    // The comparison is exact. A cost of 14e6 is found at index 2 and gives it_project3_completed;
    // a cost that is not listed gives it_project0_completed.
    const auto found = std::ranges::find(Costs, cost);
    return "it_project" + std::to_string(found == Costs.end() ? 0 : found - Costs.begin() + 1) + "_completed";
}

}  // namespace

ITBusiness::ITBusiness(const DataTable& row) : ITBusiness(row, InfoOf(row.Id)) {}

ITBusiness::ITBusiness(DataTable row, ITBusinessInfo info)
    : UpgradingBusiness({.type = BusinessType::ITCompany,
                         .stepTakesTax = false,
                         .childTables = {"IT_EMPLOYEES_TABLE", "IT_PROJECTS_TABLE"}},
                        std::move(row), "BusITOfficeExpSkip"),
      _employees(PeopleFrom(info.Employees)),
      _offers(PeopleFrom(info.EmployeeOffers)),
      _offersRefresh(
          Waits(),
          {.period =
               [this] { return Period::Until(!Row().IsRefreshAvailable, Row().RefreshEndTime, OffersRefreshTime); },
           .complete = [this] { return Change([](DataTable& own) { own.IsRefreshAvailable = true; }); },
           .move = [this](Period to) { return Change([to](DataTable& own) { own.RefreshEndTime = to.end; }); }}) {
    DataBase::KeepCountSound(RepairRow().MaxCapacity, DataTable().MaxCapacity);
    // Salaries were once taken off it, and locked what the sales had opened.
    RepairRow().AllTimeEarnings = std::max(0.0, Row().AllTimeEarnings);
    // This table keeps the end of an upgrade, not its start.
    RepairRow().UpgradeStartTime = Row().UpgradeEndTime - Row().UpgradeDuration();
    // Projects are made after the staff, since MakeProject hands them the list of employees.
    // RepairEmployees comes after both, because it asks the projects for their teams.
    for (ItProjectsDataTable& project : info.Projects)
        _projects.push_back(MakeProject(std::move(project)));
    RepairEmployees();
    // The unlock keys contain the company's id, which an unsaved company does not have yet.
    if (Row().Id != 0) UpdateOldITVersion();
}

ITBusiness::DataTable ITBusiness::NewRow(int /*variant*/) {
    DataTable row;
    row.Capitalization = BusinessConstants::ITCompanyInvestments;
    row.RefreshEndTime = Clock::UtcNow() + FirstOffersTime;
    return row;
}

void ITBusiness::RepairEmployees() {
    // The projects say who is at work: nobody stays bound to one whose row is lost.
    std::map<const ITEmployee*, int> projectIds;
    // The map is keyed by the address of the employee, which works because the projects hold the
    // same objects as the staff list.
    for (const auto& project : _projects) {
        for (const auto& employee : project->Employees())
            projectIds[employee.get()] = project->Row().Id;
    }
    for (const auto& employee : _employees) {
        ITEmployeeDataTable& row = *employee;
        // The copy shows whether the repair changed anything, so that sound rows are not written
        // again at each load.
        const ITEmployeeDataTable before = row;
        const ITParams& params = ITParams::Of(row.Type);
        row.Salary = std::clamp(row.Salary, params.MinSalary, params.MaxSalary);
        row.Skill = std::clamp(row.Skill, params.MinSkill, params.MaxSkill);
        const auto project = projectIds.find(employee.get());
        // The binding is overwritten in both directions: a member of a team gets the id of that
        // project, and anybody else becomes free.
        row.ProjectId = project == projectIds.end() ? ITEmployee::NoProject : project->second;
        if (row != before && Row().Id != 0) Database().Update(row);
    }
}

void ITBusiness::UpdateOldITVersion() {
    // This is for saves from before the flag existed. A new player has to earn the positions.
    if (IsSet(UpdatedKey) || GameData::NewPlayerStatus) return;
    // The keys make CanHire accept these positions in this company, whatever it has earned.
    for (const ITEmployeeCode position : {SENIOR, TEAM_LEAD})
        Prefs().SetBoolValue(HiringKey(position), true);
}

// The starters exist only in memory until now. They are stored under the company's id, which has
// to be set by this time.
bool ITBusiness::OnOpening() {
    return InsertPeople(_employees, Row().Id);
}

bool ITBusiness::DeleteOffers() {
    // Having no offers to delete is a success too, so the test is for 0 or more rows and not for
    // at least one.
    return Database().ExecuteCommand("DELETE FROM IT_EMPLOYEES_TABLE WHERE OWNER_ID = ?", -Row().Id) >= 0;
}

ITPeople ITBusiness::FreeEmployees() const {
    ITPeople free;
    std::ranges::copy_if(_employees, std::back_inserter(free), &ITEmployee::IsFree);
    return free;
}

ITPeople ITBusiness::SelectedEmployees() const {
    ITPeople selected = FreeEmployees();
    // The tick alone is not enough: somebody ticked who has since joined a project is already left
    // out by FreeEmployees.
    std::erase_if(selected, [](const auto& employee) { return !employee->PreSelected; });
    return selected;
}

int ITBusiness::FreeWorkstations() const {
    // With a capacity of 5 and a staff of 7 the difference is -2, and the result 0. The signed
    // size keeps the subtraction from wrapping round.
    return static_cast<int>(std::max<std::ptrdiff_t>(0, GetCapacity() - std::ssize(_employees)));
}

std::string ITBusiness::HiringKey(ITEmployeeCode position) const {
    // The name of the position is part of a saved key, so renaming it would lose the unlocks that
    // players have.
    return FormatInvariant("can_hire_{0}_{1}", NameOf(position), Row().Id);
}

bool ITBusiness::CanHire(ITEmployeeCode position) const {
    const double threshold = ITParams::Of(position).HiringThreshold;
    // A threshold of 0 or less means that the position is open from the start. The preference is
    // looked up last, when the income does not suffice.
    return threshold <= 0 || GetAllTimeIncome() >= threshold || IsSet(HiringKey(position));
}

bool ITBusiness::InsertPeople(const ITPeople& people, int ownerId) {
    // Stops at the first person who could not be stored; an id of 0 marks that failure. The
    // objects themselves are changed, so whoever shares them sees the new ids.
    return std::ranges::all_of(people, [ownerId](const auto& person) {
        person->OwnerId = ownerId;
        person->Id = Database().Insert<ITEmployeeDataTable>(*person).value_or(0);
        return person->Id != 0;
    });
}

bool ITBusiness::UpdateEmployeeOffers() {
    // Asking again before the wait is over does nothing, because the flag is cleared here and set
    // again by the end of _offersRefresh.
    return Row().IsRefreshAvailable && Change([this](DataTable& row) {
               ITPeople offers;
               for (int i = 0; i < OfferCount; ++i)
                   offers.push_back(std::make_shared<ITEmployee>(ITEmployee::Draw(Random::Pick(ITPositions))));
               row.IsRefreshAvailable = false;
               row.RefreshEndTime = Clock::UtcNow() + OffersRefreshTime;
               // The lambda copies the list of pointers, not the people, so the ids that
               // InsertPeople assigns below are present when the offers are shown.
               AfterCommit([this, offers] { _offers = offers; });
               // The old offers have to go first. Both sets have the owner -row.Id, and deleting
               // afterwards would remove the new ones as well.
               return DeleteOffers() && InsertPeople(offers, -row.Id);
           });
}

void ITBusiness::Employ(ITPeople people) {
    // Only the lists in memory are handled here. The caller writes the rows in the same change, by
    // an update for an offer and by an insert for a quick hire.
    AfterCommit([this, people = std::move(people)] {
        for (const auto& person : people) {
            person->OwnerId = Row().Id;
            // Finds nothing for people of a quick hire, who were never offers.
            std::erase(_offers, person);
            _employees.push_back(person);
        }
        // Raised once for the whole group, with its size.
        DailyEvents::OnEmployeesHired.Raise(static_cast<int>(people.size()));
    });
    Report("it_new_employee_hired");
}

bool ITBusiness::CanHireEmployee(const std::shared_ptr<ITEmployee>& offer) const {
    return Holds(_offers, offer) && FreeWorkstations() > 0 && CanHire(offer->Type);
}

bool ITBusiness::HireEmployee(std::shared_ptr<ITEmployee> offer) {
    return CanHireEmployee(offer) && Change([&](DataTable& row) {
               Employ({offer});
               // The row must still be an offer of this company. Exactly one changed row proves
               // it, and any other count makes the hiring fail.
               return Database().ExecuteCommand(
                          "UPDATE IT_EMPLOYEES_TABLE SET OWNER_ID = ? WHERE ID = ? AND OWNER_ID = ?", row.Id, offer->Id,
                          -row.Id) == 1;
           });
}

double ITBusiness::GetInterviewCost(ITEmployeeCode position, int quantity) {
    return ITParams::Of(position).InterviewCost * quantity;
}

bool ITBusiness::CanHireRandomEmployees(ITEmployeeCode position, int quantity) const {
    // The smaller of the free places and QuickHireLimit decides: with 3 places free, 4 people are
    // refused as a whole and not cut down to 3.
    return quantity > 0 && quantity <= std::min(FreeWorkstations(), QuickHireLimit) && ITParams::IsPosition(position) &&
           CanHire(position);
}

bool ITBusiness::HireRandomEmployees(ITEmployeeCode position, int quantity) {
    const double price = GetInterviewCost(position, quantity);
    return CanHireRandomEmployees(position, quantity) && Buy(price, [&](DataTable& row) {
               ITPeople people;
               for (int i = 0; i < quantity; ++i)
                   people.push_back(std::make_shared<ITEmployee>(ITEmployee::Draw(position)));
               // The cost of the interviews is added to the value of the company, as the price of
               // an upgrade is when it ends.
               row.Capitalization += price;
               Employ(people);
               // Fills in the ids of the very objects that Employ has queued for the staff list.
               return InsertPeople(people, row.Id);
           });
}

bool ITBusiness::CanFireEmployee(const std::shared_ptr<ITEmployee>& employee) const {
    return Holds(_employees, employee) && employee->IsFree();
}

bool ITBusiness::FireEmployee(std::shared_ptr<ITEmployee> employee) {
    return CanFireEmployee(employee) && Change([&](DataTable&) {
               AfterCommit([this, employee] { std::erase(_employees, employee); });
               // A count other than 1 means that the row was not there, and the employee then
               // stays in the list.
               return Database().ExecuteCommand("DELETE FROM IT_EMPLOYEES_TABLE WHERE ID = ?", employee->Id) == 1;
           });
}

std::shared_ptr<ITProject> ITBusiness::MakeProject(ItProjectsDataTable row) {
    // The project calls this back when its work ends. Wrapping CompleteWork in Change saves its
    // result as a change of the company. The callback keeps a pointer to this company, which has
    // to outlive its use.
    return std::make_shared<ITProject>(std::move(row), _employees, Waits(), [this](ITProject& project) {
        return Change([&](DataTable&) { return project.CompleteWork(); });
    });
}

ITProjects ITBusiness::ProjectsThatAre(bool completed) const {
    ITProjects projects = _projects;
    // Works on a copy, so the order of the start is kept and _projects is untouched.
    std::erase_if(projects, [completed](const auto& project) { return project->IsCompleted() != completed; });
    return projects;
}

std::shared_ptr<ITProject> ITBusiness::ProjectOf(const ITEmployee& employee) const {
    const auto found =
        std::ranges::find(_projects, employee.ProjectId, [](const auto& project) { return project->Row().Id; });
    return found == _projects.end() ? nullptr : *found;
}

std::string ITBusiness::AccelerationKey(const ITProjectTemplate& project) const {
    // The key holds the project's name and the company's id, so two companies can accelerate the
    // same project independently.
    return FormatInvariant("accelerated_{0}_{1}", project.NameKey, Row().Id);
}

bool ITBusiness::IsAccelerated(const ITProjectTemplate& project) const {
    return IsSet(AccelerationKey(project));
}

bool ITBusiness::AccelerateProject(const ITProjectTemplate& project) {
    return !IsAccelerated(project) && Change([&](DataTable&) {
        Prefs().SetBoolValue(AccelerationKey(project), true);
        // Reading the flag back makes the change fail if the preference did not take the value.
        return IsAccelerated(project);
    });
}

bool ITBusiness::StartProject(const ITProjectTemplate& project, const ITPeople& team) {
    const ITPeople free = FreeEmployees();
    std::set<std::shared_ptr<ITEmployee>> available(free.begin(), free.end());
    // Each member is taken out of the set when met. A team that names the same person twice fails
    // at the second, as does one with somebody busy or from elsewhere.
    const bool isAvailable =
        std::ranges::all_of(team, [&](const auto& member) { return available.erase(member) == 1; });
    return isAvailable && project.IsReady(team) && Change([&](DataTable& company) {
               // The flag is read before it is cleared, since the acceleration is used up by this
               // start and still has to shorten the time computed below.
               const bool speedUp = IsAccelerated(project);
               if (speedUp) Prefs().SetBoolValue(AccelerationKey(project), false);
               ItProjectsDataTable row{
                   .OwnerId = company.Id,
                   .NameKey = project.NameKey,
                   .Cost = project.Cost,
                   .ImageName = project.ImageName,
                   .EndProjectTime = Clock::UtcNow() + project.GetPredictedProjectTime(team, speedUp)};
               for (const auto& member : team)
                   row.EmployeesID.push_back(member->Id);
               const auto started = MakeProject(std::move(row));
               // A project that could not start returns before anything is queued, so it never
               // reaches the list.
               if (!started->StartProject()) return false;
               AfterCommit([this, started] {
                   _projects.push_back(started);
                   DailyEvents::OnITProjectStarted.Raise(started->Row().NameKey);
               });
               Report("it_project_started");
               return true;
           });
}

bool ITBusiness::DropProject(std::shared_ptr<ITProject> project) {
    // A completed project cannot be dropped; FinishProject is the way to be rid of it.
    return Holds(_projects, project) && !project->IsCompleted() && Change([&](DataTable&) {
               AfterCommit([this, project] { std::erase(_projects, project); });
               return project->CancelProject();
           });
}

bool ITBusiness::FinishProject(std::shared_ptr<ITProject> project) {
    if (!Holds(_projects, project) || !project->IsCompleted()) return false;
    // The payment is worked out while the project is still complete and its row intact, before
    // FinishProject acts on it.
    return Collect(GetPayment(*project), [&](DataTable&) {
        // The lambda holds its own pointer, so the project survives its removal from the list and
        // can still give its name to the event.
        AfterCommit([this, project] {
            std::erase(_projects, project);
            DailyEvents::OnITProjectSold.Raise(project->Row().NameKey);
        });
        Report(CompletedProjectEvent(project->Row().Cost));
        Report("it_project_completed");
        return project->FinishProject();
    });
}

double ITBusiness::GetPayment(const ITProject& project) const {
    const double proceeds = Proceeds(project.Row().Cost);
    return project.IsCompleted() ? WithBoosterOfAll(proceeds) : proceeds;
}

double ITBusiness::GetPayment(const ITProjects& projects) const {
    double sum = 0;
    // Each project is priced by its own state, so a mixed list adds boosted sums for completed
    // work and plain ones for running work.
    for (const auto& project : projects)
        sum += GetPayment(*project);
    return sum;
}

bool ITBusiness::BeginRaisingOffice(int level) {
    const ITOffice office = ITOfficeOf(level);
    // A level whose office brings no workstations is refused before any money is taken.
    return office.workstations > 0 && BeginUpgrade(office.price, [&](DataTable& row) {
               // The level has to be stored now: UpgradePrice and CompleteUpgrade read it from the
               // row when the wait ends.
               row.UpgradeLevel = level;
               // BeginUpgrade has already set the start time when this runs. A start at 12:00 and
               // a duration of two hours give an end at 14:00.
               row.UpgradeEndTime = row.UpgradeStartTime + office.duration;
               Report("it_office_expansion_started");
           });
}

void ITBusiness::CompleteUpgrade(DataTable& row) {
    // The office's workstations are an addition, not a new total: 10 places and an office of 5
    // make 15.
    row.MaxCapacity += ITOfficeOf(row.UpgradeLevel).workstations;
    AfterCommit([] { DailyEvents::OnITOfficeExpanded.Raise(); });
}

void ITBusiness::MoveUpgrade(DataTable& row, Period to) {
    row.UpgradeStartTime = to.start;
    // The end has to move too. The constructor derives the start from it, so a move of the start
    // alone would be lost at the next load.
    row.UpgradeEndTime = to.end;
}

NotifyInfo ITBusiness::GetNotifyInfo() const {
    const auto completed = static_cast<int>(CompletedProjects().size());
    return {.ShouldNotify = completed > 0, .NotifyCount = completed};
}

std::optional<double> ITBusiness::ValueFor(MergeConditionType type) const {
    // No value is given for other conditions, which differs from a value of 0.
    return type == MergeConditionType::AllTimeIncome ? std::optional(GetAllTimeIncome()) : std::nullopt;
}

std::vector<DefaultBusiness::Indication> ITBusiness::Indications() const {
    using enum BusinessIndicationType;
    return {{ActiveProjects, "num_template", {static_cast<int>(ProjectsThatAre(false).size())}},
            {CompletedProjects, "num_template", {static_cast<int>(ProjectsThatAre(true).size())}},
            {Expense, "num_template", {StringFormatter::GetCurrencyFormatString(SalariesOf(_employees), false)}},
            Indication::TimeLeft(Upgrade())};
}

}  // namespace Korvane::Tessivar::Game
