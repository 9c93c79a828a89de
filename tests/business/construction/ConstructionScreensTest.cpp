/*
 * Drives the construction company's screens by pressing named elements, typing into inputs and
 * reading the texts shown, then compares these with the balance, stock and projects behind them.
 * The fixture opens one company with a large balance, and ShowCompany brings it to the screen,
 * which has to happen before the first press. Pass moves the clock and then lets the screens catch
 * up, so building times and deadlines run out without real waiting.
 */
#include "business/construction/screens/ConstructionBusinessView.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class ConstructionScreensTest : public BusinessScreenTest {
public:
    ConstructionScreensTest() {
        Economy().SetBalance(1e9);
        BusinessKind::Open(BusinessType::Construction, 0, "Granite Works");
    }

    static std::shared_ptr<ConstructionBusiness> Company() {
        return std::dynamic_pointer_cast<ConstructionBusiness>(Economy().GetBusinessList().at(0));
    }
    // The highest opened kind goes straight into the table, for every row since there is no WHERE,
    // and reaches the running economy through ReloadInfo. Company() is called after that, so the
    // view opens on what was just loaded.
    void ShowCompany(int lastKind = 0) {
        Database().ExecuteCommand("UPDATE BUILDING_COMPANIES_TABLE SET MAX_OPENED_BUILDING_ID = ?", lastKind);
        Economy().ReloadInfo();
        ScreenManager::Instance->GetScreen<ConstructionBusinessView>().Open(Company());
        Wait(1);
    }
    void Pass(double hours) {
        Clock::Advance(TimeSpan::FromHours(hours));
        Wait(2);
    }
};

TEST_F(ConstructionScreensTest, TotalFollowsTheTyping) {
    Economy().SetBalance(10'000);
    ShowCompany();
    Press("openRefillScreen");
    EXPECT_EQ(Text("builders/most"), "Up to 3 people");
    EXPECT_EQ(Text("concrete/most"), "Up to 212 m³");
    Type("builders/input", "1000000");
    // The count is cut to the largest whose total fits a signed 32-bit integer: 810,371 * 2,650 =
    // 2,147,483,150, and one builder more would pass 2,147,483,647. The balance of 10,000 does not
    // limit the typing.
    EXPECT_EQ(Text("builders/input"), "810371");
    EXPECT_EQ(Text("total/amount"), "$ 2,147,483,150.00");
    Back();
    Press("openRefillScreen");
    Type("builders/input", "2");
    Type("metal/input", "3");
    Press("total/buy");
    EXPECT_EQ(Company()->Stock(), (ConstructionResources{.Builders = 2, .Metal = 3}));
    EXPECT_EQ(Economy().Balance, 10'000 - 2 * 2650 - 3 * 1171);
    EXPECT_TRUE(IsShown("startNewConstruction"));
    EXPECT_EQ(Interstitials("InterstitialBusBuildBuyRes"), 1);
}

TEST_F(ConstructionScreensTest, RefillBuysWhatIsMissingAtTheTap) {
    const ConstructionResources cost = Settings::ConstructionBuildings->projects.front().Cost();
    ShowCompany();
    Press("startNewConstruction");
    EXPECT_EQ(Text("constructionsList[1]/parts"), "0/4");
    EXPECT_EQ(Text("constructionsList[0]/projectIncome"), "$ 23,180");
    Press("constructionsList[0]");
    Press("refillResources");
    // The refill summary is already open when this stock arrives, with one builder still missing.
    // The price must be worked out at the tap: 2,650 * 1.07 = 2,835.50, not the refill of the
    // whole project.
    Company()->AddResources(cost.Without({.Builders = 1}));
    const double before = Economy().Balance;
    Press("summary/buy");
    EXPECT_NEAR(before - Economy().Balance, 2650 * 1.07, 0.01);
    EXPECT_EQ(Company()->GetProjects().size(), 1u);
    EXPECT_EQ(Text("projectsList[0]/projectName"), "Family house");
    EXPECT_EQ(Text("projectsList[0]/projectIncome"), "$ 23,180");
    EXPECT_EQ(Calls("firebase", "started_with_refill_option").size(), 1u);

    Pass(2);
    Press("projectsList[0]/sellProjectButton");
    EXPECT_TRUE(Company()->GetProjects().empty());
}

TEST_F(ConstructionScreensTest, SpeedUpStaysWithItsBuildingWhenTheListMoves) {
    Economy().SetTicketBalance(1);
    ShowCompany(3);
    for (const std::size_t type : {0u, 2u, 3u}) {
        const ConstructionProjectValues& kind = Settings::ConstructionBuildings->projects.at(type);
        Company()->AddResources(kind.Cost());
        ASSERT_TRUE(Company()->StartProject(kind));
    }
    Pass(3);
    // Selling the first building moves the second up to row 0. The single ticket must go to the
    // building now in that row, while the third keeps its own time.
    Press("projectsList[0]/sellProjectButton");
    Press("projectsList[0]/speedUpProjectButton");
    EXPECT_EQ(Economy().TicketsBalance, 0);
    EXPECT_EQ(Text("projectsList[0]/projectTime"), "59 min");
    EXPECT_EQ(Text("projectsList[1]/projectTime"), "4 h 59 min");
}

TEST_F(ConstructionScreensTest, UniqueProjectFromTheOfferToItsSale) {
    Economy().SetTicketBalance(9);
    ShowCompany(5);
    EXPECT_FALSE(Company()->GetNotifyInfo().ShouldNotify) << "the offer was seen";
    Press("uniqueProject/openInfo");
    const std::string first = Text("projectName");
    Press("reroll");
    EXPECT_NE(Text("projectName"), first);
    Press("takeOffer");
    Press("uniqueProject/openInfo");
    for (int stage = 0; stage < Company()->UniqueProject().StageCount(); ++stage) {
        Press("refillButton");
        Press("summary/buy");
        Press("boost");
        Pass(3);
    }
    Press("sellButton");
    EXPECT_EQ(Text("openedProjectCount"), "1 of 4");
    EXPECT_FALSE(IsShown("uniqueProject"));
}

TEST_F(ConstructionScreensTest, RefillAfterTheDeadlineBuysNothing) {
    ShowCompany(5);
    Press("uniqueProject/openInfo");
    Press("takeOffer");
    Press("uniqueProject/openInfo");
    EXPECT_FALSE(IsShown("tooLate"));
    // One hour before the end the warning appears, yet refilling is still possible. The summary
    // then stays open for 100 hours, so the tap comes 99 hours too late and must not take money.
    Clock::Set(Company()->UniqueProject().StatusEndTime - TimeSpan::FromHours(1));
    Wait(1);
    EXPECT_EQ(Text("tooLate"), "Even sped up, it won’t be ready in time.");
    Press("refillButton");
    Pass(100);
    const double before = Economy().Balance;
    Press("summary/buy");
    EXPECT_EQ(Economy().Balance, before);
    Press("closeButton");
    EXPECT_EQ(Company()->UniqueProject().Status, UniqueProjectStatus::WaitForOffer);
}

}  // namespace
