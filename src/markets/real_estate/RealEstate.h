#pragma once

#include <string_view>

#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "markets/taxes/TaxInvestment.h"

namespace Korvane::Tessivar::Game {

/// The buildings, for sale and owned, with their rent: `BalanceCounter::GetRealEstate`. It lasts as long as the
/// economy; its buildings are new objects after every load.
class RealEstate : public Subscriber, public TaxInvestment {
public:
    using Building = std::shared_ptr<RealEstateBuildingInfo>;
    using Buildings = Records<RealEstateBuildingInfo>;

    // Twin in tools/simulate.py: REGULAR_TAX_ESTATE, REGULAR_TAX_RENT.
    static constexpr Terms TaxTerms{.name = "RealEstate", .threshold = 10'000'000, .penaltyPercent = 36};

    /// It pays whenever that event is raised, with whether tax is due.
    explicit RealEstate(Event<bool>& rentDue);

    /// A building was bought, improved, sold or given.
    Event<> OnItemsChanged;
    Event<const Building&> OnRealEstateBought;
    Event<> OnRealEstateUpgraded;
    /// The status, the tax system or what is owed changed.
    Event<>& OnRealEstateInfoChanged = OnInfoChanged();

    /// Takes the loaded buildings in place of the present ones. Their value says which tax system they are under.
    void Load(Buildings buildings, TaxBooks taxes);
    void Release();

    /// By base price; a gift comes last.
    const Buildings& GetItems() const { return _buildings; }
    Buildings OwnedBuildings() const;
    Buildings SellingBuildings() const;
    int GetOwnedBuildingCount() const;
    /// Owned or for sale.
    int AllBuildingsNum() const;
    double GetOwnedBuildingsTotalPrice() const;

    /// How many of the upgrades that the owned buildings still lack the money pays for, cheapest first.
    int GetTotalUpgradesCanBeBought(double money) const;
    static int CountAvailableUpgrades(const RealEstateBuildingInfo& building);

    // The building, the tax system and the balance are one commit. False, and nothing happens, when the balance does
    // not cover the price, when the deal was made already, and for a building of a game that was replaced.

    bool TryBuy(const Building& building);
    bool BuyUpgrade(const Building& building, std::size_t slot);
    bool SellItem(const Building& building);

    // Buildings that are not paid for, named by their picture. Each may be part of a larger transaction.

    /// The building of a bundle becomes the player's, with every upgrade. A save that lacks it gets its row.
    bool GrantImproved(std::string_view imageName);
    /// A new building after an entry of the catalogue. Once sold, it is not for sale.
    bool AddGift(std::string_view imageName);

    std::string GetLogo() const override;
    void GetName(Localization::LocalizationText& assetName) const override;

private:
    double TaxedValue() const override { return GetOwnedBuildingsTotalPrice(); }
    double GrossIncome() const override;
    bool SaveTaxes(const TaxBooks& books) const override;
    void AddIncome(bool includingTax);
    std::vector<double> OpenUpgradePrices() const;
    /// Within a transaction, with which it stands and falls.
    bool Change(const Building& building, const std::function<void()>& change);
    /// The same; a new row that is not for sale. Null when there is no such entry or it was not written.
    Building AddFromCatalogue(std::string_view imageName);

    Buildings _buildings;
};

}  // namespace Korvane::Tessivar::Game
