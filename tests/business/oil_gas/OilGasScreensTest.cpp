/*
 * Plays an oil and gas company through its screens: it buys an oil well, then a gas well, starts
 * the contract, skips the wait and lands in the second contract. The balances are set so that each
 * purchase limit lies just beside the amount tried. Screen texts are checked after every purchase,
 * so later figures depend on the earlier taps and the steps cannot be reordered.
 */
#include "business/oil_gas/OilGasBusinessView.h"
#include "engine/ui/InputField.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

using OilGasScreensTest = BusinessScreenTest;

TEST_F(OilGasScreensTest, FromTheFirstWellToTheSecondContract) {
    // Opening takes 1.5e9, which leaves 359,999,000: enough for one well at 180,000,000, but 1000
    // short of two.
    Economy().SetBalance(1.5e9 + 3.6e8 - 1000);
    Economy().SetTicketBalance(1);
    const auto company =
        std::dynamic_pointer_cast<OilGasBusiness>(BusinessKind::Open(BusinessType::OilGas, 0, "Shelf"));
    ScreenManager::Instance->GetScreen<OilGasBusinessView>().Open(company);
    Wait(1);
    EXPECT_EQ(Text("customerName"), "Western Globe Oil");
    Press("makeContract");
    EXPECT_FALSE(company->IsUpdating());

    Press("newWells");
    EXPECT_EQ(Text("maxValuePcs"), "× 0");
    Press("oilWells");
    EXPECT_EQ(Text("maxValuePcs"), "× 1");
    EXPECT_EQ(Text("totalInvestments/value"), "$ 180,000,000.00") << "as many as the contract still needs";
    // Zero wells and one too many must both leave the capitalization alone; only the second, tried
    // last, leads to the purchase popup expected below.
    for (const char* typed : {"0", "2"}) {
        Reveal("quantity").Get<InputField>()->SetText(typed);
        Wait(0.1);
        Press("addNewWells/buyButton");
        EXPECT_EQ(company->GetCapitalization(), 1.5e9) << typed;
    }
    EXPECT_TRUE(IsShown("CurrencyPurchasePopupView")) << "a little money for the second well is missing";
    Back();
    EXPECT_EQ(Text("addedVolume/value"), "2,368 bbl");
    EXPECT_EQ(Text("totalInvestments/value"), "$ 360,000,000.00");
    Press("maxValue");
    Press("addNewWells/buyButton");
    EXPECT_FALSE(IsShown("NewWellsView"));
    EXPECT_EQ(Text("oil/production"), "143,834.00");
    EXPECT_EQ(Interstitials("InterstitialBusOilGasBuyWells"), 1);

    Economy().SetBalance(6.4e7);
    Press("newWells");
    EXPECT_EQ(Text("totalInvestments/value"), "$ 0.00") << "it opens with nothing chosen";
    Press("gasWells");
    Press("maxValue");
    Press("addNewWells/buyButton");
    Press("makeContract");
    EXPECT_FALSE(IsShown("makeContract"));
    // The countdown must be seen moving before it is skipped, or a frozen text would pass.
    const std::string left = Text("expandTime");
    Wait(1);
    EXPECT_NE(Text("expandTime"), left);
    Press("skip/rewardButton");
    EXPECT_EQ(Text("contract"), "Contract 2 of 62");
    EXPECT_EQ(Text("expectedProfit/value"), "$ 26,503,935.55");
    EXPECT_EQ(Text("customerName"), "Total Energy Trading");
}

}  // namespace
