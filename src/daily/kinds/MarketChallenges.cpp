/*
 * Adds the daily tasks about stocks, coins and real estate. Drawn tasks store an asset, a place or
 * an amount, and find the live object again through the market when they listen or show their
 * text. Progress comes from events of the asset or market itself, as lots, profit or purchases.
 * The managers are reached through Economy(), and several tasks keep references to them, so they
 * must exist before the kinds are added and stay in place afterwards.
 */
#include <algorithm>
#include <cmath>
#include <functional>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "daily/DailyCatalogue.h"
#include "engine/text/Numbers.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {
namespace {

/// Buy lots of one stock or coin for a quarter of the balance. Sales count against it.
class BuyLotsChallenge : public DailyChallenge {
public:
    bool HasTarget() const override { return !OnOffer().empty(); }

protected:
    explicit BuyLotsChallenge(const Market& market) : DailyChallenge(Drawn, Measure::Lots), _market(market) {}

    /// Null when the market has it no more.
    TradedAsset* Asset() const {
        // Searches by id on each call, so no pointer is kept that could outlive its asset. The
        // market remains the owner of the result.
        const auto found = std::ranges::find(_market.Assets(), Choice(), [](const auto& asset) { return asset->Id; });
        return found == _market.Assets().end() ? nullptr : found->get();
    }

private:
    /// Cut to what can be traded.
    double LotsLeft(const TradedAsset& asset) const {
        return StringFormatter::TrimNumber(_market.AvailableLots(asset), asset.LotDecimals);
    }
    Records<TradedAsset> OnOffer() const {
        Records<TradedAsset> assets = _market.Assets();
        // An asset stays if some of it can still be bought and a single lot is within the player's
        // means.
        std::erase_if(assets,
                      [this](const auto& asset) { return LotsLeft(*asset) <= 0 || !IsInReach(asset->CurrentPrice); });
        return assets;
    }
    void Draw(RandomGenerator& chance) override {
        const Market::Asset asset = chance.Pick(OnOffer());
        // At least 100, so that a small balance still gives a sensible sum.
        const double money = std::max(Economy().Balance / 4, 100.0);
        Choose(asset->Id);
        // With a balance of 2000 the sum is 500, and at a price of 30 that is 16.7 lots, rounded
        // up to 17. Rounding up gives at least one lot even if it costs more than the quarter. The
        // cap keeps the goal within what the market has left.
        SetGoal(std::min(std::ceil(money / asset->CurrentPrice), LotsLeft(*asset)));
    }
    bool IsChoiceValid() const override { return Asset() != nullptr; }
    FormatArguments Arguments() const override { return {TargetValue(), Asset()->Title}; }

    const Market& _market;
};

class DailyChallengeBuyNShares : public BuyLotsChallenge {
public:
    DailyChallengeBuyNShares() : BuyLotsChallenge(Economy().GetStockManager()) {}

private:
    // The cast relies on the constructor, which hands over the stock manager. The identity lets
    // negative changes through, and that is how sales reduce the progress.
    void Listen() override { Follow(static_cast<Stock*>(Asset())->OnStockOwnedValueChanged, std::identity()); }
};

class DailyChallengeBuyNCrypto : public BuyLotsChallenge {
public:
    DailyChallengeBuyNCrypto() : BuyLotsChallenge(Economy().GetCryptoManager()) {}

private:
    // Coins wait until the balance is above 5000; exactly 5000 is not enough.
    bool SuitsPlayer() const override { return Economy().Balance > 5000; }
    void Listen() override {
        Follow(static_cast<Cryptocurrency*>(Asset())->OnCryptoOwnedValueChanged, std::identity());
    }
};

class DailyChallengeBuySharesSmall : public DailyChallenge {
public:
    bool HasTarget() const override { return std::ranges::any_of(Economy().GetStockManager().Stocks(), IsEligible); }

private:
    static constexpr double MaxCapitalization = 50'000'000'000;

    // A fully owned company has no shares left to buy, however small it is.
    static bool IsEligible(const std::shared_ptr<Stock>& stock) {
        return !stock->IsFullyOwned() && stock->Capitalization() < MaxCapitalization;
    }
    void Listen() override {
        // Follows every stock, not just those that are small now, because another may fall below
        // the limit during the day. The test for positive lots keeps sales from counting.
        for (const auto& stock : Economy().GetStockManager().Stocks()) {
            // Prices move: a company that has become small since counts as well as one that was.
            Follow(stock->OnStockOwnedValueChanged, [&own = *stock, wasEligible = IsEligible(stock)](auto lots) {
                return lots > 0 && (wasEligible || own.Capitalization() < MaxCapitalization);
            });
        }
    }
    FormatArguments Arguments() const override { return {StringFormatter::FormatNumberMoney(MaxCapitalization)}; }
};

/// Gain a hundredth of the holdings by selling.
class TradingProfitChallenge : public DailyChallenge {
public:
    explicit TradingProfitChallenge(Market& market) : DailyChallenge(Drawn, Measure::Profit), _market(market) {}

private:
    // Holdings of 50,000 ask for a profit of 500. Holdings of 4,000 would ask for 40, which is
    // raised to 100.
    void Draw(RandomGenerator&) override { SetGoal(std::max(100.0, RoundToEven(_market.OwnedValue() * 0.01, 2))); }
    void Listen() override { Follow(_market.OnOwnedSold, std::identity()); }
    FormatArguments Arguments() const override { return {StringFormatter::FormatNumberMoney(TargetValue())}; }

