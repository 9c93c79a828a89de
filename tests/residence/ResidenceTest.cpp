/*
 * Tests the rules of the residence without its screens: purchase, move, expansions, vault tasks,
 * rewards and sale. The helpers look up the owned residence, act on it and compare the balance,
 * the fortune and the database rows. Reopen loads the game again after an absence, which shows
 * what was saved and what ended meanwhile; Edit writes SQL into the save and reloads, for states
 * that take long to reach. Both replace the loaded residence, so a reference taken before them
 * belongs to the old one.
 */
#include "business/framework/BusinessKind.h"
#include "business/oil_gas/OilGasBusiness.h"
#include "business/sport/FootballBusiness.h"
#include "core/config/RecordSearch.h"
#include "core/economy/OwnedBusinesses.h"
#include "daily/DailyEvents.h"
#include "engine/storage/Preferences.h"
#include "markets/real_estate/RealEstate.h"
#include "possessions/Items.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "residence/Residence.h"
#include "residence/Residence14UpgradesReward.h"
#include "residence/ResidenceRewards.h"
#include "tests/support/MarketsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using enum ResourceType;
using enum ExpandType;

namespace {

// Whole amounts of this size are exact in a double (up to 2^53, about 9e15), so many balances can
// be compared with EXPECT_EQ.
constexpr double Riches = 1e14;
// Longer than the 12 hours of a large staff expansion, so one night finishes it; the first gold
// task takes 24 hours and needs more.
constexpr TimeSpan Night = TimeSpan::FromHours(13);
/// Of an oil and gas company: the one that takes its profit beyond 13 billion.
constexpr int LastContract = 62;
constexpr std::array Resources{Gold, Silver, Diamonds};

class ResidenceTest : public MarketsTest {
public:
    ResidenceTest() { Economy().SetBalance(Riches); }

    static const ResidenceValueContainer& Values() { return *Settings::ResidenceContainer; }
    static const ResidenceInfo& Mansion(std::size_t index) { return Values().ResidencesInfo.at(index); }
    // Dereferences Owned(), so a residence must be owned. Call it again after Edit or Reopen
    // instead of keeping its result.
    static Residence& Home() { return *Residence::Owned(); }
    static PreciousResource& Of(ResourceType type) { return Home().ResidenceVault().Of(type); }
    static const IResourceTask& TaskOf(ResourceType type) { return *Of(type).CurrentStage().Task; }
    static const ResidenceReward& Reward(std::size_t index) { return ResidenceRewards::Rewards().at(index); }
    // ForSale() must not be empty here. False means that the purchase was refused, for instance
    // because the staff level is too low.
    static bool Improve() { return Home().Improvements().Buy(Home().Improvements().ForSale().front()); }
    static int Count(const std::string& table) {
        return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM " + table);
    }

