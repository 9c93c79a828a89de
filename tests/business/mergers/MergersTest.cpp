/*
 * Checks mergers, in which businesses and other possessions are turned into one large business:
 * what each asks for, how progress is shown, what is paid and what is left afterwards. The fixture
 * clears the opening windows and provides money, and the Own helpers put source businesses at the
 * wanted stage without the waiting. Tests then either go through the merge window or use Merger
 * and MergeRequirements directly. Since state must survive a restart, some tests close and reopen
 * the game between steps.
 */
#include <gmock/gmock.h>

#include "business/fleet/FleetBusiness.h"
#include "business/mergers/Merger.h"
#include "business/screens/BusinessScreen.h"
#include "business/super/SuperBusiness.h"
#include "core/config/EnumNames.h"
#include "engine/ui/Button.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "possessions/Items.h"
#include "possessions/islands/SavedIslands.h"
#include "shell/badges/NotifierContainer.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::AllOf, testing::AnyOf, testing::Contains, testing::IsSupersetOf, testing::Not, testing::SizeIs,
    testing::StartsWith, testing::UnorderedElementsAre;
using enum BusinessType;

namespace {

class MergersTest : public GameTest {
public:
    MergersTest() {
        Settle();
        Economy().SetBalance(1e13);
    }

    // The type must be one that has conditions, because the result of the search is used without a
    // check.
    static const SuperBusinessConditionsContainer& Conditions(BusinessType type) {
        return *Settings::SuperBusinessConditions->Find(type);
    }
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto& business : Economy().GetBusinessList())
            names.push_back(business->GetName());
        return names;
    }

    void Settle() {
        // Two rounds, because closing one window may bring up another.
        for (int window = 0; window < 2; ++window) {
            if (IsShown("accept")) Tap("accept");
            Wait(1);
        }
        NoInterstitials();
    }

    // Gives the player a business without going through BusinessKind::Open. The result is null if
    // the business is not of the type asked for.
    template <class Business = IBusiness>
    static std::shared_ptr<Business> Own(BusinessType type, int variant, const std::string& name) {
        const std::shared_ptr<IBusiness> business = BusinessKind::Get(type).create(variant, name);
        Economy().AddBusiness(business, business->Info());
        return std::dynamic_pointer_cast<Business>(business);
    }
    // Each stage is started and completed at once, so the building time is skipped. A business
    // already at the stage or beyond it is left as it is.
    static void Raise(IStagedBusiness& business, int stage) {
        while (business.GetCurrentStage() < stage)
            ASSERT_TRUE(business.StartUpgrade() && business.Upgrade().Complete());
    }
    static void OwnAtStage(BusinessType type, int variant, int stage, const std::string& name = "Source") {
        Raise(*Own<IStagedBusiness>(type, variant, name), stage);
    }
    // The garage is enlarged first so that there is room for the vehicles. The last model of the
    // list stands for the intercity kind and the first for the city kind.
    static void OwnLorries(int interCity, int city) {
        const auto company = Own<FleetBusiness>(Transportation, 0, "Source");
        ASSERT_TRUE(company->ExpandGarage(2) && company->SkipExpandTime());
        company->AddNewCars(company->Values().Cars.back(), interCity);
        company->AddNewCars(company->Values().Cars.front(), city);
    }
    /// One whose row says what would take weeks to play.
    static void OwnSaved(BusinessType type, const std::string& update) {
        // The row has to exist before it can be changed, and the game sees the change only after
        // the reload. The updates used here have no WHERE clause, so they touch each row of their
        // table.
        Own(type, 0, "Source");
        Database().ExecuteCommand(update);
        Economy().ReloadInfo();
    }
    // One complete set for the clothing brand: a shop of variant 2 at stage 6 and a factory of
    // variant 0 at stage 15.
    static void OwnWhatTheBrandTakes() {
        OwnAtStage(Shop, 2, 6);
        OwnAtStage(Factory, 0, 15);
    }
};

