#include "core/RemoteConfigService.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Times.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "platform/adverts/TestAdverts.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "platform/consent/ConsentManager.h"
#include "save/PlayerDataTables.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/phone/SessionController.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FullDisk.h"

using namespace Korvane;
using namespace Korvane::Services;
using Platform::MediationClient;
using Platform::TestAdverts;
using Tessivar::Game::CheatsConfig;
using Tessivar::Game::SessionController;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

namespace {

/// The whole game without a screen; the test is the player.
class AdsServiceTest : public EconomyTest {
public:
    AdsServiceTest() {
        Platform::ConsentManager::GiveAnswer(true);
        MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    }

    AdsService& StartGame() {
        Start();
        Pass(20);
        return *GameServices::Get<AdsService>();
    }
    void Pass(double seconds) {
        for (double passed = 0; passed < seconds; ++passed)
            Step(1);
    }
    /// The player watches what is on the screen, if anything is.
    bool Watch(double seconds = 16) {
        Settle();
        if (!TestAdverts::Open()) return false;
        Step(seconds);
        EXPECT_TRUE(TestAdverts::Close());
        Settle();
        return true;
    }
    static void AllowInterstitials() {
        GameServices::Get<RemoteConfigService>()->InterstitialChances = {{"Never", 0.0}};
    }

    int rewards = 0;
    int failures = 0;
    std::function<void()> reward = [this] { ++rewards; };
    std::function<void()> failure = [this] { ++failures; };
};

constexpr const char* Placement = "RewardedFactoryBoost";

TEST_F(AdsServiceTest, ARewardIsOfferedOnlyWhileItCanBeKept) {
    Start();
    AdsService& ads = *GameServices::Get<AdsService>();
    EXPECT_FALSE(ads.CanShowRewarded(Placement));
    Pass(20);
    EXPECT_TRUE(ads.CanShowRewarded(Placement));
    EXPECT_FALSE(ads.CanShowRewarded("RewardedNothing"));

    int missing = 0;
    ads.OnRewardedMissing.Subscribe([&] { ++missing; });
    EXPECT_TRUE(ads.ShowRewarded(reward, Placement, failure));
    EXPECT_TRUE(Watch());
    EXPECT_EQ(rewards, 1);
    ads.ShowRewarded(reward, Placement, failure);
    Watch(6);
    Step(1);
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(failures, 1);

    Pass(20);
    EXPECT_TRUE(ads.CanShowRewarded(Placement));
    {
        const FullDisk full(0);
        AllowLog("");
        Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = 1");
    }
    EXPECT_FALSE(ads.CanShowRewarded(Placement)) << "it could not be saved";
    Pass(60);
    EXPECT_TRUE(ads.CanShowRewarded(Placement));

    GameServices::Get<RemoteConfigService>()->IsAdDisabled = true;
    EXPECT_FALSE(ads.CanShowRewarded(Placement));
    EXPECT_EQ(missing, 0) << "the player closed one too early himself";
    EXPECT_FALSE(ads.ShowRewarded(reward, Placement, failure));
    EXPECT_EQ(failures, 2);
    EXPECT_EQ(missing, 1);
}

// A bank card, or the question for a rating, came up right after it.
TEST_F(AdsServiceTest, AnAdvertHasJustEndedThoughThePhoneStoppedTheGameMeanwhile) {
    AdsService& ads = StartGame();
    const std::function<void()> shows[] = {[&] { ads.ShowRewarded(reward, Placement); },
                                           [&] { ads.ShowInterstitial("Test", {}, true); }};
    for (const auto& show : shows) {
        show();
        Settle();
        FrameLoop::Pause(true);
        Clock::Advance(TimeSpan::FromSeconds(10));
        EXPECT_TRUE(TestAdverts::Close());
        FrameLoop::Pause(false);
        Step();
        EXPECT_LT(ads.SecondsSinceAdvert(), 1);
        Pass(20);
    }
}

// The bar was gone until the next start.
TEST_F(AdsServiceTest, TheBannerComesBackThoughItsNextAdvertDidNotComeWhileItWasHidden) {
    AdsService& ads = StartGame();
    ads.ShowBanner();
    MediationClient::SetScript({.noFill = 1, .shortestLoad = 60, .longestLoad = 60});
    Pass(40);
    ads.CloseBanner();
    Pass(60);
    EXPECT_FALSE(ads.BannerReady());
    MediationClient::SetScript({.noFill = 0});
    Pass(60);
    EXPECT_TRUE(ads.BannerReady());
}

// All buttons for adverts vanished for a second or two after each one, and the page jumped.
TEST_F(AdsServiceTest, TheNextRewardIsOnOfferWhileAnAdvertPlaysAndRightAfterIt) {
    AdsService& ads = StartGame();
    ads.ShowRewarded(reward, Placement);
    for (int second = 0; second < 16; ++second) {
        Step(1);
        EXPECT_TRUE(ads.CanShowRewarded(Placement)) << second;
    }
    ASSERT_TRUE(TestAdverts::Close());
    while (rewards == 0) {
        Step();
        EXPECT_TRUE(ads.CanShowRewarded(Placement));
    }

    MediationClient::SetScript({.noFill = 1, .displayFailure = 0});
    while (ads.ShowRewarded(reward, Placement) && Watch())
        EXPECT_TRUE(ads.CanShowRewarded(Placement)) << "the next one may come within seconds";
    Pass(61);
    EXPECT_FALSE(ads.CanShowRewarded(Placement));
}

// Nothing was said of it; and whoever tapped again before his advert opened was told after it that there was none.
TEST_F(AdsServiceTest, AnAdvertIsMissingWhenItNeverOpensAndNotBecauseOfASecondTap) {
    AdsService& ads = StartGame();
    int missing = 0;
    ads.OnRewardedMissing.Subscribe([&] { ++missing; });
    ads.ShowRewarded(reward, Placement);
    ads.ShowRewarded(reward, Placement);
    EXPECT_TRUE(Watch());
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(missing, 0);

    Pass(20);
    MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0, .losesHidden = true});
    ExpectLog("was never reported");
    ads.ShowRewarded(reward, Placement);
    FrameLoop::Pause(true);
    Clock::Advance(TimeSpan::FromSeconds(10));
    EXPECT_TRUE(TestAdverts::Close());
    FrameLoop::Pause(false);
    Pass(6);
    EXPECT_EQ(missing, 0) << "a phone stops the game while an advert covers it";

    Pass(20);
    MediationClient::SetBehaviour(Platform::Behaviour::StaySilent);
    ExpectLog("was never reported");
    ads.ShowRewarded(reward, Placement);
    Pass(6);
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(missing, 1);
}