    /// Changes the save behind the game's back, and loads it.
    static void Edit(const std::string& statement) {
        // A statement that touches no row fails the test, so a wrong condition cannot pass
        // unnoticed. The ASSERT needs a function that returns nothing.
        ASSERT_GT(Database().ExecuteCommand(statement), 0) << statement;
        Economy().ReloadInfo();
    }
    /// What the operation takes from the balance; negative for what it brings.
    static double PriceOf(const std::function<bool()>& operation) {
        const double before = Economy().Balance;
        EXPECT_TRUE(operation());
        return before - Economy().Balance;
    }
    static void BuyWantedCars() {
        // The cars come from the conditions of the third gold task itself, so they fit it whatever
        // the catalogue lists. Each call buys a further set of nine.
        for (const ResidenceCondition& wanted : BuyTasksOf(Gold)[2].Task->Conditions()) {
            const auto& words = wanted.Descriptions;
            const auto entry = FindRecord(Settings::carValuesContainer->Items, &CarInfo::carName, words[0]);
            ASSERT_TRUE(entry && Items::Instance().BuyCar(*entry, words[1], words[2])) << words[0];
        }
    }
    static void OpenOilCompany(int stage) {
        auto row = OilGasBusiness::NewRow(0);
        row.Stage = stage;
        Add(std::make_shared<OilGasBusiness>(row));
    }
    // The trophies are counts by position; the silver task accepts a football club with {1, 0, 0}
    // but not one with {0, 1, 1}.
    static void OpenClub(SportClubType sport, std::vector<int> superTrophies) {
        auto row = FootballBusiness::NewRow(0);
        row.ClubType = sport;
        row.SuperTrophies = std::move(superTrophies);
        Add(std::make_shared<FootballBusiness>(row));
    }
    static void Add(const std::shared_ptr<IBusiness>& business) {
        ASSERT_TRUE(Economy().AddBusiness(business, business->Info()));
    }
};

TEST_F(ResidenceTest, IsBoughtFurnishedMovedRewardedAndSoldWithNightsBetween) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    EXPECT_FALSE(Residence::Buy(Mansion(1)));
    double spent = 500e6;
    // Money that became part of the house's cost: improvements and finished expansions. Unlike the
    // price of a house or the fee of a move, it stays with the residence.
    double inside = 0;
    std::size_t mansion = 0;
    while (Home().Improvements().PurchasedCount() < 14) {
        // With nothing left for sale the house itself is the limit, so the way on is the next
        // mansion; a refused purchase below means that staff is missing instead.
        if (Home().Improvements().ForSale().empty()) {
            // A move costs the new house in full plus a tenth of the old one's cost, e.g. 8e9 +
            // 0.1 * (500e6 + 400e6) = 8.09e9 with one improvement.
            spent += (Mansion(mansion).Cost + inside) / 10 + Mansion(mansion + 1).Cost;
            ASSERT_TRUE(Home().MoveToOtherResidence(Mansion(++mansion)));
        }
        const double price = Home().Improvements().ForSale().front().Cost;
        if (Improve()) {
            spent += price;
            inside += price;
        } else {
            ASSERT_TRUE(Home().ResidenceStaff().Expand(Large));
            EXPECT_EQ(Home().Cost(), Mansion(mansion).Cost + inside) << "a running expansion does not count";
            // The expansion ends during the absence, and from then on its 2 trillion belong to the
            // cost, which is why inside grows after this line.
            Reopen(Night);
            spent += 2e12;
            inside += 2e12;
        }
        EXPECT_EQ(Reward(0).CanBeActivated(), Home().Improvements().PurchasedCount() >= 5);
        EXPECT_EQ(Reward(3).CanBeActivated(), Home().Improvements().PurchasedCount() == 14);
    }
    EXPECT_EQ(mansion, 6u);
    // Three large expansions of 50 levels each on top of the first level.
    EXPECT_EQ(Home().ResidenceStaff().Level(), 151);
    EXPECT_EQ(Economy().Balance, Riches - spent);
    EXPECT_EQ(Economy().GetFortune(), Riches - spent + 9.8e12 + inside);

    EXPECT_TRUE(Reward(0).Activate());
    EXPECT_FALSE(Reward(0).Activate());
    EXPECT_TRUE(Reward(3).Activate());
    EXPECT_EQ(Events("ResidenceFullyImproved"), 1);
    // Two equal companies, so that the one without the booster serves as the measure for the
    // other.
    OpenOilCompany(0);
    OpenOilCompany(0);
    EXPECT_TRUE(Residence14UpgradesReward::ActivateBooster(*Economy().GetBusinessList()[0]));
    EXPECT_FALSE(Residence14UpgradesReward::ActivateBooster(*Economy().GetBusinessList()[1]));

