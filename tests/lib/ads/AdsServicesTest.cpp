/*
 * Tests the advert services from start to reward against a scripted advert network. StartAdverts
 * loads the formats of a config, Show returns a task, and the task ends when the network reports
 * the end of the advert or when waiting for that report is given up. Tests therefore let adverts
 * load, show one, watch it for some seconds and then read the result, the analytics reports and
 * the expected log lines. Script, consent and remote settings have to be in place before the
 * services start.
 */
#include "engine/storage/Preferences.h"
#include "lib/ads/AdsRestrictions.h"
#include "lib/ads/AdsSettings.h"
#include "lib/ads/DummyAdsService.h"
#include "lib/services/analytics/AnalyticsSettings.h"
#include "lib/services/config/RemoteConfigsServiceFactory.h"
#include "platform/consent/ConsentManager.h"
#include "tests/support/AdsTest.h"

using namespace Engine;
using namespace Velloria::Ads;
using Platform::Behaviour;
using Platform::MediationClient;
using Platform::TestAdverts;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class AdsServicesTest : public AdsTest {
public:
    AdsServicesTest() { AlwaysFill(); }

    // One unit for each of three formats. Medium rectangles are left out, so that format counts as
    // disabled.
    static Max::MaxAdsConfig AllFormats() {
        return Parse(
            R"({"interstitial": {"ad_units": [{"id_android": "i"}]}, "rewarded": {"ad_units": [{"id_android": "r"}]},)"
            R"("banner": {"ad_unit": {"id_android": "b"}}})");
    }
    // Gives loads and retries ten seconds, then forgets the reports made so far. Read the reports
    // of a show before calling this again.
    void WaitForAdverts() {
        for (int i = 0; i < 10; ++i)
            Step(1);
        reports.clear();
    }
    std::vector<std::string> ReportNames() const {
        std::vector<std::string> names;
        for (const std::string& report : reports) {
            // The name stands between the first bracket with a quote and the next quote, so a
            // report with ["ad_show",{ gives ad_show. Reports of other kinds are skipped.
            const std::size_t start = report.find("[\"") + 2;
            if (report.starts_with("LogEvent")) names.push_back(report.substr(start, report.find('"', start) - start));
        }
        return names;
    }
    /// 0 for a show that went well.
    static int Code(const Task<ShowResult>& show) {
        // Minus one means that the show has not ended yet, which keeps it apart from success and
        // from every failure.
        if (!show.IsCompleted()) return -1;
        return show.Result() ? 0 : show.Result().Error().code;
    }
};

TEST_F(AdsServicesTest, ARewardNeedsAnAdvertThatWasWatched) {
    const auto adverts = StartAdverts(AllFormats());
    EXPECT_EQ(Code(adverts->Rewarded().Show("Early")), ShowFailure::AdIsNotLoaded);
    WaitForAdverts();

    const auto watched = adverts->Rewarded().Show("Garage");
    EXPECT_EQ(Code(watched), -1);
    // Sixteen seconds earn the reward, while the six further down do not.
    Watch(16);
    EXPECT_EQ(Code(watched), 0);
    EXPECT_EQ(watched.Result().Value().rewardedType, "rewarded_video");
    EXPECT_THAT(ReportNames(), ElementsAre("ad_opportunity_triggered", "ad_show", "ad_request_sent"));
    EXPECT_THAT(reports, Contains(HasSubstr(R"("placement":"Garage","rewarded_type":"rewarded_video")")));

    WaitForAdverts();
    const auto left = adverts->Rewarded().Show("Garage");
    Watch(6);
    // The end alone does not settle the failure, because a reward may still be reported shortly
    // afterwards. This second lets that wait run out.
    Step(1);
    EXPECT_EQ(Code(left), ShowFailure::AdRewardedAborted);

    WaitForAdverts();
    const auto interstitial = adverts->Interstitial().Show("Garage");
    // An interstitial owes no reward, so leaving early is still a success, and no wait follows.
    Watch(6);
    EXPECT_EQ(Code(interstitial), 0);
}

TEST_F(AdsServicesTest, ARewardThatIsReportedAfterTheEndCounts) {
    const auto adverts = StartAdverts(AllFormats());
    WaitForAdverts();
    const auto show = adverts->Rewarded().Show("Garage");
    Watch(6);
    // The reward arrives after the advert has closed but before the wait for it is over. No frame
    // may be stepped in between, or the show could count as aborted.
    MediationClient::Reports(AdFormat::Rewarded).RewardReceived.Raise({.format = AdFormat::Rewarded, .adUnitId = "r"});
    EXPECT_EQ(Code(show), 0);
}

