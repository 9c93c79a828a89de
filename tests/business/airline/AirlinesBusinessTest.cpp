/*
 * Plays an airline through its rules without any screen: licences open regions, hubs open flights,
 * flights need aircraft and money, and the fleet earns only while its maintenance lasts. Each test
 * opens the airline with plenty of money, moves the clock and compares balance, income and
 * capitalization with sums worked out beside it. Aircraft are bought before a flight is prepared,
 * and a hub must be signed before that. Several tests also restart the game or damage its tables
 * to see what the saved rows bring back.
 */
#include "business/airline/AirlinesBusiness.h"
#include "engine/time/Clock.h"
#include "shell/developer/CheatPanel.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

// Income of a new airline for each hour, before the 2 percent that GetIncome(true) takes off.
// Dividing earnings by it gives the number of hours that were paid.
constexpr double Base = 260'510'000;
constexpr double Rich = 5e12;
// The fleet value that a new airline starts with, and so the base of its first maintenance prices.
constexpr double SmallPrice = 200e6;

// The order matters to the tests that use an index: the first seven are regions, and the last is
// the international licence.
const std::vector<AirlinesLicense>& Licenses() {
    return Settings::LicensesListValuesContainer->licenses;
}

class AirlinesBusinessTest : public EconomyTest {
public:
    AirlinesBusinessTest() {
        Start();
        Economy().SetBalance(Rich);
        airline = std::dynamic_pointer_cast<AirlinesBusiness>(BusinessKind::Open(BusinessType::Airlines, 0, "Swift"));
    }

    // Buys the licence and returns the region that came with it. The reference belongs to the
    // present airline, so it must not be used after Restart.
    AirlinesRegion& License(std::size_t index) {
        EXPECT_TRUE(airline->BuyLicense(Licenses()[index]));
        return *airline->FindRegion(Licenses()[index].Region);
    }
    /// Buys the aircraft of the next flight and begins to prepare it.
    bool Prepare(AirlinesRegion& region) {
        // The purchase comes first and stays even if the start is then refused, which leaves
        // unused aircraft behind. NothingStartsWithoutWhatItNeeds relies on that and sells them
        // again.
        const AirlinesFlight& flight = region.GetNextFlight();
        return airline->AddAircrafts(flight.AirplanesType, flight.AirplanesAmount) && region.StartFlightUpgrade();
    }
    AirlinesRegion& WithFirstHub(std::size_t index) {
        AirlinesRegion& region = License(index);
        // The first hub is signed at once, so the region can prepare flights without any wait.
        EXPECT_TRUE(region.StartHubUpgrade());
        return region;
    }
    /// Pays the time up to now.
    static void Settle() { Economy().AddIncome(false); }
    void Restart() {
        // Lets go of the old airline before the game is killed, as this pointer would otherwise
        // keep it alive. Afterwards the airline is the one read from the database.
        airline = nullptr;
        Kill();
        Start();
        airline = std::dynamic_pointer_cast<AirlinesBusiness>(Economy().GetBusinessList().at(0));
    }

    std::shared_ptr<AirlinesBusiness> airline;
};