    // The shared pointer keeps the residence alive after its sale, so that a second Sell() can be
    // tried on it.
    const auto sold = Residence::Owned();
    // The sale brings 65 percent of the whole cost; the sign is negative because PriceOf measures
    // what leaves the balance.
    EXPECT_NEAR(PriceOf([&] { return sold->Sell(); }), -0.65 * (9.8e12 + inside), 0.1);
    EXPECT_FALSE(sold->Sell());
    Reopen();
    EXPECT_EQ(Residence::Owned(), nullptr);
    EXPECT_EQ(Count("RESIDENCE_RESOURCE_TABLE"), 0);
    // One company earns 21.55 million an hour and the boosted one 1.1 times that, 2.1 shares
    // together.
    EXPECT_DOUBLE_EQ(Economy().GetIncomePerHour(), 2.1 * 21.55e6);
    Reopen(TimeSpan::FromHours(1));
    // Sorting the two incomes makes the check independent of the order in the list. The braces
    // choose the overload that returns copies; the one with two arguments would return references
    // to temporaries.
    const auto [plain, chosen] = std::minmax(
        {Economy().GetBusinessList()[0]->GetAllTimeIncome(), Economy().GetBusinessList()[1]->GetAllTimeIncome()});
    EXPECT_NEAR(chosen / plain, 1.1, 1e-6);
    ASSERT_EQ(Items::Instance().GetOwnedCars().size(), 1u);
    const CarInfo& van = *Items::Instance().GetOwnedCars()[0];
    EXPECT_EQ(std::tie(van.carName, van.MotorType, van.DesignType, van.MoneySpent),
              std::tuple("Marcedes-Benc V-class VIP", "S+", "luxe", 234'000));

    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    EXPECT_EQ(Home().Cost(), 500e6);
    EXPECT_EQ(ResidenceRewards::ActivatedCount(), 2);
}

TEST_F(ResidenceTest, TheVaultIsFilledThroughAllItsTasksAndGivesTheOtherFiveRewards) {
    ASSERT_TRUE(Residence::Buy(Mansion(6)));
    Edit("UPDATE RESIDENCE_TABLE SET IMPROVEMENT_STAGE = 14, SECURITY_LEVEL = 123");
    // Needs six rounds, as the sum below shows. Each round is one large expansion for each
    // resource, followed by a night in which they end.
    while (!Reward(2).CanBeActivated()) {
        for (const ResourceType type : Resources)
            ASSERT_TRUE(Of(type).ExpandVault(Large));
        Reopen(Night);
    }
    EXPECT_EQ(Home().ResidenceVault().SpentOnUpgrades(), 6 * (5e9 + 1e9 + 20e9));
    EXPECT_FALSE(Of(Gold).ExpandVault(Small));

    const auto fillTo = [](int percent) {
        for (const ResourceType type : Resources) {
            PreciousResource& resource = Of(type);
            // The room up to the current mark. For gold with its 10 million that is 5 million at
            // 50 percent, then 8 - 5 = 3 and 10 - 8 = 2 million.
            const std::int64_t units = resource.Info.MaxCapacity * percent / 100 - resource.Amount();
            ASSERT_EQ(resource.AvailableToBuy(), units);
            EXPECT_FALSE(resource.Buy(units + 1));
            EXPECT_NEAR(PriceOf([&] { return resource.Buy(units); }),
                        static_cast<double>(units) * resource.CurrentPrice, 0.1);
            EXPECT_TRUE(resource.IsReachedLimit());
        }
    };
    // The costs are indexed by the enum value of the resource, not by the order of the loop.
    // Payment is taken once: while the wait runs, a second Execute has to be refused. Silver's
    // wait must outlast 8 hours, and after 24 hours all three are over, so that the next fillTo
    // finds a higher mark.
    const auto payAndWait = [this](std::array<double, 3> costs) {
        for (const ResourceType type : Resources) {
            EXPECT_EQ(PriceOf([&] { return Of(type).Execute(TaskOf(type)); }), costs[static_cast<std::size_t>(type)]);
            EXPECT_FALSE(Of(type).Execute(TaskOf(type)));
        }
        Reopen(TimeSpan::FromHours(8));
        EXPECT_TRUE(Of(Silver).TaskWait().IsRunning());
        Reopen(TimeSpan::FromHours(16));
    };
    fillTo(50);
    payAndWait({180e9, 18.5e9, 720.5e9});
    fillTo(80);
    payAndWait({50'000, 120'000, 3'500'000});

    // The third tasks ask for possessions instead of money, and the player has none of them yet.
    for (const ResourceType type : Resources)
        EXPECT_FALSE(Of(type).Execute(TaskOf(type)));
    BuyWantedCars();
    OpenClub(SportClubType::Football, {1, 0, 0});
    OpenOilCompany(LastContract);
    for (const ResourceType type : Resources) {
        // Keeps the task that is executed, because afterwards TaskOf returns the next one. Neither
        // the finished task nor its successor may then be accepted.
        const IResourceTask& shown = TaskOf(type);
        EXPECT_EQ(PriceOf([&] { return Of(type).Execute(shown); }), 0);
        EXPECT_FALSE(Of(type).Execute(shown));
        EXPECT_FALSE(Of(type).Execute(TaskOf(type))) << "the last one is never done";
    }
    Reopen();
    // Gold took the cars and diamonds the oil company, while the club that served silver stays in
    // the list.
    EXPECT_TRUE(Items::Instance().GetOwnedCars().empty());
    ASSERT_EQ(Economy().GetBusinessList().size(), 1u);
    EXPECT_EQ(Economy().GetBusinessList()[0]->GetBusinessType(), BusinessType::SportClub);
    EXPECT_FALSE(Reward(4).Activate());
    EXPECT_FALSE(ResidenceRewards::UseUniqueCard(true));
    fillTo(100);

    // Taken before the rewards, as the state to compare with and, for the card, to return to.
    const int slots = Economy().SlotsLimit();
    const int card = Economy().BankCardHandler().CurrentCardId();
    const double fortune = Economy().GetFortune();
    // Rewards 0 and 3 depend on improvements and are covered by the test above.
    for (const std::size_t reward : {1u, 2u, 4u, 5u, 6u})
        EXPECT_TRUE(Reward(reward).Activate()) << reward;
    const RealEstate::Building gift = Economy().GetRealEstate().OwnedBuildings().at(0);
    EXPECT_EQ(gift->ImageName, "re_157");
    // A reward costs nothing but adds to the fortune: the gifts of fixed worth, and the building
    // at its own price.
    EXPECT_NEAR(Economy().GetFortune() - fortune, 47.125e9 + 56e6 + gift->buildingPrice, 0.1);
    for (const char* event :
         {"ResidenceAllVaultsExpanded", "ResidenceAllGoldBought", "ResidenceAllDiamondBought", "ResidenceCompleted"})
        EXPECT_EQ(Events(event), 1) << event;
    // The gifts are checked after a reload, so they must have been saved and not just set in
    // memory.
    Reopen(Night);
    EXPECT_EQ(Economy().SlotsLimit(), slots + 1);
    EXPECT_EQ(Items::Instance().GetOwnedCars().at(0)->carName, "Roeve Vision R");
    EXPECT_EQ(Items::Instance().GetAllYachts().at(0)->decor, "armored");
    EXPECT_TRUE(ResidenceRewards::IsUniqueCardUsed());
    // Choosing the card that is already in use succeeds too and must not overwrite the remembered
    // one, to which the next call goes back.
    EXPECT_TRUE(ResidenceRewards::UseUniqueCard(true));
    EXPECT_TRUE(ResidenceRewards::UseUniqueCard(false));
    EXPECT_EQ(Economy().BankCardHandler().CurrentCardId(), card);

    ASSERT_TRUE(Home().Sell() && Residence::Buy(Mansion(0)));
    EXPECT_EQ(Of(Gold).CurrentStage().Percent, 100) << "finished tasks outlast the house";
    EXPECT_TRUE(ResidenceRewards::UseUniqueCard(true)) << "once received, it needs no conditions";

    // Unlike a sale, this also forgets the rewards and the task progress, so the next house starts
    // at task 0.
    ASSERT_TRUE(Economy().ClearAllData(true));
    EXPECT_EQ(Residence::Owned(), nullptr);
    EXPECT_EQ(ResidenceRewards::ActivatedCount(), 0);
    EXPECT_EQ(Economy().SlotsLimit(), slots);
    EXPECT_EQ(Preferences::GetInt("unique_card_activated") + Preferences::GetInt("last_card"), 0);
    Economy().SetBalance(Riches);
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    EXPECT_EQ(Of(Gold).CurrentTaskIndex(), 0);
}

TEST_F(ResidenceTest, NearTheLargestVaultNoSizeIsSoldThatAddsNoMoreThanACheaperOne) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    Edit("UPDATE RESIDENCE_RESOURCE_TABLE SET CAPACITY = 9000000");
    // A large and a medium expansion would both end at 10 million, so the dearer one is refused.
    EXPECT_FALSE(Of(Gold).ExpandVault(Large));
    EXPECT_TRUE(Of(Gold).ExpandVault(Medium));
    // Clears the expansion that the medium purchase left running. From 9.5 million, the 500,000 of
    // a small one already fill the vault.
    Edit("UPDATE RESIDENCE_RESOURCE_TABLE SET CAPACITY = 9500000, IS_UPGRADING = 0");
    EXPECT_FALSE(Of(Gold).ExpandVault(Large) || Of(Gold).ExpandVault(Medium));
    EXPECT_TRUE(Of(Gold).ExpandVault(Small));
}

TEST_F(ResidenceTest, PurchasesNeedTheirMoneyTheirTurnAndTheirStaff) {
    Economy().SetBalance(8e9 - 1);
    EXPECT_FALSE(Residence::Buy(Mansion(1)));
    Economy().SetBalance(8e9);
    ASSERT_TRUE(Residence::Buy(Mansion(1)));
    // One short of the third house: 65 billion plus a tenth of the present 8 billion. The first
    // house would be affordable, but it is cheaper, and the second is the one lived in.
    Economy().SetBalance(65e9 + 0.8e9 - 1);
    for (const std::size_t mansion : {0u, 1u, 2u})
        EXPECT_FALSE(Home().MoveToOtherResidence(Mansion(mansion))) << mansion;

    // Refers to the catalogue and not to the residence, so it stays usable after the Edit below.
    const auto& improvements = Values().ImprovementsInfo;
    EXPECT_TRUE(Home().Improvements().Buy(improvements[0]));
    EXPECT_FALSE(Home().Improvements().Buy(improvements[0]));
    EXPECT_FALSE(Home().Improvements().Buy(improvements[1])) << "the staff is one level short";
    Edit("UPDATE RESIDENCE_TABLE SET STAFF_LEVEL = 3");
    // Skips improvement 1, so it is refused for its turn.
    EXPECT_FALSE(Home().Improvements().Buy(improvements[2]));
    EXPECT_TRUE(Home().Improvements().Buy(improvements[1]));

    ASSERT_TRUE(Home().Sell() && Residence::Buy(Mansion(0)));
    // Two houses were bought, but the event is raised for the first alone.
    EXPECT_EQ(Events("ResidenceBuy"), 1);
}

// Completing one of them once saved the others as not running.
TEST_F(ResidenceTest, WhatEndsInTheNightLeavesTheOtherWaitsRunning) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    // These waits differ in length, so that after three hours some are over and others are not.
    // The move follows while they run, to show that it carries them along.
    ASSERT_TRUE(Home().ResidenceSecurity().Expand(Small) && Home().ResidenceStaff().Expand(Large));
    EXPECT_FALSE(Home().ResidenceStaff().Expand(Small));
    ASSERT_TRUE(Of(Gold).ExpandVault(Small) && Of(Gold).Execute(TaskOf(Gold)) && Of(Diamonds).ExpandVault(Large));
    ASSERT_TRUE(Home().MoveToOtherResidence(Mansion(1)));
    Subscriber listener;
    std::vector<PersonnelType> grown;
    // Subscribed before the reload, because an expansion that ended during the absence is reported
    // while the game loads.
    DailyEvents::OnResidencePersonnelExpanded.Subscribe(&listener, [&](PersonnelType type) { grown.push_back(type); });

