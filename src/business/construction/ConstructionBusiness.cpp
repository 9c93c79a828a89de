/*
 * Runs a construction company: its stock of resources, its ordinary buildings and its one unique
 * project. The public operations test the state first and then alter the saved row inside Change,
 * Buy or Receive, where a callback returns false to refuse. Whatever lies outside the row, such as
 * the project list and preferences, waits for AfterCommit. Pending holds the sell prices of work
 * begun but not yet sold: a start adds to it, a sale or a failed unique project takes away the
 * same amount.
 */
#include "business/construction/ConstructionBusiness.h"

#include <algorithm>

#include "business/framework/BusinessConstants.h"
#include "business/mergers/ConditionContainer.h"
#include "core/BalanceCounter.h"
#include "core/economy/IncomeTimers.h"
#include "core/settings/SettingsContainer.h"
#include "daily/DailyEvents.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

using enum UniqueProjectStatus;
using Company = BuildingCompaniesDataTable;

namespace {

// Constructing this global registers the business. The variants sit in a lambda, so the price is
// read when it is asked for and not during static initialisation.
const BusinessKind::Registered registered(
    BusinessType::Construction,
    {.name = "construction_business",
     .view = "ConstructionBusinessView",
     .nameQuestion = "write_building_company_title",
     .variants =
         [] { return std::vector<BusinessKind::Variant>{{.price = BusinessConstants::ConstructionInvestments}}; },
     .create = BusinessKind::New<ConstructionBusiness>,
     .load = BusinessKind::Rows<ConstructionBusiness>(),
     .events = {"building_opened"}});

int KindCount() {
    return static_cast<int>(Settings::ConstructionBuildings->projects.size());
}

/// The economy downloads pictures by it.
void RaiseMaxConstructionLevel(int level) {
    constexpr const char* Key = "max_construction_level";
    // The stored level only rises: with 3 stored, a second company at 2 changes nothing and one at
    // 4 stores 4.
    if (Preferences::GetInt(Key) < level) Preferences::SetInt(Key, level);
}

bool TakeFromStock(Company& row, const ConstructionWork& work) {
    // Tested before anything is touched, so a short stock leaves the row unchanged.
    if (!row.Stock.Covers(work.Cost())) return false;
    row.Stock = row.Stock.Without(work.Cost());
    // Buying resources added their value to the capitalization, and using them takes it out again.
    row.Capitalization -= work.Cost().Value();
    return true;
}

void TrySetFirstUniqueProjectOffer(Company& row) {
    // Runs on loading and on each unlocking. The Inactive test keeps it from replacing an offer or
    // project that is already there.
    if (row.UniqueProject.Status == Inactive && row.MaxOpenedBuildingId >= ConstructionUniqueProject::ActivationLevel)
        row.UniqueProject.SetOffer(0, Clock::UtcNow() + ConstructionUniqueProject::OfferTime);
}

}  // namespace

// A row with Id 0 has not been saved yet, so there are no buildings to read for it.
ConstructionBusiness::ConstructionBusiness(const DataTable& row)
    : ConstructionBusiness(row, row.Id == 0 ? std::vector<BuildingsDataTable>()
                                            : DataBase::SavedRow<BuildingsDataTable>::Read("OWNER_ID = ?", row.Id)) {}

ConstructionBusiness::ConstructionBusiness(DataTable saved, const std::vector<BuildingsDataTable>& buildings)
    : BusinessOf({.type = BusinessType::Construction, .childTables = {"BUILDINGS_TABLE"}}, std::move(saved)) {
    DataTable& row = RepairRow();
    row.Stock = row.Stock.With({});
    // With 12 kinds a saved 15 becomes 11, and -1 becomes 0. It must come before the two steps
    // below that read the level.
    row.MaxOpenedBuildingId = std::clamp(row.MaxOpenedBuildingId, 0, KindCount() - 1);
    row.UniqueProject.Repair();
    TrySetFirstUniqueProjectOffer(row);
    if (row.Id != 0) RaiseMaxConstructionLevel(row.MaxOpenedBuildingId);

    const UniqueProjectStatus status = row.UniqueProject.Status;
    // Pending is worked out again on loading instead of taken from the save. A unique project
    // worth 500 with buildings worth 100 and 200 gives 800; a failed one adds nothing.
    row.Pending = status == UnderConstruction || status == Completed ? row.UniqueProject.Values().SellPrice : 0;
    for (const BuildingsDataTable& building : buildings) {
        // Skipped before MakeProject, since its type would point outside the catalogue. The saved
        // row itself stays.
        if (building.Type < 0 || building.Type >= KindCount()) {
            Log::Error(FormatInvariant("Building {0} of unknown kind was left in the save file", building.Id));
            continue;
        }
        _projects.push_back(MakeProject(building));
        row.Pending += _projects.back()->Values().SellPrice;
    }
}