TEST_F(AirlinesBusinessTest, FromTheOpeningToTheLastFlight) {
    // Opening costs 13 billion, which also counts as invested money from the start.
    EXPECT_EQ(Economy().Balance, Rich - 13e9);
    EXPECT_EQ(airline->GetIncome(false), Base);
    EXPECT_NEAR(airline->GetIncome(true), Base * 0.98, 10);

    double invested = 13e9;
    double profit = Base;
    double fleetValue = SmallPrice;
    const auto launch = [&](AirlinesRegion& region) {
        // A copy, because finishing the launch moves GetNextFlight on to the following flight
        // while the old figures are still needed for the sums.
        const AirlinesFlight flight = region.GetNextFlight();
        const double aircraft =
            flight.AirplanesAmount * Settings::AirplanesListValuesContainer->Of(flight.AirplanesType).Price;
        // A failed assertion leaves only this lambda. The loops that call it therefore look at
        // HasFailure as well, or they would repeat the same failed launch for ever.
        ASSERT_TRUE(Prepare(region) && region.UpgradeFlightLevel()) << flight.OriginCode;
        invested += flight.MoneyCost + aircraft;
        fleetValue += aircraft;
        profit += flight.Income;
    };
    const AirlinesLicense& international = Licenses().back();
    for (std::size_t i = 0; i < 7; ++i) {
        AirlinesRegion& region = License(i);
        invested += Licenses()[i].Cost;
        for (const AirlineHubPlayable& hub : region.Values().hubs) {
            ASSERT_TRUE(region.StartHubUpgrade());
            // A hub with no waiting time is already signed by StartHubUpgrade, so there is nothing
            // left to complete and the call returns false.
            EXPECT_EQ(region.UpgradeHubLevel(), hub.UpgradeTime > 0);
            invested += hub.Cost;
        }
        while (region.GetNextFlight().Type == FlightType::Domestic && !HasFailure()) {
            // Refused as long as a single domestic flight is still to be launched in any region.
            EXPECT_FALSE(airline->BuyLicense(international));
            launch(region);
        }
        // What remains in the region is international, so without that licence no flight is
        // available and the region rests.
        EXPECT_EQ(region.GetRegionState(), RegionState::Idle);
        EXPECT_FALSE(region.FlightAvailable());
    }
    ASSERT_TRUE(airline->BuyLicense(international));
    EXPECT_FALSE(airline->BuyLicense(international));
    invested += international.Cost;
    launch(*airline->OwnedRegions().front());
    // Exact, since no time has passed that could have paid anything. The opening price, licences,
    // hubs, flights and aircraft all count as invested.
    EXPECT_EQ(Economy().Balance, Rich - invested);
    EXPECT_EQ(airline->GetCapitalization(), invested);
    EXPECT_EQ(airline->GetIncome(false), profit);

    // Away for five days: a day is paid, as for any business, although the fleet has stood for three.
    Settle();
    // Of 120 hours 48 are covered by maintenance and 24 of these are paid, less 2 percent.
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(120), true), 24 * profit * 0.98, 1e-6 * profit);
    EXPECT_EQ(airline->GetIncome(false), 0);
    EXPECT_EQ(EarnedAfter(TimeSpan::FromHours(30)), 0);
    const double before = Economy().Balance;
    ASSERT_TRUE(airline->StartMaintenance());
    // All 48 hours are due, so the price is the full 4 percent of what the fleet cost. It isn't
    // added to invested: capitalization must still match without it after the restart.
    EXPECT_NEAR(before - Economy().Balance, 0.04 * fleetValue, 0.01);
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(10)), 10 * profit, 1);

    for (const auto& region : airline->OwnedRegions()) {
        // Checked before each region's remaining launches, so the event may come only with the
        // very last region.
        EXPECT_EQ(Events("airlines_all_flights_launched"), 0);
        while (!region->IsMaxFlightLevel() && !HasFailure())
            launch(*region);
        EXPECT_EQ(region->GetRegionState(), RegionState::Completed);
    }
    for (const char* event :
         {"airlines_opened", "airlines_licence_buy_apac", "airlines_all_hubs_signed_me", "airlines_all_licenses_bought",
          "airlines_all_domestic_flights_launched_sa", "airlines_all_international_flights_launched_eu",
          "airlines_perform_maintenance", "airlines_all_flights_launched"})
        EXPECT_EQ(Events(event), 1) << event;

    Restart();
    EXPECT_EQ(airline->GetCoverage(), 100);
    EXPECT_EQ(airline->GetIncome(false), profit);
    EXPECT_EQ(airline->GetCapitalization(), invested);
    EXPECT_EQ(airline->GetUnusedFleet().Total(), 0);
}

TEST_F(AirlinesBusinessTest, AbsenceIsSplitAtEachFlightInTheOrderOfTime) {
    // The region bought first is ready last.
    AirlinesRegion& late = WithFirstHub(6);
    AirlinesRegion& early = WithFirstHub(1);
    // What a flight earns in the rest of ten hours once it is ready: with a launch time of 90
    // minutes it flies for 8.5 hours. Must be worked out before the absence, after which
    // GetNextFlight is another flight.
    const auto rest = [](const AirlinesFlight& flight) { return (10 - flight.LaunchTime / 60.0) * flight.Income; };
    ASSERT_GT(late.GetNextFlight().LaunchTime, early.GetNextFlight().LaunchTime);
    const double expected = 10 * Base + rest(late.GetNextFlight()) + rest(early.GetNextFlight());
    Settle();
    ASSERT_TRUE(Prepare(late) && Prepare(early));
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(10)), expected, 1);
    EXPECT_EQ(airline->GetCompletedFlights(), 2);
}

TEST_F(AirlinesBusinessTest, OnlyMaintainedTimeIsPaid) {
    struct Case {
        double hoursLeft;
        double away;
        double paid;
    };
    // Paid is the least of the hours left, the hours away and 24: with 40 left and 60 away it is
    // 24, with 3 left and 20 away it is 3.
    for (const Case each : {Case{48, 8, 8}, {8, 8.02, 8}, {3, 20, 3}, {3, 100, 3}, {40, 60, 24}, {48, 30, 24}}) {
        // Uses up the maintenance until the wanted hours are left, so 8 left means 40 hours first.
        // This needs a full 48 at the start, which the renewal at the end of each round restores.
        EarnedAfter(TimeSpan::FromHours(48 - each.hoursLeft));
        EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(each.away)) / Base, each.paid, 1e-3)
            << each.hoursLeft << " left, " << each.away;
        ASSERT_TRUE(airline->StartMaintenance());
    }
}