    Reopen(TimeSpan::FromHours(3));
    // The second reload without an absence reads what the first one wrote after completing the
    // short waits.
    Reopen();
    EXPECT_EQ(grown, std::vector{PersonnelType::Security});
    EXPECT_EQ(Home().ResidenceSecurity().Limit(), 40e9);
    EXPECT_EQ(Of(Gold).Capacity(), 1'500'000);
    // The house and the two finished expansions. Those still running and the payment for the gold
    // task are not part of the cost.
    EXPECT_EQ(Home().Cost(), 8e9 + 1e9 + 2e9);
    EXPECT_NEAR(Home().ResidenceStaff().Expansion().TimeLeft().TotalHours(), 9, 0.01);
    EXPECT_NEAR(Of(Gold).TaskWait().TimeLeft().TotalHours(), 21, 0.01);

    // The rest passes with the game open, so the waits must end by its steps as well as by a
    // reload; the extra second goes past the exact end.
    Step(9 * 3600);
    Step(1);
    EXPECT_EQ(Home().ResidenceStaff().Level(), 51);
    EXPECT_EQ(Of(Diamonds).Capacity(), 10'000'000);
}

// Whoever had everything could still pay 2 trillion for a level that did nothing.
TEST_F(ResidenceTest, PersonnelGrowsAsFarAsItIsOfUse) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    const struct {
        PersonnelType type;
        int level;
        // How many of the three sizes are still worth buying: one that adds no more than a cheaper
        // one does not count. At staff level 119 a single level is missing to 120, so just the
        // small size is left.
        int sizes;
    } cases[] = {{PersonnelType::Staff, 1, 3},      {PersonnelType::Staff, 110, 2},   {PersonnelType::Staff, 119, 1},
                 {PersonnelType::Staff, 120, 0},    {PersonnelType::Staff, 400, 0},   {PersonnelType::Security, 1, 3},
                 {PersonnelType::Security, 102, 1}, {PersonnelType::Security, 103, 0}};
    for (const auto& [type, level, sizes] : cases) {
        SCOPED_TRACE(level);
        // Also clears the running flags, or the expansion started in the previous round would
        // block this one.
        Edit("UPDATE RESIDENCE_TABLE SET IS_STAFF_UPGRADING = 0, STAFF_LEVEL = " + std::to_string(level) +
             ", IS_SECURITY_UPGRADING = 0, SECURITY_LEVEL = " + std::to_string(level));
        // Fetched after the Edit, whose reload replaces the residence.
        Personnel& personnel = Home().GetPersonnel(type);
        EXPECT_EQ(std::ranges::count_if(personnel.ExpansionsInfo(),
                                        [&](const auto& size) { return personnel.IsWorthwhile(size); }),
                  sizes);
        EXPECT_EQ(personnel.IsComplete(), sizes == 0);
        // Large is the first size to lose its use, so it can be bought just where all three are
        // worthwhile.
        EXPECT_EQ(personnel.Expand(Large), sizes == 3);
    }
    // The loop ends with security at level 103, the first at which nothing more is on offer.
    EXPECT_GE(Home().ResidenceSecurity().Limit(), 2.02e12) << "three full vaults when prices are high";
}

