/*
 * Checks the rules of a taxi fleet and of its transportation twin: buying cars, expanding the
 * garage, wear, income and the conditions of mergers. A test opens a business, changes it through
 * its methods or by SQL, moves the clock, and then compares the object in memory with the rows and
 * the balance. Both kinds keep their data in the same two tables, where TYPE tells them apart.
 * After a reload the tests take the business from Only() again instead of keeping the pointer they
 * had from Open().
 */
#include "business/fleet/TaxiBusiness.h"
#include "business/fleet/TransportationBusiness.h"
#include "business/mergers/ConditionContainer.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

// Starts with a balance of 1e9, so that money limits a purchase only in the tests that set a
// smaller one.
class FleetBusinessTest : public EconomyTest {
public:
    FleetBusinessTest() {
        Start();
        Economy().SetBalance(1e9);
    }

    static std::shared_ptr<FleetBusiness> Open(BusinessType type = BusinessType::Taxi) {
        return std::dynamic_pointer_cast<FleetBusiness>(BusinessKind::Open(type, 0, "Marigold"));
    }
    // Looks the business up anew on each call, so it also works after Edit() or Reopen(). It takes
    // the first of the list, and at(0) throws if none is open.
    static std::shared_ptr<FleetBusiness> Only() {
        return std::dynamic_pointer_cast<FleetBusiness>(Economy().GetBusinessList().at(0));
    }
    static std::shared_ptr<const CarModel> Model(std::size_t index) { return Only()->Values().Cars.at(index); }
    // Counts the rows of all fleets together, not those of one owner.
    static int CarRows() {
        return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM TAXI_TRANSPORTATION_CARS_TABLE");
    }

    // The clock moves between Restart() and Start(), so the absence passes while no game is
    // running and has to be made up for by the start.
    void Reopen(TimeSpan away = {}) {
        Restart();
        Clock::Advance(away);
        Start();
    }
    /// Changes the file behind the game's back, and loads it.
    static void Edit(const std::string& sql) {
        // A statement that matches no row fails here, so a misspelt condition can't pass
        // unnoticed. ASSERT_GT leaves only this function: the calling test goes on.
        ASSERT_GT(Database().ExecuteCommand(sql), 0);
        Economy().ReloadInfo();
    }
};

