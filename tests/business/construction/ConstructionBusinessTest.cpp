/*
 * Checks the construction business on a whole test economy: the prices of its catalogue, its
 * stock, ordinary projects from start to sale, and unique projects with stages and a deadline. A
 * test buys what the stock lacks and starts the work in one call, lets time pass while the game is
 * closed, and sells. Expected amounts are worked out from the catalogue, with the fee on purchases
 * and the tax on sales as factors. Other states are reached by writing columns of the company's
 * row and loading again.
 */
#include <limits>

#include "business/construction/ConstructionBusiness.h"
#include "core/settings/SettingsContainer.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "residence/Residence14UpgradesReward.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using enum UniqueProjectStatus;

namespace {

constexpr double AfterTax = 0.95;
constexpr double WithFee = 1.07000000029802322;

class ConstructionBusinessTest : public EconomyTest {
public:
    ConstructionBusinessTest() {
        Start();
        Economy().SetBalance(1e10);
        BusinessKind::Open(BusinessType::Construction, 0, "Granite Works");
    }

    static ConstructionBusiness& Company() {
        // Fetched anew on each call, because Pass() and Save() load the businesses again, and a
        // reference kept across them may no longer be valid. Another kind of business at index 0
        // would throw.
        return dynamic_cast<ConstructionBusiness&>(*Economy().GetBusinessList().at(0));
    }
    static const ConstructionUniqueProject& Unique() { return Company().UniqueProject(); }
    static const std::vector<ConstructionProjectValues>& Kinds() { return Settings::ConstructionBuildings->projects; }

