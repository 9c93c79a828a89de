#pragma once

#include "business/framework/ISalesBasedBusiness.h"
#include "business/framework/UpgradingBusiness.h"
#include "business/it/ITOffice.h"
#include "business/it/ITProject.h"
#include "business/it/ITProjectsContainer.h"

namespace Korvane::Tessivar::Game {

/// The rows that belong to an IT company.
struct ITBusinessInfo {
    std::vector<ITEmployeeDataTable> Employees = {};
    std::vector<ITEmployeeDataTable> EmployeeOffers = {};
    std::vector<ItProjectsDataTable> Projects = {};
};

/// An IT company pays its staff by the hour and lives on the projects that it sells. Its upgrade is an expansion of the
/// office. Every operation is false, and has done nothing, when it is not possible or could not be saved.
class ITBusiness : public UpgradingBusiness<ItCompaniesDataTable>, public ISalesBasedBusiness {
public:
    static constexpr int OfferCount = 5;
    static constexpr TimeSpan OffersRefreshTime = TimeSpan::FromMinutes(10);
    /// The most people of one quick hire.
    static constexpr int QuickHireLimit = 100;

    /// A saved company reads its people and projects; a new one has its three starters.
    explicit ITBusiness(const DataTable& row);
    ITBusiness(DataTable row, ITBusinessInfo info);
    static DataTable NewRow(int variant);

    // The staff.

    /// In the order of hiring.
    const ITPeople& Employees() const { return _employees; }
    /// Those who work on no project.
    ITPeople FreeEmployees() const;
    /// The free ones that the player has ticked.
    ITPeople SelectedEmployees() const;
    int GetCapacity() const { return Row().MaxCapacity; }
    int FreeWorkstations() const;

    /// The company has earned what the position asks for, or an earlier version of the game unlocked it.
    bool CanHire(ITEmployeeCode position) const;

    const ITPeople& EmployeeOffers() const { return _offers; }
    /// Runs until the offers may be renewed.
    const Wait& OffersRefresh() const { return _offersRefresh; }
    bool UpdateEmployeeOffers();
    /// An offer, for nothing.
    bool CanHireEmployee(const std::shared_ptr<ITEmployee>& offer) const;
    bool HireEmployee(std::shared_ptr<ITEmployee> offer);

    static double GetInterviewCost(ITEmployeeCode position, int quantity);
    /// Leaving the money aside.
    bool CanHireRandomEmployees(ITEmployeeCode position, int quantity) const;
    bool HireRandomEmployees(ITEmployeeCode position, int quantity);

    /// On the staff, and not at work on a project.
    bool CanFireEmployee(const std::shared_ptr<ITEmployee>& employee) const;
    bool FireEmployee(std::shared_ptr<ITEmployee> employee);

    // Projects. Lists are in the order of their start.

    ITProjects ActiveProjects() const { return ProjectsThatAre(false); }
    ITProjects CompletedProjects() const { return ProjectsThatAre(true); }
    /// Null for somebody who is free.
    std::shared_ptr<ITProject> ProjectOf(const ITEmployee& employee) const;

    /// The next start of this project takes less time. It is kept until then, and for no other project.
    bool AccelerateProject(const ITProjectTemplate& project);
    bool IsAccelerated(const ITProjectTemplate& project) const;
    /// Costs nothing. The team is of the free staff and has the skills that the project needs.
    bool StartProject(const ITProjectTemplate& project, const ITPeople& team);
    /// A running one. Nothing is paid.
    bool DropProject(std::shared_ptr<ITProject> project);
    /// Sells a completed one.
    bool FinishProject(std::shared_ptr<ITProject> project);

    /// What its sale would pay now. The booster of all businesses raises only what is completed: it may end before the
    /// work does.
    double GetPayment(const ITProject& project) const;
    double GetPayment(const ITProjects& projects) const;
    double GetPending() const override { return GetPayment(_projects); }
    double GetGainFromFinished() const override { return GetPayment(CompletedProjects()); }
    bool IsListedByPending() const override { return false; }

    /// A level of `ITOffices`.
    bool BeginRaisingOffice(int level);

    /// It raises the price of projects.
    bool GainsFromBoosterOfAll() const override { return true; }
    NotifyInfo GetNotifyInfo() const override;

private:
    double HourlyProfit() const override { return -SalariesOf(_employees); }
    std::optional<double> ValueFor(MergeConditionType type) const override;
    std::vector<Indication> Indications() const override;
    bool OnOpening() override;
    bool OnClosing() override { return DeleteOffers(); }
    double UpgradePrice() const override { return ITOfficeOf(Row().UpgradeLevel).price; }
    void CompleteUpgrade(DataTable& row) override;
    void MoveUpgrade(DataTable& row, Period to) override;

    void RepairEmployees();
    void UpdateOldITVersion();
    std::string HiringKey(ITEmployeeCode position) const;
    std::string AccelerationKey(const ITProjectTemplate& project) const;
    /// Gives each the owner, a row and its id.
    static bool InsertPeople(const ITPeople& people, int ownerId);
    bool DeleteOffers();
    /// A part of the change that hires them.
    void Employ(ITPeople people);
    std::shared_ptr<ITProject> MakeProject(ItProjectsDataTable row);
    ITProjects ProjectsThatAre(bool completed) const;

    ITPeople _employees;
    ITPeople _offers;
    ITProjects _projects;
    Wait _offersRefresh;
};

}  // namespace Korvane::Tessivar::Game
