/*
 * Checks the clothing brand's offers, collections, tasks and rewards on a whole game economy with
 * a test clock and a database. The fixture buys a brand at its last stage and raises one tick,
 * which fills the slots with offers. From there a test launches collections, lets hours pass and
 * compares the balance, the saved rows and the counted events. Time moves in steps: the clock
 * advances, the income of that time is paid, and a tick follows. Tests of saved state write into
 * the tables and restart the game, which replaces the brand object held before.
 */
#include <cmath>
#include <gmock/gmock.h>

#include "business/clothing/ClothingBrandLevels.h"
#include "possessions/Items.h"
#include "shell/badges/NotifierContainer.h"
#include "tests/business/clothing/ClothingBrands.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr double StageProfit = 1'750'000;
// Lies inside the budget limits of all four level bands tested below: the highest possible minimum
// there is 54 million, the lowest possible maximum 74 million.
constexpr double Budget = 60e6;
constexpr std::size_t FirstMoneyTask = 11;

class ClothingBrandTest : public EconomyTest {
public:
    ClothingBrandTest() {
        Start();
        Economy().SetBalance(1e12);
        brand = OwnClothingBrand();
        // Slots are empty until a tick, and Design() unwraps the offer without a check, so this
        // has to come before a launch.
        Tick();
    }

    static void Tick() { Economy().OnGlobalTick.Raise(); }
    /// What the income step after that time pays.
    static double Pass(double hours) {
        const double balance = Economy().Balance;
        // The clock must move first, as the step pays for the time since the one before. The tick
        // comes last, so that free slots are refilled when the caller goes on. A loss gives a
        // negative result.
        Clock::Advance(TimeSpan::FromHours(hours));
        Economy().AddIncome(true);
        Tick();
        return Economy().Balance - balance;
    }
    void Reload() {
        brand.reset();
        Kill();
        Start();
        brand = OwnedClothingBrand();
    }
    void ReloadWith(const char* change) {
        // The change must touch at least one row, or a condition that matches nothing would go
        // unnoticed. ASSERT_GT leaves just this helper, so the test itself goes on without the
        // reload.
        ASSERT_GT(Database().ExecuteCommand(change), 0);
        Reload();
    }

