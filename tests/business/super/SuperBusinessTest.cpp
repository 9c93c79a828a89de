#include "business/super/SuperBusiness.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class SuperBusinessTest : public EconomyTest {
public:
    SuperBusinessTest() {
        Start();
        Economy().SetBalance(2e11);
    }

    static std::shared_ptr<SuperBusiness> Own(BusinessType type) {
        const std::shared_ptr<IBusiness> business = BusinessKind::Get(type).create(0, "Zenith");
        Economy().AddBusiness(business, business->Info());
        return std::dynamic_pointer_cast<SuperBusiness>(business);
    }
    std::shared_ptr<SuperBusiness> Restarted() {
        Kill();
        Start();
        return std::dynamic_pointer_cast<SuperBusiness>(Economy().GetBusinessList().at(0));
    }
};

TEST_F(SuperBusinessTest, EachKindIsBuiltUpToItsLastStage) {
    struct Stage {
        double profit;
        double price;
        double minutes;
    };
    const struct {
        BusinessType type;
        std::vector<Stage> stages;
        double lastProfit;
    } kinds[] = {
        {BusinessType::SpaceAgency,
         {{40'347'022, 450e6, 1200},
          {63'297'022, 70e6, 720},
          {66'867'022, 500e6, 600},
          {92'367'022, 830e6, 2100},
          {134'697'022, 80e6, 360},
          {138'777'022, 30e6, 1}},
         168e6},
        {BusinessType::HoldingCompany,
         {{2236e6, 1.5e6, 600}, {2'236'064'500, 2e6, 120}, {2'236'150'500, 120e9, 240}, {7'396'150'500, 4e9, 20}},
         8.7e9},
        {BusinessType::HotelIndustry,
         {{656'073.62, 3e6, 1080}, {704'073.62, 10e6, 1440}, {864'073.62, 1e6, 720}, {880'073.62, 7e6, 60}},
         992'073.62},
        {BusinessType::BlockchainPlatform,
         {{24e6, 275e6, 240}, {28'125'000, 380e6, 960}, {33'825'000, 135e6, 720}, {35'850'000, 1.4e9, 60}},
         56'850'000}};
    for (const auto& kind : kinds) {
        const auto business = Own(kind.type);
        for (const Stage& stage : kind.stages) {
            SCOPED_TRACE(stage.profit);
            EXPECT_NEAR(business->GetIncome(false), stage.profit, 0.01);
            const double balance = Economy().Balance;
            const double promised = business->GetNextStageProfit();
            ASSERT_TRUE(business->StartUpgrade());
            EXPECT_FALSE(business->StartUpgrade());
            EXPECT_NEAR(balance - Economy().Balance, stage.price, 0.01);
            EXPECT_EQ(business->GetRemainingTime(), TimeSpan::FromMinutes(stage.minutes));
            Clock::Advance(business->GetRemainingTime());
            Economy().AddIncome(false);
            EXPECT_DOUBLE_EQ(business->GetIncome(false), promised);
        }
        EXPECT_DOUBLE_EQ(business->GetIncome(false), kind.lastProfit);
        EXPECT_FALSE(business->StartUpgrade());
        EXPECT_FALSE(business->GetNotifyInfo().ShouldNotify);
        Economy().CloseBusiness(business);
    }
    EXPECT_EQ(Events("space_agency_new_stage_reached"), 6);
    EXPECT_EQ(Events("holding_company_max_stage_reached"), 1);
    EXPECT_EQ(Events("hotel_industry_new_stage_reached"), 8) << "the blockchain platform's as well";
}

TEST_F(SuperBusinessTest, BuildThatEndsInAnAbsenceSplitsTheIncomeButNotTheTax) {
    const auto platform = Own(BusinessType::BlockchainPlatform);
    ASSERT_TRUE(platform->StartUpgrade());
    Economy().AddIncome(true);
    const double balance = Economy().Balance;
    Clock::Advance(TimeSpan::FromHours(10));
    Economy().AddIncome(true);
    EXPECT_NEAR(Economy().Balance - balance, 4 * 24e6 + 6 * 28'125'000, 0.01);
    EXPECT_NEAR(platform->Tax()->GetTaxAmount(), 0.09 * 10 * 24e6, 10);
    EXPECT_DOUBLE_EQ(platform->GetProgress(), 1.0 / 3);
}

TEST_F(SuperBusinessTest, OneBuildInItsLifeIsShortenedToAQuarter) {
    auto hotels = Own(BusinessType::HotelIndustry);
    EXPECT_FALSE(hotels->BoostExpandTime());
    ASSERT_TRUE(hotels->StartUpgrade());
    Clock::Advance(TimeSpan::FromHours(18));
    EXPECT_FALSE(hotels->BoostExpandTime()) << "its time is up";
    Economy().AddIncome(false);

    ASSERT_TRUE(hotels->StartUpgrade());
    Clock::Advance(TimeSpan::FromHours(4));
    ASSERT_TRUE(hotels->BoostExpandTime());
    EXPECT_EQ(hotels->GetRemainingTime(), TimeSpan::FromHours(5));
    hotels = Restarted();
    EXPECT_NEAR(hotels->GetRemainingTime().TotalHours(), 5, 0.01);
    EXPECT_FALSE(hotels->BoostExpandTime());
}

TEST_F(SuperBusinessTest, OldAndDamagedRowsAreTakenAsFarAsTheyMakeSense) {
    const struct {
        int saved;
        int stage;
        double minutesLeft;
        double profit;
    } cases[] = {{2, 2, 10, 800'000}, {-3, 1, 0, 800'000}, {99, 5, 0, 992'073.62}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.saved);
        Economy().AddIncome(false);
        Database().ExecuteCommand(
            "REPLACE INTO SUPER_BUSINESSES_TABLE (ID, TITLE, TYPE, STAGE, PROFIT, CAPITALIZATION, IS_UPDATING, "
            "TIME_LEFT) VALUES (1, 'Old', 4, ?, 1, 50000000, ?, 600000)",
            each.saved, each.saved > 0);
        const auto hotels = Restarted();
        EXPECT_EQ(hotels->GetCurrentStage(), each.stage);
        EXPECT_NEAR(hotels->GetRemainingTime().TotalMinutes(), each.minutesLeft, 0.1);
        EXPECT_DOUBLE_EQ(hotels->GetIncome(false), each.profit);
    }
}

}  // namespace
