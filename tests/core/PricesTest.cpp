// The limits that keep the catalogues' prices in balance. Whether they leave a next goal, tools/simulate.py tells.
#include <algorithm>
#include <functional>
#include <gmock/gmock.h>
#include <map>

#include "business/shop_factory/StagedBusinessValues.h"
#include "core/config/EnumNames.h"
#include "markets/coins/CryptocurrencyInfo.h"
#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "markets/stocks/Stock.h"
#include "markets/stocks/StockInfo.h"
#include "possessions/ItemsContainer.h"
#include "shell/badges/NotifierContainer.h"
#include "tests/support/GameCatalogues.h"

using namespace Korvane::Tessivar::Game;

namespace {

class Prices : public testing::Test {
protected:
    // The tests read the catalogues through the static Settings, which must be filled beforehand.
    void SetUp() override { UseGameCatalogues(); }

    static const CarInfo* CarForSale(const std::string& name) {
        for (const auto& car : Settings::carValuesContainer->Items) {
            // The name must match exactly, and a car that is not for sale counts as missing. The
            // pointer belongs to the catalogue; callers assert that it is not null before they use
            // it.
            if (car->carName == name && car->AvailableForPurchase) return car.get();
        }
        return nullptr;
    }

    /// In the catalogue's order.
    template <class Record>
    static std::vector<double> ForSale(const std::vector<std::shared_ptr<Record>>& records, auto price) {
        std::vector<double> prices;
        for (const auto& record : records) {
            // Which filter applies is settled at compile time by the fields a record has:
            // AvailableForPurchase, else CanBeBought. A record with neither counts as for sale.
            if constexpr (requires { record->AvailableForPurchase; }) {
                if (!record->AvailableForPurchase) continue;
            } else if constexpr (requires { record->CanBeBought; }) {
                if (!record->CanBeBought) continue;
            }
            // std::invoke takes a pointer to a data member as well as one to a member function, so
            // the record types may offer their price either way.
            prices.push_back(std::invoke(price, *record));
        }
        return prices;
    }
};

TEST_F(Prices, RiseFromOneThatIsInReachWhenTheKindIsMarkedAsNew) {
    using Marks = NotifierContainer;
    const auto collection = [](const auto& container) { return ForSale(container.Items, &CollectionItemInfo::price); };
    const struct {
        const char* name;
        std::vector<double> prices;
        double markedAt;
    } kinds[] = {
        {"stamps", collection(*Settings::stampsContainer), Marks::StampsThreshold},
        {"coins", collection(*Settings::coinsValuesContainer), Marks::CoinsThreshold},
        {"paintings", collection(*Settings::paintingsContainer), Marks::PaintingsThreshold},
        {"unique items", collection(*Settings::uniqueItemsContainer), Marks::UniqueItemsThreshold},
        {"jewellery", collection(*Settings::jewelryContainer), Marks::JewelryThreshold},
        {"cars", ForSale(Settings::carValuesContainer->Items, &CarInfo::carPrice), Marks::CarThreshold},
        {"retro cars", ForSale(ItemsContainer::GetRetroCarsValues(), &RetroCarInfo::Price), Marks::RetroCarsThreshold},
        {"aircraft", ForSale(Settings::aircraftValuesContainer->Items, &TransportInfo::Price),
         Marks::AircraftThreshold},
        {"yachts", ForSale(Settings::yachtValuesContainer->Items, &TransportInfo::Price), Marks::YachtThreshold},
        {"islands", ForSale(Settings::islandsContainer->Items, &IslandInfo::Price), Marks::IslandsThreshold},
        {"buildings", ForSale(Settings::RealEstateBuildingsContainer->Items, &RealEstateBuildingInfo::buildingPrice),
         Marks::RealEstateThreshold},
    };
    for (const auto& [name, prices, markedAt] : kinds) {
        ASSERT_FALSE(prices.empty()) << name;
        // Prices rise, as checked below, so the first is the lowest. It must not exceed the
        // balance at which the kind is marked as new, or the mark would lead to a shop where
        // nothing is affordable.
        EXPECT_LE(prices.front(), markedAt) << name;
        // Finds the first price that is not below its successor, so two equal neighbours fail too.
        const auto fall = std::ranges::adjacent_find(prices, std::greater_equal());
        // The message is built only on failure, when fall points to an element; at the end it
        // could not be dereferenced.
        EXPECT_TRUE(fall == prices.end()) << name << " after " << *fall;
    }
}

TEST_F(Prices, DealersTradeTheirTypicalCarsAndNoneForCollectors) {
    const std::map<int, std::vector<std::string>> typicalCars = {
        {1, {"Volkswagon Golv", "Renolt Logon", "Alfo Romeus Tonnle"}},
        {2, {"Auddi A6", "TKM X-BOV", "Alfo Romeus Julia Quatrifogilo"}},
        {3, {"Ferarry V60", "Marcedes-Maybech Exolero", "MacLeran B1"}},
    };
    for (const auto& [level, names] : typicalCars) {
        for (const std::string& name : names) {
            ASSERT_TRUE(CarForSale(name)) << name;
            // A dealer's level covers two car types: level 1 takes 1 and 2, level 2 takes 3 and 4,
            // level 3 takes 5 and 6.
            EXPECT_THAT(CarForSale(name)->carType, testing::AnyOf(2 * level - 1, 2 * level)) << name;
        }
    }
    for (const auto& car : Settings::carValuesContainer->Items) {
        // Types above 6 belong to no dealer level, so the price limit leaves them out.
        const bool isTraded = car->AvailableForPurchase && car->carType <= 6;
        EXPECT_FALSE(isTraded && car->carPrice > 2e6) << car->carName;
    }
}

TEST_F(Prices, TheCarsThatTheGoldVaultTakesAreInReach) {
    for (const char* name :
         {"Ferarry 250 GDO", "Marcedes VIZIO AWTR", "Rols-Roice Bout Tale", "DMW M3 E35", "Buggaty Le Voyture Noare",
          "Marcedes-Maybech Exolero", "Buggaty Cheyron", "Marcedes Proect Two", "Auddi 10"}) {
        ASSERT_TRUE(CarForSale(name)) << name;
        EXPECT_LE(CarForSale(name)->carPrice, 30e9) << name;
    }
}

TEST_F(Prices, RentAndDividendsCannotOutgrowTheBusinesses) {
    // Upgrade prices are percentages of the building's price, summed by building type. Upgrades of
    // 10 and 15 would make a building count 1.25 times; a type without upgrades reads as 0 and
    // counts once.
    std::map<int, double> upgradePercents;
    for (const auto& upgrade : Settings::RealEstateUpgradesContainer->Items)
        upgradePercents[upgrade->upgradeType] += upgrade->upgradePrice;
    double buildings = 0;
    for (const auto& building : Settings::RealEstateBuildingsContainer->Items) {
        EXPECT_LE(building->buildingPrice, 20e9) << building->ImageName;
        buildings += building->buildingPrice * (1 + upgradePercents[building->buildingType] / 100);
    }
    // The whole stock of buildings, fully upgraded, is limited as well as the single building
    // above, since rent grows with what can be owned.
    EXPECT_LE(buildings, 0.5e12);

    double companies = 0;
    // The worth of a company is its lots times the price of one; the cast makes this a
    // multiplication of doubles.
    for (const auto& stock : Settings::stockValueContainer->GetStockInfoList())
        companies += static_cast<double>(stock->LotsCount) * stock->DeclaredPrice;
    EXPECT_LE(companies, 1e12);
}

// Shares take no slot, no wait and no fee.
TEST_F(Prices, NoSharePaysAsWellAsTheFirstShop) {
    const StagedBusinessValues& shop = *Settings::ShopContainer->shopBusinessesInfo.front();
    // Both sides are the yield of one hour per unit of money invested. A dividend of 10 percent
    // over 5 hours would count as 0.02. The first shop is the yardstick, and a share that merely
    // equals it fails too.
    for (const auto& stock : Settings::stockValueContainer->GetStockInfoList())
        EXPECT_LT(stock->DividendPercent / 100 / Stock::DividendPeriodHours, shop.Profit / shop.Capitalization)
            << stock->Title;
}

TEST_F(Prices, CoinsMoveVisiblySwingLessTheLargerTheyAreAndPayForAllNfts) {
    std::map<std::string, double> lotsInNfts;
    // Both series draw on the same coins, so their prices are added up per currency. The key is
    // the name of the enum value and must be spelled like the coin's ShortTitle for the sum to be
    // found below.
    for (const auto* series : {&*Settings::nftContainer1, &*Settings::nftContainer2}) {
        for (const auto& nft : series->Items)
            lotsInNfts[NameOf(nft->Currency)] += nft->PriceInCryptocurrency;
    }
    for (const auto& coin : Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList()) {
        const auto lots = static_cast<double>(coin->LotsCount);
        const double value = lots * coin->DeclaredPrice;
        EXPECT_GE(coin->DeclaredPrice, 1) << coin->Title;
        // The limit falls with the total value: 50 million lots at 40 are worth 2e9, which allows
        // 20. Exactly 1e9 still allows 50.
        EXPECT_LE(coin->Volatility, value > 100e9 ? 8 : value > 1e9 ? 20 : 50) << coin->Title;
        // There must be enough lots to pay for all NFTs priced in this coin at once. A coin
        // without NFTs reads as 0.
        EXPECT_GE(lots, lotsInNfts[coin->ShortTitle]) << coin->Title;
    }
}

}  // namespace
