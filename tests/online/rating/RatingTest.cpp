/*
 * Checks when the game asks for a rating and where the answer leads. The question depends on the
 * number of starts, the seconds since the start or the last advert, the pause since the last
 * request and a mode from the preferences, so each test holds the others satisfied and moves one
 * of them. IsAsked() itself tries to show the popup and lets a second pass; a popup it has opened
 * must be closed before the next try.
 */
#include "engine/storage/Preferences.h"
#include "online/adverts/AdsService.h"
#include "online/rating/RatePopupWindow.h"
#include "platform/device/SystemApps.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Scripts;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class RatingTest : public GameTest {
protected:
    /// A player in his third sitting, who has played for a while.
    void BecomeRegular() {
        Preferences::SetInt("sessionNumber", 3);
        Wait(RatingRequests::StartDelay);
        // Store addresses are collected instead of opened; true reports that the opening worked.
        Platform::SystemApps::SetOpener([this](const std::string& address) {
            opened.push_back(address);
            return true;
        });
    }
    bool IsAsked() {
        RatePopupWindow::TryShow();
        Wait(1);
        return IsShown("RatePopupWindow");
    }

    std::vector<std::string> opened;
};

TEST_F(RatingTest, AsksFromTheThirdStartOnAndNotInItsFirstSeconds) {
    Reopen();
    Wait(60);
    EXPECT_FALSE(IsAsked());
    Reopen();
    // IsAsked() adds a second of its own, so the tries fall at about 31 and 42 seconds after the
    // third start, on either side of the delay.
    Wait(30);
    EXPECT_FALSE(IsAsked());
    Wait(10);
    EXPECT_TRUE(IsAsked());
    EXPECT_THAT(Calls("firebase", "rating_request_shown"), SizeIs(1));
}

TEST_F(RatingTest, DoesNotFollowAnAdvert) {
    BecomeRegular();
    Korvane::Services::GameServices::Get<Korvane::Services::AdsService>()->ShowInterstitial("Test", {}, true);
    EXPECT_FALSE(IsAsked());
    Wait(5);
    Tap("TestAdvertScreen/close");
    // The wait counts from the end of the advert: about 21 seconds are too few, some ten more are
    // enough.
    Wait(20);
    EXPECT_FALSE(IsAsked());
    Wait(10);
    EXPECT_TRUE(IsAsked());
}

TEST_F(RatingTest, PausesGrowAndTheNinthRequestIsTheLast) {
    BecomeRegular();
    // Eight pauses lie between nine requests. Each is tried a minute too early and then at its
    // full length, for example at 4:59 and 5:00 hours.
    for (const int hours : {5, 5, 5, 18, 18, 48, 48, 48}) {
        ASSERT_TRUE(IsAsked());
        Tap("RatePopupWindow/close");
        Clock::Advance(TimeSpan::FromHours(hours) - TimeSpan::FromMinutes(1));
        ASSERT_FALSE(IsAsked()) << hours;
        Clock::Advance(TimeSpan::FromMinutes(1));
    }
    // The last request now lies in the future. It must not block the question until the clock has
    // caught up.
    Clock::Advance(TimeSpan::FromDays(-100));
    ASSERT_TRUE(IsAsked()) << "the clock was ahead at the last request";
    Back();
    // That was the ninth, so even a hundred days bring no tenth.
    Clock::Advance(TimeSpan::FromDays(100));
    EXPECT_FALSE(IsAsked());
}

TEST_F(RatingTest, OnlyFiveStarsLeadToTheStoreAndAnAnswerEndsTheAsking) {
    BecomeRegular();
    for (const int stars : {4, 5}) {
        // Forgets the answer of the round before, which would otherwise end the asking for good.
        Preferences::DeleteKey("hasRating");
        ASSERT_TRUE(IsAsked());
        // Checked at the start of both rounds; in the second it proves that four stars opened
        // nothing.
        EXPECT_THAT(opened, IsEmpty());
        EXPECT_FALSE(CanTap("submit"));
        // Children count from 0, so four stars are the child at index 3.
        Reveal("starContainer").Children()[static_cast<std::size_t>(stars - 1)]->Get<Button>()->Click();
        Tap("submit");
        EXPECT_THAT(Calls("firebase", "rating_submitted_" + std::to_string(stars) + "_stars"), SizeIs(1));
        Clock::Advance(TimeSpan::FromDays(3));
        Wait(1);
        EXPECT_FALSE(IsAsked());
    }
    EXPECT_THAT(opened, ElementsAre(HasSubstr("com.Quillnest.Tradevanta")));
}

TEST_F(RatingTest, TheOperatorsTakeTheStarsAwayOrTheWholeQuestion) {
    BecomeRegular();
    // Mode 2 silences the question altogether; mode 0 keeps it but without stars, and then
    // submitting leads to the store directly.
    Preferences::SetInt("rate_mode", 2);
    EXPECT_FALSE(IsAsked());
    Preferences::SetInt("rate_mode", 0);
    ASSERT_TRUE(IsAsked());
    EXPECT_FALSE(IsShown("starContainer"));
    Tap("submit");
    EXPECT_THAT(opened, SizeIs(1));
    EXPECT_THAT(Calls("firebase", "rating_submitted"), ElementsAre(HasSubstr("rating_submitted_any_stars")));
}

TEST_F(RatingTest, ComesOverWhatIsOwnedAndNotOverWhatIsOffered) {
    BecomeRegular();
    const std::pair<const char*, bool> screens[] = {{"OwnedStockInfoWindow", true}, {"OwnedCryptoInfoWindow", true},
                                                    {"GaragePanel", true},          {"HangarPanel", true},
                                                    {"HarborPanel", true},          {"StockInfoWindow", false},
                                                    {"CryptoInfoWindow", false},    {"CarsShopPanel", false}};
    for (const auto& [screen, asks] : screens) {
        // Forgets the time of the last request, or the pause after it would hide the question on
        // the next screen.
        Preferences::DeleteKey("savedRateTime");
        Open(screen);
        EXPECT_EQ(IsShown("RatePopupWindow"), asks) << screen;
        // The popup lies on top and takes this Back; the one at the end of the round closes the
        // screen.
        if (asks) Back();
        EXPECT_TRUE(IsShown(screen));
        Back();
    }
}

}  // namespace
