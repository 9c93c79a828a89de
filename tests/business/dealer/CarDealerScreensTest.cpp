/*
 * Plays the car dealer's screens as a player would, from the market through the service to the
 * showroom, and checks the lists and texts against the dealer object behind them. The fixture
 * opens one dealership with money and five tickets and shows its main view, from which the presses
 * start. Screens are stacked: GoBack returns to the one below, and a list opened anew starts
 * without its earlier filters. Expected amounts are mostly computed from the model and formatted
 * as the screens do it.
 */
#include <algorithm>

#include "business/dealer/screens/CarDealerBusinessView.h"
#include "business/dealer/screens/CarDealerScreen.h"
#include "core/StringFormatter.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using CarDealership::Department;

namespace {

class CarDealerScreensTest : public BusinessScreenTest {
public:
    CarDealerScreensTest() {
        Economy().SetBalance(1e6);
        Economy().SetTicketBalance(5);
        dealer = std::static_pointer_cast<CarDealerBusiness>(
            BusinessKind::Open(BusinessType::CarDealership, 0, "Honest Al"));
        Wait(1);
        ScreenManager::Instance->GetScreen<CarDealerBusinessView>().Open(dealer);
        Wait(1);
    }

    // Counts the items of the list and not the rows visible on the screen, so the 180 cards of one
    // specialization can be checked without scrolling.
    static int Listed(const char* screen = "UsedCarMarketView") {
        return ScreenManager::Instance->GetScreen(screen).Find("cars")->Get<List>()->ItemCount();
    }

    std::shared_ptr<CarDealerBusiness> dealer;
};

TEST_F(CarDealerScreensTest, ACarIsBoughtRepairedAndSoldByTapping) {
    const auto card = dealer->Market().UsedCars().front();
    Press("openMarket");
    EXPECT_EQ(Listed(), 180);
    Press("cars[0]");
    EXPECT_EQ(Text("carName"), card->Row().Title);
    EXPECT_EQ(Text("performDiagnostics"), StringFormatter::GetCurrencyFormatString(card->DiagnosticsPrice()));
    Press("performDiagnostics");
    EXPECT_FALSE(IsShown("diagnostics"));
    Press("purchase/buy");
    EXPECT_EQ(Listed(), 179);
    EXPECT_EQ(Interstitials("InterstitialBusCarDealerBuyCar"), 1);
    EXPECT_FALSE(IsShown("carName"));
    GoBack();

    const auto car = dealer->OwnedCars().at(0);
    Press("openService");
    Press("cars[0]");
    Tap("motor");
    Press("chassis");
    // Bit 0 stands for the motor and bit 2 for the chassis, so the two taps must give the same
    // cost and the same running repairs as this mask.
    const double cost = car->GetRepairCost(0b101);
    EXPECT_EQ(Text("repairCost"), StringFormatter::GetCurrencyFormatString(cost));
    Press("startRepair");
    EXPECT_EQ(car->RepairsInProcess(), 0b101);
    Press("repair/rewardButton");
    EXPECT_EQ(Economy().TicketsBalance, 4);
    EXPECT_EQ(Text("investedInRepair/value"), StringFormatter::GetCurrencyFormatString(cost));
    // The ticket has finished the repair, so the amount moves to what was invested and nothing
    // remains selected to pay for.
    EXPECT_EQ(Text("repairCost"), "$ 0.00");

    Press("setForSale");
    EXPECT_EQ(Listed("CarServiceView"), 0);
    EXPECT_TRUE(IsShown("sale"));
    Clock::Advance(TimeSpan::FromMinutes(30));
    Wait(2);
    EXPECT_TRUE(dealer->OwnedCars().empty());
    EXPECT_FALSE(IsShown("carName")) << "the card of a sold car closes";
}

TEST_F(CarDealerScreensTest, ShowroomNamesWhatIsLeftAfterTax) {
    dealer->BuyCar(dealer->Market().UsedCars().front());
    const auto car = dealer->OwnedCars().at(0);
    Press("openService");
    EXPECT_EQ(Text("cars[0]/price"), StringFormatter::GetCurrencyFormatString(car->Row().MarketValue));
    GoBack();
    ASSERT_TRUE(car->TryStartSelling());
    Wait(1);
    // With a single car on sale, the expected income on the main view is that car's value after
    // tax. The showroom must show the same sum, whereas the service showed the full market value.
    const std::string expected = Text("expected");
    Press("openShowroom");
    EXPECT_EQ(Text("cars[0]/price"), expected);
}

TEST_F(CarDealerScreensTest, SearchAndFavouritesCombineAndLastUntilTheMarketIsOpenedAgain) {
    const auto cards = dealer->Market().UsedCars();
    const auto isPocolo = [](const auto& card) { return card->Row().Title.starts_with("Pocolo"); };
    dealer->ToggleFavorite(*std::ranges::find_if(cards, isPocolo));
    dealer->ToggleFavorite(*std::ranges::find_if_not(cards, isPocolo));
    // The last card belongs to another specialization. It is a favourite too, but must not appear
    // in this dealer's list, which is why one favourite remains once the search text is cleared.
    dealer->ToggleFavorite(cards.back());
    dealer->StartRaising(Department::Service, 0);

    Press("openMarket");
    Press("search");
    Type("nameInput", "pOCOLO");
    Wait(1);
    EXPECT_EQ(Listed(), std::ranges::count_if(cards, isPocolo));
    Press("favorites");
    EXPECT_EQ(Listed(), 1);
    Press("cars[0]");
    Press("favorite");
    GoBack();
    EXPECT_EQ(Listed(), 0);
    Press("cross");
    EXPECT_EQ(Listed(), 1) << "the other favourite is of another specialization";
    Press("cross");
    EXPECT_FALSE(IsShown("nameInput"));

    GoBack();
    Press("openMarket");
    EXPECT_EQ(Listed(), 180);
}

TEST_F(CarDealerScreensTest, ChoicesStayWhileAnExpansionRuns) {
    dealer->BuyCar(dealer->Market().UsedCars().front());
    Press("serviceTitle/extend");
    Press("options[]");
    ASSERT_TRUE(dealer->Expansion(Department::Service).IsRunning());
    GoBack();

    Press("openService");
    Press("inWork");
    Wait(2);
    // No car is in repair, so this choice empties the list. It has to stay empty while the
    // expansion counts down, and is dropped when the service is opened again.
    EXPECT_EQ(Listed("CarServiceView"), 0);
    GoBack();
    Press("openService");
    EXPECT_EQ(Listed("CarServiceView"), 1);
    GoBack();

    Press("openSpecialization");
    Press("luxury");
    Wait(2);
    Press("changeSpeciality");
    EXPECT_EQ(dealer->Row().Specialization, 1);
    // Two waits run at once, the changeover and the expansion. This ticket may end the changeover
    // alone; the expansion takes another one below.
    Press("updateInProgress/rewardButton");
    EXPECT_EQ(dealer->Row().Specialization, 2);
    EXPECT_TRUE(dealer->Expansion(Department::Service).IsRunning()) << "the ticket was for the changeover";
    GoBack();

    Press("serviceTitle/extend");
    Press("expansionInProgress/rewardButton");
    EXPECT_EQ(dealer->Row().Service.Capacity, 10);
}

}  // namespace