// No rewarded advert was offered before the next start.
TEST_F(AdsServiceTest, ALateReportOfAnEndLeavesTheNextAdvertOfItsUnit) {
    AdsService& ads = StartGame();
    std::set<std::string> units;
    auto& reports = MediationClient::Reports(Platform::AdFormat::Rewarded);
    reports.Hidden.Subscribe([&](const auto& advert) { units.insert(advert.adUnitId); });
    for (int i = 0; i < 10; ++i) {
        ads.ShowRewarded(reward, Placement);
        Watch();
        Pass(20);
    }
    for (const std::string& unit : std::set(units))
        reports.Hidden.Raise({.format = Platform::AdFormat::Rewarded, .adUnitId = unit});
    Step(1);
    EXPECT_TRUE(ads.CanShowRewarded(Placement));
}

// Each opened screen reported that an advert had come within a frame.
TEST_F(AdsServiceTest, ARefillIsReportedOnceThereWasNoAdvert) {
    StartGame();
    AdLoadingTime time("reward");
    time.Update(false, true);
    time.Update(true, true);
    for (const bool isMissing : {false, true}) {
        time.NoteRequest();
        time.Update(!isMissing, true);
        Step(30);
        time.Update(true, true);
        EXPECT_EQ(Events("ad_interval_refill_reward"), isMissing);
    }
}

TEST_F(AdsServiceTest, AnErrorAfterTheAdvertCostsNothingElse) {
    AdsService& ads = StartGame();
    int heard = 0;
    ads.OnRewardedShowed.Subscribe([&] {
        ++heard;
        throw std::runtime_error("no ears");
    });
    ExpectLog("The reward at RewardedFactoryBoost failed: no hands");
    ExpectLog("A listener failed: no ears");
    ads.ShowRewarded(
        [&] {
            ++rewards;
            throw std::runtime_error("no hands");
        },
        Placement, failure);
    Watch();
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(failures, 0);
    EXPECT_THAT(Calls("appsflyer", "rewarded_show"), SizeIs(1));
}