// The variant is ignored because only one is registered. Its price is the first capitalization.
Company ConstructionBusiness::NewRow(int /*variant*/) {
    DataTable row;
    row.Capitalization = BusinessConstants::ConstructionInvestments;
    return row;
}

// Resources.

bool ConstructionBusiness::BuyResources(const ConstructionResources& wanted, double fee,
                                        const std::function<bool()>& then) {
    // Only what the stock has room for is bought and paid.
    const ConstructionResources bought = Stock().RoomFor(wanted);
    // The fee is paid but adds no worth: resources of 1000 at a fee of 0.1 cost 1100 and raise the
    // capitalization by 1000.
    return Buy(bought.Value() * (1 + fee), [&](DataTable& row) {
        row.Stock = row.Stock.With(bought);
        row.Capitalization += bought.Value();
        Report("building_resource_bought");
        // Runs inside the purchase, when the stock already holds the new resources. Its false
        // becomes the result of the purchase, so nobody pays for a refill whose work did not
        // start.
        return !then || then();
    });
}

double ConstructionBusiness::GetRefillPrice(const ConstructionWork& work) const {
    // Prices what the stock lacks for the work. RefillAndBuild buys the same difference at the
    // same fee, so the two must change together.
    return work.Cost().Without(Stock()).Value() * (1 + double{RefillFee});
}

bool ConstructionBusiness::RefillAndBuild(const ConstructionWork& work, const std::function<bool()>& start) {
    return BuyResources(work.Cost().Without(Stock()), RefillFee, start);
}

// Buildings.

std::shared_ptr<ConstructionProject> ConstructionBusiness::MakeProject(const BuildingsDataTable& building) {
    // The callback alters no field and only passes through Change of this business.
    return std::make_shared<ConstructionProject>(building, Waits(), [this] { return Change([](DataTable&) {}); });
}

bool ConstructionBusiness::Owns(const std::shared_ptr<ConstructionProject>& project) const {
    // Compares pointers, so a project that was sold or belongs to another company is refused, even
    // if a screen still holds it.
    return std::ranges::find(_projects, project) != _projects.end();
}

bool ConstructionBusiness::StartProject(const ConstructionProjectValues& kind) {
    return IsOpen(kind) && Change([&](DataTable& row) {
               const auto project = MakeProject(
                   {.OwnerId = row.Id, .Type = kind.Type, .EndProjectTime = Clock::UtcNow() + kind.Duration()});
               // The stock is asked first, so that no building row is inserted for work that
               // cannot be paid.
               if (!TakeFromStock(row, kind) || !project->_row.Insert()) return false;
               row.Pending += kind.SellPrice;
               // The list grows only once the change has held, or it would show a building that
               // was not saved.
               AfterCommit([this, project] { _projects.push_back(project); });
               Report("building_project_started");
               return true;
           });
}

bool ConstructionBusiness::SpeedUpProject(const std::shared_ptr<ConstructionProject>& project) {
    return Owns(project) && project->CanBeBoosted() && Change([&](DataTable&) {
               // The time left is captured before the end is overwritten. With 10 hours left and a
               // factor of 2, the building would be ready 5 hours from now.
               return project->_row.Change([left = project->TimeLeft()](BuildingsDataTable& building) {
                   building.EndProjectTime = Clock::UtcNow() + left * (1.0 / ConstructionProject::BoostFactor);
                   building.IsBoosted = true;
               });
           });
}

// Splits a sale so that only the gain goes through Collect. If the proceeds are 900 and the cost
// 600, Receive gets 600 and Collect the other 300; at a loss the second part is negative.
bool ConstructionBusiness::Sell(double sellPrice, const ConstructionResources& cost,
                                const std::function<bool(DataTable&)>& change) {
    return Receive(cost.Value(), [&](DataTable& row) {
        // The full price, as it was added at the start, and not the proceeds.
        row.Pending -= sellPrice;
        return Collect(Proceeds(sellPrice) - cost.Value(), change);
    });
}

