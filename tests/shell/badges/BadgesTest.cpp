/*
 * Checks when the game marks something as new and what the bottom bar makes of it. The tests set
 * the balance and the flags for what has been seen, then either ask the notifier container
 * directly or read the badge of a tab from the scene. Some flags do not reach the bar by
 * themselves, so those tests raise the matching economy event before they look.
 */
#include "business/framework/BusinessKind.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Label.h"
#include "save/GameData.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/windows/GameScene.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

constexpr NotifyInfo None;
constexpr NotifyInfo New{true, 0, true};

class BadgesTest : public GameTest {
public:
    static NotifierContainer& Badges() { return *Economy().NotifyContainer; }
    /// What a tab's badge shows: "new", "dot", a number or nothing.
    std::string Badge(const std::string& tab) {
        // Gives the bar time to take up the last change before it is read.
        Wait(0.6);
        SceneObject& badge = *Scenes::Find(tab)->Find("badge");
        // The order decides if several parts are shown: "new" goes before the dot, and the dot
        // before the number.
        if (badge.Find("new")->IsShown()) return "new";
        if (badge.Find("dot")->IsShown()) return "dot";
        SceneObject& number = *badge.Find("number");
        return number.IsShown() ? number.Find("text")->Get<Label>()->ShownText() : "";
    }
};

TEST_F(BadgesTest, SomethingIsNewWhileItIsAffordableAndUnseen) {
    // The balance is the lowest at which the badge appears, and the key is the preference that the
    // see method must set to 1.
    struct Case {
        double balance;
        NotifyInfo (NotifierContainer::*badge)() const;
        void (NotifierContainer::*see)();
        const char* key;
    };
    using Badges = NotifierContainer;
    const Case cases[] = {
        {15000, &Badges::GetStockNotifyInfo, &Badges::SetStockSeenStatus, "has_ever_seen_stock"},
        {1000000, &Badges::GetCryptoNotifyInfo, &Badges::SetCryptoBoughtStatus, "has_ever_bought_crypto"},
        {1000000, &Badges::GetCarsNotifyInfo, &Badges::SetSeenCarStatus, "has_ever_seen_auto"},
        {120000, &Badges::GetRetroCarsNotifyInfo, &Badges::SetRetroCarSeenStatus, "has_ever_seen_retro_car"},
        {500000000, &Badges::GetResidenceNotifyInfo, &Badges::SetSeenResidenceStatus, "has_ever_seen_residence"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.key);
        // Tries both sides of the limit: 14999.99 shows nothing for stocks, 15000 does.
        Economy().SetBalance(each.balance - 0.01);
        // The alias above hides the fixture's function of the same name, so the call has to name
        // the class.
        EXPECT_EQ((BadgesTest::Badges().*each.badge)(), None);
        Economy().SetBalance(each.balance);
        EXPECT_EQ((BadgesTest::Badges().*each.badge)(), New);
        Prefs().SetIntValue(each.key, 2);
        EXPECT_EQ((BadgesTest::Badges().*each.badge)(), New) << "only 1 counts";
        (BadgesTest::Badges().*each.see)();
        EXPECT_EQ(Prefs().GetIntValue(each.key, 0), 1);
        EXPECT_EQ((BadgesTest::Badges().*each.badge)(), None);
    }
}

TEST_F(BadgesTest, BottomBarFollowsTheBalance) {
    Economy().SetBalance(0);
    for (const char* tab : {"investments", "businesses", "earnings", "items", "profile"})
        EXPECT_EQ(Badge(tab), "") << tab;
    Economy().SetBalance(4400);
    EXPECT_EQ(Badge("earnings"), "2");
    EXPECT_EQ(Badge("businesses"), "");
    Economy().SetBalance(15000);
    EXPECT_EQ(Badge("investments"), "new");
    EXPECT_EQ(Badge("businesses"), "new");

    // A card that was unlocked counts more than levels, until the player has looked at it.
    Badges().SetUnlockedCardStatus(CardType::gold);
    Economy().OnEarningsUpdated.Raise();
    EXPECT_EQ(Badge("earnings"), "new");
    Badges().SetSeenCardStatus(CardType::gold);
    Economy().OnEarningsUpdated.Raise();
    // The number is back once the card was seen, and it is 3 now because the balance has grown
    // from 4400 to 15000.
    EXPECT_EQ(Badge("earnings"), "3");

    // A new player is told nothing of the rich list.
    Economy().SetBalance(5000000.01);
    EXPECT_EQ(Badge("profile"), "");
    // The flag has to be cleared by hand, as the same balance showed nothing a moment ago.
    Badges().SetSeenForbesStatus(false);
    Economy().OnProfileUpdated.Raise();
    EXPECT_EQ(Badge("profile"), "new");
}

TEST_F(BadgesTest, WhatThePlayerCannotOpenIsNotNew) {
    // With no money, only the slots can make the businesses tab new.
    Economy().SetBalance(0);
    Badges().SetSeenBusinessSlotsStatus(false);
    // Having owned six businesses is not enough for the badge, the seventh brings it.
    for (const auto& [mostOwned, badge] : {std::pair{6, ""}, {7, "new"}}) {
        GameData::MaxReachedBusinessesCount = mostOwned;
        Economy().OnBusinessesUpdated.Raise();
        EXPECT_EQ(Badge("businesses"), badge);
    }
    Badges().SetSeenBusinessSlotsStatus(true);
    for (int count = 0; count < Economy().SlotsLimit(); ++count) {
        // Set again in each round, so that a lack of money can never be what hides the badge.
        Economy().SetBalance(1e6);
        EXPECT_TRUE(Badges().GetNewBusinessesNotifyStatus().ShouldNotify) << count;
        ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Maple"));
    }
    // The money is the same as in the loop, which leaves the full slots as the only reason for
    // silence.
    Economy().SetBalance(1e6);
    EXPECT_FALSE(Badges().GetNewBusinessesNotifyStatus().ShouldNotify) << "nobody can open the list";

    // Stocks and real estate would light the same tab, so they are marked as seen first.
    Badges().SetStockSeenStatus();
    Badges().SetRealEstateSeenStatus();
    for (const auto& [appStore, badge] : {std::pair{0, ""}, {1, "new"}}) {
        Preferences::SetInt("appstore", appStore);
        // Adds 0 or 1, so the second round changes the balance as well, from 1000000 to 1000001.
        Economy().SetBalance(1e6 + appStore);
        EXPECT_EQ(Badge("investments"), badge);
    }
}

TEST(NotifyInfoTest, Adds) {
    // Counts add up, 3 + 0 + 0, and a flag is set if either side has it, so None changes nothing.
    EXPECT_EQ((NotifyInfo{true, 3, false} + New + None), (NotifyInfo{true, 3, true}));
    // Brings the count of 3 down to 1 and leaves both flags alone.
    EXPECT_EQ((NotifyInfo{true, 3, false}.SetOneNotifyCount()), (NotifyInfo{true, 1, false}));
}

}  // namespace
