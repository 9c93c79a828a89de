/*
 * Follows ether lots through purchases, payments made in lots and NFTs, checking that lots, the
 * money spent on them and the reported events stay in step. The fixture provides ample money and a
 * price of 100, so refusals come from the lots and not from the balance.
 */
#include "possessions/Items.h"
#include "tests/support/MarketsTest.h"

using namespace Korvane::Tessivar::Game;
using testing::ElementsAre, testing::IsEmpty;

namespace {

class CryptocurrencyManagerTest : public MarketsTest {
protected:
    CryptocurrencyManagerTest() {
        Economy().SetBalance(1e12);
        ether->CurrentPrice = 100;
    }

    const std::shared_ptr<Cryptocurrency> ether = Coins().Find(Currency::ETH);
};

TEST_F(CryptocurrencyManagerTest, LotsMoveTogetherWithWhatTheyPayFor) {
    const auto saved = [] { return true; };
    ASSERT_TRUE(Coins().Buy(ether, 5));
    ether->CurrentPrice = 200;
    // Six lots are more than the five held. The next call has enough, but its callback reports
    // failure, so lots and cost must stay as they were: 500, the price paid, not the present
    // 1,000.
    EXPECT_FALSE(Coins().SpendLots(Currency::ETH, 6, saved));
    EXPECT_FALSE(Coins().SpendLots(Currency::ETH, 5, [] { return false; }));
    EXPECT_THAT(Coins().Owned(), ElementsAre(ether));
    EXPECT_EQ(ether->MoneySpentOnIt, 500);

    EXPECT_TRUE(Coins().SpendLots(Currency::ETH, 5, saved));
    EXPECT_THAT(Coins().Owned(), IsEmpty());
    EXPECT_TRUE(Coins().ReceiveLots(Currency::ETH, 3, saved));
    Reopen();
    // Looked up anew, since ether was fetched before the reopening. The three lots received are
    // booked at the price of that moment: 3 × 200 = 600.
    EXPECT_EQ(Coins().Find(Currency::ETH)->SoldLotsCount, 3);
    EXPECT_EQ(Coins().Find(Currency::ETH)->MoneySpentOnIt, 600);
}

TEST_F(CryptocurrencyManagerTest, LotsInNftsAreOffTheMarket) {
    const auto nft = Items::Instance().GetNFTInfos(0).back();
    const double lots = nft->PriceInCryptocurrency;
    ASSERT_TRUE(Coins().Buy(ether, lots));
    const double fortune = Economy().GetFortune();
    ASSERT_TRUE(Items::Instance().BuyNFT(nft));
    // Paying with lots only moves wealth from the coin to the NFT.
    EXPECT_EQ(Economy().GetFortune(), fortune);
    EXPECT_EQ(Coins().GetCryptocurrencyLotsCountInBoughtNfTs("eth"), lots);
    EXPECT_EQ(Coins().GetCryptocurrencyLotsCountInBoughtNfTs("OBOL"), 0);
    EXPECT_EQ(Coins().GetOwnedCryptoTotalPrice(), 0);

    // Lots inside the NFT still count as taken, so one more than the rest is refused, and the coin
    // is wholly bought once the rest is gone.
    EXPECT_FALSE(Coins().Buy(ether, ether->LotsCount - lots + 1));
    EXPECT_TRUE(Coins().Buy(ether, ether->LotsCount - lots - 1));
    EXPECT_EQ(Events("crypto_totally_bought"), 0);
    EXPECT_TRUE(Coins().Buy(ether, 1));
    EXPECT_EQ(Events("crypto_totally_bought"), 1);
    EXPECT_EQ(Events("crypto_bought"), 3);
    EXPECT_EQ(Events("first_crypto_bought"), 1);

    ASSERT_TRUE(Items::Instance().SellNFT(nft));
    EXPECT_FALSE(Items::Instance().SellNFT(nft));
    // The sale returns the lots to the holding; the refused second sale must not return them
    // again.
    EXPECT_EQ(ether->SoldLotsCount, ether->LotsCount);
}

}  // namespace
