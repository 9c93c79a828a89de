#pragma once

#include <cstdint>
#include <functional>

#include "core/Wait.h"
#include "markets/PriceWalk.h"
#include "residence/ResidenceDataTables.h"
#include "residence/ResidenceValues.h"
#include "residence/ResourceTasks.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

class Residence;

/// Gold, silver or diamonds in the vault: a walking price, the units held, the room for them, and the ladder of tasks
/// that opens the market step by step. It lives as long as its residence; see `Residence::Share`.
class PreciousResource : public PriceWalk {
public:
    using Row = DataBase::ResidenceResourceDataTable;

    /// The preference that carries the ladder's progress from one residence to the next.
    static std::string TaskNumberKey(ResourceType type);
    /// An empty vault, whose ladder goes on where the player left it.
    static Row NewRow(const ResourceInfo& info);

    PreciousResource(Residence& residence, const ResourceInfo& info, Row row);

    const ResourceInfo& Info;

    ResourceType Type() const { return Info.Type; }
    std::int64_t Amount() const { return _row->Amount; }
    std::int64_t Capacity() const { return _row->Capacity; }
    /// Of the capacity, 0 to 1.
    double Fullness() const { return static_cast<double>(Amount()) / static_cast<double>(Capacity()); }
    double Cost() const { return PriceOf(Amount()); }
    /// What the units cost. After a sale, what the rest was worth then.
    double MoneySpentOnIt() const { return _row->MoneySpentOnIt; }

    // Trade, at the present price.

    /// The money for which the security still lets the player buy, in all three vaults together.
    std::int64_t SecurityLimit() const;
    /// What capacity, security and stage leave room for. The money is left aside.
    std::int64_t AvailableToBuy() const;
    /// The same, as far as the balance covers it.
    std::int64_t MostToBuy() const;
    /// The security allows less than room and money would.
    bool IsHeldBackBySecurity() const;
    bool Buy(std::int64_t units);
    bool Sell(std::int64_t units);

    // Capacity.

    bool IsExpandLimitReached() const { return Capacity() >= Info.MaxCapacity; }
    /// Null while none runs.
    const VaultExpandInfo* CurrentExpandInfo() const;
    Wait& Expansion() { return _expansion; }
    /// The units of capacity that it adds: near the largest size less than it says.
    std::int64_t AddedBy(const VaultExpandInfo& expansion) const;
    /// It adds more than a smaller one, which costs less.
    bool IsWorthwhile(const VaultExpandInfo& expansion) const;
    bool ExpandVault(ExpandType type);

    // The ladder.

    /// How many of its tasks are done.
    int CurrentTaskIndex() const { return _row->CurrentTask; }
    const VaultStage& CurrentStage() const;
    /// How many units the vault may hold in this stage.
    std::int64_t StageLimit() const;
    /// The market sells no more until the task of this stage is done.
    bool IsReachedLimit() const { return StageRoom() <= 0; }
    /// That task comes before any further purchase.
    bool IsTaskDue() const;
    /// Runs from the payment of a task to its end.
    Wait& TaskWait() { return _taskWait; }
    /// Pays for the task, or hands over what it asks for. Only for the current one, and only once.
    bool Execute(const IResourceTask& task);

    /// Makes its row where it has none, and notes the ladder's progress.
    bool AddToDB();

private:
    double PriceOf(std::int64_t units) const { return CurrentPrice * static_cast<double>(units); }
    std::int64_t StageRoom() const { return StageLimit() - Amount(); }
    std::optional<Period> ExpansionPeriod() const;
    std::optional<Period> TaskPeriod() const;
    bool AddVaultCapacity();
    bool CompleteTask();
    bool Change(const std::function<void(Row&)>& change, std::function<void()> afterwards = {});
    void UpdateDB() override;

    Residence& _residence;
    DataBase::SavedRow<Row> _row;
    Wait _expansion;
    Wait _taskWait;
};

}  // namespace Korvane::Tessivar::Game