    /// For each parameter: the 'b'est value, the 'o'ptional one, or a 'm'iss.
    std::shared_ptr<ClothingBrandCollection> Design(int slot, std::string_view choices) const {
        const auto collection = std::make_shared<ClothingBrandCollection>(brand->GetOffer(slot).value());
        for (const CollectionParameters parameter : AllCollectionParameters) {
            const auto [best, optional] = collection->Data().WishFor(parameter);
            // Finds the lowest value from 1 up that is neither of the two wishes: with best 1 and
            // optional 2 it ends at 3, with best 2 and optional 3 it stays at 1.
            int miss = 1;
            while (miss == best || miss == optional)
                ++miss;
            const char choice = choices[IndexOf(parameter)];
            collection->Select(parameter, choice == 'b' ? best : choice == 'o' ? optional : miss);
        }
        collection->Budget = Budget;
        return collection;
    }
    bool Launch(int slot, std::string_view choices) const { return brand->StartCollection(*Design(slot, choices)); }
    double TaskValue(std::size_t id) const { return brand->LevelInfo().TaskValues.at(id); }
    static std::string Trend(std::size_t index) { return ClothingCollectionData::All().at(index)->Name; }
    static int Rows(const std::string& table) { return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM " + table); }

    std::shared_ptr<ClothingBrandBusiness> brand;
};

TEST_F(ClothingBrandTest, SlotsOpenWithTheLastStageAndOfferTheTrendsInTurn) {
    Economy().CloseBusiness(brand);
    EXPECT_EQ(Rows("CLOTHING_COLLECTIONS_TABLE") + Rows("CLOTHING_BRAND_LEVEL_TABLE"), 0);
    brand = OwnClothingBrand(4);
    Tick();
    EXPECT_EQ(brand->GetOfferCount(), 0);
    ASSERT_TRUE(brand->StartUpgrade());
    Pass(1);
    EXPECT_EQ(brand->GetOffer(1).value().Name, Trend(0));
    EXPECT_EQ(brand->GetOffer(2).value().Name, Trend(1));
    Economy().Object().Add<NotifierContainer>();
    EXPECT_TRUE(brand->GetNotifyInfo().NotifyNew);

    ASSERT_TRUE(Launch(2, "bbbb"));
    // A slot stays empty for 8 hours after its launch. The restart at 7.99 hours shows that the
    // wait is saved; the missing 0.01 then brings the next trend in turn, index 2, while slot 1
    // keeps its unused offer.
    Pass(7.99);
    Reload();
    Tick();
    EXPECT_FALSE(brand->GetOffer(2));
    Pass(0.01);
    EXPECT_EQ(brand->GetOffer(1).value().Name, Trend(0));
    EXPECT_EQ(brand->GetOffer(2).value().Name, Trend(2));

    // With 23 stored, the next offer is the trend at index 23 and the one after it starts again at
    // 0. Both slots come free together, and slot 1 is filled first.
    ReloadWith("UPDATE CLOTHING_BRAND_LEVEL_TABLE SET LAST_COLLECTION = 23");
    ASSERT_TRUE(Launch(1, "bbbb") && Launch(2, "bbbb"));
    Pass(8);
    EXPECT_EQ(brand->GetOffer(1).value().Name, Trend(23));
    EXPECT_EQ(brand->GetOffer(2).value().Name, Trend(0));
}

// A best choice adds 2 to the score, the optional one 1 and a miss 0, so "bmom" gives 2 + 0 + 1 +
// 0 = 3. The share is the part of the budget that is earned per hour; with four misses it is a
// loss.
TEST_F(ClothingBrandTest, CollectionEarnsByItsChoicesForTwoDays) {
    const struct {
        const char* choices;
        double share;
        int score;
    } cases[] = {{"bbbb", 0.069, 8}, {"obbb", 0.062, 7}, {"oooo", 0.046, 4}, {"bmom", 0.025, 3}, {"mmmm", -0.015, 0}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.choices);
        // A case takes 61 hours, and a brand whose tax stays unpaid is suspended by hour 73. The
        // reset keeps the cases from adding up to that.
        ASSERT_TRUE(brand->ResetTax());
        Pass(0);
        // The time before the launch is paid by the same step, but not to the collection.
        Clock::Advance(TimeSpan::FromHours(1));
        const double balance = Economy().Balance;
        ASSERT_TRUE(Launch(1, each.choices));
        EXPECT_NEAR(balance - Economy().Balance, Budget, 0.01);
        EXPECT_EQ(Events(FormatInvariant("clothing_brand_collection_started_{0}_score", each.score)), 1);
        EXPECT_NEAR(brand->GetIncome(true), StageProfit + Budget * each.share, 0.01);

        // A collection runs for 48 hours, so it is still there after 40 and gone after 60. The
        // stage is paid for 61 hours: for "bbbb" that makes 61 * 1.75 million + 48 * 4.14 million
        // = 305.47 million.
        const double paid = Pass(20) + Pass(20);
        EXPECT_EQ(brand->GetCollections().size(), 1u);
        EXPECT_NEAR(paid + Pass(20), 61 * StageProfit + 48 * Budget * each.share, 0.1);
        EXPECT_THAT(brand->GetCollections(), IsEmpty());
    }
    EXPECT_EQ(Rows("CLOTHING_COLLECTIONS_TABLE"), 2) << "the offers";
    EXPECT_EQ(Events("clothing_brand_first_collection_started"), 1);
    // Launches, then the best style, material, price and audience, then perfect ones; each by its last task.
    EXPECT_THAT((std::array{TaskValue(10), TaskValue(47), TaskValue(56), TaskValue(65), TaskValue(74), TaskValue(83)}),
                ElementsAre(5, 2, 2, 2, 2, 1));
}

TEST_F(ClothingBrandTest, StepIsTaxedAndBoostedWithItsCollectionsButALossIsNotTaxed) {
    Pass(0);
    ASSERT_TRUE(Launch(1, "bbbb"));
    ASSERT_TRUE(brand->StartBoosterTimer());
    const double hourly = brand->GetIncome(true);
    EXPECT_GT(hourly, StageProfit + 0.069 * Budget + 1);
    EXPECT_NEAR(Pass(1), hourly, 0.01);
    EXPECT_NEAR(brand->Tax()->GetTaxAmount(), 0.09 * hourly, 1);

    // The running collection now loses 15 million an hour against the 1.75 million of the stage,
    // so the step as a whole is negative and must leave the tax debt as it was.
    ReloadWith("UPDATE CLOTHING_COLLECTIONS_TABLE SET COLLECTION_BUDGET = 1e9, COLLECTION_INCOME_MULT = -0.015");
    const double debt = brand->Tax()->GetTaxAmount();
    EXPECT_LT(Pass(1), 0);
    EXPECT_DOUBLE_EQ(brand->Tax()->GetTaxAmount(), debt);
}