TEST_F(FleetBusinessTest, TwinsDifferInTheirData) {
    struct Case {
        BusinessType type;
        int tableType;
        double price, minCarPrice;
        int categories;
        std::vector<double> expansions;
        std::string event, placement;
    };
    const Case cases[] = {{BusinessType::Taxi, 3, 9999, 7853, 6, {17500, 50000, 140000}, "taxi", "BusTaxiSkipLevelUp"},
                          {BusinessType::Transportation,
                           4,
                           19899,
                           29556,
                           2,
                           {30000, 80000, 200000},
                           "transportation",
                           "BusTranspSkipLevelUp"}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.event);
        // Leaves two and a half of the cheapest cars after the opening. For the taxi that is 9999
        // + 19632.5, and the 19632.5 left over pays for two cars, the 2 expected in the
        // NotifyInfo.
        Economy().SetBalance(each.price + 2.5 * each.minCarPrice);
        const auto fleet = Open(each.type);
        EXPECT_EQ(Database().ExecuteScalar<int>("SELECT TYPE FROM TAXI_TRANSPORTATION_TABLE"), each.tableType);
        EXPECT_EQ(fleet->GetNotifyInfo(), (NotifyInfo{true, 2, false}));
        EXPECT_EQ(fleet->Values().MinCarPrice, each.minCarPrice);
        // Categories count from 0 without a gap, and each needs at least four models. Other tests
        // rely on this when they pick a model by its index.
        for (int category = 0; category < each.categories; ++category)
            EXPECT_GE(std::ranges::count(fleet->Values().Cars, category, &CarModel::Category), 4);

        Economy().SetBalance(1e6);
        // Each skip costs one ticket, so three expansions leave the one that is checked after the
        // loop.
        Economy().SetTicketBalance(4);
        ASSERT_TRUE(fleet->AddNewCars(Model(0), 5));
        EXPECT_EQ(fleet->GetNotifyInfo(), NotifyInfo()) << "the garage is full";
        for (int level = 0; level < 3; ++level) {
            const double balance = Economy().Balance;
            const double invested = fleet->GetCapitalization();
            ASSERT_TRUE(fleet->ExpandGarage(level));
            // The refusal has to come before the balance is compared, since a second payment would
            // show up in the difference below.
            EXPECT_FALSE(fleet->ExpandGarage(0)) << "one at a time";
            EXPECT_EQ(balance - Economy().Balance, each.expansions[static_cast<std::size_t>(level)]);
            EXPECT_EQ(fleet->GetRemainingTime().TotalMinutes(), (std::array{10, 20, 35}.at(level)));
            EXPECT_EQ(fleet->GetCapitalization(), invested) << "it counts when it is done";
            // Skipping completes the expansion at once, and only then does its price enter the
            // capitalization: 17500 for the first one of the taxi.
            EXPECT_TRUE(fleet->SkipExpandTimeForTickets());
            EXPECT_EQ(fleet->GetCapitalization() - invested, balance - Economy().Balance);
        }
        // The operands are evaluated until one is true, so the line passes only if all three calls
        // are refused: nothing is left to skip, and levels 3 and -1 don't exist.
        EXPECT_FALSE(fleet->SkipExpandTimeForTickets() || fleet->ExpandGarage(3) || fleet->ExpandGarage(-1));
        EXPECT_EQ(Economy().TicketsBalance, 1);
        EXPECT_EQ(fleet->GetCapacity(), 40);
        EXPECT_EQ(fleet->Upgrade().AdvertPlacement(), "Rewarded" + each.placement);
        EXPECT_EQ(Events(each.event + "_opened"), 1);
        EXPECT_EQ(Events(each.event + "_new_car_bought"), 1);
        EXPECT_EQ(Events(each.event + "_garage_expanded"), 3);

        Economy().ReloadInfo();
        EXPECT_EQ(Only()->GetBusinessType(), each.type);
        EXPECT_EQ(Only()->CarsCount(), 5);
        Economy().CloseBusiness(Only());
        EXPECT_EQ(CarRows(), 0);
    }
}

TEST_F(FleetBusinessTest, PurchaseNeedsMoneyAndPlaces) {
    const auto taxi = Open();
    const auto car = Model(0);
    Economy().SetBalance(6 * car->Price);
    // The money would pay for six cars, but a new garage has five places, so 6 fails for want of
    // room, and 0 and -1 because they are no quantity.
    for (const int amount : {0, -1, 6})
        EXPECT_FALSE(taxi->AddNewCars(car, amount)) << amount;
    // Too dear: the balance is 6 * 7853 = 47118, and this model costs 160000.
    EXPECT_FALSE(taxi->AddNewCars(Model(23), 1));
    EXPECT_FALSE(taxi->AddNewCars(Settings::TransportationCarsValuesContainer->Cars[0], 1));
    EXPECT_EQ(Economy().Balance, 6 * car->Price);
    EXPECT_EQ(CarRows(), 0);
}

TEST_F(FleetBusinessTest, ManyCarsAreOnePaymentAndHaveTheIdsOfTheirRows) {
    Open();
    Edit("UPDATE TAXI_TRANSPORTATION_TABLE SET CAR_PARK_CAPACITY = 2000");
    const auto taxi = Only();
    // Two cars of another model come first, so the ids of the large purchase don't start with the
    // first row. They are bought before the subscriptions and count neither as a payment nor as a
    // redraw.
    taxi->AddNewCars(Model(5), 2);
    std::vector<double> payments;
    int redraws = 0;
    const auto spent = Economy().OnBalanceSpent.Subscribe([&](double price) { payments.push_back(price); });
    const auto changed = taxi->OnBusinessInfoChanged.Subscribe([&] { ++redraws; });
    ASSERT_TRUE(taxi->AddNewCars(Model(0), 1234));
    Economy().OnBalanceSpent.Unsubscribe(spent);
    taxi->OnBusinessInfoChanged.Unsubscribe(changed);
    EXPECT_THAT(payments, testing::ElementsAre(1234 * 7853.0));
    EXPECT_EQ(redraws, 1);

    // Fifty odd steps of 15.007 seconds give the mileage a long fraction. The comparison below is
    // exact, so a value rounded on its way to the database would fail it.
    for (int step = 0; step < 50; ++step)
        EarnedAfter(TimeSpan::FromHours(15.007 / 3600), true);
    // Reads the rows directly, past the loaded business, and expects them in the same order as the
    // cars in memory: 2 + 1234 of them.
    const FleetCars read = FleetCarRows(taxi->Info().Id()).Read(taxi->Values());
    ASSERT_EQ(read.size(), 1236u);
    EXPECT_TRUE(std::ranges::equal(read, taxi->GetCars(), [](const FleetCar& saved, const FleetCar& kept) {
        return saved.Id == kept.Id && saved.CurrentResource == kept.CurrentResource && *saved.Model == *kept.Model;
    }));
}