    /// The game is closed for that long.
    void Pass(TimeSpan time) {
        // The clock goes first, so that loading finds the time already gone by.
        Clock::Advance(time);
        Economy().ReloadInfo();
        Step(2);
    }
    void Save(const std::string& columns) {
        Database().ExecuteCommand("UPDATE BUILDING_COMPANIES_TABLE SET " + columns);
        Economy().ReloadInfo();
    }
    static bool Build(const ConstructionProjectValues& kind) {
        // Buys what the stock lacks and then calls the start. When the start fails, the purchase
        // is undone with it.
        return Company().RefillAndBuild(kind, [&] { return Company().StartProject(kind); });
    }
    static bool BuildStage() {
        return Company().RefillAndBuild(Unique().Stage(Unique().CurrentStage),
                                        [] { return Company().StartUniqueProjectStage(); });
    }
    void TakeFirstOffer() {
        // With type 5 open, unique projects are offered, and loading the row brings the first
        // offer.
        Save("MAX_OPENED_BUILDING_ID = 5");
        ASSERT_TRUE(Company().StartUniqueProject());
    }
};

TEST_F(ConstructionBusinessTest, CatalogueAlwaysPays) {
    double lastPerHour = 0;
    for (const auto& kind : Kinds()) {
        const double perHour = (kind.SellPrice * AfterTax - kind.Cost().Value() * WithFee) / kind.ConstructionTime;
        // exchange() hands back the hourly profit of the kind before and stores this one, so each
        // kind must earn more than the last, and the first more than nothing.
        EXPECT_GT(perHour, std::exchange(lastPerHour, perHour)) << kind.Name;
    }
    for (const auto& project : Settings::ConstructionBuildings->uniqueProjects) {
        int spare = project.DeadlineTime;
        for (const auto& stage : project.Stages)
            spare -= stage.ConstructionTime;
        EXPECT_GT(spare, 0) << project.Name;
        // With a deadline of 100 the stages must take at least 75 and less than 100: tight enough
        // to matter, but possible without a boost.
        EXPECT_LE(spare, project.DeadlineTime / 4) << project.Name;
        EXPECT_GT(project.SellPrice * AfterTax, project.Cost().Value() * WithFee) << project.Name;
    }
}

TEST_F(ConstructionBusinessTest, PaysOnlyForWhatTheStockTakes) {
    const double before = Economy().Balance;
    ASSERT_TRUE(Company().AddResources({.Builders = 1, .Wood = 2, .Metal = 3, .Concrete = 4}));
    EXPECT_EQ(before - Economy().Balance, 6999);
    // 35,400 for the company with an empty stock, and 6,999 for the resources at the price paid.
    EXPECT_EQ(Company().GetCapitalization(), 42'399);

    constexpr int Most = std::numeric_limits<int>::max();
    Save("CONCRETE = " + std::to_string(Most - 10));
    // Ten more fit into the int, so 10 are paid for, at 47 each with the fee. The negative wood is
    // ignored: it neither takes from the stock nor lowers the price.
    ASSERT_TRUE(Company().AddResources({.Wood = -2, .Concrete = Most}));
    EXPECT_EQ(before - Economy().Balance, 6999 + 470);
    EXPECT_EQ(Company().Stock(), (ConstructionResources{1, 2, 3, Most}));
    EXPECT_FALSE(Company().AddResources({.Builders = Most})) << "5.7 trillion are not a negative price";

    Economy().SetBalance(-5);
    EXPECT_TRUE(Company().AddResources({}));
}

TEST_F(ConstructionBusinessTest, EveryKindIsBuiltAndSoldInItsTurn) {
    ASSERT_TRUE(SettingsContainer::IncludingTaxSystem());
    double balance = Economy().Balance;
    double profit = 0;
    for (const auto& kind : Kinds()) {
        SCOPED_TRACE(kind.Name);
        const bool isLast = &kind == &Kinds().back();
        // The next kind is read through the address of this one, which works because a vector
        // keeps them side by side; isLast prevents a read past the end.
        const int count = isLast ? 1 : (&kind + 1)->CompletedPreviousToUnlock;
        if (!isLast) {
            EXPECT_FALSE(Build(*(&kind + 1))) << "not open yet";
        }
        EXPECT_FALSE(Company().StartProject(kind)) << "nothing in stock";
        for (int i = 0; i < count; ++i)
            ASSERT_TRUE(Build(kind));
        Pass(kind.Duration() - TimeSpan::FromMinutes(1));
        EXPECT_FALSE(Company().SellProject(Company().GetProjects().at(0)));
        EXPECT_NEAR(Company().GetPending(), count * kind.SellPrice * AfterTax, 0.1);
        Pass(TimeSpan::FromMinutes(1));
        EXPECT_EQ(Company().GetReadyForSale().count, count);
        // Loops over a copy, since a sale takes the project out of the company's own list. The
        // copied pointers also keep a sold project alive for the second try.
        for (const auto& project : ConstructionBusiness::Projects(Company().GetProjects())) {
            // The next kind opens with the last of these sales, so before each of them the row
            // still holds this type.
            EXPECT_EQ(Company().Row().MaxOpenedBuildingId, kind.Type);
            EXPECT_TRUE(Company().SellProject(project));
            EXPECT_FALSE(Company().SellProject(project));
        }
        EXPECT_EQ(Unique().Status != Inactive, kind.Type >= 4);
        // The fee lowers the balance but is left out of the reported income, so the two sums
        // differ by 0.07 of the cost.
        balance += count * (kind.SellPrice * AfterTax - kind.Cost().Value() * WithFee);
        profit += count * (kind.SellPrice * AfterTax - kind.Cost().Value());
        EXPECT_NEAR(Economy().Balance, balance, 0.1);
    }
    EXPECT_NEAR(Company().GetAllTimeIncome(), profit, 0.1);
    EXPECT_NEAR(Economy().TotalBusinessIncome, profit, 0.1);
    EXPECT_EQ(Company().GetCapitalization(), 35'400);
    EXPECT_EQ(Company().Stock(), ConstructionResources());
    EXPECT_EQ(Company().GetPending(), 0);
    EXPECT_EQ(Events("building_level_7_reached"), 1);
    EXPECT_EQ(Preferences::GetInt("max_construction_level"), 7);
}

TEST_F(ConstructionBusinessTest, TheBusinessChosenForTheResidencesRewardSellsForATenthMore) {
    Prefs().SetBoolValue(Residence14UpgradesReward::RewardKey, true);
    ASSERT_TRUE(Residence14UpgradesReward::ActivateBooster(Company()));
    ASSERT_TRUE(Build(Kinds()[0]));
    Pass(Kinds()[0].Duration());
    const double before = Economy().Balance;
    ASSERT_TRUE(Company().SellProject(Company().GetProjects().at(0)));
    // The tenth is added before the tax: a price of 100 becomes 110, of which 104.5 are paid out.
    EXPECT_NEAR(Economy().Balance - before, Kinds()[0].SellPrice * 1.1 * AfterTax, 0.1);
}

TEST_F(ConstructionBusinessTest, OnlySalesOfTheLastKindOpenTheNext) {
    // 99 sales are already counted, yet a sale of type 0 leaves type 1 as the highest open kind.
    // Only the sale of type 1 raises it to 2.
    Save("MAX_OPENED_BUILDING_ID = 1, CONDITION_COMPLETED_PROJECTS = 99");
    for (const int type : {0, 1}) {
        ASSERT_TRUE(Build(Kinds().at(static_cast<std::size_t>(type))));
        Pass(TimeSpan::FromDays(1));
        ASSERT_TRUE(Company().SellProject(Company().GetProjects().at(0)));
        EXPECT_EQ(Company().Row().MaxOpenedBuildingId, 1 + type);
    }
}

TEST_F(ConstructionBusinessTest, BuildingIsSpedUpOnce) {
    ASSERT_TRUE(Build(Kinds().front()));
    ASSERT_TRUE(Company().SpeedUpProject(Company().GetProjects().at(0)));
    Economy().ReloadInfo();
    // A speed-up leaves a third of the full time. It is checked after loading, so the refusal
    // below rests on what was saved.
    EXPECT_NEAR(Company().GetProjects().at(0)->TimeLeft() / Kinds().front().Duration(), 1.0 / 3, 1e-6);
    EXPECT_FALSE(Company().SpeedUpProject(Company().GetProjects().at(0)));

    ASSERT_TRUE(Economy().CloseBusiness(Economy().GetBusinessList().at(0)));
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT COUNT(*) FROM BUILDINGS_TABLE"), 0);
}

TEST_F(ConstructionBusinessTest, StartThatIsNotSavedCostsNothing) {
    const double before = Economy().Balance;
    Database().ExecuteCommand(
        "CREATE TRIGGER refuse BEFORE INSERT ON BUILDINGS_TABLE BEGIN SELECT RAISE(ABORT, 'refused'); END");
    ExpectLog("refused");
    EXPECT_FALSE(Build(Kinds().front()));
    EXPECT_EQ(Economy().Balance, before);
    EXPECT_EQ(Company().Stock(), ConstructionResources());
    EXPECT_TRUE(Company().GetProjects().empty());
    EXPECT_EQ(Events("building_resource_bought"), 0);
}

TEST_F(ConstructionBusinessTest, UniqueProjectInTimeIsSoldOnce) {
    TakeFirstOffer();
    const UniqueProjectValues& values = Unique().Values();
    const double before = Economy().Balance;
    for (const auto& stage : values.Stages) {
        SCOPED_TRACE(stage.Name);
        EXPECT_EQ(Company().GetNotifyInfo().NotifyCount, 1);
        EXPECT_FALSE(Company().BoostUniqueProjectStage());
        EXPECT_FALSE(Company().SellUniqueProject());
        EXPECT_FALSE(Company().RerollUniqueProject());
        ASSERT_TRUE(BuildStage());
        EXPECT_FALSE(BuildStage());
        // A boosted stage needs a quarter of its duration, which is the time that passes below.
        EXPECT_TRUE(Company().BoostUniqueProjectStage());
        EXPECT_FALSE(Company().BoostUniqueProjectStage());
        // The last one is found only long after the deadline.
        Pass(&stage == &values.Stages.back() ? TimeSpan::FromDays(9) : stage.Duration() * 0.25);
    }
    Economy().ReloadInfo();
    ASSERT_EQ(Unique().Status, Completed);
    EXPECT_TRUE(Unique().IsStageComplete(Unique().StageCount() - 1));
    EXPECT_NEAR(Company().GetPending(), values.SellPrice * AfterTax, 0.1);
    EXPECT_FALSE(Company().CloseUniqueProject());
    EXPECT_TRUE(Company().SellUniqueProject());
    EXPECT_FALSE(Company().SellUniqueProject());
    Economy().ReloadInfo();
    EXPECT_NEAR(Economy().Balance - before, values.SellPrice * AfterTax - values.Cost().Value() * WithFee, 0.1);
    EXPECT_NEAR(Company().GetAllTimeIncome(), values.SellPrice * AfterTax - values.Cost().Value(), 0.1);
    // Sales are counted by project id, and the first offer has id 0.
    EXPECT_EQ(Unique().BuildCount, (std::vector{1, 0, 0, 0}));
    EXPECT_EQ(Unique().Status, WaitForOffer);
}

TEST_F(ConstructionBusinessTest, LastStageMustEndBeforeTheDeadline) {
    const struct {
        // How long after the deadline the stage would end without a boost. An end exactly on the
        // deadline, 0, already fails.
        int minutesLate;
        bool isBoosted;
        UniqueProjectStatus end;
    } cases[] = {{-1, false, Completed}, {0, false, Failed}, {60, true, Completed}, {60, false, Failed}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.minutesLate);
        Save("UNIQUE_PROJECT_STATUS = 0");
        TakeFirstOffer();
        const int last = Unique().StageCount() - 1;
        Save("UNIQUE_PROJECT_STAGE = " + std::to_string(last));
        // Counts back from the deadline. A last stage of 4 hours that is 60 minutes late starts 3
        // hours before it; boosted, it needs 1 hour and ends in time.
        Clock::Set(Unique().StatusEndTime - Unique().Stage(last).Duration() + TimeSpan::FromMinutes(each.minutesLate));
        ASSERT_TRUE(BuildStage());
        if (each.isBoosted) Company().BoostUniqueProjectStage();
        Pass(TimeSpan::FromDays(1));
        EXPECT_EQ(Unique().Status, each.end);
    }
    EXPECT_EQ(Events("building_unique_project_failed"), 2);
    EXPECT_EQ(Company().GetPending(), 0);
    const double before = Economy().Balance;
    // The last case has left the project failed: it can be closed for free, but neither built on
    // nor sold.
    EXPECT_FALSE(BuildStage());
    EXPECT_FALSE(Company().SellUniqueProject());
    EXPECT_TRUE(Company().CloseUniqueProject());
    EXPECT_EQ(Economy().Balance, before);
}

// Stages were sold without a word, and tickets taken, for projects that could not be finished any more.
TEST_F(ConstructionBusinessTest, WarningAndSpeedUpCountTheLaterStagesToo) {
    // If the stages take 100 hours together, boosts bring that down to 25. So 24 hours left are
    // too few even then, 26 suffice with each stage boosted, and 101 suffice without.
    for (const double share : {0.24, 0.26, 1.01}) {
        SCOPED_TRACE(share);
        Save("UNIQUE_PROJECT_STATUS = 0");
        TakeFirstOffer();
        TimeSpan needed;
        for (const ConstructionWork& stage : Unique().Values().Stages)
            needed += stage.Duration();
        Clock::Set(Unique().StatusEndTime - needed * share);
        EXPECT_EQ(Unique().IsInTime(), share > 1);
        EXPECT_EQ(Company().GetNotifyInfo().ShouldNotify, share > 0.25);
        // A stage can be started even when the project is hopeless; it is the boost that is
        // refused then.
        ASSERT_TRUE(BuildStage());
        // Starting a stage must not change the answer, since what is left of it counts together
        // with the stages after it.
        EXPECT_EQ(Unique().IsInTime(), share > 1);
        EXPECT_EQ(Company().BoostUniqueProjectStage(), share > 0.25);
    }
}

TEST_F(ConstructionBusinessTest, OffersComeAndGo) {
    Save("MAX_OPENED_BUILDING_ID = 5");
    const UtcTime end = Unique().StatusEndTime;
    EXPECT_EQ(end, Clock::UtcNow().AddHours(12));
    EXPECT_TRUE(Company().GetNotifyInfo().ShouldNotify);
    ASSERT_TRUE(Company().MarkUniqueOfferShown());
    EXPECT_FALSE(Company().GetNotifyInfo().ShouldNotify);
    // Two rerolls, each followed by four hours, fit into the 12 hours of the offer. The new
    // project takes over the old end, so a reroll does not prolong the time.
    for (int reroll = 0; reroll < 2; ++reroll) {
        const int id = Unique().Id;
        EXPECT_TRUE(Company().RerollUniqueProject());
        EXPECT_FALSE(Company().RerollUniqueProject());
        EXPECT_NE(Unique().Id, id);
        Pass(TimeSpan::FromHours(4));
        EXPECT_EQ(Unique().StatusEndTime, end);
    }

    // The wait for the next offer starts when the game is opened and finds the old one expired,
    // not weeks earlier when it ran out. That is why 23 more hours are not enough.
    Pass(TimeSpan::FromDays(30));
    EXPECT_EQ(Unique().Status, WaitForOffer);
    EXPECT_FALSE(Company().StartUniqueProject());
    Pass(TimeSpan::FromHours(23));
    EXPECT_EQ(Unique().Status, WaitForOffer);
    // The new offer likewise gets its time from this load on, or its 12 hours would be long over.
    Pass(TimeSpan::FromDays(30));
    EXPECT_EQ(Unique().Status, Offer);
    EXPECT_TRUE(Company().GetNotifyInfo().ShouldNotify);
}

TEST_F(ConstructionBusinessTest, DamagedRowsCostOnlyThemselves) {
    ExpectLog("of unknown kind");
    // 3,600,000 milliseconds make the one hour expected below. The row of type 8 is skipped in
    // loading but stays in the table, which is why two rows are deleted later.
    Database().ExecuteCommand(
        "INSERT INTO BUILDINGS_TABLE (TYPE, TIME_LEFT, OWNER_ID) VALUES (8, 0, 1), (0, 3600000, 1)");
    Save(
        "MAX_OPENED_BUILDING_ID = 99, WOOD = -4, UNIQUE_PROJECT_STATUS = 5, UNIQUE_PROJECT_ID = 3, "
        "UNIQUE_PROJECT_STAGE = 77, UNIQUE_PROJECT_SELL_STATISTIC = '2,1'");
    ASSERT_EQ(Company().GetProjects().size(), 1u);
    EXPECT_NEAR(Company().GetProjects()[0]->TimeLeft().TotalHours(), 1, 0.01) << "old saves hold milliseconds";
    EXPECT_EQ(Company().Stock().Wood, 0);
    ASSERT_TRUE(Company().SellUniqueProject());
    // The short statistic is filled up with zeros to four numbers, and the sale of project 3 adds
    // one at index 3.
    EXPECT_EQ(Unique().BuildCount, (std::vector{2, 1, 0, 1}));
    EXPECT_EQ(Database().ExecuteCommand("DELETE FROM BUILDINGS_TABLE"), 2);

    ExpectLog("that the catalogue does not have");
    Save("UNIQUE_PROJECT_STATUS = 5, UNIQUE_PROJECT_ID = 40");
    // A finished project that the catalogue lacks cannot be sold, so the company falls back to an
    // offer.
    EXPECT_EQ(Unique().Status, Offer);
}

}  // namespace