TEST_F(ClothingBrandTest, StoppedBrandEarnsNothingWhileItsCollectionsRunOut) {
    Pass(24), Pass(24), Pass(23);
    ASSERT_TRUE(Launch(1, "bbbb"));
    Pass(2);
    ASSERT_TRUE(brand->IsIncomeSuspended());
    EXPECT_EQ(brand->GetIncome(true), 0);
    const double earned = TaskValue(FirstMoneyTask);
    const double balance = Economy().Balance;
    EXPECT_FALSE(Launch(2, "bbbb")) << "it would earn nothing";
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_FALSE(brand->GetNotifyInfo().ShouldNotify);
    // With the 2 hours before, the collection is 50 hours old and over. Suspended time counts
    // towards its 48 hours although it pays nothing.
    EXPECT_EQ(Pass(24) + Pass(24), 0);
    EXPECT_EQ(TaskValue(FirstMoneyTask), earned);
    EXPECT_THAT(brand->GetCollections(), IsEmpty());
}

TEST_F(ClothingBrandTest, LaunchThatIsNotPossibleCostsNothing) {
    const auto collection = Design(1, "bbbb");
    const ClothingCollectionInfo offer = collection->Offer();
    const double balance = Economy().Balance;
    // A value that is not a number is neither below the minimum nor above the maximum, so testing
    // for those two cases alone would let it through.
    for (const double budget : {offer.BudgetMin - 1, offer.BudgetMax + 1, -Budget, std::nan(""), HUGE_VAL}) {
        collection->Budget = budget;
        EXPECT_FALSE(brand->StartCollection(*collection)) << budget;
    }
    EXPECT_FALSE(brand->StartCollection(ClothingBrandCollection(offer))) << "nothing is chosen";
    EXPECT_EQ(Economy().Balance, balance);

    collection->Budget = Budget;
    Economy().SetBalance(Budget - 1);
    EXPECT_FALSE(brand->StartCollection(*collection));
    Economy().SetBalance(Budget);
    EXPECT_TRUE(brand->StartCollection(*collection));
    // The money is put back, so that the refusals below come from the slot and not from the
    // balance.
    Economy().SetBalance(balance);
    EXPECT_FALSE(brand->StartCollection(*collection)) << "a second tap";
    Pass(8);
    EXPECT_FALSE(brand->StartCollection(*collection)) << "the slot holds another offer by now";
}

TEST_F(ClothingBrandTest, LaunchThatCannotBeSavedLeavesTheOffer) {
    const double balance = Economy().Balance;
    // The last write of a launch fails, after the collection's own row is written.
    Database().ExecuteCommand(
        "CREATE TRIGGER refuse BEFORE UPDATE ON CLOTHING_BRAND_LEVEL_TABLE BEGIN SELECT RAISE(ABORT, 'refused'); END");
    ExpectLog("refused");
    EXPECT_FALSE(Launch(1, "bbbb"));
    Database().ExecuteCommand("DROP TRIGGER refuse");
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(brand->LevelInfo().Experience, 0);
    EXPECT_EQ(brand->GetSlotRemainingTime(1), TimeSpan::Zero());
    EXPECT_TRUE(Launch(1, "bbbb"));
}

TEST_F(ClothingBrandTest, EarnedMoneyIsSavedWithItsStepAndATaskPaysOnce) {
    Pass(0);
    ASSERT_TRUE(Launch(1, "bbbb"));
    const int experience = brand->LevelInfo().Experience;
    Pass(1);
    Reload();
    EXPECT_NEAR(TaskValue(FirstMoneyTask), 0.069 * Budget, 1000);
    EXPECT_EQ(brand->LevelInfo().Experience, experience);
    // Seven hours make 7 * 4.14 = 28.98 million, past the target that one hour left open. The
    // restart before the last step would let the task pay twice if its completion were not saved.
    Pass(2), Pass(2);
    Reload();
    Pass(2);
    EXPECT_EQ(brand->LevelInfo().Experience, experience + ClothingBrandTaskInfo::All()[FirstMoneyTask]->ExpReward);
}

