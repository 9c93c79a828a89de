#pragma once

#include <array>
#include <optional>
#include <vector>

#include "business/clothing/ClothingBrandCollection.h"
#include "business/clothing/ClothingBrandLevelInfo.h"
#include "business/super/SuperBusiness.h"

namespace Korvane::Tessivar::Game {

/// The super business that goes on after its last stage. Two slots then offer trends; the player designs a collection
/// for each and pays its budget, and for two days it earns by how well it met the trend. The brand's CEO rises with
/// what the collections achieve.
class ClothingBrandBusiness : public SuperBusinessOf<BusinessType::ClothingBrand> {
public:
    static constexpr std::array Slots = {1, 2};
    /// From a launch to the next offer in its slot.
    static constexpr TimeSpan SlotFillTime = TimeSpan::FromHours(8);

    /// The rows that a brand has beside its own.
    struct FashionLine {
        std::optional<ClothingBrandLevelInfo> level;
        std::vector<ClothingCollectionInfo> collections;
    };

    explicit ClothingBrandBusiness(const DataTable& row);
    ClothingBrandBusiness(const DataTable& row, FashionLine line);

    /// A level with a reward was reached.
    Event<> ReceivedReward;

    /// Nothing while the slot waits for its next one.
    std::optional<ClothingCollectionInfo> GetOffer(int slot) const;
    int GetOfferCount() const;
    /// Never negative.
    TimeSpan GetSlotRemainingTime(int slot) const;
    /// Those that run, in the order of their launch.
    std::vector<ClothingCollectionInfo> GetCollections() const;
    /// Pays the budget. False, and nothing is spent, unless the offer still stands, every value is chosen and the
    /// budget lies within its limits and the balance.
    bool StartCollection(const ClothingBrandCollection& collection);

    // Incomes of an hour, with the boosters that run now.

    double GetIncome(bool includingTax) const override;
    double GetCollectionsIncome() const;

    const ClothingBrandLevelInfo& LevelInfo() const { return *_levelInfo; }
    /// Grants a reward that is due, after the lower ones that still are. False when it was not granted.
    bool CollectReward(int reward);

    NotifyInfo GetNotifyInfo() const override;
    /// The balance covers the least budget of an offer.
    NotifyInfo GetCollectionsNotify() const;

private:
    Earnings EarnInterval(const IncomeInterval& interval) override;
    std::vector<Indication> Indications() const override;
    void OnTick() override;
    bool OnOpening() override;

    bool CanOffer(const ClothingCollectionInfo& offer) const;
    void GenerateNextCollection(int slot);
    void ReportLaunch(const ClothingBrandCollection& collection);
    void RemoveEndedCollections();
    void FollowClock();
    /// A part of a change. It announces the levels that `change` reaches.
    bool ChangeLevelInfo(const std::function<void(ClothingBrandLevelInfo&)>& change);

    DataBase::SavedRow<ClothingBrandLevelInfo> _levelInfo;
    /// Offers and running ones.
    std::vector<DataBase::SavedRow<ClothingCollectionInfo>> _collections;
};

}  // namespace Korvane::Tessivar::Game