// A second request took the first one's end away: its reward never came.
TEST_F(AdsServicesTest, ASecondShowIsRefusedAndTheFirstKeepsItsReward) {
    const auto adverts = StartAdverts(AllFormats());
    WaitForAdverts();
    const auto first = adverts->Rewarded().Show("First");
    // Only one advert may be open at a time, whatever its format, and the refused requests must
    // leave the first show untouched.
    EXPECT_FALSE(adverts->Interstitial().CanShow("Second"));
    EXPECT_EQ(Code(adverts->Rewarded().Show("Second")), ShowFailure::AdFailedToShow);
    EXPECT_EQ(Code(adverts->Interstitial().Show("Second")), ShowFailure::AdFailedToShow);
    Settle();
    TestAdverts::Click();
    Watch();
    EXPECT_EQ(Code(first), 0);
    // The click belongs to the first placement, not to the ones refused later.
    EXPECT_THAT(reports, Contains(HasSubstr(R"("ad_clicked",{"ad_format":"rewarded_video","placement":"First"})")));
}

// One lost report ended all adverts until the next start.
TEST_F(AdsServicesTest, AnAdvertWhoseEndIsNeverReportedEndsAllTheSame) {
    // With losesHidden the network closes the advert without saying so.
    MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0, .losesHidden = true});
    const auto adverts = StartAdverts(AllFormats());
    WaitForAdverts();
    const auto show = adverts->Rewarded().Show("Garage");
    // As long as the advert is open no time limit applies, even after five minutes.
    for (int second = 0; second < 300; ++second)
        Step(1);
    EXPECT_EQ(Code(show), -1) << "the player may watch as long as they like";
    ExpectLog("The end of r was never reported");
    // Closes the advert. Its end is not reported, so the service has to find out by itself within
    // the ten seconds that follow, and the reward still counts.
    Watch();
    WaitForAdverts();
    EXPECT_EQ(Code(show), 0);
    WaitForAdverts();
    EXPECT_TRUE(adverts->Rewarded().CanShow("Garage"));
}

// The second advert ended at once, and the player was not paid for it.
TEST_F(AdsServicesTest, AReportThatComesTooLateEndsNoOtherAdvert) {
    // Both reports can end a show, so each is tried as the late one.
    for (const auto late : {&Platform::AdReports::Hidden, &Platform::AdReports::DisplayFailed}) {
        MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0, .losesHidden = true});
        const auto adverts = StartAdverts(AllFormats());
        WaitForAdverts();
        const auto first = adverts->Rewarded().Show("Garage");
        ExpectLog("The end of r was never reported");
        Watch();
        WaitForAdverts();
        EXPECT_EQ(Code(first), 0);

        // Puts back a script that reports the end, because the second show has to finish in the
        // normal way.
        AlwaysFill();
        const auto second = adverts->Rewarded().Show("Garage");
        StepUntil([] { return TestAdverts::Open() != nullptr; });
        (MediationClient::Reports(AdFormat::Rewarded).*late).Raise({.format = AdFormat::Rewarded, .adUnitId = "r"});
        EXPECT_EQ(Code(second), -1);
        Watch();
        EXPECT_EQ(Code(second), 0);
        // Each round needs fresh services, or the state of the first would reach into the second.
        Restart();
    }
}

TEST_F(AdsServicesTest, TheDevelopersHearOfAdvertsThatDidNotStart) {
    struct Broken : DummyAdsService {
        // Throws straight from the call instead of returning a failed task, and the start has to
        // catch that too.
        Task<> Initialize() override { throw std::runtime_error("no mediation"); }
    };
    Platform::ConsentManager::GiveAnswer(false);
    ExpectLog("The adverts did not start: no mediation");
    AdsSystemFactory::StartAfterConsent(std::make_shared<Broken>()).Forget();
    Settle();
    // The crash service gets two calls, the consent first and then the error, even though consent
    // was refused.
    EXPECT_THAT(Calls("crashes"), ElementsAre(HasSubstr("consent"), HasSubstr(R"("message":"no mediation")")));
}

// It froze the game.
TEST_F(AdsServicesTest, ANegativeRetryDelayCountsAsNotGiven) {
    NeverFill();
    const auto adverts = StartAdverts(Parse(
        R"({"rewarded": {"ad_units": [{"id_android": "r", "is_default": true}], "retry": {"base_delay_seconds": -2, "max_delay_seconds": -1}}})"));
    for (int second = 0; second < 60; ++second)
        Step(1);
    // A retry in each of the sixty frames would give about sixty loads. Four to six show that the
    // pauses are real and last some ten seconds or more on average.
    EXPECT_THAT(Loads().size(), testing::AllOf(testing::Ge(4u), testing::Le(6u)));
}

