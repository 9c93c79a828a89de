#pragma once

#include "business/construction/ConstructionProject.h"
#include "business/framework/BusinessOf.h"
#include "business/framework/ISalesBasedBusiness.h"

namespace Korvane::Tessivar::Game {

using ConstructionBusinessInfo = BusinessRecord<BuildingCompaniesDataTable>;

/// A construction company has no income by the hour: it buys resources, builds with them, and sells what is ready.
/// Sales open one kind of building after another, and at last the unique projects.
///
/// Each operation is false, and nothing has happened, when it is not possible now.
class ConstructionBusiness : public BusinessOf<BuildingCompaniesDataTable>, public ISalesBasedBusiness {
public:
    using Projects = std::vector<std::shared_ptr<ConstructionProject>>;
    /// Buildings that are under construction, or ready for sale.
    struct Sites {
        int count = 0;
        /// What they would pay now, a unique project included.
        double value = 0;
        /// What has been paid for them.
        double cost = 0;
    };

    /// On what is bought at the last moment.
    // Twin in tools/simulate.py: construction().
    static constexpr float RefillFee = 0.07f;

    /// With the buildings that the save file has for it.
    explicit ConstructionBusiness(const DataTable& row);
    ConstructionBusiness(DataTable row, const std::vector<BuildingsDataTable>& buildings);
    static DataTable NewRow(int variant);

    const ConstructionResources& Stock() const { return Row().Stock; }
    /// Buys as much of it as the stock can take, and pays for that.
    bool AddResources(const ConstructionResources& wanted) { return BuyResources(wanted, 0); }
    /// What the stock lacks for the work, with the fee.
    double GetRefillPrice(const ConstructionWork& work) const;
    /// Buys what is missing and runs `start`, one of the operations here: both happen, or neither.
    bool RefillAndBuild(const ConstructionWork& work, const std::function<bool()>& start);

    /// Oldest first.
    const Projects& GetProjects() const { return _projects; }
    bool IsOpen(const ConstructionProjectValues& kind) const { return kind.Type <= Row().MaxOpenedBuildingId; }
    bool StartProject(const ConstructionProjectValues& kind);
    bool SpeedUpProject(const std::shared_ptr<ConstructionProject>& project);
    bool SellProject(const std::shared_ptr<ConstructionProject>& project);
    Sites GetUnderConstruction() const { return CountSites(false); }
    Sites GetReadyForSale() const { return CountSites(true); }
    double GetPending() const override { return Proceeds(Row().Pending); }
    double GetGainFromFinished() const override;

    const ConstructionUniqueProject& UniqueProject() const { return Row().UniqueProject; }
    /// Takes the badge off a new offer.
    bool MarkUniqueOfferShown();
    bool RerollUniqueProject();
    /// Takes the offer, which costs nothing; the deadline runs from now.
    bool StartUniqueProject();
    bool StartUniqueProjectStage();
    bool BoostUniqueProjectStage();
    bool SellUniqueProject();
    /// Gives up one that has failed.
    bool CloseUniqueProject();

    double GetMoneyInWork() const override;
    NotifyInfo GetNotifyInfo() const override;

private:
    std::shared_ptr<ConstructionProject> MakeProject(const BuildingsDataTable& building);
    bool Owns(const std::shared_ptr<ConstructionProject>& project) const;
    bool BuyResources(const ConstructionResources& wanted, double fee, const std::function<bool()>& then = {});
    /// Pays the proceeds, of which only the profit counts as income.
    bool Sell(double sellPrice, const ConstructionResources& cost, const std::function<bool(DataTable&)>& change);
    void UpdateOpenedBuildings(DataTable& row, int soldType);
    bool UpdateUniqueBuildingStatus();
    bool CompleteUniqueProjectStage();
    bool MoveUniqueProject(Period to);
    void OnTick() override;
    Sites CountSites(bool areReady) const;
    std::optional<double> ValueFor(MergeConditionType type) const override;
    std::vector<Indication> Indications() const override;

    Projects _projects;
    Wait _uniqueStatus{Waits(),
                       {.period = [this] { return UniqueProject().StatusPeriod(); },
                        .complete = [this] { return UpdateUniqueBuildingStatus(); },
                        .move = [this](Period to) { return MoveUniqueProject(to); }}};
    Wait _uniqueStage{
        Waits(),
        {.period = [this] { return UniqueProject().StagePeriod(); },
         .complete = [this] { return CompleteUniqueProjectStage(); },
         .move =
             [this](Period to) { return Change([to](DataTable& row) { row.UniqueProject.EndStageTime = to.end; }); }}};
};

}  // namespace Korvane::Tessivar::Game