TEST_F(AirlinesBusinessTest, RenewalDoesNotPayForTheTimeOnTheGround) {
    EarnedAfter(TimeSpan::FromHours(47));
    // Moves the clock without paying. At hour 50 one covered hour is still owed and the fleet has
    // stood for two, and only the owed one may be added to the two after the renewal.
    Clock::Advance(TimeSpan::FromHours(3));
    ASSERT_TRUE(airline->StartMaintenance());
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(2)) / Base, 1 + 2, 1e-3);
}

TEST_F(AirlinesBusinessTest, FlightIsReadiedOnTheGroundButEarnsNothingThere) {
    AirlinesRegion& region = WithFirstHub(6);
    // Leaves half an hour of maintenance. The flight is ready after the fleet has stopped, so its
    // level rises but only half an hour of the old income is paid.
    EarnedAfter(TimeSpan::FromHours(47.5));
    ASSERT_TRUE(Prepare(region));
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(10)) / Base, 0.5, 1e-3);
    EXPECT_EQ(region.FlightLevel(), 1);
}

TEST_F(AirlinesBusinessTest, MaintenancePriceRisesByTheHour) {
    ASSERT_TRUE(airline->AddAircrafts(AirplaneType::Large, 3)) << "unused aircraft cost nothing";
    // Nothing is due yet, so there is nothing to renew.
    EXPECT_FALSE(airline->StartMaintenance());
    // In falling order, as the clock only moves forward between them. The price follows whole
    // hours: 30 seconds cost nothing, half an hour costs one hour, 23.5 hours cost 24 of 48, which
    // is 4 million.
    for (const auto& [minutesLeft, hoursDue] :
         {std::pair{47 * 60 + 59.5, 0}, {47 * 60 + 30, 1}, {24 * 60 + 30, 24}, {0.5, 48}}) {
        Clock::Advance(airline->GetRemainingTime() - TimeSpan::FromMinutes(minutesLeft));
        EXPECT_NEAR(airline->GetMaintenancePrice(), 0.04 * SmallPrice * hoursDue / 48, 0.01) << minutesLeft;
        // The reminder appears only with less than 24 hours left.
        EXPECT_EQ(airline->GetNotifyInfo().NotifyCount, minutesLeft < 24 * 60 ? 1 : 0) << minutesLeft;
    }
}

TEST_F(AirlinesBusinessTest, AircraftOfAFlightInPreparationAreNotSold) {
    AirlinesRegion& region = WithFirstHub(0);
    ASSERT_TRUE(Prepare(region));
    const AircraftCounts used = airline->GetFleet();
    const double balance = Economy().Balance;
    const double value = airline->GetCapitalization();
    // All aircraft are in use, those held for the flight in preparation included, so there is
    // nothing to sell.
    EXPECT_FALSE(airline->SellUnused());
    ASSERT_TRUE(airline->AddAircrafts(AirplaneType::Small, 2) && airline->AddAircrafts(AirplaneType::ExtraLarge, 1));
    EXPECT_TRUE(airline->SellUnused());
    EXPECT_EQ(airline->GetFleet(), used);
    // Unused aircraft bring back just what they cost, so buying and selling them leaves balance
    // and capitalization as they were.
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(airline->GetCapitalization(), value);
}

TEST_F(AirlinesBusinessTest, NothingStartsWithoutWhatItNeeds) {
    AirlinesRegion& region = License(0);
    const AirlinesFlight& flight = region.GetNextFlight();
    EXPECT_FALSE(airline->BuyLicense(Licenses()[0]));
    EXPECT_FALSE(airline->AddAircrafts(AirplaneType::Small, -1));
    EXPECT_FALSE(Prepare(region)) << "no hub";
    // Sells what the refused preparation had bought, so that the next start fails for want of
    // aircraft and not of a hub.
    ASSERT_TRUE(airline->SellUnused() && region.StartHubUpgrade());
    EXPECT_FALSE(region.StartFlightUpgrade()) << "no aircraft";
    ASSERT_TRUE(airline->AddAircrafts(flight.AirplanesType, 20));
    EXPECT_EQ(airline->GetNotifyInfo().NotifyCount, 1);

    Economy().SetBalance(flight.MoneyCost - 1);
    EXPECT_FALSE(region.StartFlightUpgrade());
    // The exact cost is enough to start, although no notice recommends the flight at this balance.
    // The start then leaves nothing for a hub.
    Economy().SetBalance(flight.MoneyCost);
    EXPECT_EQ(airline->GetNotifyInfo().NotifyCount, 0);
    EXPECT_TRUE(region.StartFlightUpgrade());
    EXPECT_FALSE(region.StartHubUpgrade()) << "no money";

    Economy().SetBalance(Rich);
    EXPECT_TRUE(region.StartHubUpgrade());
    // A hub and a flight may be under way together, but not two of the same kind. The refused
    // starts cost nothing, as the balance below shows.
    EXPECT_FALSE(region.StartHubUpgrade() || region.StartFlightUpgrade()) << "one at a time";
    EXPECT_EQ(Economy().Balance, Rich - region.GetNextHub().Cost);
    EXPECT_EQ(region.GetRegionState(), RegionState::InProgress);
}