TEST_F(AdsServiceTest, InterstitialsKeepTheirDistance) {
    AdsService& ads = StartGame();
    AllowInterstitials();
    int callbacks = 0;
    const auto show = [&](const char* placement) {
        ads.ShowInterstitialWithChance(placement, [&] { ++callbacks; });
        return Watch(6);
    };
    EXPECT_TRUE(show("InterstitialCarBuy"));
    EXPECT_FALSE(show("InterstitialCarBuy"));
    Pass(61);
    EXPECT_FALSE(show("Never"));
    EXPECT_TRUE(show("InterstitialCarBuy"));
    EXPECT_EQ(callbacks, 4);
}

// A request that was refused made the next interstitial due at once.
TEST_F(AdsServiceTest, ARefusedInterstitialLeavesTheDistanceAsItWas) {
    AdsService& ads = StartGame();
    AllowInterstitials();
    ads.ShowInterstitialWithChance("InterstitialCarBuy");
    ads.ShowInterstitial("WhileTheFirstOneRuns");
    ads.ShowInterstitialWithChance("WhileTheFirstOneRuns", {}, true);
    EXPECT_TRUE(Watch(6));
    Pass(20);
    ads.ShowInterstitialWithChance("InterstitialCarBuy");
    EXPECT_FALSE(Watch(6));

    Pass(40);
    ads.ShowRewarded(reward, Placement);
    ads.ShowInterstitialWithChance("WhileARewardedOneRuns");
    EXPECT_TRUE(Watch());
    ads.ShowInterstitialWithChance("InterstitialCarBuy");
    EXPECT_TRUE(Watch(6));
}

// A refusal within the call was overwritten by the time of the call.
TEST_F(AdsServiceTest, ARefusedInterstitialCostsNoWaiting) {
    AdsService& ads = StartGame();
    AllowInterstitials();
    Preferences::SetInt("ad_break_enabled", 1);
    Pass(180);
    ads.ShowRewarded(reward, Placement);
    ads.ShowInterstitialWithChance("InterstitialCarBuy");
    ads.ShowAdBreakInterstitial();
    Watch();
    EXPECT_EQ(rewards, 1);
    ads.ShowInterstitialWithChance("InterstitialCarBuy");
    EXPECT_TRUE(Watch(6));
    Pass(20);
    ads.ShowAdBreakInterstitial();
    EXPECT_TRUE(Watch(6));
    Pass(100);
    ads.ShowAdBreakInterstitial();
    EXPECT_FALSE(Watch(6));
}

TEST_F(AdsServiceTest, NewPlayersAreLeftAloneForSomeHours) {
    AdsService& ads = StartGame();
    AllowInterstitials();
    Preferences::SetInt("ads_initial_delay", 48);
    EXPECT_FALSE(ads.ShowInterstitial("InterstitialCarBuy"));
    EXPECT_TRUE(ads.ShowInterstitial("InterstitialCarBuy", {}, true));
    Watch(6);
    Step(48 * 3600);
    EXPECT_TRUE(ads.ShowInterstitial("InterstitialCarBuy"));
}

TEST_F(AdsServiceTest, RemovedAdvertsStayAwayAndRewardsStayHere) {
    AdsService& ads = StartGame();
    AllowInterstitials();
    Preferences::SetInt("ad_break_enabled", 1);
    Preferences::SetInt("ad_wake_up_enabled", 1);
    ads.ShowBanner();
    EXPECT_THAT(TestAdverts::Views(), SizeIs(1));

    ads.AddPurchasedNoAds("noAdsSevenDays");
    for (int hour = 0; hour < 7 * 24; hour += 6) {
        Pass(10);
        ads.ShowBanner();
        ads.ShowInterstitialWithChance("InterstitialCarBuy");
        ads.ShowAdBreakInterstitial();
        ads.ShowWakeUpInterstitial();
        EXPECT_FALSE(Watch()) << "in hour " << hour;
        EXPECT_THAT(TestAdverts::Views(), SizeIs(0)) << "in hour " << hour;
        ASSERT_TRUE(ads.CanShowRewarded(Placement)) << "in hour " << hour;
        ads.ShowRewarded(reward, Placement);
        EXPECT_TRUE(Watch());
        Step(6 * 3600 - 60);
    }
    EXPECT_EQ(rewards, 28);

    Step(3600);
    Pass(10);
    EXPECT_FALSE(ads.PurchasedNoAds());
    EXPECT_EQ(Events("noAdsSevenDays_purchase_refunded"), 1);
    ads.ShowBanner();
    EXPECT_THAT(TestAdverts::Views(), SizeIs(1));
}

