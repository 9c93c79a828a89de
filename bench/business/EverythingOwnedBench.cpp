// A tap on the clicker (to reach: under 0.2 ms) of a player who owns everything. Until the last bank card is open, each
// tap adds up the net worth.
#include <benchmark/benchmark.h>

#include "RunningGame.h"
#include "business/framework/BusinessKind.h"
#include "clicker/ClickerHandler.h"
#include "core/config/EnumNames.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/stocks/StockManager.h"
#include "possessions/Items.h"
#include "possessions/bank_cards/BankCardHandler.h"

using namespace Korvane::Tessivar::Game;

namespace {

class EverythingOwned : public RunningGame {
public:
    // The order counts: the purchases need the huge balance, and the debt can only be measured
    // once everything is bought.
    EverythingOwned() {
        Economy().SetBalance(1e18);
        OpenBusinesses();
        BuyOut(Economy().GetStockManager());
        BuyOut(Economy().GetCryptoManager());
        BuyPossessions();
        // Debts as high as all of it are the one way to own this much and still have a card to come.
        Economy().SetBalance(0);
        // The leftover cash was cleared on the line before, so it has no part in the fortune that
        // is read here and turned into a debt.
        Economy().SetBalance(-Economy().GetFortune());
        Economy().BankCardHandler().Reload(0, 0);
    }

private:
    static void OpenBusinesses() {
        constexpr std::size_t Count = 100;
        // Each pass opens one business of every kind that allows it, and the number is checked
        // only between passes, so the list can end a little above 100. At least one kind has to
        // stay open for buying, or the loop would not end.
        while (Economy().GetBusinessList().size() < Count) {
            for (const auto& [type, kind] : BusinessKind::All()) {
                if (kind.CanBeOpened()) BusinessKind::Open(type, 0, "Business");
            }
        }
    }

    static void BuyOut(Market& market) {
        // The highest quantity is asked for anew at each asset, after the purchases before it have
        // been paid.
        for (const auto& asset : market.Assets())
            market.Buy(asset, market.MaxQuantity(*asset, TransactionMode::Buy));
    }

    static void BuyPossessions() {
        Items& items = Items::Instance();
        // Cars, aircraft and yachts are granted by their picture, without a purchase; the other
        // possessions below go through the buying methods.
        for (const auto& car : Settings::carValuesContainer->Items)
            items.GrantCar(car->carImage);
        for (const auto& aircraft : Settings::aircraftValuesContainer->Items)
            items.GrantAircraft(aircraft->Image);
        for (const auto& yacht : Settings::yachtValuesContainer->Items)
            items.GrantYacht(yacht->Image);
        for (const auto& car : Settings::retroCarsContainer->Cars())
            items.BuyRetroCar(car);
        for (const auto& island : items.GetIslandInfos())
            items.BuyIsland(island);
        // The empty ItemType only tells EnumNames which enum to list; of each pair just the type
        // is used.
        for (const auto& [type, name] : EnumNames(ItemType{})) {
            for (const auto& item : items.GetItems(type))
                items.BuyCollectionItem(item);
        }
        for (const int collection : {0, 1}) {
            for (const auto& nft : items.GetNFTInfos(collection))
                items.BuyNFT(nft);
        }
    }
};

void TapWithEverythingOwned(benchmark::State& state) {
    const EverythingOwned game;
    BalanceCounter& economy = Economy();
    for (auto _ : state)
        economy.ClickerHandler->OnClickerButtonDown();
    const Items& items = Items::Instance();
    state.counters["possessions"] = items.GetCollectionItemCount() + items.GetNFTItemCount() + items.GetIslandCount();
    // With the last card open a tap skips the sum that is to be measured, so the figure would look
    // far too good. The check comes after the taps and so also notices a card that opened during
    // them.
    if (economy.BankCardHandler().OpenedMaxCardId() == static_cast<int>(CardType::diamond))
        state.SkipWithError("the last card is open, so the taps did not add up the net worth");
}
// The fixed count lets each run make the same taps from the same starting state.
BENCHMARK(TapWithEverythingOwned)->Iterations(5000)->Unit(benchmark::kMicrosecond);

}  // namespace