bool ConstructionBusiness::SellProject(const std::shared_ptr<ConstructionProject>& project) {
    if (!Owns(project) || !project->IsReady()) return false;
    const ConstructionProjectValues& kind = project->Values();
    return Sell(kind.SellPrice, kind.Cost(), [&](DataTable& row) {
        if (!project->_row.Delete()) return false;
        AfterCommit([this, project] {
            // A screen may still hold it: its wait must not ask for a row that is gone.
            project->_row.Unsaved().IsBuilt = true;
            std::erase(_projects, project);
        });
        // Raised after the commit, so that listeners hear of a sale that went through.
        AfterCommit([type = kind.Type] { DailyEvents::OnConstructionProjectSold.Raise(type); });
        Report("building_project_completed");
        UpdateOpenedBuildings(row, kind.Type);
        return true;
    });
}

void ConstructionBusiness::UpdateOpenedBuildings(DataTable& row, int soldType) {
    const int next = soldType + 1;
    // Only sales of the highest open kind count towards the next one, and the last kind has none
    // after it.
    if (soldType != row.MaxOpenedBuildingId || next == KindCount()) return;
    const int needed =
        Settings::ConstructionBuildings->projects[static_cast<std::size_t>(next)].CompletedPreviousToUnlock;
    // The current sale is counted by the comparison: with 3 needed, the first two sales raise the
    // counter to 1 and 2, and the third finds 2 < 2 false and unlocks. A need of 0 or 1 unlocks at
    // the first sale.
    if (row.ConditionCompletedProjects < needed - 1) {
        ++row.ConditionCompletedProjects;
        return;
    }
    row.MaxOpenedBuildingId = next;
    row.ConditionCompletedProjects = 0;
    // Reads the level, so it must follow its raising.
    TrySetFirstUniqueProjectOffer(row);
    Report(FormatInvariant("building_level_{0}_reached", next));
    // Preferences lie outside the row and must not run ahead of a change that may fail.
    AfterCommit([next] { RaiseMaxConstructionLevel(next); });
}

// Unique projects.

bool ConstructionBusiness::MarkUniqueOfferShown() {
    // A second call for the same offer ends here without another change.
    return UniqueProject().Status == Offer && !UniqueProject().OfferShown &&
           Change([](DataTable& row) { row.UniqueProject.OfferShown = true; });
}

bool ConstructionBusiness::RerollUniqueProject() {
    return UniqueProject().CanReroll() && Change([](DataTable& row) {
               // The new offer keeps the end time of the old one, so rerolling gains no time.
               row.UniqueProject.SetAnotherOffer(row.UniqueProject.StatusEndTime);
               row.UniqueProject.RerollEndTime = Clock::UtcNow().AddHours(SettingsContainer::Instance->RerollDelay);
           });
}

bool ConstructionBusiness::StartUniqueProject() {
    return UniqueProject().Status == Offer && Change([this](DataTable& row) {
               row.UniqueProject.Accept();
               row.Pending += row.UniqueProject.Values().SellPrice;
               Report("building_unique_project_started");
           });
}

bool ConstructionBusiness::StartUniqueProjectStage() {
    return UniqueProject().CanStartStage() && Change([this](DataTable& row) {
               row.UniqueProject.StartStage();
               Report("building_unique_project_stage_started");
               // Pays for the stage that is current after StartStage. If the stock falls short,
               // false refuses the change as a whole.
               return TakeFromStock(row, row.UniqueProject.Stage(row.UniqueProject.CurrentStage));
           });
}

bool ConstructionBusiness::BoostUniqueProjectStage() {
    return UniqueProject().CanBoostStage() && Change([](DataTable& row) { row.UniqueProject.BoostStage(); });
}

bool ConstructionBusiness::CompleteUniqueProjectStage() {
    return Change([](DataTable& row) { row.UniqueProject.CompleteStage(); });
}

// Moves the unique project on when its current status has run out. It does not look at the clock
// itself, so the caller must know that the time has come.
bool ConstructionBusiness::UpdateUniqueBuildingStatus() {
    // Each step counts from now, so that no offer comes and goes while the player is away.
    return Change([this](DataTable& row) {
        ConstructionUniqueProject& project = row.UniqueProject;
        if (project.Status == WaitForOffer) {
            project.SetAnotherOffer(Clock::UtcNow() + ConstructionUniqueProject::OfferTime);
        } else if (project.Status == Offer) {
            project.SetWaitForOfferStatus();
        } else {
            // A last stage that was in time has ended earlier, and completed the project.
            project.Status = Failed;
            // Takes back what StartUniqueProject added, so this branch expects a project under
            // construction.
            row.Pending -= project.Values().SellPrice;
            Report("building_unique_project_failed");
        }
    });
}