TEST_F(MergersTest, EachOfTheFiveIsMadeOfWhatItAsksFor) {
    const struct {
        BusinessType type;
        double price;
        // The income expected of the new business right after the merger, before it has any
        // further stage.
        double profit;
        /// Before and after the player has closed the game.
        std::function<void()> first;
        std::function<void()> last;
    } mergers[] = {{ClothingBrand, 150e6, 421'300, [] { OwnAtStage(Shop, 2, 6); }, [] { OwnAtStage(Factory, 0, 15); }},
                   {HotelIndustry, 42e6, 0.016 * 41'004'601.23, [] { OwnAtStage(Shop, 1, 6); },
                    [] {
                        RealEstate& estate = Economy().GetRealEstate();
                        // Buys whatever is first on the market until the total reaches the sum, so
                        // it doesn't depend on which buildings are for sale.
                        while (estate.GetOwnedBuildingsTotalPrice() < 6e6)
                            ASSERT_TRUE(estate.TryBuy(estate.SellingBuildings().front()));
                    }},
                   {SpaceAgency, 1.2e9, 40'347'022,
                    [] {
                        OwnAtStage(Factory, 1, 10);
                        OwnSaved(Construction, "UPDATE BUILDING_COMPANIES_TABLE SET ALL_TIME_EARNINGS = 1e7");
                    },
                    [] { OwnLorries(10, 5); }},
                   {BlockchainPlatform, 1.8e9, 24e6,
                    [] { OwnSaved(ITCompany, "UPDATE IT_COMPANIES_TABLE SET ALL_TIME_EARNINGS = 1.1e7"); },
                    [] {
                        CryptocurrencyManager& coins = Economy().GetCryptoManager();
                        const auto coin = coins.Cryptocurrencies().front();
                        // Rounded up, so that the coins are worth at least the sum: at a price of
                        // 3, 13,333,334 coins make 40,000,002.
                        ASSERT_TRUE(coins.Buy(coin, std::ceil(4e7 / coin->CurrentPrice)));
                    }},
                   {HoldingCompany, 3e12, 2.236e9,
                    [] {
                        OwnSaved(Bank,
                                 "UPDATE BANKS_TABLE SET STAGE = 40, VAULT_CAPACITY = 2.5e12, TOTAL_MONEY = 2e12");
                        StockManager& stocks = Economy().GetStockManager();
                        for (const auto& stock : stocks.Stocks())
                            stocks.Buy(stock, static_cast<double>(stock->LotsCount / 2));
                    },
                    [] {
                        int bought = 0;
                        for (const auto& island : SavedIslands::Islands) {
                            // Only purchases that succeed are counted, so an island that cannot be
                            // bought is passed over.
                            if (bought < 3 && Items::Instance().BuyIsland(island)) ++bought;
                        }
                    }}};
    std::vector<std::string> made;
    for (const auto& merger : mergers) {
        const std::string kind = NameOf(merger.type);
        SCOPED_TRACE(kind);
        merger.first();
        KillAndReopen();
        Settle();
        // With only the first half owned there must be no merger to begin.
        EXPECT_FALSE(Merger::Begin(merger.type));
        merger.last();
        Open("BusinessesScreen");
        Wait(1);
        Go({"merge", kind + "/begin", "foot/buy"});
        Type("businessName", kind);
        // Settles the income due up to now, so that the difference in the balance below is the
        // price alone.
        Economy().AddIncome(false);
        const double balance = Economy().Balance;
        Tap("confirm");
        EXPECT_NEAR(balance - Economy().Balance, merger.price, 0.01);
        // The new business takes the first place in the list.
        EXPECT_EQ(Names().front(), kind);
        EXPECT_NEAR(Economy().GetBusinessList().front()->GetIncome(false), merger.profit, 0.01);
        Wait(1);
        EXPECT_EQ(Text("title"), kind);
        EXPECT_THAT(Calls("firebase", SuperBusinessValues::Of(merger.type).name + "_opened"), SizeIs(1));
        made.push_back(kind);
    }
    KillAndReopen();
    // Exactly the five merged businesses are left, in the order they were made, so every source
    // was used up and stayed gone after the restart.
    EXPECT_EQ(Names(), made);
}

TEST_F(MergersTest, RowsShowTheClosestBusiness) {
    Open("MergeBusinessWindow");
    Wait(1);
    EXPECT_EQ(Text("ClothingBrand/Shop/progressText"), "0/6");
    EXPECT_EQ(Text("HoldingCompany/IslandsCount/progressText"), "0/3");
    EXPECT_FALSE(IsShown("begin"));

    const auto texts = [](BusinessType merger, std::size_t row) {
        std::string shown;
        // Each bar is followed by a space, which is why the expected texts end with one.
        for (const auto& bar : MergeRequirements::ProgressOf(*Conditions(merger).businessConditionsList[row]).bars)
            shown += bar.text + " ";
        return shown;
    };
    // Of the shops of the right size the most advanced counts, so 4 is shown and not 2 or the sum
    // of 6. The shop at stage 9 is of variant 0 and is passed over.
    OwnAtStage(Shop, 2, 4);
    OwnAtStage(Shop, 2, 2);
    OwnAtStage(Shop, 0, 9);
    EXPECT_EQ(texts(ClothingBrand, 0), "4/6 ") << "the corner shop is of another size";
    // The weaker kind of vehicle decides, then both together.
    OwnLorries(10, 1);
    // The first company has 10/10 and 1/5, so its weaker share is 0.2. This one has 4/10 and 3/5,
    // a weaker share of 0.4, and is therefore the closer one.
    OwnLorries(4, 3);
    EXPECT_EQ(texts(SpaceAgency, 2), "4/10 3/5 ");
    // Both new companies have the same weaker share of 0.4 as the one before, so the other kind
    // decides. Nine of five is shown as 5/5, because a bar never goes beyond its goal.
    OwnLorries(4, 9);
    OwnLorries(4, 4);
    EXPECT_EQ(texts(SpaceAgency, 2), "4/10 5/5 ");
}

TEST_F(MergersTest, AnAmountThatFallsShortNeverReadsAsReached) {
    // The first argument is the share reached and the second the goal: 0.99 of 10 million must
    // read 9.9 and not be rounded up to 10. A share above 1, as in the last case, is held at the
    // goal.
    EXPECT_EQ(ConditionProgress(0, 1e7, true).GetProgressText(), "$ 0 / $ 10 million");
    EXPECT_EQ(ConditionProgress(0.99, 1e7, true).GetProgressText(), "$ 9.9 million / $ 10 million");
    EXPECT_EQ(ConditionProgress(0.9, 2e12, true).GetProgressText(), "$ 1.8 trillion / $ 2 trillion");
    EXPECT_EQ(ConditionProgress(0.7, 6e6, true).GetProgressText(), "$ 4.2 million / $ 6 million");
    EXPECT_EQ(ConditionProgress(1.7, 1e7, true).GetProgressText(), "$ 10 million / $ 10 million");
}

TEST_F(MergersTest, SharesMustExceedTheirAmountAndCoinsOnlyReachIt) {
    const auto stock = Economy().GetStockManager().Stocks().front();
    const auto coin = Economy().GetCryptoManager().Cryptocurrencies().front();
    // A hundred of each at 3 are worth exactly 300. That meets a goal of 300 for coins but not for
    // shares, which pass only once the goal is lowered to 200.
    stock->CurrentPrice = coin->CurrentPrice = 3;
    ASSERT_TRUE(Economy().GetStockManager().Buy(stock, 100) && Economy().GetCryptoManager().Buy(coin, 100));
    SharesValueContainer shares;
    CryptocurrenciesValueContainer coins;
    shares.expectedValue = coins.expectedValue = 300;
    EXPECT_FALSE(MergeRequirements::IsFulfilled(shares));
    EXPECT_TRUE(MergeRequirements::IsFulfilled(coins));
    shares.expectedValue = 200;
    EXPECT_TRUE(MergeRequirements::IsFulfilled(shares));
    // The bar stops at the goal, although the shares are worth 300.
    EXPECT_EQ(MergeRequirements::ProgressOf(shares).bars.at(0).text, "$ 200.00 / $ 200.00");
}

TEST_F(MergersTest, TheOtherChoiceIsKeptAndAnEmptyNameIsDrawn) {
    OwnAtStage(Shop, 2, 7, "Second");
    OwnAtStage(Shop, 2, 5, "Too young");
    OwnAtStage(Shop, 2, 6, "First");
    OwnAtStage(Factory, 0, 15);
    // Fills every slot, to show that a full list doesn't stand in the way of a merger that takes
    // two businesses and adds one.
    while (std::ssize(Names()) < Economy().SlotsLimit())
        Own(Shop, 0, "Filler");
    Open("MergeBusinessWindow");
    Wait(1);
    // The shop named First is pressed before the other, and the second press must replace that
    // choice.
    Go({"ClothingBrand/begin", "businesses[First]", "businesses[Second]"});
    Wait(20);
    // The choice has to outlast the wait and be the one shown on the next visit to the row.
    EXPECT_EQ(Text("businesses[0]/name"), "Second");
    Go({"foot/buy"});

    // Exactly the price is enough; the next test shows that one dollar less is not.
    Economy().SetBalance(150e6);
    Go({"confirm"});
    // Only the chosen shop and the factory are used up. The shop that was not chosen and the one
    // below the stage remain.
    EXPECT_THAT(Names(), AllOf(IsSupersetOf({"First", "Too young"}), Not(Contains(AnyOf("Second", "Source")))));
    EXPECT_EQ(Economy().GetBusinessList().front()->GetBusinessType(), ClothingBrand);
    // No name was typed, so one is drawn, and it must be neither empty nor just the name of the
    // kind.
    EXPECT_THAT(Names().front(), Not(AnyOf("", "Clothing brand")));
}

TEST_F(MergersTest, AMergerHappensOnceAndWhollyOrNotAtAll) {
    // Two complete sets, so that a second merger cannot be refused merely because the sources are
    // missing.
    OwnWhatTheBrandTakes();
    OwnWhatTheBrandTakes();
    const auto merger = Merger::Begin(ClothingBrand);
    const double balance = Economy().Balance;

    Economy().SetBalance(150e6 - 1);
    EXPECT_FALSE(merger->Merge("Seam"));
    Economy().SetBalance(balance);

    // Makes the database refuse to delete the shop, the row at stage 6, so the merger fails while
    // it is being saved. Balance, businesses and the table of merged ones must then all be as
    // before.
    Database().ExecuteCommand(
        "CREATE TRIGGER REFUSE BEFORE DELETE ON SHOPS_FACTORIES_TABLE WHEN OLD.STAGE = 6 "
        "BEGIN SELECT RAISE(ABORT, 'refused'); END");
    ExpectLog("refused");
    AllowLog("was not paid");
    EXPECT_FALSE(merger->Merge("Seam"));
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_THAT(Names(), SizeIs(4));
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT COUNT(*) FROM SUPER_BUSINESSES_TABLE"), 0);
    Database().ExecuteCommand("DROP TRIGGER REFUSE");

    // The same merger can be tried again after the failure, but once it has succeeded it is spent.
    EXPECT_TRUE(merger->Merge("Seam"));
    EXPECT_FALSE(merger->Merge("Seam again")) << "although two more businesses would do";
    EXPECT_EQ(Economy().Balance, balance - 150e6);
    KillAndReopen();
    // Of the four sources two were used, and the new business makes three.
    EXPECT_THAT(Names(), UnorderedElementsAre("Seam", "Source", "Source"));
}

TEST_F(MergersTest, TheStepsCloseWhenAChosenBusinessIsGone) {
    OwnWhatTheBrandTakes();
    Open("MergeBusinessWindow");
    Wait(1);
    Go({"ClothingBrand/begin", "foot/buy"});
    // The first in the list is the factory, as the last line shows: its row falls back to 0/15.
    // The steps close, while the window with the rows stays.
    Economy().CloseBusiness(Economy().GetBusinessList().front());
    Wait(1);
    EXPECT_FALSE(IsShown("confirm"));
    EXPECT_FALSE(IsShown("foot/buy"));
    EXPECT_FALSE(IsShown("begin"));
    EXPECT_EQ(Text("ClothingBrand/Factory/progressText"), "0/15");
}

TEST_F(MergersTest, AMergerIsNewsFromWhenAllIsThereUntilItWasSeen) {
    const auto isNews = [] { return Economy().NotifyContainer->GetTotalMergesNotifyStatus().ShouldNotify; };
    EXPECT_FALSE(isNews());
    OwnWhatTheBrandTakes();
    // Everything needed is owned, but one dollar is missing, so there is nothing to announce yet.
    Economy().SetBalance(150e6 - 1);
    EXPECT_FALSE(isNews());
    Economy().SetBalance(150e6);
    EXPECT_TRUE(isNews());
    Open("MergeBusinessWindow");
    Wait(1);
    // The badge stays visible in the window just opened, while the total no longer reports news,
    // because opening it counts as having seen it.
    EXPECT_TRUE(IsShown("ClothingBrand/badge/new"));
    EXPECT_FALSE(isNews());
}

TEST_F(MergersTest, StagesAreBoughtAndOneBuildIsShortenedFromTheScreen) {
    const auto hotels = Own<SuperBusiness>(HotelIndustry, 0, "Azure");
    ScreenManager::Instance->GetScreen("SuperBusinessView").Get<BusinessScreen>()->Open(hotels);
    Economy().SetTicketBalance(2);
    Wait(1);
    EXPECT_EQ(Text("currentStageName"), "Add a guest wing");
    EXPECT_EQ(Text("necessaryInvestments"), "$ 3,000,000.00");
    Go({"invest", "skipExpandTime"});
    // One ticket cuts the wait to a quarter, from 18 hours to 4.5, and does not finish the build.
    EXPECT_NEAR(hotels->GetRemainingTime().TotalHours(), 18.0 / 4, 0.01);
    EXPECT_EQ(Economy().TicketsBalance, 1);

    hotels->Upgrade().Complete();
    Wait(1);
    Go({"invest"});
    // A ticket is still left, so the button is closed for another reason: the shortening was for
    // one build only.
    EXPECT_FALSE(Reveal("skipExpandTime").Get<Button>()->IsInteractable());
    hotels->Upgrade().Complete();
    // Stage 5 is the last, so there is nothing more to invest in.
    Raise(*hotels, 5);
    Wait(1);
    EXPECT_THAT(Text("stageDescription"), StartsWith("Azure has five stars"));
    EXPECT_FALSE(IsShown("invest"));
}

TEST_F(MergersTest, TenCompleteHoldingCompaniesMakeACaptainOfIndustry) {
    Economy().SetBalance(6e14);
    const auto& insignias = Items::Instance().GetInsigniaInfos();
    // The insignia is found by its code and must exist, since the result of the search is used
    // without a check.
    const auto captain = *std::ranges::find(insignias, 1, &InsigniaInfo::Code);
    for (int i = 0; i < 9; ++i)
        OwnAtStage(HoldingCompany, 0, 5);
    const auto tenth = Own<SuperBusiness>(HoldingCompany, 0, "Tenth");
    // Nine complete companies and a tenth one stage short are not enough; the last stage of the
    // tenth makes the difference.
    Raise(*tenth, 4);
    EXPECT_FALSE(captain->IsAvailableToReceive());
    Raise(*tenth, 5);
    EXPECT_TRUE(captain->IsAvailableToReceive());
}

}  // namespace
