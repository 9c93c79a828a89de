/*
 * Drives the profile window and what hangs on it: the bar that splits the fortune into parts, the
 * earnings by source, the magazine covers for a place on the rich list, the chat link and the
 * hidden way into the developer menu. Most tests set up the game through its managers and then
 * read the texts on the screen. Covers and the developer access keep state beyond one visit to the
 * profile, so their tests leave the tab or restart the game.
 */
#include <numeric>

#include "business/framework/BusinessKind.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/stocks/StockManager.h"
#include "online/OnlineSettings.h"
#include "platform/device/SystemApps.h"
#include "possessions/profile/FortuneView.h"
#include "possessions/rich_list/PlayerEntry.h"
#include "possessions/rich_list/RichList.h"
#include "residence/Residence.h"
#include "shell/developer/HiddenDebugAccess.h"
#include "tests/possessions/PossessionsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::HasSubstr;

namespace {

class ProfileWindowTest : public PossessionsTest {
public:
    // The prefix is static and outlives the test, so the value copied at construction is put back.
    ~ProfileWindowTest() override { HiddenDebugAccess::PasswordPrefix = _passwordPrefix; }

    void Reach(int place) {
        const auto& persons = Settings::ForbesListValuesContainer->persons;
        // Equal fortunes rank ahead of the player, so a sum just above the person at this place is
        // needed to take it.
        Economy().SetBalance(persons.at(static_cast<std::size_t>(place - 1))->financialCondition * 1.001);
        Wait(2);
    }

private:
    std::string _passwordPrefix = HiddenDebugAccess::PasswordPrefix;
};

TEST(FortuneBarTest, SegmentsShareTheBar) {
    using Parts = FortuneView::Parts;
    // Negative parts count as nothing, so 30 and 10 share the bar as 750 and 250. If no part is
    // positive, the first fills it. A segment of width 3 is kept, while one of 2 falls to 0 and
    // its width is not handed on.
    const std::pair<Parts, Parts> cases[] = {
        {{}, {1000}}, {{-50}, {1000}}, {{-500, 30, 0, 0, 10}, {0, 750, 0, 0, 250}}, {{995, 3, 2}, {995, 3, 0}}};
    for (const auto& [parts, widths] : cases)
        EXPECT_EQ(FortuneView::SegmentWidths(parts, 1000), widths);
}

TEST_F(ProfileWindowTest, ThePartsAddUpToTheNetWorth) {
    Economy().SetBalance(1e12);
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Corner"));
    ASSERT_TRUE(Economy().GetStockManager().Buy(Economy().GetStockManager().Assets().front(), 10));
    ASSERT_TRUE(Economy().GetCryptoManager().Buy(Economy().GetCryptoManager().Assets().front(), 10));
    ASSERT_TRUE(items.GrantCar(Car().carImage) && items.BuyIsland(Island()));
    ASSERT_TRUE(Residence::Buy(Settings::ResidenceContainer->ResidencesInfo.front()));
    const FortuneView::Parts parts = FortuneView::GetParts();
    EXPECT_NEAR(std::accumulate(parts.begin(), parts.end(), 0.0), Economy().GetFortune(), 0.01);
}

TEST_F(ProfileWindowTest, ShowsWhatIsOwnedAndEarned) {
    Tap("clickArea", 4);
    Go({"profile"});
    EXPECT_EQ(Text("sum"), "$ 10.00");
    EXPECT_EQ(Text("earnedInClicker/value"), "$ 10.00");
    double total = 10;
    // Each source gets its own sum, from 11 for business to 16 for jewelry, so a value shown in
    // the wrong row would be noticed.
    for (const auto& [source, id] : {std::pair{IncomeSource::Business, "earnedInBusiness"},
                                     {IncomeSource::Rent, "earnedOnRent"},
                                     {IncomeSource::Dividends, "earnedFromDividends"},
                                     {IncomeSource::StockTrading, "earnedOnStocks"},
                                     {IncomeSource::CryptoTrading, "earnedOnCrypto"},
                                     {IncomeSource::JewelryTrading, "earnedInVault"}}) {
        ASSERT_TRUE(Economy().Earn(source, ++total, [] { return true; }));
        Wait(0.1);
        EXPECT_EQ(Text(std::string(id) + "/value"), FormatInvariant("$ {0:N2}", total));
    }
    EXPECT_TRUE(IsShown("car/placeholder") && IsShown("forbesDescription"));
    EXPECT_FALSE(IsShown("insignias") || IsShown("ratingPosition"));
    EXPECT_EQ(Events("first_profile_tab_open"), 1);

    ASSERT_TRUE(items.GrantCar(Car().carImage) && items.SetPrimaryCar(items.GetOwnedCars().front()));
    Wait(1);
    EXPECT_EQ(Text("car/name"), Car().carName);
    EXPECT_EQ(Text("carsCount/value"), "1");
    EXPECT_NE(Text("vehicles/amount"), "$ 0.00");

    for (const auto& [button, screen] : {std::pair{"signInChip", "AuthScreen"}, std::pair{"help", "HelpScreen"}}) {
        Go({button});
        EXPECT_TRUE(IsShown(screen));
        Back();
    }
    Tap("clearProgress");
    Wait(11);
    Tap("confirm");
    Wait(3);
    Go({"profile"});
    EXPECT_EQ(Text("sum"), "$ 0.00");
    EXPECT_TRUE(IsShown("car/placeholder"));
}

TEST_F(ProfileWindowTest, EachCoverComesOnce) {
    Go({"profile"});
    // The list ends at place 200, so 201 must bring no cover.
    Reach(201);
    EXPECT_FALSE(IsShown("MagazinePopup"));
    Reach(200);
    EXPECT_EQ(Text("MagazinePopup/name"), "The great unknown");
    Back();
    EXPECT_EQ(Text("ratingPosition"), "#200");
    Reach(2);
    EXPECT_FALSE(IsShown("MagazinePopup"));
    EXPECT_EQ(Events("forbes_top_200_reached"), 1);

    PlayerEntry{"Ada", "", ""}.Save({});
    Reach(1);
    EXPECT_EQ(Text("MagazinePopup/name"), "Ada");
    EXPECT_THAT(Text("story"), HasSubstr("Ada is the richest"));
    // The month is written out, so the test needs a clock that stands in January.
    EXPECT_EQ(Text("day"), std::to_string(Clock::Now().Day()) + " January");
    // This name ends in a space and Events adds another, so the reported line must hold two.
    EXPECT_EQ(Events("forbes_top_1_reached "), 1);
    Reopen();
    Go({"profile"});
    EXPECT_FALSE(IsShown("MagazinePopup"));
}

TEST_F(ProfileWindowTest, TheFirstPlaceLeavesNoLesserCoverUntilTheWipe) {
    // The cover for the first place also uses up the one for the top 200, until the wipe resets
    // both.
    EXPECT_EQ(RichList::NotePlace(1), MagazineCover::FirstPlace);
    EXPECT_EQ(RichList::NotePlace(40), std::nullopt);
    Economy().ClearAllData(false);
    EXPECT_EQ(RichList::NotePlace(40), MagazineCover::Top200);
}

TEST_F(ProfileWindowTest, OnlyHttpsLinksAreOpened) {
    std::string opened;
    // The comma expression keeps the address and then returns true, which reports that the link
    // was opened.
    Platform::SystemApps::SetOpener([&opened](const std::string& address) { return opened = address, true; });
    // Read before the preference is set below, so it holds the address that refused links fall
    // back to.
    const std::string builtIn = Korvane::Services::OnlineSettings::Load().discordUrl;
    Go({"profile"});
    const std::pair<std::string, std::string> cases[] = {
        {"https://chat.example/new", "https://chat.example/new"}, {"http://chat.example", builtIn}, {"", builtIn}};
    for (const auto& [remote, expected] : cases) {
        opened.clear();
        Preferences::SetString("discord_url", remote);
        Go({"discord"});
        Go({"yes"});
        EXPECT_EQ(opened, expected);
    }
    // When the opener reports failure, the address is shown as text so that the player can still
    // use it.
    Platform::SystemApps::SetOpener([](const std::string&) { return false; });
    Go({"discord"});
    Go({"yes"});
    EXPECT_EQ(Text("ErrorWindowHandler/description"), builtIn) << "a device without a browser";
    Go({"ErrorWindowHandler/close"});
    // The button follows this preference even while the window stays open.
    Preferences::SetInt("appstore", 0);
    Wait(2);
    EXPECT_FALSE(IsShown("discord"));
}

TEST_F(ProfileWindowTest, TheDevelopersGetInWithTapsAndTheirPassword) {
    HiddenDebugAccess::PasswordPrefix = "sesame";
    Go({"profile"});
    Tap("developerEntry", HiddenDebugAccess::RequiredTaps - 1);
    // Leaving the tab must reset the count; otherwise the first tap of the second visit would
    // complete it.
    Go({"earnings"});
    Go({"profile"});
    Tap("developerEntry", HiddenDebugAccess::RequiredTaps - 1);
    EXPECT_FALSE(IsShown("DebugPasswordPopup")) << "each visit counts anew";
    // The one tap still needed in this visit.
    Go({"developerEntry"});

    Type("password", "sesame");
    Go({"ok"});
    EXPECT_FALSE(HiddenDebugAccess::IsUnlocked());
    // The prefix alone was refused; the day of the month is the part that was still needed.
    Type("password", std::to_string(Clock::Now().Day()));
    Go({"ok"});
    EXPECT_TRUE(IsShown("DevMenuWindow"));
    Back();
    // Once unlocked, a single tap leads straight to the menu, with no password asked.
    Go({"developerEntry"});
    EXPECT_TRUE(IsShown("DevMenuWindow"));
}

}  // namespace