TEST_F(ResidenceTest, ASkipIsForTheWaitThatRanAndAResidenceThatIsGoneDoesNothing) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    Economy().SetTicketBalance(2);
    Personnel& staff = Home().ResidenceStaff();
    EXPECT_FALSE(staff.Expansion().SkipForTickets());
    ASSERT_TRUE(staff.Expand(Small));
    // Stands for an advert that is still playing. Its callback belongs to the small expansion,
    // which a ticket ends first, so it must not cut short the large one begun afterwards.
    const auto lateAdvert = staff.Expansion().Skip();
    EXPECT_TRUE(staff.Expansion().SkipForTickets());
    ASSERT_TRUE(staff.Expand(Large));
    EXPECT_FALSE(lateAdvert());
    // One ticket of two is spent: the attempt without a running wait was free.
    EXPECT_EQ(Economy().TicketsBalance, 1);

    // Two ways in which a loaded residence is replaced: by a reload of the same save, and by a
    // sale followed by a new purchase.
    const std::array<std::function<void()>, 2> endings{[] { Economy().ReloadInfo(); },
                                                       [] { Home().Sell() && Residence::Buy(Mansion(0)); }};
    for (const auto& end : endings) {
        // Shares ownership, so the replaced residence outlives end() and can still be called
        // through the old references.
        const auto old = Residence::Owned();
        PreciousResource& gold = Of(Gold);
        const auto skip = old->ResidenceStaff().Expansion().Skip();
        // Leaves one ingot to sell, so that the refusal of Sell(1) below is not due to an empty
        // vault.
        ASSERT_TRUE(gold.Buy(1));
        end();
        const double balance = Economy().Balance;
        const double price = gold.CurrentPrice;
        EXPECT_FALSE(skip() || old->Sell() || old->MoveToOtherResidence(Mansion(1)) || gold.Buy(1) || gold.Sell(1) ||
                     gold.ExpandVault(Small) || gold.Execute(TaskOf(Gold)) || old->ResidenceSecurity().Expand(Small));
        // Two minutes are enough for prices to step; the old resource must no longer follow them.
        Step(120);
        EXPECT_EQ(Economy().Balance, balance);
        EXPECT_EQ(gold.CurrentPrice, price);
    }
    // Gives a wait left over from the sold house the time to end, which would show in the cost of
    // the new one.
    Step(24 * 3600);
    Reopen();
    EXPECT_EQ(Home().Cost(), 500e6);
}