TEST_F(AdsServicesTest, ARuleThatThrowsRefusesWithItsReason) {
    struct Broken : IAdsRestriction {
        // The exception must not reach the game. It becomes a refusal that carries its text, both
        // in CanShow and in Show.
        ShowVerdict CanShow(const std::string&) override { throw std::runtime_error("no calendar"); }
    };
    AdsServiceParams params;
    params.WithRestriction(AdFormat::Rewarded, std::make_shared<Broken>());
    const auto adverts = StartAdverts(AllFormats(), params);
    WaitForAdverts();
    ExpectLog("A rule gave no answer: no calendar");
    EXPECT_EQ(adverts->Rewarded().CanShow("Garage").ToString(), "ad_restricted_by_rule: no calendar");
    EXPECT_EQ(adverts->Rewarded().Show("Garage").Result().ToString(), "ad_restricted_by_rule: no calendar");
}

TEST_F(AdsServicesTest, StartingTwiceReportsNothingTwice) {
    Platform::ConsentManager::GiveAnswer(true);
    const auto adverts = AdsSystemFactory::Create();
    // A second Create returns the same services, and initializing them again must not subscribe to
    // the network's reports twice: one show gives one impression.
    EXPECT_EQ(AdsSystemFactory::Create(), adverts);
    WaitForAdverts();
    adverts->Initialize().Forget();
    WaitForAdverts();
    const auto show = adverts->Rewarded().Show("Garage");
    Watch();
    EXPECT_EQ(show.Result().ToString(), "shown at Garage");
    EXPECT_EQ(Calls("adverts", "initialize").size(), 1u);
    EXPECT_EQ(Calls("firebase", "\"ad_impression\"").size(), 1u);
}

TEST_F(AdsServicesTest, AnErrorOfTheNetworkEndsTheShow) {
    const auto adverts = StartAdverts(AllFormats());
    WaitForAdverts();
    // Set after the adverts have loaded, so that the show itself meets the error. The load that
    // follows fails as well, hence two log lines.
    MediationClient::SetBehaviour(Behaviour::Fail);
    ExpectLog("r could not be shown: The advert network is out of order");
    ExpectLog("Exception during loading unit r");
    EXPECT_EQ(Code(adverts->Rewarded().Show("Garage")), ShowFailure::AdFailedToShow);
    MediationClient::SetBehaviour(Behaviour::Answer);
    // With the network back, loading recovers without a restart.
    WaitForAdverts();
    const auto next = adverts->Rewarded().Show("Garage");
    Watch();
    EXPECT_EQ(Code(next), 0);
}

TEST_F(AdsServicesTest, BrokenAnalyticsTakesNoRewardAway) {
    const auto adverts = StartAdverts(AllFormats());
    WaitForAdverts();
    const auto show = adverts->Rewarded().Show("Garage");
    Step();
    // The three events below are reported after this point, so each of them fails and is logged,
    // while the show runs on to its reward.
    isAnalyticsBroken = true;
    for (const char* event : {"ad_opportunity_triggered", "ad_show", "ad_request_sent"})
        ExpectLog("\"" + std::string(event) + "\" was not reported");
    Watch();
    isAnalyticsBroken = false;
    EXPECT_EQ(Code(show), 0);
}

TEST_F(AdsServicesTest, AnInterstitialMayStandInForARewardedAdvert) {
    class Config : public IRewardedAdsConfig {
        bool ShowInterstitialOnRewarded() override { return true; }
    };
    AdsServiceParams params;
    params.WithRewardedAdsConfig(std::make_shared<Config>());
    // No rewarded advert comes: its only unit is asked for more than anybody pays.
    MediationClient::SetExtraParameter(AdFormat::Rewarded, "r", MediationClient::BidFloorKey, "1e12");
    // The price floor is set before the start because loading begins there.
    const auto adverts = StartAdverts(AllFormats(), params);
    WaitForAdverts();
    ASSERT_TRUE(adverts->Rewarded().CanShow("Garage"));
    const auto show = adverts->Rewarded().Show("Garage");
    Settle();
    TestAdverts::Click();
    // Six seconds are enough, since the advert shown is an interstitial and needs no reward from
    // the network.
    Watch(6);
    ASSERT_EQ(Code(show), 0);
    // The result names what was really shown, while the click is still reported under the format
    // that was asked for.
    EXPECT_EQ(show.Result().Value().rewardedType, "interstitial");
    EXPECT_THAT(reports, Contains(HasSubstr(R"("ad_clicked",{"ad_format":"rewarded_video")")));
}

