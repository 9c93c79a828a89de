/*
 * Plays the screens of a fleet as a player would: it presses buttons by their path in the scene
 * and reads the texts that result. Found() opens a business and its main view, from which the
 * tests reach the catalogue with its purchase panel, and the garage. Expectations are checked on
 * the screen and, where it matters, on the business behind it. Time has to pass through Wait() or
 * the clock before a change can be seen. A last test checks the arithmetic of the garage gauge
 * without a screen.
 */
#include "business/fleet/screens/FleetBusinessView.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::ElementsAre;

namespace {

class FleetScreensTest : public BusinessScreenTest {
public:
    void Found(BusinessType type) {
        Economy().SetBalance(1e7);
        fleet = std::dynamic_pointer_cast<FleetBusiness>(BusinessKind::Open(type, 0, "Marigold"));
        Wait(1);
        ScreenManager::Instance->GetScreen<FleetBusinessView>().Open(fleet);
        Wait(1);
    }
    // Counts the items of the list, including those scrolled out of sight. The screen must exist,
    // as the result of Find() isn't checked.
    static int Listed(const char* screen) { return Scenes::Find(screen)->Find("cars")->Get<List>()->ItemCount(); }
    // Gives the names in the order in which the list shows them, so that sorting and filtering can
    // be compared at once.
    std::vector<std::string> Garage() {
        std::vector<std::string> names;
        for (int i = 0; i < Listed("FleetGarageView"); ++i)
            names.push_back(Text("cars[" + std::to_string(i) + "]/name"));
        return names;
    }