TEST_F(ResidenceTest, TradeIsLimitedByRoomSecurityAndMoneyAndCountsItsProfit) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    PreciousResource& gold = Of(Gold);
    PreciousResource& silver = Of(Silver);
    // Prices are set by hand to make the sums below simple.
    gold.CurrentPrice = 100;
    EXPECT_EQ(gold.AvailableToBuy(), 1'000'000);
    for (const std::int64_t units : {0, -1, 1'000'001})
        EXPECT_FALSE(gold.Buy(units) || gold.Sell(units)) << units;
    ASSERT_TRUE(gold.Buy(10));
    gold.CurrentPrice = 150;
    EXPECT_EQ(PriceOf([&] { return gold.Sell(5); }), -750);
    // Five ingots bought at 100 and sold at 150 earn 5 * 50 = 250.
    EXPECT_EQ(Economy().TotalJewelryTradingIncome, 250);
    EXPECT_EQ(gold.MoneySpentOnIt(), 750);

    gold.CurrentPrice = 3e9;
    silver.CurrentPrice = 0.9e9;
    // Security covers the vault as a whole: five gold ingots at 3 billion take 15 of its 20
    // billion. The 5 billion left buy five units of silver at 0.9 billion, rounded down from 5.55.
    EXPECT_EQ(silver.SecurityLimit(), 5'000'000'000);
    EXPECT_EQ(silver.AvailableToBuy(), 5);
    EXPECT_TRUE(silver.IsHeldBackBySecurity());
    Economy().SetBalance(2e9);
    // Now money is the tighter limit, 2 / 0.9 rounded down to 2, so security is no longer what
    // holds the purchase back.
    EXPECT_EQ(silver.MostToBuy(), 2);
    EXPECT_FALSE(silver.IsHeldBackBySecurity());
    EXPECT_FALSE(silver.Buy(3));
    gold.CurrentPrice = 5e9;
    // Gold alone is now worth 25 billion. The negative rest has to count as no room.
    EXPECT_EQ(silver.AvailableToBuy(), 0) << "prices have risen beyond the limit";
    // A price of zero must not be divided by; it offers nothing to buy.
    gold.CurrentPrice = 0;
    EXPECT_EQ(gold.AvailableToBuy() + gold.MostToBuy(), 0);
}

TEST_F(ResidenceTest, PricesStepEachMinuteAndCatchUpOnAnAbsence) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    const std::vector<double> history = Of(Diamonds).LastPriceStack;
    ASSERT_EQ(history.size(), 130u);
    StepUntil([&] {
        Step(1);
        return Of(Diamonds).LastPriceStack != history;
    });
    // The list keeps its length: a step drops the oldest price and moves the others one place
    // forward, with the newest at the end.
    EXPECT_EQ(Of(Diamonds).LastPriceStack[128], history[129]);
    const double price = Of(Diamonds).CurrentPrice;
    Reopen(TimeSpan::FromMinutes(10));
    // Ten missed minutes add ten prices, so the one that was last at 129 is now at 119.
    EXPECT_NEAR(Of(Diamonds).LastPriceStack[119], price, 1e-4);
}