TEST_F(ClothingBrandTest, AllTasksLeadToTheTopAndAllRewardsAreTakenOnce) {
    EXPECT_FALSE(brand->CollectReward(0));
    // Every task is one step short.
    Database().ExecuteCommand("UPDATE CLOTHING_BRAND_LEVEL_TABLE SET TASKS = ?", [] {
        // The values are saved in the order of All(). One perfect launch and an hour of its income
        // raise each counter by at least one, so all tasks are completed together.
        std::vector<double> values;
        for (const auto& task : ClothingBrandTaskInfo::All())
            values.push_back(task->TargetValue - 1);
        return '[' + Korvane::Tessivar::DataBase::JoinNumbers(values) + ']';
    }());
    Reload();
    int announced = 0;
    brand->ReceivedReward.Subscribe([&] { ++announced; });
    ASSERT_TRUE(Launch(1, "bbbb"));
    Pass(1);
    EXPECT_EQ(brand->LevelInfo().Level, 25);
    EXPECT_EQ(announced, 5);
    EXPECT_EQ(Events("clothing_brand_new_ceo_level_reached"), 24);
    EXPECT_EQ(Events("clothing_brand_max_ceo_level_reached"), 1);

    // Collecting reward 2 also takes 0 and 1, which were still due, and the car is reward 1;
    // asking for that one again is therefore refused. In the same way reward 4 brings the car of
    // reward 3 with it.
    EXPECT_TRUE(brand->CollectReward(2));
    EXPECT_EQ(Items::Instance().GetOwnedCars().size(), 1u) << "the lower one that was still due";
    EXPECT_FALSE(brand->CollectReward(1));
    EXPECT_TRUE(brand->CollectReward(4));
    Reload();
    EXPECT_FALSE(brand->CollectReward(4));
    const auto& cars = Items::Instance().GetOwnedCars();
    ASSERT_EQ(cars.size(), 2u);
    EXPECT_EQ(cars[0]->carImage, "cars_bentlie_vertsatche");
    EXPECT_EQ(cars[1]->carImage, "cars_konigzegg_lw_barbi");
    EXPECT_EQ(cars[1]->MotorType + " " + cars[1]->DesignType, "S+ premium");
    EXPECT_EQ(Items::Instance().GetOwnedAircrafts().size(), 1u);
}

TEST_F(ClothingBrandTest, RewardThatTheCatalogueLacksStaysDue) {
    ReloadWith("UPDATE CLOTHING_BRAND_LEVEL_TABLE SET LEVEL = 10");
    CarInfo& car =
        **std::ranges::find(Settings::carValuesContainer->Items, ClothingBrandRewards[1].picture, &CarInfo::carImage);
    const std::string picture = std::exchange(car.carImage, "gone");
    ExpectLog("to be granted");
    EXPECT_FALSE(brand->CollectReward(2));
    // The name has to be put back in the loaded catalogue. The check before it is an EXPECT one,
    // so this line is reached even if that fails.
    car.carImage = picture;
    // Rewards are granted from the lowest up until one fails: 0 is taken, 1 fails, and 2 is not
    // tried.
    EXPECT_THAT(brand->LevelInfo().GetRewardsList(), ElementsAre(1, 2));
}