bool ConstructionBusiness::MoveUniqueProject(Period to) {
    return Change([to](DataTable& row) {
        ConstructionUniqueProject& project = row.UniqueProject;
        // Its stage moves with it, whether or not that would end in time.
        project.EndStageTime = project.EndStageTime + (to.end - project.StatusEndTime);
        project.StatusEndTime = to.end;
    });
}

void ConstructionBusiness::OnTick() {
    const UtcTime end = BalanceCounter::Instance->Timers().ReadyTime(
        UniqueProject().RerollEndTime, TimeSpan::FromHours(SettingsContainer::Instance->RerollDelay));
    // The row is changed only when the timers give another end, not on each tick.
    if (end != UniqueProject().RerollEndTime) Change([end](DataTable& row) { row.UniqueProject.RerollEndTime = end; });
}

bool ConstructionBusiness::SellUniqueProject() {
    if (UniqueProject().Status != Completed) return false;
    const UniqueProjectValues& values = UniqueProject().Values();
    // The price and cost come from the catalogue, so they stay valid when the callback resets the
    // project's status.
    return Sell(values.SellPrice, values.Cost(), [&](DataTable& row) {
        ++row.UniqueProject.BuildCount.at(static_cast<std::size_t>(values.Id));
        row.UniqueProject.SetWaitForOfferStatus();
        Report("building_unique_project_completed");
        return true;
    });
}

bool ConstructionBusiness::CloseUniqueProject() {
    // A failed project stays until it is closed here. Its price left Pending when it failed, so
    // nothing is subtracted now.
    return UniqueProject().Status == Failed &&
           Change([](DataTable& row) { row.UniqueProject.SetWaitForOfferStatus(); });
}

// What others see of it.

ConstructionBusiness::Sites ConstructionBusiness::CountSites(bool areReady) const {
    Sites sites;
    for (const auto& project : _projects) {
        if (project->IsReady() != areReady) continue;
        ++sites.count;
        sites.value += project->Values().SellPrice;
        sites.cost += project->Values().Cost().Value();
    }
    // The unique project adds to value and cost but not to the count, which is that of ordinary
    // buildings.
    if (UniqueProject().Status == (areReady ? Completed : UnderConstruction)) {
        sites.value += UniqueProject().Values().SellPrice;
        // Only what the stages have taken so far, since later ones are not paid yet.
        sites.cost += UniqueProject().SpentOnStages();
    }
    // Applied once to the sum, so value is what the sales bring in while cost stays as spent.
    sites.value = Proceeds(sites.value);
    return sites;
}

double ConstructionBusiness::GetMoneyInWork() const {
    return GetUnderConstruction().cost + GetReadyForSale().cost;
}

double ConstructionBusiness::GetGainFromFinished() const {
    // What it cost is part of the net worth until the sale.
    const Sites ready = GetReadyForSale();
    return ready.value - ready.cost;
}

NotifyInfo ConstructionBusiness::GetNotifyInfo() const {
    const ConstructionUniqueProject& unique = UniqueProject();
    const bool isUniqueDue = unique.NeedsPlayer() || (unique.Status == Offer && !unique.OfferShown);
    // The count of sites leaves the unique project out, so it adds one here, however many reasons
    // it has. Two finished buildings and an unseen offer give 3.
    const int count = GetReadyForSale().count + (isUniqueDue ? 1 : 0);
    return {count > 0, count, false};
}

std::optional<double> ConstructionBusiness::ValueFor(MergeConditionType type) const {
    // Other conditions get no value at all, which differs from a value of 0.
    return type == MergeConditionType::MinimumProfit ? std::optional(GetAllTimeIncome()) : std::nullopt;
}

std::vector<DefaultBusiness::Indication> ConstructionBusiness::Indications() const {
    return {{BusinessIndicationType::ActiveProjects, "num_template", {GetUnderConstruction().count}},
            {BusinessIndicationType::CompletedProjects, "num_template", {GetReadyForSale().count}}};
}

}  // namespace Korvane::Tessivar::Game