TEST_F(ResidenceTest, TheUniqueTasksTakeOnlyWhatFits) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    // Code 2 completes a pay task on loading, but the third task stays open with it and can still
    // be executed.
    Edit("UPDATE RESIDENCE_RESOURCE_TABLE SET CURRENT_TASK = 2, TASK_COMPLETION_STAGE = 2");
    // Each club meets half of the condition: the football club lacks the first trophy, and the
    // club that has it plays hockey.
    OpenClub(SportClubType::Football, {0, 1, 1});
    OpenClub(SportClubType::Hockey, {1, 0, 0});
    EXPECT_FALSE(Of(Silver).Execute(TaskOf(Silver)));

    // One contract short, so this company does not fit until its booster is counted.
    OpenOilCompany(LastContract - 1);
    OpenOilCompany(LastContract);
    const auto company = TaskOf(Diamonds).SuitableBusiness();
    ASSERT_NE(company, nullptr);
    // A stopped company is not accepted. It is resumed before it is closed, so that the two
    // refusals are tested apart.
    Economy().Owned().Stop(company);
    EXPECT_FALSE(Of(Diamonds).Execute(TaskOf(Diamonds)));
    Economy().Owned().Resume(*company);
    ASSERT_TRUE(Economy().CloseBusiness(company));
    EXPECT_FALSE(Of(Diamonds).Execute(TaskOf(Diamonds)));
    for (const auto& business : Economy().GetBusinessList())
        business->SetIsBoosterActive(true);
    EXPECT_TRUE(Of(Diamonds).Execute(TaskOf(Diamonds))) << "what its booster earns counts";

    BuyWantedCars();
    // Spoils one car of the nine. The task must then take none, instead of keeping the eight that
    // fit.
    Edit("UPDATE OWNED_CARS_TABLE SET MOTOR_TYPE = 'DF' WHERE rowid = (SELECT MAX(rowid) FROM OWNED_CARS_TABLE)");
    EXPECT_FALSE(Of(Gold).Execute(TaskOf(Gold)));
    EXPECT_EQ(Items::Instance().GetOwnedCars().size(), 9u) << "the eight that fit stay too";
    BuyWantedCars();
    EXPECT_TRUE(Of(Gold).Execute(TaskOf(Gold)));
    // Eighteen were bought and nine taken, so the spoilt one is among those left.
    EXPECT_EQ(Count("OWNED_CARS_TABLE"), 9);
    ASSERT_TRUE(Home().Sell() && Residence::Buy(Mansion(0)));
    EXPECT_EQ(Of(Gold).CurrentTaskIndex(), 3) << "the task is done for good";
}

TEST_F(ResidenceTest, TheBoosterIsFreeAgainWhenItsBusinessIsGone) {
    ASSERT_TRUE(Residence::Buy(Mansion(6)));
    Edit("UPDATE RESIDENCE_TABLE SET IMPROVEMENT_STAGE = 14");
    for (int count = 0; count < 3; ++count)
        OpenOilCompany(0);
    // A copy of the list, so the closed companies can still be passed to the booster below.
    const auto companies = Economy().GetBusinessList();
    EXPECT_FALSE(Residence14UpgradesReward::ActivateBooster(*companies[0]));
    ASSERT_TRUE(Reward(3).Activate() && Residence14UpgradesReward::ActivateBooster(*companies[0]));
    // Closing a company without the booster must not free it.
    ASSERT_TRUE(Economy().CloseBusiness(companies[1]));
    EXPECT_FALSE(Residence14UpgradesReward::BoosterCanBeActivated());
    ASSERT_TRUE(Economy().CloseBusiness(companies[0]));
    EXPECT_FALSE(Residence14UpgradesReward::ActivateBooster(*companies[0]));
    EXPECT_TRUE(Residence14UpgradesReward::ActivateBooster(*companies[2]));

    // Removes the holder without CloseBusiness, so the booster has to be found free on loading.
    Edit("DELETE FROM " + Korvane::Tessivar::DataBase::Columns<OilGasBusiness::DataTable>::Get().Table());
    EXPECT_TRUE(Residence14UpgradesReward::BoosterCanBeActivated());
}