TEST_F(FleetBusinessTest, CarEarnsUntilItIsWornOut) {
    struct Case {
        const char* name;
        double hoursLeft;
        bool hasBooster, hasBoosterOfAll;
        double hoursPaid;
        int carsLeft;
    };
    // Over eight hours. The booster doubles for six; that of all businesses adds 30 % for four.
    const Case cases[] = {{"it lives on", 9, false, false, 8, 1},
                          {"worn out on the way", 0.5, false, false, 0.5, 0},
                          {"worn out with the step", 8, false, false, 8, 0},
                          {"beyond its limit already", -3, false, false, 0, 0},
                          {"boosted", 9, true, false, 14, 1},
                          {"worn out while boosted", 2, true, false, 4, 0},
                          {"both boosters", 9, true, true, 4 * 2.6 + 2 * 2 + 2, 1}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        Open();
        Only()->AddNewCars(Model(0), 1);
        const CarCategoryInfo category = Only()->Values().Categories[0];
        // Sets the mileage so that the given hours remain until the limit. With -3 it already lies
        // three hours beyond it.
        Edit(FormatInvariant("UPDATE TAXI_TRANSPORTATION_CARS_TABLE SET MILEAGE = MAX_MILEAGE - ({0})",
                             each.hoursLeft * category.MileagePerHour));
        // A step of no length settles what is outstanding before a booster starts, so the eight
        // hours below are measured alone.
        EarnedAfter(TimeSpan::FromHours(0), true);
        if (each.hasBooster) Only()->StartBoosterTimer();
        if (each.hasBoosterOfAll) Economy().StartBooster();
        EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(8), true), each.hoursPaid * category.Profit, 0.01)
            << "no tax is taken";
        EXPECT_EQ(Only()->CarsCount(), each.carsLeft);
        EXPECT_EQ(CarRows(), each.carsLeft);
        // A scrapped car takes its price out of the capitalization: 9999 + 7853 = 17852 with the
        // car, 9999 without it.
        EXPECT_EQ(Only()->GetCapitalization(), 9999 + each.carsLeft * 7853);
        EXPECT_EQ(Only()->Row().Profit, each.carsLeft * category.Profit);
        Economy().CloseBusiness(Only());
    }
}

TEST_F(FleetBusinessTest, WhatIsNotSavedHasNotHappened) {
    const auto taxi = Open();
    taxi->AddNewCars(Model(0), 2);
    for (int day = 0; day < 3; ++day)
        EarnedAfter(TimeSpan::FromHours(24), true);
    const double driven = taxi->GetCars()[0].CurrentResource;
    const double balance = Economy().Balance;
    // Refuses updates of the business table only; the table of cars could still be written. That
    // its count stays at 2 shows that nothing of the failed purchase remains there.
    Database().ExecuteCommand(
        "CREATE TRIGGER REFUSE BEFORE UPDATE ON TAXI_TRANSPORTATION_TABLE BEGIN SELECT RAISE(ABORT, 'refused'); END");
    AllowLog("refused");
    ExpectLog("was not paid");
    EXPECT_FALSE(taxi->AddNewCars(Model(0), 1));
    // The cars have driven 72 hours, and this model doesn't last for 96. Had the day counted in
    // memory, they would be scrapped now; instead cars, mileage and balance stay as they were.
    EarnedAfter(TimeSpan::FromHours(24), true);
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(CarRows(), 2);
    ASSERT_EQ(taxi->CarsCount(), 2);
    EXPECT_EQ(taxi->GetCars()[0].CurrentResource, driven);
}