TEST_F(AirlinesBusinessTest, SkipsActOnlyOnTheWaitTheyWereFor) {
    AirlinesRegion& region = WithFirstHub(0);
    Economy().SetTicketBalance(1);
    // The first hub needed no wait and no flight is in preparation, so neither skip has anything
    // to act on and the ticket stays.
    EXPECT_FALSE(region.SkipExpandHubForTickets() || region.SkipExpandFlightForTickets());
    ASSERT_TRUE(Prepare(region));
    // Taken while the first preparation runs and called when a second one does. It belongs to the
    // first, so it must return false and leave the second alone.
    const auto lateAdvert = region.Preparation().Skip();
    EXPECT_TRUE(region.SkipExpandFlightForTickets());
    EXPECT_EQ(Economy().TicketsBalance, 0);

    ASSERT_TRUE(Prepare(region) && region.StartHubUpgrade());
    EXPECT_FALSE(lateAdvert());
    CheatPanel::SkipAirlineWaits();
    EXPECT_EQ(region.FlightLevel(), 2);
    EXPECT_EQ(region.HubLevel(), 2);
}

TEST_F(AirlinesBusinessTest, RegionThatCannotBeWrittenCostsNothing) {
    AirlinesRegion& region = License(0);
    const double balance = Economy().Balance;
    const double value = airline->GetCapitalization();
    // Without the table each write of a region fails. Both actions must then be undone as a whole:
    // no level, region, payment or event remains, and each leaves one line in the log.
    Database().ExecuteCommand("DROP TABLE AIRLINES_REGIONS_TABLE");
    ExpectLog("AIRLINES_REGIONS_TABLE");
    ExpectLog("AIRLINES_REGIONS_TABLE");
    EXPECT_FALSE(region.StartHubUpgrade());
    EXPECT_FALSE(airline->BuyLicense(Licenses()[1]));
    EXPECT_EQ(region.HubLevel(), 0);
    EXPECT_EQ(airline->OwnedRegions().size(), 1u);
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(airline->GetCapitalization(), value);
    EXPECT_EQ(Events("airlines_hub_signed"), 0);
}

TEST_F(AirlinesBusinessTest, WaitsOutliveTheAppAndRegionsGoWithTheAirline) {
    AirlinesRegion& region = WithFirstHub(6);
    ASSERT_TRUE(Prepare(region) && region.StartHubUpgrade());
    const auto signing = region.Signing().Current();
    const auto preparation = region.Preparation().Current();
    Restart();
    // The waits are compared with those noted before the restart, so neither may begin anew.
    EXPECT_EQ(airline->OwnedRegions().at(0)->Signing().Current(), signing);
    EXPECT_EQ(airline->OwnedRegions().at(0)->Preparation().Current(), preparation);
    Economy().CloseBusiness(airline);
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT COUNT(*) FROM AIRLINES_REGIONS_TABLE"), 0);
}

TEST_F(AirlinesBusinessTest, DamagedRowsCostOnlyThemselves) {
    License(0);
    License(1);
    // The unknown name costs the first region only. In the row that is left the levels are brought
    // into range: -3 becomes 0, and 999 counts as all flights launched.
    Database().ExecuteCommand("UPDATE AIRLINES_REGIONS_TABLE SET NAME = 'region_moon' WHERE ID = 1");
    Database().ExecuteCommand(
        "UPDATE AIRLINES_REGIONS_TABLE SET HUB_LEVEL = -3, FLIGHT_LEVEL = 999, FLIGHT_IN_PROGRESS = 1");
    Database().ExecuteCommand("UPDATE AIRLINES_TABLE SET FLEET = 'many'");
    ExpectLog("region of row 1");
    ExpectLog("FLEET");
    Restart();
    ASSERT_EQ(airline->OwnedRegions().size(), 1u);
    EXPECT_EQ(airline->OwnedRegions()[0]->GetRegionState(), RegionState::Completed);
    EXPECT_EQ(airline->OwnedRegions()[0]->HubLevel(), 0);
    // A fleet that can't be read is replaced by the aircraft that the flights need.
    EXPECT_EQ(airline->GetFleet(), airline->GetUsedFleet());
}

}  // namespace
