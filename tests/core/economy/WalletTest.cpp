/*
 * Checks that a payment and the write that delivers its goods succeed or fail together. A payment
 * call takes the write as a callback and runs it in a database transaction, so payments can be
 * nested. When the callback returns false or throws, or an enclosing transaction is undone, money,
 * tickets and goods stay as they were, and balance listeners hear nothing. The fixture begins with
 * 100 in money and 2 tickets.
 */
#include <functional>
#include <limits>
#include <stdexcept>

#include "business/framework/BusinessKind.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;
using testing::ElementsAre;

namespace {

/// The goods are levels of the clicker: a row that every save file has.
class WalletTest : public EconomyTest {
public:
    WalletTest() {
        Start();
        Economy().SetBalance(100);
        Economy().SetTicketBalance(2);
    }

    static bool AddGoods() { return Database().ExecuteCommand("UPDATE CLICKER_TABLE SET LEVEL = LEVEL + 1") == 1; }

    /// In memory and in the file alike.
    static void Expect(double balance, int tickets, int goods, double profit = 0) {
        EXPECT_EQ(Economy().Balance, balance);
        EXPECT_EQ(Economy().TicketsBalance, tickets);
        EXPECT_EQ(Economy().TotalTradingIncome, profit);
        EXPECT_EQ(Database().ExecuteScalar<double>("SELECT BALANCE FROM PLAYER_TABLE"), balance);
        EXPECT_EQ(Database().ExecuteScalar<int>("SELECT TICKET_BALANCE FROM PLAYER_TABLE"), tickets);
        EXPECT_EQ(Database().ExecuteScalar<double>("SELECT EARNED_ON_STOCKS_SELLING FROM STATS_TABLE"), profit);
        // An untouched clicker row stands at level 1, so the level less one is the number of goods
        // delivered.
        EXPECT_EQ(Database().ExecuteScalar<int>("SELECT LEVEL - 1 FROM CLICKER_TABLE"), goods);
    }
};

TEST_F(WalletTest, TicketMoneyProfitAndGoodsAreOneCommit) {
    // The ticket is taken on the outside, the profit is booked next, and the purchase comes last.
    // At 100.01 the balance of 100 falls short, and that innermost refusal must also undo the
    // profit and give the ticket back.
    const auto trade = [](double price) {
        return Economy().UseTickets(1, "Trade", [&] {
            Economy().AddStockTradingIncome(7);
            return Economy().Buy(price, AddGoods);
        });
    };
    EXPECT_FALSE(trade(100.01));
    Expect(100, 2, 0);
    EXPECT_EQ(Events("ad_ticket_used"), 0);
    EXPECT_TRUE(trade(100));
    Expect(0, 1, 1, 7);
    EXPECT_EQ(Events("ad_ticket_used"), 1);
}

TEST_F(WalletTest, NothingMovesWhenTheWriteOrTheCommitFails) {
    using Write = Wallet::Write;
    const std::function<bool(const Write&)> payments[] = {
        [](const Write& write) { return Economy().Buy(10, write); },
        [](const Write& write) { return Economy().UseTickets(1, "Skip", write); },
        [](const Write& write) { return Economy().Receive(10, write); },
        [](const Write& write) { return Economy().ReceiveTickets(1, write); },
        [](const Write& write) { return Economy().Earn(IncomeSource::StockTrading, 10, write); }};
    int told = 0;
    Economy().OnBalanceChanged.Subscribe([&] { ++told; });
    Economy().OnTicketsBalanceChanged.Subscribe([&](int) { ++told; });
    for (const auto& pay : payments) {
        // The write has changed the row and then reports failure, so the payment must roll back
        // work that was really done.
        EXPECT_FALSE(pay([] { return !AddGoods(); }));
        ExpectLog("a slip");
        EXPECT_FALSE(pay([]() -> bool {
            AddGoods();
            throw std::runtime_error("a slip");
        }));
        // Here the payment itself succeeds, but the enclosing transaction gets false and undoes
        // it. The balances in memory have to follow the file back.
        EXPECT_FALSE(Database().TryRunInTransaction([&] { return !pay(AddGoods); }));
        Expect(100, 2, 0);
    }
    EXPECT_EQ(told, 0);
    EXPECT_TRUE(Economy().Buy(100, AddGoods)) << "what was undone holds nothing back";
    Expect(0, 2, 1);
}

TEST_F(WalletTest, PaymentsOfOneTransactionCountEachOther) {
    int told = 0;
    Economy().OnBalanceChanged.Subscribe([&] { ++told; });
    Database().RunInTransaction([] {
        EXPECT_TRUE(Economy().Buy(60, AddGoods));
        EXPECT_FALSE(Economy().Buy(60, AddGoods));
        // 40 is left after the first purchase. The 25 received makes 65 before the inner write
        // runs, so another 60 can be paid and 5 remains.
        EXPECT_TRUE(Economy().Receive(25, [] { return Economy().Buy(60, AddGoods); }));
        EXPECT_TRUE(Economy().UseTickets(2, "Skip", AddGoods));
        EXPECT_FALSE(Economy().UseTickets(1, "Skip", AddGoods));
        // The public balance keeps its committed value until the transaction ends, although the
        // payments already reckon with 5.
        EXPECT_EQ(Economy().Balance, 100);
    });
    Expect(5, 0, 3);
    EXPECT_EQ(told, 1);
}

TEST_F(WalletTest, NoListenerFindsABusinessBesideItsPrice) {
    std::vector<double> fortunes;
    const auto look = [&] { fortunes.push_back(Economy().GetFortune()); };
    Economy().OnBusinessesUpdated.Subscribe(look);
    Economy().OnBalanceChanged.Subscribe(look);
    const auto business = std::make_shared<TestBusiness>(SavedTestBusiness{.capitalization = 80});
    const auto sell = [&] { return Economy().Receive(80, [&] { return Economy().CloseBusiness(business); }); };

    EXPECT_TRUE(Economy().Buy(80, [&] { return Economy().AddBusiness(business, business->Info()); }));
    EXPECT_TRUE(sell());
    EXPECT_FALSE(sell());
    // Buying shows 100 twice: 20 in money and 80 in the business. Selling raises the business
    // update first, when the business is gone and the price not yet paid, hence 20 and then 100. A
    // sum of 180 must not appear, and the refused second sale tells nobody.
    EXPECT_THAT(fortunes, ElementsAre(100, 100, 20, 100));
}

// The refund was paid, and the business was back at the next start.
TEST_F(WalletTest, BusinessWhoseRowStaysIsNotRefunded) {
    Economy().SetBalance(1e6);
    const auto shop = BusinessKind::Open(BusinessType::Shop, 0, "Maple & Co.");
    Economy().SetBalance(100);
    // The trigger makes SQLite refuse the delete, so the failure comes from the innermost step,
    // inside both the refund and the ticket payment.
    Database().ExecuteCommand(
        "CREATE TRIGGER STAYS BEFORE DELETE ON SHOPS_FACTORIES_TABLE BEGIN SELECT RAISE(ABORT, 'it stays'); END");
    const auto close = [&] {
        return Economy().UseTickets(
            1, "Close", [&] { return Economy().Receive(50, [&] { return Economy().CloseBusiness(shop); }); });
    };
    ExpectLog("it stays");
    EXPECT_FALSE(close());
    Expect(100, 2, 0);
    EXPECT_THAT(Economy().GetBusinessList(), ElementsAre(shop));

    Database().ExecuteCommand("DROP TRIGGER STAYS");
    EXPECT_TRUE(close());
    Expect(150, 1, 0);
}

TEST_F(WalletTest, WhatFollowsACommitMayPayAgainOrFail) {
    ExpectLog("a slip");
    Economy().Receive(50, [] {
        Database().AfterCommit([] {
            Economy().Buy(30, AddGoods);
            throw std::runtime_error("a slip");
        });
        return true;
    });
    // 100 + 50 - 30: the first payment was committed before the callback ran, and the exception
    // comes after the second, so neither is undone.
    Expect(120, 2, 1);
}

TEST_F(WalletTest, OddAmountsAreRefused) {
    for (const double amount :
         {-1.0, std::numeric_limits<double>::quiet_NaN(), std::numeric_limits<double>::infinity()}) {
        for (int i = 0; i < 2; ++i)
            ExpectLog("An amount");
        EXPECT_FALSE(Economy().Buy(amount, AddGoods));
        EXPECT_FALSE(Economy().Receive(amount, AddGoods));
    }
    Expect(100, 2, 0);
}

}  // namespace