TEST_F(FleetBusinessTest, OldAndDamagedRowsLoad) {
    const auto taxi = Open();
    taxi->AddNewCars(Model(0), 3);
    // The column holds either a level or, in older rows, 5, 10 or 20 for the levels 0, 1 and 2. A
    // 2 is therefore taken as it stands, while 7 and -1 fit neither and become level 0.
    for (const auto& [saved, level] : {std::pair{10, 1}, {20, 2}, {5, 0}, {2, 2}, {7, 0}, {-1, 0}}) {
        SCOPED_TRACE(saved);
        EarnedAfter(TimeSpan::FromHours(0), true);
        Edit("UPDATE TAXI_TRANSPORTATION_TABLE SET IS_UPDATING = 1, TIME_LEFT = 300000, CAR_EXPANSION_TYPE = " +
             std::to_string(saved));
        EXPECT_EQ(Only()->Row().UpgradeLevel, level);
        // TIME_LEFT is in milliseconds: 300000 / 60000 = 5 minutes.
        EXPECT_NEAR(Only()->GetRemainingTime().TotalMinutes(), 5, 0.01);
    }

    // Has to stand before Edit(), whose reload meets the damaged category. The two commands in
    // between don't load, so all three rows are read in one go.
    ExpectLog("there is no category 6");
    Database().ExecuteCommand("UPDATE TAXI_TRANSPORTATION_CARS_TABLE SET IMAGE_NAME = 'gone' WHERE ID = 2");
    // As the upgrade of a save leaves the cars that were bought before there was this column.
    Database().ExecuteCommand("UPDATE TAXI_TRANSPORTATION_CARS_TABLE SET IMAGE_NAME = NULL WHERE ID = 3");
    Edit("UPDATE TAXI_TRANSPORTATION_CARS_TABLE SET CATEGORY = 6, MILEAGE = 1e9 WHERE ID = 1");
    // The row with the unknown category is left out, so the cars at 0 and 1 are those with the ids
    // 2 and 3.
    ASSERT_EQ(Only()->CarsCount(), 2);
    EXPECT_EQ(Only()->GetCars()[0].Model->Image, "");
    EXPECT_EQ(Only()->GetCars()[1].Model->Image, Model(0)->Image);
    // Five days outlast the life of both loaded cars. The row that could not be loaded stays in
    // the table, in spite of its mileage of 1e9.
    for (int day = 0; day < 5; ++day)
        EarnedAfter(TimeSpan::FromHours(24), true);
    EXPECT_EQ(CarRows(), 1) << "only the scrapped cars go";
}

TEST_F(FleetBusinessTest, AnswersTheRequirementsOfItsKind) {
    // A template, so that each caller gets its own condition type back and not a common base.
    const auto cars = []<class Condition>(std::shared_ptr<Condition> condition, int count) {
        condition->expectedCarsNum = count;
        return condition;
    };
    const auto city = cars(std::make_shared<CityCarsConditionContainer>(), 2);
    const auto interCity = cars(std::make_shared<InterCityConditionContainer>(), 4);
    const auto profit = std::make_shared<ProfitConditionContainer>();
    const auto earned = std::make_shared<AllTimeIncomeConditionContainer>();

    const auto lorries = std::static_pointer_cast<TransportationBusiness>(Open(BusinessType::Transportation));
    lorries->AddNewCars(Model(0), 3);
    lorries->AddNewCars(Model(7), 1);
    // Twice the present income makes the progress exactly one half.
    profit->expectedProfit = 2 * lorries->GetIncome(false);
    EXPECT_TRUE(lorries->CheckForComplianceBusinessRequirements({city}));
    EXPECT_FALSE(lorries->CheckForComplianceBusinessRequirements({city, interCity}));
    EXPECT_EQ(lorries->GetConditionProgress({profit}).TotalProgress(), 0.5);
    // Progress stops at 1: three city cars of two needed are no more than complete, while one
    // intercity car of four gives 0.25.
    EXPECT_EQ(lorries->GetCarsProgress({city, interCity}).CityProgress(), 1);
    EXPECT_EQ(lorries->GetCarsProgress({city, interCity}).InterCityProgress(), 0.25);
    EXPECT_THROW(lorries->GetCarsProgress({profit}), std::out_of_range);

    const auto taxi = Open();
    taxi->AddNewCars(Model(0), 1);
    earned->AllTimeIncome = 1000;
    EXPECT_FALSE(taxi->CheckForComplianceBusinessRequirements({earned}));
    EarnedAfter(TimeSpan::FromHours(3), true);
    EXPECT_TRUE(taxi->CheckForComplianceBusinessRequirements({earned}));
    // Without any condition the progress is complete.
    EXPECT_EQ(taxi->GetConditionProgress({}).TotalProgress(), 1);
    EXPECT_THROW(taxi->CheckForComplianceBusinessRequirements({profit}), std::out_of_range);
}

