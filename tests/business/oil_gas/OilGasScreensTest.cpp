#include "business/oil_gas/OilGasBusinessView.h"
#include "core/BalanceCounter.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

using OilGasScreensTest = GameTest;

TEST_F(OilGasScreensTest, FromTheFirstWellToTheSecondContract) {
    const auto press = [this](std::string_view id) {
        Tap(id);
        Wait(1);
    };
    for (Wait(1); IsShown("accept");)
        press("accept");
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.SetBalance(1.5e9 + 1.9e8);
    economy.SetTicketBalance(1);
    const auto company = std::dynamic_pointer_cast<OilGasBusiness>(BusinessKind::Open(BusinessType::OilGas, 0, "Shelf"));
    ScreenManager::Instance->GetScreen<OilGasBusinessView>().Open(company);
    Wait(1);
    EXPECT_EQ(Text("customerName"), "Western Globe Oil");
    EXPECT_THROW(Tap("makeContract"), DriverError);

    press("newWells");
    EXPECT_EQ(Text("maxValuePcs"), "0 pcs");
    press("oilWells");
    EXPECT_EQ(Text("maxValuePcs"), "1 pcs");
    for (const char* typed : {"0", "2"}) {
        Type("quantity", typed);
        Wait(1);
        EXPECT_THROW(Tap("addNewWells/buyButton"), DriverError) << typed;
    }
    EXPECT_EQ(Text("addedVolume/value"), "2,368 bbl");
    EXPECT_EQ(Text("totalInvestments/value"), "$ 360,000,000.00");
    press("maxValue");
    press("addNewWells/buyButton");
    EXPECT_FALSE(IsShown("NewWellsView"));
    EXPECT_EQ(Text("oil/production"), "143,834.00");

    economy.SetBalance(6.4e7);
    press("newWells");
    EXPECT_EQ(Text("totalInvestments/value"), "$ 0.00") << "it opens with nothing chosen";
    press("gasWells");
    press("maxValue");
    press("addNewWells/buyButton");
    press("makeContract");
    EXPECT_FALSE(IsShown("makeContract"));
    const std::string left = Text("expandTime");
    Wait(1);
    EXPECT_NE(Text("expandTime"), left);
    press("skip/rewardButton");
    EXPECT_EQ(Text("contract"), "Contract 2 of 62");
    EXPECT_EQ(Text("customerName"), "Total Energy Trading");
}

}  // namespace
