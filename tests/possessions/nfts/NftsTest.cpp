/*
 * Trades coin lots for NFTs and back, and checks that the NFT and its coin change together or not
 * at all. Lots paid for an NFT leave the coin's holding but still count in the player's fortune
 * and against the lots available on the market. The tests look at these sums after trades,
 * restarts, a failed commit and the loss of the coin itself.
 */
#include "markets/coins/CryptocurrencyManager.h"
#include "tests/possessions/PossessionsTest.h"

using namespace Korvane::Tessivar::Game;

namespace {

class NftsTest : public PossessionsTest {
public:
    static CryptocurrencyManager& Coins() { return Economy().GetCryptoManager(); }
    static std::shared_ptr<NFTInfo> Nft(int collection = 0) {
        return Items::Instance().GetNFTInfos(collection).front();
    }
    static void Receive(Currency currency, double lots) {
        Coins().ReceiveLots(currency, lots, [] { return true; });
    }
};

TEST_F(NftsTest, LotsGoIntoAnNftAndComeBackWithoutChangingNetWorthOrTheMarketsSupply) {
    for (const int collection : {0, 1}) {
        const Currency currency = collection == 0 ? Currency::ETH : Currency::TRB;
        const double price = Nft(collection)->PriceInCryptocurrency;
        const auto expectHolding = [&](double lots) {
            for (int run = 0; run < 2; ++run) {
                // The coin is looked up anew in each round, since the restart below reloads the
                // game and its price may have moved.
                const Cryptocurrency& coin = *Coins().Find(currency);
                EXPECT_EQ(coin.SoldLotsCount, lots);
                // The player has price + 0.5 lots in all: with 0.5 left as coins the NFT accounts
                // for price lots, and after the sale for none.
                EXPECT_DOUBLE_EQ(items.GetNFTItemPrice(), (price + 0.5 - lots) * coin.CurrentPrice);
                EXPECT_DOUBLE_EQ(Economy().GetFortune(), Economy().Balance + (price + 0.5) * coin.CurrentPrice);
                EXPECT_EQ(Coins().GetAvailableCryptocurrencyLotsCount(coin), coin.LotsCount - price - 0.5);
                KillAndReopen(Engine::TimeSpan::FromHours(1));
            }
        };
        // Half a lot short of the price is refused; one more lot leaves 0.5 over after the
        // purchase.
        Receive(currency, price - 0.5);
        EXPECT_FALSE(items.BuyNFT(Nft(collection)));
        Receive(currency, 1);
        EXPECT_TRUE(items.BuyNFT(Nft(collection)));
        expectHolding(0.5);
        EXPECT_TRUE(items.SellNFT(Nft(collection)));
        EXPECT_FALSE(items.SellNFT(Nft(collection)));
        expectHolding(price + 0.5);
        // The lots are spent so that the next collection's fortune holds nothing of this coin.
        Coins().SpendLots(currency, price + 0.5, [] { return true; });
    }
    EXPECT_EQ(Events("collection_nft_bought"), 2);
}

TEST_F(NftsTest, NeitherTheNftNorItsCoinChangesAlone) {
    AllowLog("the disk is gone");
    Receive(Currency::ETH, 100);
    {
        const FailingCommits failing;
        EXPECT_FALSE(items.BuyNFT(Nft()));
    }
    EXPECT_FALSE(Nft()->IsBought);
    EXPECT_TRUE(items.BuyNFT(Nft()));
    EXPECT_FALSE(items.BuyNFT(Nft()));
    // An object kept from before the reload must not sell the NFT that the reloaded game holds.
    const auto old = Nft();
    LoadedGame::Reload();
    EXPECT_FALSE(items.SellNFT(old));
    EXPECT_EQ(Nft()->Coin()->SoldLotsCount, 100 - Nft()->PriceInCryptocurrency);
}

TEST_F(NftsTest, WithoutItsCoinAnNftIsWorthNothingAndStays) {
    Receive(Currency::ETH, 1e9);
    for (const auto& nft : items.GetNFTInfos(0))
        items.BuyNFT(nft);
    EXPECT_EQ(Events("collection_nft_all_bought"), 1);
    // Without the coin's row there is no price to count with, but the NFTs themselves must stay
    // owned.
    Database().ExecuteCommand("DELETE FROM CRYPTO_TABLE WHERE TITLE = 'Ethereum'");
    Reopen();
    EXPECT_EQ(items.GetNFTItemPrice(), 0);
    EXPECT_FALSE(items.SellNFT(Nft()));
    EXPECT_EQ(items.GetNFTItemCount(), 24);
    Open("NFTPanel");
}

}  // namespace
