#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/Wait.h"
#include "engine/base/Event.h"
#include "residence/Personnel.h"
#include "residence/ResidenceDataTables.h"
#include "residence/ResidenceImprovements.h"
#include "residence/Vault.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

class MarketLoop;

/// The player's house with its vault, personnel and improvements. It stays the same object when he moves.
///
/// Every operation, those of its parts included, checks for itself that it is possible and returns whether it took
/// place. A residence that was sold, or that belongs to a save which was replaced, refuses them all.
class Residence : public Subscriber, public std::enable_shared_from_this<Residence> {
public:
    using Row = DataBase::ResidenceDataTable;

    static constexpr int SaleTaxPercent = 35;

    /// A residence came or went, or something of it changed, a price included.
    static inline Event<> OnResidenceInfoChanged;
    static inline Event<> OnResidenceSell;

    /// Null while the player has none.
    static const std::shared_ptr<Residence>& Owned() { return _owned; }
    /// What it adds to the net worth; 0 without one.
    static double OwnedCost() { return _owned ? _owned->Cost() : 0; }
    /// A mansion of the catalogue, while the player has none.
    static bool Buy(const ResidenceInfo& mansion);

    /// Makes the one of the save file the owned one, completes what ended meanwhile and starts its market.
    static void Load(Row row, std::vector<PreciousResource::Row> resources);
    /// Lets the owned one go: its waits end without being completed, and its prices stop.
    static void Release();

    /// Numbers outside the catalogue are brought into it. There is one row for each resource, in their order.
    Residence(Row row, std::vector<PreciousResource::Row> resources);

    bool IsOwned() const { return _owned.get() == this; }
    const ResidenceInfo& Mansion() const;
    Vault& ResidenceVault() { return _vault; }
    Security& ResidenceSecurity() { return _security; }
    Personnel& ResidenceStaff() { return _staff; }
    Personnel& GetPersonnel(PersonnelType type) { return type == PersonnelType::Staff ? _staff : _security; }
    ResidenceImprovements& Improvements() { return _improvements; }

    /// The mansion, the vault's holdings, the improvements and all finished expansions.
    double Cost() const;
    /// What a move costs on top of the new mansion.
    double RelocationFee() const { return Cost() / 10; }
    double SalePrice() const { return Cost() * (100 - SaleTaxPercent) / 100; }

    /// Only to a dearer one. It leaves the money aside.
    bool CanMoveTo(const ResidenceInfo& mansion) const { return mansion.Cost > Mansion().Cost; }
    /// Everything inside comes along, running expansions too.
    bool MoveToOtherResidence(const ResidenceInfo& mansion);
    /// Rewards and finished vault tasks outlast it.
    bool Sell();

    /// A pointer to one of its parts that keeps the residence alive.
    template <class Part>
    std::shared_ptr<Part> Share(Part& part) {
        return {shared_from_this(), &part};
    }

    // For its parts.

    const Row& Saved() const { return *_row; }
    WaitList& Waits() { return _waits; }
    /// Saves a change of the row and announces it. May be the `write` of a payment.
    bool Change(const std::function<void(Row&)>& change, std::function<void()> afterwards = {});
    /// After the running commit: tells of a change, and runs `afterwards`.
    static void Announce(std::function<void()> afterwards = {});

private:
    bool AddToDB();
    void Begin();

    static inline std::shared_ptr<Residence> _owned;

    DataBase::SavedRow<Row> _row;
    WaitList _waits;
    Vault _vault;
    Security _security;
    Personnel _staff;
    ResidenceImprovements _improvements;
    Ref<MarketLoop> _market;
};

}  // namespace Korvane::Tessivar::Game
