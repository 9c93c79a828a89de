/*
 * Checks the rules of the used car trade without screens: how cards are drawn and refreshed, what
 * a car is worth, and how repairs, sales and expansions move money and places. Cards come from one
 * market shared by the dealers; a bought card becomes an owned car, which is repaired in the
 * service, offered in the showroom and turned into income when its time is up. Many cases restart
 * the game through ComeBack or make the database refuse a statement, because memory and file must
 * agree after either. A seeded generator and a clock moved by hand make the runs repeatable.
 */
#include <algorithm>
#include <cstdio>
#include <numeric>

#include "business/dealer/CarDealerBusiness.h"
#include "engine/time/Clock.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using namespace Korvane::Tessivar::Game::CarDealership;
using State = OwnedUsedCar::State;

namespace {

constexpr double Cent = 0.01;
// Repairs are chosen by a set with one bit per assembly; the value 1 sets bit 0, the first one.
const Assemblies EngineOnly = 1;
const Assemblies Everything = Assemblies().set();

class CarDealerTest : public EconomyTest {
public:
    CarDealerTest() {
        Random::Seed(20);
        BalanceCounter::SetTaxSystemActiveState(true);
        Start();
        // Opening the dealership takes the 40,000, so the tests below start from a balance of
        // exactly 10e6.
        Economy().SetBalance(10e6 + 40000);
        BusinessKind::Open(BusinessType::CarDealership, 0, "Honest Al");
        Step(1.5);
    }