TEST_F(AdsServiceTest, TheRemovalIsKeptInTheSave) {
    StartGame().AddPurchasedNoAds("noAdsLifetime");
    Kill();
    EXPECT_TRUE(StartGame().IsLifetimeNoAds());
    EXPECT_TRUE(GameServices::Get<AdsService>()->PurchasedNoAds());
}

// The row that was read later overwrote what the store had just delivered.
TEST_F(AdsServiceTest, APurchaseBeforeTheSaveIsReadWaitsForIt) {
    Start();
    AdsService ads;
    ads.AddPurchasedNoAds("noAdsSevenDays");
    EXPECT_FALSE(ads.PurchasedNoAds());
    ads.InitializePurchasedNoAds({});
    EXPECT_TRUE(ads.PurchasedNoAds());
    EXPECT_EQ(ads.NoPurchasedAdsEndTime(), Clock::UtcNow() + TimeSpan::FromDays(7));

    // A stored end far ahead comes from a clock that was set.
    Tessivar::DataBase::PlayerDataTable row;
    row.NoAdsEndTime = Clock::UtcNow() + TimeSpan::FromDays(30);
    ads.InitializePurchasedNoAds(row);
    EXPECT_EQ(ads.NoPurchasedAdsEndTime(), Clock::UtcNow() + TimeSpan::FromDays(7));
    ads.InitializePurchasedNoAds({});
    EXPECT_FALSE(ads.PurchasedNoAds());
}

TEST_F(AdsServiceTest, EarningsAreSummedUpAndReported) {
    Preferences::SetString("InstallDate",
                           FormatTime(Clock::UtcNow() - TimeSpan::FromDays(3.5), {}, Culture::Invariant()));
    Preferences::SetInt("LastDate", 2);
    Preferences::SetString("AccumulatedIncomeSession", "0.5");
    Scenes::AddRoot("Session").Add<SessionController>();
    AdsService& ads = StartGame();
    EXPECT_THAT(Calls("facebook", R"("call":"purchase")"),
                ElementsAre(AllOf(HasSubstr("d3_retention"), HasSubstr(R"("fb_currency":"USD")"),
                                  HasSubstr(SessionController::Instance->SessionId()))));
    EXPECT_EQ(Preferences::GetInt("LastDate"), 3);

    double earned = 0;
    MediationClient::Reports(Platform::AdFormat::Rewarded).RevenuePaid.Subscribe([&](const auto& advert) {
        earned += advert.revenue;
    });
    ads.ShowRewarded(reward, Placement);
    Watch();
    EXPECT_NEAR(std::stod(Preferences::GetString("AccumulatedIncome")), earned, earned * 1e-9);
    EXPECT_THAT(Calls("firebase", "custom_ad_impression_afterd3"), SizeIs(1));
    EXPECT_THAT(Calls("firebase", "custom_ad_impression_afterd4"), SizeIs(0));
    EXPECT_EQ(Events("income_for_period"), 0);
    Pass(300);
    EXPECT_EQ(Events("income_for_period"), 1);
    EXPECT_EQ(Preferences::GetString("AccumulatedIncome"), "0");
}

TEST_F(AdsServiceTest, DevelopersCanSkipAdverts) {
    AdsService& ads = StartGame();
    CheatsConfig::SkipAd = true;
    EXPECT_TRUE(ads.CanShowRewarded("RewardedNothing"));
    ads.ShowRewarded(reward, "RewardedNothing");
    CheatsConfig::DisableRewards = true;
    EXPECT_FALSE(ads.CanShowRewarded(Placement));
    CheatsConfig::DeactivateCheats();
    EXPECT_EQ(rewards, 1);
}

}  // namespace