TEST_F(AdsServicesTest, ABannerAppearsWhenItsAdvertComes) {
    const auto adverts = StartAdverts(AllFormats());
    // The failed call is remembered: the banner appears once its advert has loaded, without a
    // second Show.
    EXPECT_EQ(adverts->Banner().Show(BannerPosition::Bottom, "Banner").Error().code, ShowFailure::AdIsNotLoaded);
    EXPECT_THAT(TestAdverts::Views(), IsEmpty());
    WaitForAdverts();
    EXPECT_EQ(TestAdverts::Views().size(), 1u);
    adverts->Banner().Hide();
    EXPECT_THAT(TestAdverts::Views(), IsEmpty());
    // After Hide the advert is still there, so this call succeeds at once.
    EXPECT_TRUE(adverts->Banner().Show(BannerPosition::Bottom, "Banner"));
    // The game has no medium rectangles.
    EXPECT_EQ(adverts->MRec().CanShow("MRec").Error().code, ShowFailure::AdTypeIsDisabled);
}

TEST_F(AdsServicesTest, TheOperatorsSwitchesAreAskedBeforeEveryShow) {
    // Remote settings with the codes expected from CanShow, where 0 means allowed. Each switch
    // must refuse its own format and leave the other alone.
    struct Case {
        const char* values;
        int rewarded;
        int banner;
    };
    for (const Case& each : std::vector<Case>{{R"({})", 0, 0},
                                              {R"({"ads_rewarded_enable": false})", 6, 0},
                                              {R"({"ads_banner_enable_from_day_x": 1})", 0, 6}}) {
        SCOPED_TRACE(each.values);
        AlwaysFill();
        // Written before the factory reads it; the switches then reach the services through the
        // restrictions in params.
        WriteData("remote_config.json", each.values);
        Platform::ConsentManager::GiveAnswer(true);
        const auto remote = Velloria::Config::RemoteConfigsServiceFactory::Create();
        Settle();
        AdsServiceParams params;
        AdsSystemFactory::AddSystemParams(params, *remote);
        const auto adverts = StartAdverts(AllFormats(), params);
        WaitForAdverts();
        const auto code = [](const ShowVerdict& verdict) { return verdict ? 0 : verdict.Error().code; };
        EXPECT_EQ(code(adverts->Rewarded().CanShow("Garage")), each.rewarded);
        // This placement is let through even when rewarded adverts are switched off.
        EXPECT_EQ(code(adverts->Rewarded().CanShow("my_debug_button")), 0);
        EXPECT_EQ(code(adverts->Banner().CanShow("Banner")), each.banner);
        Restart();
    }
}

TEST_F(AdsServicesTest, AnAdvertCanBeFollowedByAPause) {
    struct Thirty : Velloria::Config::IConfigProvider<int> {
        int GetConfig() override { return 30; }
    };
    AdCoolOffRestriction coolOff(std::make_unique<Thirty>());
    Step(100);
    coolOff.ProcessShowResult(ShowVerdict::Success());
    Step(29);
    // A failed show does not start the pause anew. It still counts from the success, so 29 seconds
    // are too few and 30.001 are enough.
    coolOff.ProcessShowResult(ShowVerdict::Failure({}));
    EXPECT_EQ(coolOff.CanShow("Garage").Error().code, ShowFailure::AdRestrictedByRule);
    Step(1.001);
    EXPECT_TRUE(coolOff.CanShow("Garage"));
}

TEST_F(AdsServicesTest, AZeroInTheSettingsMeansNone) {
    using Velloria::Analytics::AnalyticsSettings;
    using Velloria::JsonUtility::Json;
    // A zero that is written down switches everything off, while a missing field leaves the
    // default, which includes this format. Reading both as zero would mix up the two cases.
    EXPECT_FALSE(
        Json::Deserialize<AdsSettings>(R"({"enabledAdTypes": 0})").Value().IsEnabled(AdsSettings::Interstitial));
    EXPECT_TRUE(Json::Deserialize<AdsSettings>("{}").Value().IsEnabled(AdsSettings::Interstitial));
    const auto isEnabled = [](const char* text) {
        return Json::Deserialize<AnalyticsSettings>(text).Value().IsServiceEnabled(AnalyticsSettings::Firebase);
    };
    EXPECT_FALSE(isEnabled(R"({"enabledServices": 0})"));
    EXPECT_TRUE(isEnabled("{}"));
}

TEST_F(AdsServicesTest, WithoutADocumentEveryShowFailsCleanly) {
    Platform::ConsentManager::GiveAnswer(true);
    // The remote config holds no advert units, so the services start without any format.
    WriteData("remote_config.json", R"({"ads_max_config": {"experiment": "none"}})");
    Velloria::Config::RemoteConfigsServiceFactory::Create();
    Settle();
    ExpectLog("Ads are disabled for this session.");
    const auto adverts = AdsSystemFactory::Create();
    const auto show = adverts->Rewarded().Show("Garage");
    // The show waits for the services before it gives up, between 1.4 and 1.6 seconds after the
    // call, and then fails with a code instead of staying open.
    Step(1.4);
    EXPECT_EQ(Code(show), -1);
    Step(0.2);
    EXPECT_EQ(Code(show), ShowFailure::AdTypeIsDisabled);
}