    static std::shared_ptr<CarDealerBusiness> Dealer(std::size_t index = 0) {
        return std::static_pointer_cast<CarDealerBusiness>(Economy().GetBusinessList().at(index));
    }
    static UsedCarMarket::Cards Cards() { return UsedCarMarket::Shared->UsedCars(); }
    static int Rows(const std::string& table) { return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM " + table); }

    // The time passes while the game is not running, so whatever was due must be caught up at the
    // start. Dealers, cars and cards fetched before belong to the ended session; fetch them again
    // through Dealer() and Cards().
    void ComeBack(double minutes) {
        Kill();
        Clock::Advance(TimeSpan::FromMinutes(minutes));
        Start();
        Step(1.5);
    }
    /// New for 20,000, bought for 6,000, every assembly at a half.
    static std::shared_ptr<OwnedUsedCar> BuyHalfWornCar() {
        UsedCar::DataTable card;
        card.Price = 20000;
        card.BuyPrice = 6000;
        card.Condition.assign(AssemblyCount, 0.5);
        // The row goes into the card table directly, for its id, and the market's list in memory
        // does not know it. Such a car can therefore be bought without taking one of the market's
        // own cards.
        card.Id = Database().Insert(card).value();
        // The result is null when the purchase is refused, for instance for want of a place, so a
        // caller may use it unchecked only while the dealer has room and money.
        return Dealer()->BuyCar(std::make_shared<UsedCar>(card)) ? Dealer()->OwnedCars().back() : nullptr;
    }
    // The statement names the event and the table and may end in a WHEN condition. The trigger has
    // a fixed name, so it must be dropped before another is set on the same connection.
    static void Refuse(const std::string& statement) {
        Database().ExecuteCommand("CREATE TEMP TRIGGER refusal BEFORE " + statement +
                                  " BEGIN SELECT RAISE(ABORT, 'refused'); END");
    }
    static void ExpectMarketAsInTheFile() {
        const auto saved = Korvane::Tessivar::DataBase::SavedRow<UsedCar::DataTable>::Read();
        const auto cards = Cards();
        // Both sides are compared by position, so the order counts as well. A failed ASSERT leaves
        // this helper but not the test that called it.
        ASSERT_EQ(saved.size(), cards.size());
        const auto all = [](const UsedCar::DataTable& row) {
            return std::tie(row.Id, row.Title, row.BuyPrice, row.Condition, row.LowerBounds, row.UpperBounds,
                            row.IsDiagnosed, row.IsFavorite);
        };
        for (std::size_t i = 0; i < saved.size(); ++i)
            ASSERT_EQ(all(saved[i]), all(cards[i]->Row()));
    }
};

TEST(CarDealership, MarketValueHasAFloorAndACeiling) {
    // One percent of the new price is the floor, and conditions above 1 cannot lift the value over
    // that price. The last two cases differ by a hundredth in one assembly, yet the value falls
    // from 500 to 100: the floor is reached by a step, not gradually.
    const std::pair<std::vector<double>, double> cases[] = {{{0.5, 0.5, 0.5, 0.5, 0.5, 0.5}, 2600},
                                                            {{0, 0, 0, 0, 0, 0}, 100},
                                                            {{1, 1, 1, 1, 1, 1}, 10000},
                                                            {{1, 1, 1, 1.01, 1, 1}, 10000},
                                                            {{1.01, 1, 1, 1, 1, 0.9}, 9920},
                                                            {{0, 1, 0, 0, 1, 1}, 500},
                                                            {{0, 1, 0, 0, 0.99, 1}, 100}};
    for (const auto& [condition, value] : cases) {
        OwnedUsedCar::DataTable car;
        car.Price = 10000;
        car.Condition = condition;
        car.UpdateMarketValue();
        EXPECT_EQ(car.MarketValue, value) << testing::PrintToString(condition);
    }
}

TEST(CarDealership, ARangeKeepsItsWidthAtBothEnds) {
    // Each case gives condition, chance, and the expected lower and upper end for a width of 0.35.
    // Chance 0 puts a condition of 0.5 at the top of its range, 0.15 to 0.5. Near an end the range
    // is moved and not cut: 0.02 with chance 0 would begin below zero, so it becomes 0 to 0.35.
    const std::array<double, 4> cases[] = {
        {0.98, 0.99, 0.65, 1}, {0.02, 0, 0, 0.35}, {0.5, 0, 0.15, 0.5}, {0.5, 0.999, 0.33, 0.68}, {1.01, 0.5, 0.65, 1}};
    for (const auto& [condition, chance, lower, upper] : cases) {
        EXPECT_EQ(RangeAround(condition, 0.35, chance).lower, lower) << condition;
        EXPECT_EQ(RangeAround(condition, 0.35, chance).upper, upper) << condition;
    }
}

TEST_F(CarDealerTest, ACardIsDrawnInAFixedOrderAndAsSharpAsTheDealersExperience) {
    const auto models = UsedCarMarket::ModelsOf(2);
    RandomGenerator random(7);
    // The second generator has the same seed and repeats the draws by hand: model, profile, six
    // conditions, price, then the ranges. One draw more, fewer or in another place puts every
    // later check out of step, across all fifty cards.
    RandomGenerator same(7);
    for (int i = 0; i < 50; ++i) {
        const auto card = UsedCarMarket::CreateRandomUsedCar(models, 2, {4, 5, 130, 29, 30, 129}, random);
        const CarInfo& model = *same.Pick(models);
        const Profile& profile = same.Pick(PARAMS);
        EXPECT_EQ(card.Title, model.carName);
        EXPECT_THAT(model.carType, testing::AnyOf(3, 4));
        for (std::size_t k = 0; k < AssemblyCount; ++k) {
            const auto [least, most] = profile.conditions[k];
            // The condition is rounded to hundredths, hence the tolerance of half a hundredth. The
            // extra 0.01 lets it go slightly past the profile's upper end, up to 1.01 where that
            // end is 1.
            EXPECT_NEAR(card.Condition[k], least + same.Double() * (most + 0.01 - least), 0.00501);
        }
        EXPECT_NEAR(card.BuyPrice, model.carPrice * same.Double(profile.priceFactor.lower, profile.priceFactor.upper),
                    Cent);
        // These widths follow from the repair counts passed above: 4 repairs give 0.35 and 5 give
        // 0.30, 29 give 0.25 and 30 give 0.15, 129 give 0.10 and 130 leave no doubt at all.
        const PerAssembly widths{0.35, 0.30, 0, 0.25, 0.15, 0.10};
        for (std::size_t k = 0; k < AssemblyCount; ++k) {
            // An exactly known assembly takes no draw, so the repeating generator must skip it
            // too.
            if (widths[k] > 0) same.Double();
            EXPECT_NEAR(card.UpperBounds[k] - card.LowerBounds[k], widths[k], 1e-9);
            EXPECT_LE(card.LowerBounds[k], card.Condition[k]);
            EXPECT_GE(card.UpperBounds[k], std::min(card.Condition[k], 1.0));
        }
    }
}

TEST_F(CarDealerTest, EachDealerReplacesSixtyCardsOfTheOneMarketEveryHour) {
    const auto newCardsAfter = [this](double minutes) {
        // Ids grow with each insert and the newest card stands last, so a higher id marks a card
        // as new.
        const int last = Cards().back()->Row().Id;
        ComeBack(minutes);
        return std::ranges::count_if(Cards(), [last](const auto& card) { return card->Row().Id > last; });
    };
    Clock::SetTimeZone("Asia/Tokyo");
    EXPECT_EQ(newCardsAfter(59), 0);
    ASSERT_TRUE(Dealer()->BuyCar(Cards().front()));
    // An hour has now passed for the dealer: sixty cards are replaced, and one more fills the gap
    // left by the purchase.
    EXPECT_EQ(newCardsAfter(1), 61);

    BusinessKind::Open(BusinessType::CarDealership, 0, "Second");
    EXPECT_EQ(Database().ExecuteScalar<std::int64_t>(
                  "SELECT MIN(LAST_USED_CAR_MARKET_UPDATE_TIME) FROM CAR_DEALERSHIP_TABLE"),
              0);
    // The second dealer's last refresh is at 0, so it is due at once, while the first is only half
    // an hour into its wait. Thirty minutes later it is the other way round, which again gives 60
    // and not 120.
    EXPECT_EQ(newCardsAfter(30), 60) << "the new one has never refreshed";
    EXPECT_EQ(newCardsAfter(30), 60);
    for (const int specialization : {1, 2, 3})
        EXPECT_EQ(
            std::ranges::count(Cards(), specialization, [](const auto& card) { return card->Row().Specialization; }),
            180);
    ExpectMarketAsInTheFile();
}

TEST_F(CarDealerTest, ASecondDealerSeesWhatTheFirstHasLearnt) {
    BusinessKind::Open(BusinessType::CarDealership, 0, "Second");
    // The experience is split: one dealer knows the first five assemblies, the other the sixth.
    // Whichever of them refreshes, the new cards must show exact values for all six.
    Database().ExecuteCommand(
        "UPDATE CAR_DEALERSHIP_TABLE SET REPAIR_WORKS_COUNT = "
        "CASE WHEN TITLE = 'Second' THEN '0,0,0,0,0,130' ELSE '130,130,130,130,130,0' END");
    ComeBack(0);
    for (const std::size_t index : {0u, 1u}) {
        const UsedCarMarket::Cards before = Cards();
        ASSERT_TRUE(Dealer(index)->RefreshUsedCarMarket());
        for (const auto& card : Cards()) {
            // Cards already there were drawn before the counts were changed and keep their wide
            // ranges, so they are passed over.
            if (std::ranges::count(before, card) > 0) continue;
            for (std::size_t k = 0; k < AssemblyCount; ++k)
                ASSERT_EQ(card->Bounds(k).lower, card->Bounds(k).upper) << Dealer(index)->GetName() << ", " << k;
        }
    }
}

TEST_F(CarDealerTest, ARefreshThatFailsChangesNothing) {
    const auto before = Cards();
    // A refresh that deletes its sixty cards first is down to 480 of 540 rows, so its early
    // inserts pass and a later one is refused. That breaks it off halfway, when there is something
    // to roll back.
    Refuse("INSERT ON USED_CAR_MARKET_CARD WHEN (SELECT COUNT(*) FROM USED_CAR_MARKET_CARD) > 500");
    AllowLog("refused");
    ExpectLog("Refresh Used Car Market Error: ");
    EXPECT_FALSE(Dealer()->RefreshUsedCarMarket());
    EXPECT_EQ(Cards(), before);

    // Comparing the lists proves that memory is unchanged. Marking each card also writes to its
    // row, which shows that none of the rows was lost.
    for (const auto& card : before)
        ASSERT_TRUE(Dealer()->ToggleFavorite(card));
    ExpectMarketAsInTheFile();
}

TEST_F(CarDealerTest, ACardIsDiagnosedOnceAndBoughtOnceEvenWhenARefreshTookIt) {
    UsedCarMarket::Cards withdrawn = Cards();
    ASSERT_TRUE(Dealer()->RefreshUsedCarMarket());
    // What remains are the cards the refresh has just taken away, as a player may still hold one
    // on an open screen. Diagnosis and purchase must work for it as for a listed card.
    std::erase_if(withdrawn, [now = Cards()](const auto& card) { return std::ranges::count(now, card) > 0; });

    for (const auto& card : {Cards().front(), withdrawn.at(0)}) {
        const double before = Economy().Balance;
        EXPECT_TRUE(Dealer()->PerformDiagnostics(card));
        EXPECT_FALSE(Dealer()->PerformDiagnostics(card));
        for (std::size_t k = 0; k < AssemblyCount; ++k) {
            // A diagnosis narrows a range to 0.14. The true condition then lies within 0.07 of the
            // middle, give or take a hundredth for rounding.
            EXPECT_NEAR(card->Bounds(k).upper - card->Bounds(k).lower, 0.14, 1e-9);
            EXPECT_NEAR(card->Row().Condition[k], card->Bounds(k).lower + 0.07, 0.0801);
        }
        ExpectMarketAsInTheFile();
        EXPECT_TRUE(Dealer()->BuyCar(card));
        EXPECT_FALSE(Dealer()->BuyCar(card));
        // The diagnosis costs 6 % of the purchase price, so both together come to 1.06 times that
        // price; the refused second attempts must cost nothing.
        EXPECT_NEAR(before - Economy().Balance, 1.06 * card->Row().BuyPrice, Cent);
    }
    UsedCar::DataTable known = Cards().back()->Row();
    // These ranges are 0.1 wide, already narrower than the 0.14 a diagnosis would leave, so it is
    // refused and not charged.
    known.LowerBounds.assign(AssemblyCount, 0.4);
    known.UpperBounds.assign(AssemblyCount, 0.5);
    EXPECT_FALSE(Dealer()->PerformDiagnostics(std::make_shared<UsedCar>(known))) << "it would tell nothing new";
    EXPECT_EQ(Rows("CAR_DEALERSHIP_OWNED_CARS"), 2);
    // Two cars were bought, but one was no longer on the market, so 540 falls by one only.
    EXPECT_EQ(Cards().size(), 539u);
    ExpectMarketAsInTheFile();
}

TEST_F(CarDealerTest, APurchaseOrSaleThatCannotBeSavedMovesNeitherCarNorMoney) {
    AllowLog("refused");
    const auto card = Cards().front();
    // The purchase is stopped where the new balance is saved. The car and the card's removal must
    // be undone with it, in memory as well as in the file.
    Refuse("UPDATE ON PLAYER_TABLE");
    EXPECT_FALSE(Dealer()->BuyCar(card));
    EXPECT_EQ(Economy().Balance, 10e6);
    EXPECT_TRUE(Dealer()->OwnedCars().empty());
    ExpectMarketAsInTheFile();
    Database().ExecuteCommand("DROP TRIGGER refusal");

    ASSERT_TRUE(Dealer()->BuyCar(card));
    const auto car = Dealer()->OwnedCars().at(0);
    ASSERT_TRUE(car->TryStartSelling());
    const double before = Economy().Balance;
    Refuse("DELETE ON CAR_DEALERSHIP_OWNED_CARS");
    // The thirty minutes of the sale are over, but the row cannot be deleted. The car has to stay
    // on sale unpaid, and the sale succeeds at the next step once the trigger is gone.
    Step(31 * 60);
    EXPECT_EQ(car->GetState(), State::OnSale);
    EXPECT_EQ(Economy().Balance, before);
    Database().ExecuteCommand("DROP TRIGGER refusal");
    Step(1.5);
    EXPECT_NEAR(Economy().Balance, before + 0.95 * car->Row().MarketValue, Cent);
}

TEST_F(CarDealerTest, ACarFromItsPurchaseToItsSale) {
    auto car = BuyHalfWornCar();
    EXPECT_EQ(Dealer()->GetCapitalization(), 46000);
    EXPECT_EQ(Dealer()->GetNotifyInfo(), (NotifyInfo{true, 1, false}));
    EXPECT_FALSE(car->StartRepairing({}));
    EXPECT_EQ(car->GetRepairTime(Everything), TimeSpan::FromMinutes(72.5));
    const double profit = car->NetIncome();
    ASSERT_TRUE(car->StartRepairing(EngineOnly));
    // Half of the engine is worn and costs 2,200 to restore, 11 % of the new price of 20,000.
    EXPECT_EQ(Economy().Balance, 10e6 - 6000 - 2200);
    EXPECT_EQ(car->SpentOnRepair(), 2200);
    EXPECT_EQ(car->NetIncome(), profit) << "the repair has not raised its value yet";
    EXPECT_FALSE(car->StartRepairing(Everything));
    EXPECT_FALSE(car->TryStartSelling());
    EXPECT_EQ(Dealer()->GetNotifyInfo(), NotifyInfo());

    ComeBack(19);
    EXPECT_EQ(Dealer()->Count(State::InRepair), 1);
    ComeBack(1);
    // The engine takes twenty minutes, 19 and 1 over two absences. The further restart shows that
    // a finished repair is counted once and not again at each start.
    ComeBack(0);
    car = Dealer()->OwnedCars().at(0);
    EXPECT_EQ(Dealer()->Row().RepairWorksCount, (std::vector{1, 0, 0, 0, 0, 0}));
    EXPECT_EQ(car->Row().MarketValue, 9200);
    EXPECT_FALSE(car->StartRepairing(EngineOnly)) << "it is perfect";

    ASSERT_TRUE(car->TryStartSelling());
    EXPECT_FALSE(car->TryStartSelling());
    EXPECT_FALSE(car->StartRepairing(Everything));
    EXPECT_NEAR(Dealer()->GetPending(), 0.95 * 9200, Cent);
    // From 9,200 the tax leaves 8,740; less 6,000 for the car and 2,200 for the repair, 540
    // remain. The balance and both income totals must later show the same sum.
    EXPECT_EQ(car->NetIncome(), 540);
    Step(30 * 60 + 1);
    EXPECT_FALSE(car->TryStartSelling()) << "whoever still holds it cannot sell it again";
    EXPECT_FALSE(car->StartRepairing(Everything));
    EXPECT_EQ(Economy().Balance, 10e6 + 540);
    EXPECT_EQ(Dealer()->GetAllTimeIncome(), 540);
    EXPECT_EQ(Economy().TotalBusinessIncome, 540);
    EXPECT_EQ(Dealer()->GetCapitalization(), 40000);
    EXPECT_EQ(Events("car_dealer_car_sold"), 1);
    EXPECT_EQ(Rows("CAR_DEALERSHIP_OWNED_CARS"), 0);
}

TEST_F(CarDealerTest, PlacesLimitPurchasesAndSalesUntilAnExpansionEnds) {
    // A new dealer has five places in the service and five in the showroom. Cars put on sale free
    // their service place, so five more can be bought; those find the showroom full and stay, and
    // an eleventh car is refused.
    for (int i = 0; i < 5; ++i)
        ASSERT_TRUE(BuyHalfWornCar()->TryStartSelling());
    for (int i = 0; i < 5; ++i)
        EXPECT_FALSE(BuyHalfWornCar()->TryStartSelling());
    EXPECT_FALSE(Dealer()->BuyCar(Cards().front()));

    EXPECT_FALSE(Dealer()->StartRaising(Department::Service, 3));
    ASSERT_TRUE(Dealer()->StartRaising(Department::Service, 1));
    // A department runs one expansion at a time, but the service and the showroom may grow side by
    // side.
    EXPECT_FALSE(Dealer()->StartRaising(Department::Service, 0));
    ASSERT_TRUE(Dealer()->StartRaising(Department::Showroom, 2));
    // Skip returns a call bound to the expansion running now. Made after that one has ended and
    // the next has begun, the call must be refused, or it would finish the wrong expansion.
    const auto lateAdvert = Dealer()->Expansion(Department::Service).Skip();
    Step(12 * 60 + 1);
    EXPECT_TRUE(Dealer()->BuyCar(Cards().front()));
    ASSERT_TRUE(Dealer()->StartRaising(Department::Service, 0));
    EXPECT_FALSE(lateAdvert()) << "it was for the expansion before";

    ComeBack(40);
    // The two service expansions add 10 and 5 to the first 5 places, and the showroom gains 40. By
    // now the five cars on sale are gone, so the capitalization counts the five unsold ones and
    // the market car.
    EXPECT_EQ(Dealer()->Row().Service.Capacity, 20);
    EXPECT_EQ(Dealer()->Row().Showroom.Capacity, 45);
    EXPECT_NEAR(Dealer()->GetCapitalization(),
                40000 + 1'150'000 + 5 * 6000 + Dealer()->OwnedCars().back()->Row().BuyPrice, Cent);
}

TEST_F(CarDealerTest, AClosedDealerTakesItsCarsAlongAndSellsNoMore) {
    const auto dealer = Dealer();
    const auto pending = BuyHalfWornCar();
    ASSERT_TRUE(BuyHalfWornCar()->TryStartSelling());
    Economy().CloseBusiness(dealer);
    // The balance is read after the closing, so anything the closing itself pays stays out of the
    // comparison. What must not come is income from the car that was on sale.
    const double before = Economy().Balance;
    Step(2 * 3600);
    EXPECT_FALSE(pending->StartRepairing(Everything));
    EXPECT_FALSE(dealer->BuyCar(Cards().front()));
    EXPECT_EQ(Economy().Balance, before);
    EXPECT_EQ(Rows("CAR_DEALERSHIP_OWNED_CARS"), 0);
}

// An earlier rule took the value of a repaired car down, and it stayed there.
TEST_F(CarDealerTest, SavedValueIsRaisedButNeverLowered) {
    BuyHalfWornCar();
    const double computed = Dealer()->OwnedCars()[0]->Row().MarketValue;
    // The third value is above the new price of 20,000 and is kept all the same: loading takes the
    // larger of the saved and the computed value and applies no ceiling to the saved one.
    for (const double saved : {computed - 100, computed + 100, 20100.0}) {
        Database().ExecuteCommand("UPDATE CAR_DEALERSHIP_OWNED_CARS SET MARKET_VALUE = ?", saved);
        ComeBack(1);
        EXPECT_EQ(Dealer()->OwnedCars()[0]->Row().MarketValue, std::max(saved, computed));
    }
}

TEST_F(CarDealerTest, OldAndDamagedRowsCostOnlyThemselves) {
    BuyHalfWornCar();
    BuyHalfWornCar();
    Database().ExecuteCommand(
        "UPDATE CAR_DEALERSHIP_TABLE SET REPAIR_WORKS_COUNT = '7,8', SPECIALIZATION = 9, SHOWROOM_CAPACITY = 0, "
        "IS_CAR_SERVICE_UPDATING = 1, CAR_SERVICE_UPDATE_TYPE = -1, CAR_SERVICE_TIME_LEFT = 600000, "
        "IS_SPECIALIZATION_UPDATING = 1");
    // Both cars get a condition too few and repair marks too many, and the first also a negative
    // price. That price costs the car its row, while the other is mended: its sixth assembly
    // counts as repaired and it reaches the full 20,000.
    Database().ExecuteCommand(
        "UPDATE CAR_DEALERSHIP_OWNED_CARS SET CONDITION = '1,1,1,1,1', IS_REPAIRING = 1, "
        "REPAIRS_IN_PROCESS = '0,0,0,0,0,1,1,1', BUY_PRICE = CASE ID WHEN 1 THEN -5 ELSE BUY_PRICE END");
    Database().ExecuteCommand("UPDATE USED_CAR_MARKET_CARD SET LOWER_BOUNDS = '0.5', UPPER_BOUNDS = ''");
    ExpectLog("no car has this price");
    ComeBack(5);

    ASSERT_EQ(Dealer()->OwnedCars().size(), 1u);
    EXPECT_EQ(Dealer()->OwnedCars()[0]->Row().MarketValue, 20000);
    EXPECT_EQ(Dealer()->Row().RepairWorksCount, (std::vector{7, 8, 0, 0, 0, 1}));
    EXPECT_EQ(Dealer()->Row().Specialization, 3);
    // The saved 600,000 milliseconds are ten minutes, of which the absence has used five.
    EXPECT_NEAR(Dealer()->Expansion(Department::Service).TimeLeft().TotalMinutes(), 5, 0.2);
    EXPECT_TRUE(Dealer()->OwnedCars()[0]->TryStartSelling());
    EXPECT_EQ(Cards().front()->Bounds(5).upper, 1);
}

/// One way to trade, and its books.
struct Trader {
    const char* name;
    bool isCareful;
    int bought = 0;
    double newPrices = 0;
    double diagnoses = 0;
    /// What left and reached the wallet, by this trader's own reckoning.
    double cash = 0;