    Market& _market;
};

/// Without those of the New Year, which may leave the market today.
RealEstate::Buildings BuildingsForSale() {
    RealEstate::Buildings buildings = Economy().GetRealEstate().SellingBuildings();
    std::erase_if(buildings, [](const auto& building) { return !building->AvailableForPurchase; });
    return buildings;
}
// Needs at least one building, as the minimum of an empty list is undefined. GetPrice returns
// before that, and Draw relies on HasTarget.
double LeastPrice(const RealEstate::Buildings& buildings) {
    return std::ranges::min(buildings, {}, &RealEstateBuildingInfo::GetMarketValue)->GetMarketValue();
}
bool IsAnyBuildingForSale() {
    return !BuildingsForSale().empty();
}

class DailyChallengeBuyRealEstateInLocation : public DailyChallenge {
public:
    bool HasTarget() const override { return IsAnyBuildingForSale(); }

private:
    // A place has two parts, so each is stored under a key of its own instead of the single choice
    // of other tasks.
    std::string CityKey() const { return Key("dc_value_") + "_city"; }
    std::string CountryKey() const { return Key("dc_value_") + "_country"; }
    // Compares the country too, as two cities may share a name. The names are copied into the
    // lambda, which can then outlive this call as a listener.
    auto IsThere() const {
        return [city = ChosenName(CityKey()), country = ChosenName(CountryKey())](const auto& building) {
            return building->BuildingCity == city && building->BuildingCountry == country;
        };
    }
    std::string GetPrice() const override {
        RealEstate::Buildings there = Economy().GetRealEstate().SellingBuildings();
        std::erase_if(there, std::not_fn(IsThere()));
        // With nothing on sale there, the price text stays empty.
        if (there.empty()) return {};
        return Localization::Localize("from_price_text", StringFormatter::FormatNumber(LeastPrice(there)));
    }
    void Draw(RandomGenerator& chance) override {
        RealEstate::Buildings buildings = BuildingsForSale();
        // The limit is worked out from the cheapest of the full list, before the first building is
        // removed.
        std::erase_if(buildings, [most = MostToAsk(LeastPrice(buildings))](const auto& each) {
            return each->GetMarketValue() > most;
        });
        // Picks a building and not a city, so a place with several affordable buildings has
        // several entries in the draw.
        const RealEstate::Building building = chance.Pick(buildings);
        Choose(CityKey(), building->BuildingCity);
        Choose(CountryKey(), building->BuildingCountry);
    }
    // Looks through GetItems() and not the buildings on sale, so the choice does not depend on
    // what is offered at the moment.
    bool IsChoiceValid() const override { return std::ranges::any_of(Economy().GetRealEstate().GetItems(), IsThere()); }
    void Listen() override { Follow(Economy().GetRealEstate().OnRealEstateBought, IsThere()); }
    FormatArguments Arguments() const override {
        return {RealEstateBuildingInfo::Location(ChosenName(CityKey()), ChosenName(CountryKey()))};
    }
};

}  // namespace

void AddMarketChallenges(DailyKinds& kinds) {
    kinds.Add<DailyChallengeBuyNShares>(4);
    kinds.Add<DailyChallengeBuySharesSmall>(5);
    kinds.Add<DailyChallengeBuyNCrypto>(6);
    // One class serves both markets; the manager passed here decides whose holdings set the goal
    // and whose sales count.
    kinds.Add<TradingProfitChallenge>(7, Economy().GetStockManager());
    kinds.Add<TradingProfitChallenge>(8, Economy().GetCryptoManager());

    constexpr int Upgrades = 5;
    RealEstate& estate = Economy().GetRealEstate();
    kinds.Add(9).Counts(estate.OnRealEstateBought).Needs(IsAnyBuildingForSale);
    // The captured reference is to the estate that Economy() returns, not to a local object, so
    // the condition can use it later. It asks whether five upgrades are affordable together, since
    // the goal is five.
    kinds.Add(10, Upgrades)
        .Counts(estate.OnRealEstateUpgraded)
        .Needs([&estate] { return estate.GetTotalUpgradesCanBeBought(DailyChallenge::MostForSeveral()) >= Upgrades; })
        .Mentions(Upgrades);
    kinds.Add<DailyChallengeBuyRealEstateInLocation>(11);
}

}  // namespace Korvane::Tessivar::Game