TEST_F(ResidenceTest, ARowThatIsRefusedTakesItsWholeDealBack) {
    AllowLog("refused");
    // Makes the database refuse one kind of write. The old trigger is dropped first, so one
    // refusal applies at a time, and as a TEMP trigger it never becomes part of the save.
    const auto refuse = [](const std::string& what) {
        Database().ExecuteCommand("DROP TRIGGER IF EXISTS REFUSAL");
        Database().ExecuteCommand("CREATE TEMP TRIGGER REFUSAL BEFORE " + what +
                                  " BEGIN SELECT RAISE(ABORT, 'refused'); END");
    };
    // Diamonds start with this capacity, so the purchase fails at their row, and whatever it wrote
    // before must be undone with the money.
    refuse("INSERT ON RESIDENCE_RESOURCE_TABLE WHEN NEW.CAPACITY = 4000000");
    EXPECT_FALSE(Residence::Buy(Mansion(2)));
    EXPECT_EQ(Economy().GetFortune(), Riches);
    EXPECT_EQ(Count("RESIDENCE_TABLE") + Count("RESIDENCE_RESOURCE_TABLE"), 0);

    refuse("INSERT ON OWNED_CARS_TABLE");
    ASSERT_TRUE(Residence::Buy(Mansion(2)));
    Edit("UPDATE RESIDENCE_TABLE SET IMPROVEMENT_STAGE = 5");
    EXPECT_FALSE(Reward(0).Activate());
    EXPECT_FALSE(Reward(0).IsActivated());

    // Set before the trigger, which would refuse this update as well.
    Edit("UPDATE RESIDENCE_RESOURCE_TABLE SET CURRENT_TASK = 2");
    refuse("UPDATE ON RESIDENCE_RESOURCE_TABLE");
    BuyWantedCars();
    EXPECT_FALSE(Of(Gold).Execute(TaskOf(Gold)));
    EXPECT_EQ(Count("OWNED_CARS_TABLE"), 9);
    // A new row takes over the saved progress of its resource, so the refused task must still be
    // the current one there.
    EXPECT_EQ(PreciousResource::NewRow(Of(Gold).Info).CurrentTask, 2);
}

TEST_F(ResidenceTest, NumbersOfTheSaveAreHeldInsideTheCatalogue) {
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    // Numbers beyond the catalogue are held at its nearest end, and an upgrade type that does not
    // exist counts as no expansion, so a new one can start. The highest security level must not
    // wrap round when its expansion ends.
    Edit(
        "UPDATE RESIDENCE_TABLE SET RESIDENCE_DATA_ID = 99, IMPROVEMENT_STAGE = 99, STAFF_LEVEL = -4, "
        "SECURITY_LEVEL = 2147483647, IS_SECURITY_UPGRADING = 1, SECURITY_UPGRADE_TYPE = 1, IS_STAFF_UPGRADING = 1, "
        "STAFF_UPGRADE_TYPE = 9");
    Edit("UPDATE RESIDENCE_RESOURCE_TABLE SET CURRENT_TASK = 7, CAPACITY = 1e12, AMOUNT = -5");
    EXPECT_EQ(&Home().Mansion(), &Mansion(6));
    EXPECT_EQ(Home().Improvements().PurchasedCount(), 14);
    EXPECT_EQ(Home().ResidenceStaff().Level(), 1);
    EXPECT_TRUE(Home().ResidenceStaff().Expand(Small));
    // The amount of -5 counts as 0 and the capacity as the largest vault, otherwise the room would
    // not be exactly 10 million.
    EXPECT_EQ(Of(Gold).AvailableToBuy(), 10'000'000);
    EXPECT_EQ(Home().ResidenceSecurity().Level(), std::numeric_limits<int>::max());

    // Gives the rows the amounts 1, 2 and 3, so that the checks below can tell which of them was
    // kept.
    Edit("UPDATE RESIDENCE_RESOURCE_TABLE SET CURRENT_TASK = 0, TASK_COMPLETION_STAGE = 2, AMOUNT = ID");
    EXPECT_EQ(Of(Gold).CurrentTaskIndex(), 1) << "a pay task is done at this code";
    Edit("DELETE FROM RESIDENCE_RESOURCE_TABLE WHERE ID = 3");
    // Loading puts the missing row back with its starting values.
    EXPECT_EQ(Count("RESIDENCE_RESOURCE_TABLE"), 3);
    EXPECT_EQ(Of(Diamonds).Capacity(), 4'000'000);
    EXPECT_TRUE(Of(Diamonds).Buy(1));

    AllowLog("RESIDENCE_RESOURCE_TABLE");
    Edit("UPDATE RESIDENCE_RESOURCE_TABLE SET AMOUNT = 'much' WHERE ID = 1");
    // The unreadable gold amount falls back to 0 without harm to the others: silver keeps its 2,
    // diamonds have the one just bought.
    EXPECT_EQ(std::tuple(Of(Gold).Amount(), Of(Silver).Amount(), Of(Diamonds).Amount()), std::tuple(0, 2, 1));
    // Leaves the resource rows without a residence; the next purchase has to cope with them and
    // cost no more than usual.
    Edit("DELETE FROM RESIDENCE_TABLE");
    EXPECT_EQ(Residence::Owned(), nullptr);
    ASSERT_TRUE(Residence::Buy(Mansion(0)));
    Reopen();
    EXPECT_EQ(Home().Cost(), 500e6);
}

}  // namespace