    /// What a full repair would leave, as a share of the new price, from what the screens show.
    static double Promise(const std::shared_ptr<UsedCar>& card) {
        // A perfect car brings 95 % of its new price after tax. A card at 6,000 for a car of
        // 20,000 thus starts at 0.95 - 0.30 = 0.65, and an engine whose range has its middle at
        // 0.5 takes off another 0.11 for the repair.
        double share = 0.95 - card->Row().BuyPrice / card->Row().Price;
        for (std::size_t k = 0; k < AssemblyCount; ++k)
            share -= REPAIR_PRICE[k] * (1 - std::midpoint(card->Bounds(k).lower, card->Bounds(k).upper));
        return share;
    }

    /// The best of twenty cards, unless the diagnosis speaks against it; or any.
    std::shared_ptr<UsedCar> Choose(CarDealerBusiness& dealer) {
        UsedCarMarket::Cards cards = dealer.Market().UsedCars();
        std::erase_if(cards, [](const auto& card) { return card->Row().Specialization != 1; });
        Random::Shuffle(cards);
        cards.resize(isCareful ? 20 : 1);
        for (;;) {
            const auto best = std::ranges::max(cards, {}, Promise);
            // A successful diagnosis is paid for and changes the ranges, so the best card is
            // looked for again. The loop ends because no card can be diagnosed twice: when the
            // best one is already known, the call is refused and that card is bought.
            if (!isCareful || !dealer.PerformDiagnostics(best)) return best;
            diagnoses += 0.06 * best->Row().BuyPrice;
        }
    }

