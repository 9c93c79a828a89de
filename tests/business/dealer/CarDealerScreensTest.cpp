#include <algorithm>

#include "business/dealer/screens/CarDealerBusinessView.h"
#include "business/dealer/screens/CarDealerScreen.h"
#include "core/BalanceCounter.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using CarDealership::Department;

namespace {

class CarDealerScreensTest : public GameTest {
public:
    CarDealerScreensTest() {
        for (int i = 0; i < 2; ++i) {
            if (IsShown("accept")) Tap("accept");
            Wait(1);
        }
        Economy().SetBalance(1e6);
        Economy().SetTicketBalance(5);
        dealer = std::static_pointer_cast<CarDealerBusiness>(BusinessKind::Open(BusinessType::CarDealership, 0, "Honest Al"));
        Wait(1);
        ScreenManager::Instance->GetScreen<CarDealerBusinessView>().Open(dealer);
        Wait(1);
    }

    static BalanceCounter& Economy() { return *BalanceCounter::Instance; }
    void Go(std::string_view id) {
        Tap(id);
        Wait(1);
    }
    void GoBack() {
        Back();
        Wait(1);
    }
    static int Listed(const char* screen = "UsedCarMarketView") {
        return ScreenManager::Instance->GetScreen(screen).Find("cars")->Get<List>()->ItemCount();
    }

    std::shared_ptr<CarDealerBusiness> dealer;
};

TEST_F(CarDealerScreensTest, ACarIsBoughtRepairedAndSoldByTapping) {
    const auto card = dealer->Market().UsedCars().front();
    Go("openMarket");
    EXPECT_EQ(Listed(), 180);
    Go("cars[0]");
    EXPECT_EQ(Text("carName"), card->Row().Title);
    EXPECT_EQ(Text("performDiagnostics"), AmountWithCents(card->DiagnosticsPrice()));
    Go("performDiagnostics");
    EXPECT_FALSE(IsShown("diagnostics"));
    Go("purchase/buy");
    EXPECT_EQ(Listed(), 179);
    EXPECT_FALSE(IsShown("carName"));
    GoBack();

    const auto car = dealer->OwnedCars().at(0);
    Go("openService");
    Go("cars[0]");
    Tap("motor");
    Go("chassis");
    const double cost = car->GetRepairCost(0b101);
    EXPECT_EQ(Text("repairCost"), AmountWithCents(cost));
    Go("startRepair");
    EXPECT_EQ(car->RepairsInProcess(), 0b101);
    Go("repair/rewardButton");
    EXPECT_EQ(Economy().TicketsBalance, 4);
    EXPECT_EQ(Text("investedInRepair/value"), AmountWithCents(cost));
    EXPECT_EQ(Text("repairCost"), "$ 0.00");

    Go("setForSale");
    EXPECT_EQ(Listed("CarServiceView"), 0);
    EXPECT_TRUE(IsShown("sale"));
    Clock::Advance(TimeSpan::FromMinutes(30));
    Wait(2);
    EXPECT_TRUE(dealer->OwnedCars().empty());
    EXPECT_FALSE(IsShown("carName")) << "the card of a sold car closes";
}

TEST_F(CarDealerScreensTest, SearchAndFavouritesCombineAndLastUntilTheMarketIsOpenedAgain) {
    const auto cards = dealer->Market().UsedCars();
    const auto isPocolo = [](const auto& card) { return card->Row().Title.starts_with("Pocolo"); };
    dealer->ToggleFavorite(*std::ranges::find_if(cards, isPocolo));
    dealer->ToggleFavorite(*std::ranges::find_if_not(cards, isPocolo));
    dealer->ToggleFavorite(cards.back());
    dealer->StartRaising(Department::Service, 0);

    Go("openMarket");
    Go("search");
    Type("nameInput", "pOCOLO");
    Wait(1);
    EXPECT_EQ(Listed(), std::ranges::count_if(cards, isPocolo));
    Go("favorites");
    EXPECT_EQ(Listed(), 1);
    Go("cars[0]");
    Go("favorite");
    GoBack();
    EXPECT_EQ(Listed(), 0);
    Go("cross");
    EXPECT_EQ(Listed(), 1) << "the other favourite is of another specialization";
    Go("cross");
    EXPECT_FALSE(IsShown("nameInput"));

    GoBack();
    Go("openMarket");
    EXPECT_EQ(Listed(), 180);
}

TEST_F(CarDealerScreensTest, ChoicesStayWhileAnExpansionRuns) {
    dealer->BuyCar(dealer->Market().UsedCars().front());
    Go("serviceTitle/extend");
    Go("options[]");
    ASSERT_TRUE(dealer->Expansion(Department::Service).IsRunning());
    GoBack();

    Go("openService");
    Go("inWork");
    Wait(2);
    EXPECT_EQ(Listed("CarServiceView"), 0);
    GoBack();
    Go("openService");
    EXPECT_EQ(Listed("CarServiceView"), 1);
    GoBack();

    Go("openSpecialization");
    Go("luxury");
    Wait(2);
    Go("changeSpeciality");
    EXPECT_EQ(dealer->Row().Specialization, 1);
    Go("updateInProgress/rewardButton");
    EXPECT_EQ(dealer->Row().Specialization, 2);
    EXPECT_TRUE(dealer->Expansion(Department::Service).IsRunning()) << "the ticket was for the changeover";
    GoBack();

    Go("serviceTitle/extend");
    Go("expansionInProgress/rewardButton");
    EXPECT_EQ(dealer->Row().Service.Capacity, 10);
}

}  // namespace