TEST_F(ClothingBrandTest, DamagedRowsCostOnlyThemselves) {
    ASSERT_TRUE(Launch(1, "bbbb"));
    ReloadWith("UPDATE CLOTHING_BRAND_LEVEL_TABLE SET TASKS = '[3.0,3.0]', LEVEL = 99, LAST_COLLECTION = 99");
    EXPECT_EQ(brand->LevelInfo().Level, 25);
    EXPECT_THAT((std::array{TaskValue(1), TaskValue(83)}), ElementsAre(3, 0));

    ExpectLog("TASKS");
    // All rows get an unknown trend. The offer in slot 2 is dropped and replaced by trend 0, since
    // 99 was no valid position in the turn. The running collection goes on earning from its saved
    // budget and share.
    Database().ExecuteCommand("UPDATE CLOTHING_COLLECTIONS_TABLE SET NAME = 'of_last_year'");
    ReloadWith("UPDATE CLOTHING_BRAND_LEVEL_TABLE SET TASKS = 'torn', LEVEL = -1, EXPERIENCE = 500");
    EXPECT_EQ(brand->LevelInfo().Level, 3) << "by its experience";
    EXPECT_EQ(TaskValue(1), 0);
    Tick();
    EXPECT_EQ(brand->GetOffer(2).value().Name, Trend(0));
    EXPECT_NEAR(brand->GetCollectionsIncome(), 0.069 * Budget, 0.01);

    // Slot -1 marks a running collection. Its share is limited to the range from -0.015 to 0.069,
    // the results of four misses and four best choices, and its budget to 96 billion.
    ReloadWith("UPDATE CLOTHING_COLLECTIONS_TABLE SET COLLECTION_INCOME_MULT = -1000 WHERE COLLECTION_SLOT = -1");
    EXPECT_NEAR(brand->GetCollectionsIncome(), -0.015 * Budget, 0.01);
    ReloadWith(
        "UPDATE CLOTHING_COLLECTIONS_TABLE SET COLLECTION_INCOME_MULT = 1000, COLLECTION_BUDGET = 1e20 "
        "WHERE COLLECTION_SLOT = -1");
    EXPECT_NEAR(brand->GetCollectionsIncome(), 0.069 * 96e9, 0.01);

    // The wait of slot 1 is lost with the level row, so both slots get an offer without 8 hours
    // going by.
    ReloadWith("DELETE FROM CLOTHING_BRAND_LEVEL_TABLE");
    EXPECT_EQ(Rows("CLOTHING_BRAND_LEVEL_TABLE"), 1);
    Tick();
    EXPECT_EQ(Rows("CLOTHING_COLLECTIONS_TABLE"), 3) << "the running one and two new offers";

    ReloadWith("UPDATE SUPER_BUSINESSES_TABLE SET STAGE = 2");
    EXPECT_EQ(Rows("CLOTHING_COLLECTIONS_TABLE"), 1);
}

TEST_F(ClothingBrandTest, BrandsKeepTheirRowsApart) {
    OwnClothingBrand();
    Tick();
    ASSERT_TRUE(Launch(1, "bbbb"));
    Reload();
    EXPECT_EQ(brand->GetOfferCount(), 1);
    // Once the first brand is closed, index 0 is the second one, whose two offers the launch did
    // not touch.
    Economy().CloseBusiness(brand);
    Reload();
    EXPECT_EQ(brand->GetOfferCount(), 2);
    EXPECT_THAT(brand->GetCollections(), IsEmpty());
    EXPECT_EQ(Rows("CLOTHING_COLLECTIONS_TABLE"), 2);
}

TEST_F(ClothingBrandTest, BudgetsRiseAtLevelsFourAndTen) {
    const struct {
        int level;
        double leastFrom, leastTo, mostFrom, mostTo;
    } bands[] = {
        {3, 2e5, 4e6, 74e6, 1e9}, {4, 3e6, 14e6, 65e7, 14e9}, {9, 3e6, 14e6, 65e7, 14e9}, {10, 3e6, 54e6, 42e8, 96e9}};
    for (const auto& band : bands) {
        SCOPED_TRACE(band.level);
        double highest = 0;
        // The numbers vary from offer to offer, so 200 are held against each band. The highest
        // must also come near the end of the band, or a range that is too narrow would pass.
        for (int i = 0; i < 200; ++i) {
            ClothingCollectionInfo offer;
            offer.SetBudgetNumbers(band.level);
            ASSERT_TRUE(offer.BudgetMin >= band.leastFrom && offer.BudgetMin <= band.leastTo) << offer.BudgetMin;
            ASSERT_TRUE(offer.BudgetMax >= band.mostFrom && offer.BudgetMax <= band.mostTo) << offer.BudgetMax;
            highest = std::max(highest, offer.BudgetMax);
        }
        EXPECT_GT(highest, 0.9 * band.mostTo);
    }
}

TEST_F(ClothingBrandTest, TasksAreListedByHowFarTheyHaveCome) {
    // A finished task goes behind the open ones, which stand by their share of the target: 8, 5
    // and 1 of 10.
    const ClothingBrandTaskInfo info{.DescriptionString = {}, .TargetValue = 10};
    std::vector<double> order;
    for (const ClothingBrandTask& task : SortTasks({{&info, 10}, {&info, 1}, {&info, 8}, {&info, 5}}))
        order.push_back(task.currentValue);
    EXPECT_THAT(order, ElementsAre(8, 5, 1, 10));
}

}  // namespace
