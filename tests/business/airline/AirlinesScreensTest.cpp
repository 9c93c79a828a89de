/*
 * Plays the airline through its screens, by taps on the ids of controls, and reads back the texts
 * that a player would see. The airline itself is at hand too, to set up states quickly and to
 * check that a tap did what the screen claims. The clock is moved by hours where maintenance is
 * concerned, followed by a short wait in which the screens catch up.
 */
#include "business/airline/screens/AirlinesBusinessView.h"
#include "engine/time/Clock.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class AirlinesScreensTest : public BusinessScreenTest {
public:
    // The airline must exist before its screen is opened with it. The balance is set first, since
    // opening a business is paid for.
    AirlinesScreensTest() {
        Economy().SetBalance(1e12);
        airline = std::dynamic_pointer_cast<AirlinesBusiness>(BusinessKind::Open(BusinessType::Airlines, 0, "Swift"));
        Wait(1);
        ScreenManager::Instance->GetScreen<AirlinesBusinessView>().Open(airline);
        Wait(1);
    }

    std::shared_ptr<AirlinesBusiness> airline;
};

TEST_F(AirlinesScreensTest, FromALicenceToTheFirstFlight) {
    // One ticket for the flight's wait and one for the hub's, so none may be left at the end.
    Economy().SetTicketBalance(2);
    Press("region_sa");
    EXPECT_FALSE(IsShown("AirlinesRegionView")) << "no licence";
    EXPECT_FALSE(IsShown("replenishButton")) << "aircraft would have nowhere to fly";
    Press("firstLicense");
    EXPECT_EQ(Text("licenses[0]/regionName"), "South America");
    // A bought licence leaves the list and the next one takes its place under the finger, so a
    // quick double tap would hit Africa.
    Press("licenses[0]/buyButton", 2);
    EXPECT_EQ(airline->OwnedRegions().size(), 1u) << "the second tap must not buy the licence that moved up";
    EXPECT_EQ(Text("licenses[0]/regionName"), "Africa");
    // With one licence gone the international one has moved from index 7 to 6. It is refused
    // before the domestic flights are launched.
    Press("licenses[6]/buyButton");
    EXPECT_FALSE(airline->HasInternationalLicense());
    GoBack();

    Press("region_sa");
    EXPECT_TRUE(IsShown("noFlightsBlock"));
    Press("toHubs");
    // The first hub is signed at once and the second would take its place on the button. The
    // double tap may sign LIM only, and the later single tap begins UIO.
    Press("rentButton/buyButton", 2);
    EXPECT_FALSE(IsShown("inProgressBlock")) << "nor the hub after the one that is signed at once";
    EXPECT_EQ(Text("hubList[0]/codeText"), "LIM");
    Press("rentButton/buyButton");
    GoBack();
    EXPECT_EQ(Text("hubText"), "Signing UIO");
    EXPECT_EQ(Text("flightAirplanesCost"), "0/2");

    Press("buyAirplanes");
    EXPECT_EQ(Text("panel/quantity"), "2") << "as many as the flight lacks";
    Press("panel/buy");
    GoBack();
    Press("launchFlightButton/buyButton");
    EXPECT_EQ(Text("prepareFlightTime"), "4 min");
    Press("skipPrepareFlightButton/rewardButton");
    EXPECT_EQ(Text("flights/count"), "1/15");
    Press("hubsButton");
    Press("skipHubUpgradeButton/rewardButton");
    EXPECT_EQ(Text("hubList[1]/codeText"), "UIO");
    EXPECT_EQ(Economy().TicketsBalance, 0);
}

TEST_F(AirlinesScreensTest, EveryRegionOpensWithItsFirstFlight) {
    // The list holds the international licence too, which is refused here, so eight attempts give
    // seven regions.
    for (const AirlinesLicense& license : Settings::LicensesListValuesContainer->licenses)
        airline->BuyLicense(license);
    ASSERT_EQ(airline->OwnedRegions().size(), 7u);
    for (const auto& region : airline->OwnedRegions()) {
        // Without a hub the region would show its block for missing flights instead.
        ASSERT_TRUE(region->StartHubUpgrade());
        Press(region->Name());
        EXPECT_TRUE(IsShown("flightBlock"));
        EXPECT_EQ(Text("originCity"), region->GetOwnedHubs().front().City);
        GoBack();
    }
}

TEST_F(AirlinesScreensTest, OnlyLargeOrdersBringAnAdvert) {
    NoInterstitials();
    Press("firstLicense");
    Press("licenses[0]/buyButton");
    GoBack();
    Press("replenishButton");
    // The quantity starts at 1, hence one tap less than the amount. An order of 14 brings no
    // advert and one of 15 brings one, which amount - 14 expresses, and both orders together make
    // 29.
    for (const int amount : {14, 15}) {
        Press("airplanes[1]");
        Press("increaseQuantity", amount - 1);
        Press("panel/buy");
        EXPECT_EQ(Interstitials("InterstitialBusAirBuyPlanes"), amount - 14);
    }
    EXPECT_EQ(airline->GetAircraftsAmount(AirplaneType::Medium), 29);
}

TEST_F(AirlinesScreensTest, GroundedFleetShowsAndIsServiced) {
    ASSERT_TRUE(airline->AddAircrafts(AirplaneType::Large, 5));
    // Leaves 26.5 hours, and the seconds waited since the opening turn that into 26 h 29 min. The
    // further 27 hours then pass the limit of 48.
    Clock::Advance(TimeSpan::FromHours(21.5));
    Wait(2);
    EXPECT_EQ(Text("ownedAircrafts"), "6");
    EXPECT_EQ(Text("nextServiceTime"), "26 h 29 min");
    Clock::Advance(TimeSpan::FromHours(27));
    Wait(2);
    EXPECT_EQ(Text("incomeBlock/income"), "$ 0.00");
    EXPECT_EQ(Text("incomeBlock/suspensionReason"), "Stopped: maintenance due");
    // The theme's colour is resolved for the label's own box before the comparison, as the label
    // holds a resolved colour.
    const auto warns = [this](const char* id) {
        return Reveal(id).Get<Label>()->GetColour() == ThemeColour("warning").In(Reveal(id).GetBox());
    };
    EXPECT_TRUE(warns("incomeBlock/income"));
    EXPECT_EQ(Text("serviceCaption") + ": " + Text("nextServiceTime"), "Maintenance: Due now");
    GoBack();
    Press("businesses");
    const auto& lines = Reveal("businessList[0]").Find("indications[]")->Parent()->Children();
    const Label& timeLeft = *lines[1]->GetInChildren<Label>();
    EXPECT_EQ(timeLeft.Text(), "Due now");
    EXPECT_EQ(timeLeft.GetColour(), ThemeColour("warning").In(timeLeft.GetBox()));
    Press("businessList[0]");

    Press("fleetButton");
    EXPECT_EQ(Text("serviceTime"), "Due now");
    EXPECT_TRUE(warns("serviceTime"));
    // 4 percent of the one small aircraft worth 200 million. The five unused large ones add
    // nothing.
    EXPECT_EQ(Text("serviceCost/value"), "$ 8,000,000.00");
    Press("maintenanceButton/buyButton");
    Press("sellUnused");
    EXPECT_FALSE(IsShown("unusedBlock"));
    GoBack();
    EXPECT_EQ(Text("incomeBlock/income"), "$ 260,510,000.00");
    EXPECT_FALSE(warns("incomeBlock/income") || warns("nextServiceTime"));
}

}  // namespace