    void Visit(CarDealerBusiness& dealer, bool buys) {
        // Yesterday's cars are repaired by now. They go on sale before new ones are bought, which
        // frees their places in the service, and their income is booked here although it arrives
        // later.
        for (const auto& car : dealer.CarsIn(Department::Service)) {
            ASSERT_TRUE(car->TryStartSelling());
            cash += 0.95 * car->Row().MarketValue;
        }
        for (int i = 0; buys && i < 3; ++i, ++bought) {
            ASSERT_TRUE(dealer.BuyCar(Choose(dealer)));
            OwnedUsedCar& car = *dealer.OwnedCars().back();
            newPrices += car.Row().Price;
            // The cost has to be read before the repair starts. It rests on the true condition,
            // unlike Promise, which sees no more than the ranges.
            cash -= car.Row().BuyPrice + car.GetRepairCost(Everything);
            car.StartRepairing(Everything);
        }
    }
};

TEST_F(CarDealerTest, ThreeWeeksOfTradeLoseNothingAndRewardTheCareful) {
    Economy().AddToBalance(40000);
    BusinessKind::Open(BusinessType::CarDealership, 0, "Second");
    Trader traders[] = {{"careful", true}, {"blind", false}};
    for (int day = 0; day < 22; ++day) {
        ComeBack(24 * 60);
        for (std::size_t i = 0; i < 2; ++i)
            traders[i].Visit(*Dealer(i), day < 21);
        // Three cars for each of two dealers stand there after the first day. From the second day
        // on three on sale and three in repair make twelve together, and on the last day nothing
        // is bought, so six remain.
        ASSERT_EQ(Rows("CAR_DEALERSHIP_OWNED_CARS"), day == 0 || day == 21 ? 6 : 12);
    }
    ComeBack(24 * 60);

    double wallet = 10e6;
    double margins[2] = {};
    for (std::size_t i = 0; i < 2; ++i) {
        const Trader& trader = traders[i];
        const double profit = trader.cash - trader.diagnoses;
        wallet += profit;
        margins[i] = profit / trader.newPrices;
        std::printf("%s: %d cars, profit $ %.0f after diagnoses for $ %.0f, %.1f %% of their new price\n", trader.name,
                    trader.bought, profit, trader.diagnoses, 100 * margins[i]);
        // The dealer's own income does not include the diagnoses, so it is compared with cash
        // alone, while the wallet has to bear both.
        EXPECT_NEAR(Dealer(i)->GetAllTimeIncome(), trader.cash, 1);
        EXPECT_NEAR(Dealer(i)->GetCapitalization(), 40000, Cent);
        // Each dealer has repaired 63 cars, but a car whose engine was already perfect adds
        // nothing to this count, hence the lower bound of 60.
        EXPECT_GE(Dealer(i)->Row().RepairWorksCount[0], 60);
    }
    EXPECT_NEAR(Economy().Balance, wallet, 1);
    EXPECT_EQ(Rows("CAR_DEALERSHIP_OWNED_CARS"), 0);
    ExpectMarketAsInTheFile();
    EXPECT_GT(margins[0], 2.5 * margins[1]);
    EXPECT_GT(margins[0], 0.35);
}

}  // namespace