    std::shared_ptr<FleetBusiness> fleet;
};

TEST_F(FleetScreensTest, QuantityStaysWithinMoneyAndPlaces) {
    Found(BusinessType::Taxi);
    // Pays for exactly three of the cheapest car. Five places are free, so here money sets the
    // limit, and the largest purchase costs 3 * 7853 = 23559.
    Economy().SetBalance(3 * 7853);
    Press("buyNewCar");
    Press("cars[23]");
    EXPECT_FALSE(IsShown("panel")) << "too dear";
    Press("cars[0]");
    Press("increaseQuantity", 5);
    EXPECT_EQ(Text("quantity"), "2");
    Press("maxButton");
    EXPECT_EQ(Text("totalPrice"), "$ 23,559.00");
    Press("panel/buy");
    EXPECT_EQ(fleet->CarsCount(), 3);
    EXPECT_FALSE(IsShown("panel"));
    EXPECT_EQ(Text("places"), "3/5");

    // Now money is plentiful and the two free places set the limit: 2 * 160000 = 320000.
    Economy().SetBalance(1e7);
    Press("cars[23]");
    // The quantity doesn't fall below 1.
    Press("decreaseQuantity");
    EXPECT_EQ(Text("quantity"), "1");
    Press("increaseQuantity", 5);
    EXPECT_EQ(Text("quantity"), "2");
    EXPECT_EQ(Text("totalPrice"), "$ 320,000.00");
    Press("panel/buy");
    EXPECT_EQ(Text("carsCount"), "5");
    EXPECT_TRUE(IsShown("filledMark"));
    // One advertisement for each purchase, not for each of the five cars.
    EXPECT_EQ(Interstitials("InterstitialBusTaxiCarBuy"), 2);
    Press("buyNewCar");
    EXPECT_FALSE(IsShown("FleetCatalogueView")) << "a full garage has no catalogue";
}

// The second of some quick taps on "Buy" chose the car below it, and on a car met the cross that came there.
TEST_F(FleetScreensTest, QuickTapsReachNothingBehindTheirPanel) {
    Found(BusinessType::Taxi);
    Press("buyNewCar");
    Press("cars[0]");
    // The first wait lets the panel settle. The taps then follow 0.2 seconds apart, so the later
    // ones arrive while the panel is changing.
    const auto tapQuickly = [this](Point place) {
        Wait(1);
        for (int tap = 0; tap < 3; ++tap) {
            Input::Tap(place);
            Wait(0.2);
        }
    };
    // Measured while the panel is still open, because the purchase below closes it.
    const Point cross = Reveal("panel/close").GetBox().ScreenRect().Centre();
    tapQuickly(Reveal("panel/buy").GetBox().ScreenRect().Centre() + Point{250, 0});
    // One car and no open panel mean that the later taps neither bought again nor chose a car from
    // the list behind.
    EXPECT_EQ(fleet->CarsCount(), 1);
    EXPECT_FALSE(IsShown("panel"));
    // Now the catalogue is in front, and the first tap opens the panel of the car at this place.
    // The cross then appears under the finger, and the next taps must not close the panel with it.
    tapQuickly(cross);
    EXPECT_TRUE(IsShown("panel"));
}

TEST_F(FleetScreensTest, BackKeyClosesOneThingAtATimeAndFiltersAreForgotten) {
    Found(BusinessType::Transportation);
    Press("buyNewCar");
    Press("transportation_intercity");
    EXPECT_EQ(Listed("FleetCatalogueView"), 4);
    Press("cars[0]");
    EXPECT_EQ(Text("panel/caption"), "Intercity");
    // Ordered from the top down: each press of the back key closes one of them, and the catalogue
    // must still be there after the first.
    for (const char* top : {"panel", "FleetCatalogueView"}) {
        EXPECT_TRUE(IsShown(top));
        Back();
        Wait(1);
        EXPECT_FALSE(IsShown(top));
    }

    Press("buyNewCar");
    // All eight models again, not the four of the intercity filter chosen before.
    EXPECT_EQ(Listed("FleetCatalogueView"), 8);
    Press("cars[0]");
    // Leaves the catalogue with the panel open, which must not be there on the next visit.
    Press("FleetCatalogueView/back");
    Press("buyNewCar");
    EXPECT_FALSE(IsShown("panel"));
    Press("cars[0]");
    // Closing the business while its screens are open takes them away too.
    Economy().CloseBusiness(fleet);
    Wait(1);
    EXPECT_FALSE(IsShown("FleetCatalogueView") || IsShown("FleetBusinessView"));
}

TEST_F(FleetScreensTest, GarageSortsFiltersAndLosesItsScrappedCars) {
    Found(BusinessType::Taxi);
    Press("carFleet");
    EXPECT_EQ(Text("emptyTitle"), "The garage is empty");
    const auto& models = fleet->Values().Cars;
    const auto drive = [&](double hours) {
        Clock::Advance(TimeSpan::FromHours(hours));
        Wait(1);
    };
    const std::string old = models[0]->Name, elite = models[20]->Name, comfort = models[4]->Name,
                      young = models[1]->Name;
    // This car drives 72 hours alone before the others come, which makes it the most driven and
    // the first to wear out.
    fleet->AddNewCars(models[0], 1);
    for (int day = 0; day < 3; ++day)
        drive(24);
    // Bought in an order that none of the expected lists has, so an unsorted garage would fail.
    for (const std::size_t model : {4u, 20u, 1u})
        fleet->AddNewCars(models[model], 1);
    drive(1);

    // The last three have each driven for one hour. Their order comes from the different mileage
    // per hour of their categories.
    EXPECT_THAT(Garage(), ElementsAre(old, elite, comfort, young));
    Press("leastDriven");
    EXPECT_THAT(Garage(), ElementsAre(young, comfort, elite, old));
    Press("lowestCategory");
    EXPECT_THAT(Garage(), ElementsAre(old, young, comfort, elite));
    Press("highestCategory");
    // Within a category the older car stays ahead of the younger in both directions, so this isn't
    // the reverse of the list before.
    EXPECT_THAT(Garage(), ElementsAre(elite, comfort, old, young));
    Press("taxi_premier");
    EXPECT_EQ(Text("emptyTitle"), "None of this class");
    // Filters add up: premier is still chosen but has no cars, and elite and economy together
    // bring back three.
    Press("taxi_elite");
    Press("taxi_economy");
    EXPECT_THAT(Garage(), ElementsAre(elite, old, young));
    // The oldest car has now driven 72 + 1 + 12 = 85 hours and is scrapped, while the other
    // economy car is at 13. Sorting and filters stay as they were.
    drive(12);
    EXPECT_THAT(Garage(), ElementsAre(elite, young));
}

TEST_F(FleetScreensTest, TwinsShareTheScreensButNotTheirCars) {
    for (const auto& [type, last] : {std::pair{BusinessType::Taxi, "Whitcombe Landaulet"},
                                     {BusinessType::Transportation, "Corrigan Continental"}}) {
        Found(type);
        Press("buyNewCar");
        Press(std::string("cars[") + last + "]");
        const List& cars = *Scenes::Find("FleetCatalogueView")->Find("cars")->Get<List>();
        // Chosen by name, the last card has to be scrolled to. It must still have a cell once the
        // panel is open, and must not reach below the edge of the list.
        const SceneObject* card = cars.FindCell(cars.ItemCount() - 1);
        ASSERT_TRUE(card) << "the chosen card stays in sight";
        EXPECT_LE(card->FindBox()->ScreenRect().Bottom(), cars.GetBox().ScreenRect().Bottom());
        Press("panel/buy");
        Press("FleetCatalogueView/back");
        Press("carFleet");
        EXPECT_THAT(Garage(), ElementsAre(last));
        Press("FleetGarageView/back");
        Press("FleetBusinessView/back");
    }
}

TEST_F(FleetScreensTest, ExpansionCountsDownAndIsSkipped) {
    Found(BusinessType::Transportation);
    Economy().SetTicketBalance(1);
    Press("expand1");
    EXPECT_FALSE(IsShown("offers"));
    const std::string left = Text("remainingTime");
    Wait(1);
    EXPECT_NE(Text("remainingTime"), left);
    Press("expansion/skip");
    // The second expansion adds ten places to the first five, and the only ticket pays for the
    // skip.
    EXPECT_EQ(Text("carsCapacity"), "of 15 spaces");
    EXPECT_TRUE(IsShown("offers"));
}

TEST(GarageGaugeTest, LastBayIsLitOnlyWhenAllPlacesAreTaken) {
    // Twelve bays share the places in proportion, rounded down: 36 of 48 light 9, and 499 of 500
    // give 11.98, hence 11. A single car among 500 still lights one. A garage with fewer places
    // than bays lights one for each car, so 3 of 5 light 3.
    for (const auto& [count, places, lit] :
         {std::array{0, 48, 0}, {3, 5, 3}, {1, 500, 1}, {36, 48, 9}, {499, 500, 11}, {500, 500, 12}, {7, 5, 7}})
        EXPECT_EQ(GarageGauge::LitBays(count, places), lit) << count << " of " << places;
    // Where there is room for six.
    EXPECT_EQ(GarageGauge::LitBays(9, 10, 6), 5);
}

}  // namespace