// Three weeks of visits, at each of which three more cars are bought. In between the game is open or closed.
TEST_F(FleetBusinessTest, WeeksEndWhereTheFormulasSayWhetherOpenOrClosed) {
    struct Bought {
        int id;
        std::shared_ptr<const CarModel> model;
        UtcTime time;
    };
    std::vector<double> totals;
    // Both rounds buy the same cars at the same intervals, so their totals may differ only by
    // rounding.
    for (const bool staysOpen : {true, false}) {
        SCOPED_TRACE(staysOpen);
        Open();
        Edit("UPDATE TAXI_TRANSPORTATION_TABLE SET CAR_PARK_CAPACITY = 40");
        EarnedAfter(TimeSpan::FromHours(0), true);
        UtcTime visit = Clock::UtcNow();
        std::vector<Bought> bought;
        double balance = Economy().Balance;
        for (std::size_t number = 0; number < 32; ++number) {
            // 7 and 24 have no common divisor, so the first 24 visits go through all the models,
            // and the last eight repeat the first eight.
            const auto model = Model(number * 7 % 24);
            ASSERT_TRUE(Only()->AddNewCars(model, 3));
            // Follows the purchases alone. What the real balance has above it at the end is
            // therefore the income.
            balance -= 3 * model->Price;
            for (int last = 3; last > 0; --last)
                bought.push_back({Only()->GetCars().end()[-last].Id, model, visit});

            // Four visits take 64 hours, so 32 of them take 512, a little over 21 days.
            visit = visit.AddHours(std::array{24.0, 7.3, 19.0, 13.7}[number % 4]);
            // Stays away until five seconds before the visit; the loop below plays those five in
            // the open game.
            if (!staysOpen) Reopen(visit - Clock::UtcNow() - TimeSpan::FromSeconds(5));
            while (Clock::UtcNow() < visit) {
                // The last step is cut short to end exactly at the visit. 24 hours are 84 steps of
                // 17 minutes and one of 12.
                Clock::Advance(std::min(visit - Clock::UtcNow(), TimeSpan::FromMinutes(17)));
                Economy().AddIncome(true);
            }
        }

        double earned = 0;
        double invested = 9999;
        auto car = Only()->GetCars().begin();
        // Walks through the purchases with an iterator over the surviving cars beside it. This
        // works only while the garage keeps the order of purchase; a scrapped car moves on in the
        // list of purchases alone.
        for (const auto& [id, model, time] : bought) {
            const CarCategoryInfo& category = Only()->Values().CategoryOf(*model);
            const double hours = (visit - time).TotalHours();
            const double life = model->Resource / category.MileagePerHour;
            earned += category.Profit * std::min(hours, life);
            // A car whose life ends exactly at the last visit counts as scrapped.
            if (hours >= life) continue;
            invested += model->Price;
            ASSERT_NE(car, Only()->GetCars().end());
            EXPECT_EQ(car->Id, id);
            EXPECT_NEAR((car++)->CurrentResource, hours * category.MileagePerHour, 0.01);
        }
        EXPECT_EQ(car, Only()->GetCars().end());
        // Makes sure that the comparison had both kinds to look at: of 96 cars bought, some are
        // left and most are scrapped.
        EXPECT_THAT(Only()->CarsCount(), testing::AllOf(testing::Eq(CarRows()), testing::Gt(9), testing::Lt(30)));
        EXPECT_NEAR(Economy().Balance - balance, earned, 0.5);
        EXPECT_EQ(Only()->GetCapitalization(), invested);
        totals.push_back(Only()->GetAllTimeIncome());
        Economy().CloseBusiness(Only());
    }
    EXPECT_NEAR(totals[0], totals[1], 0.5);
}

}  // namespace
