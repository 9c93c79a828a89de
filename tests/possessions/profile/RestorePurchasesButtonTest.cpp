/*
 * Checks what the restore button tells the player when there is nothing to restore, when a
 * purchase comes back and when the device is offline, and that a restore left running goes on
 * while the profile is closed.
 */
#include "tests/shop/ShopTest.h"

namespace Korvane::Tessivar::Game {
namespace {

using namespace Platform;
using testing::HasSubstr;

class RestorePurchasesButtonTest : public ShopTest {
protected:
    void TapAndWait(std::string_view id) {
        Tap(id);
        Wait(2);
    }
    /// What the player is told.
    std::string Restore() {
        TapAndWait("restorePurchases");
        const std::string text = Text("ErrorWindowHandler/description");
        Back();
        return text;
    }
};

TEST_F(RestorePurchasesButtonTest, EachOutcomeIsTold) {
    TapAndWait("profile");
    EXPECT_THAT(Restore(), HasSubstr("no purchase to restore"));

    Buy("noAdsLifetime");
    Reopen();
    TapAndWait("profile");
    EXPECT_FALSE(IsShown("noAds"));
    // Drops the purchase on the device only, so the restore has something to bring back from the
    // store.
    Ads().ResetPurchasedNoAds();
    EXPECT_EQ(Restore(), "Your purchases are back.");
    EXPECT_TRUE(Ads().IsLifetimeNoAds());

    SetOnline(false);
    EXPECT_THAT(Restore(), HasSubstr("Check your connection"));
}

TEST_F(RestorePurchasesButtonTest, ARestoreOutlastsTheVisitAndThenEndsSilently) {
    TestStore::SetBehaviour(StoreRequest::FetchPurchases, Behaviour::StaySilent);
    TapAndWait("profile");
    // Both taps fall into one restore, which is why a single result is reported at the end.
    Tap("restorePurchases", 2);
    TapAndWait("earnings");
    TapAndWait("profile");
    EXPECT_TRUE(IsShown("restorePurchases/loading"));

    Tap("earnings");
    // The silent store is given up on while the player is elsewhere, so no message may greet the
    // return.
    Wait(31);
    TapAndWait("profile");
    EXPECT_FALSE(IsShown("ErrorWindowHandler") || IsShown("restorePurchases/loading"));
    EXPECT_EQ(Events("noads_restore_result").size(), 1u);
}

}  // namespace
}  // namespace Korvane::Tessivar::Game
