#include "lib/services/analytics/AnalyticsSystemFactory.h"
#include "lib/services/analytics/AnalyticsVocabulary.h"
#include "lib/services/analytics/DebugLoggingAnalytics.h"
#include "lib/services/analytics/MultipleAnalyticsService.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "platform/consent/ConsentManager.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using namespace Velloria::Analytics;
using Platform::ConsentManager;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

using Lines = std::vector<std::string>;

std::unique_ptr<IAnalyticsService> Recording(Lines& lines) {
    return std::make_unique<DebugLoggingAnalytics>([&](const std::string& line) { lines.push_back(line.substr(12)); },
                                                   Velloria::Session::StatsServiceFactory::Create());
}

class Failing : public DebugLoggingAnalytics {
public:
    Failing() : DebugLoggingAnalytics([](const std::string&) { throw std::runtime_error("out of order"); }, nullptr) {}
};

std::unique_ptr<MultipleAnalyticsService> Service(std::vector<std::unique_ptr<IAnalyticsService>> backEnds) {
    return std::make_unique<MultipleAnalyticsService>(
        std::move(backEnds),
        Velloria::Storage::StorageFactory::Create("Analytics/experiments", MultipleAnalyticsService::Experiments()));
}

}  // namespace

class AnalyticsTest : public ServicesTest {};

TEST_F(AnalyticsTest, ABackEndThatFailsStopsNoOther) {
    Lines lines;
    std::vector<std::unique_ptr<IAnalyticsService>> backEnds;
    backEnds.push_back(std::make_unique<Failing>());
    backEnds.push_back(Recording(lines));
    const auto service = Service(std::move(backEnds));
    ExpectLog("Initialize failed: out of order");
    service->Initialize();
    ExpectLog("LogEvent failed: out of order");
    service->LogEvent("app_start", {{"count", 2}});
    EXPECT_THAT(lines, ElementsAre("Initialize: []", R"(LogEvent: ["app_start",{"count":2}])"));
}

TEST_F(AnalyticsTest, ReportsChangedExperimentsWithTheNewOnes) {
    WriteData("Analytics/experiments.json",
              R"([{"ExperimentId":"A","VariantId":"a1"},{"ExperimentId":"B","VariantId":"b1"},)"
              R"({"ExperimentId":"C","VariantId":"c1"}])");
    Lines lines;
    std::vector<std::unique_ptr<IAnalyticsService>> backEnds;
    backEnds.push_back(Recording(lines));
    const auto service = Service(std::move(backEnds));
    service->SetActiveExperiments({{"D", "d1"}, {"B", "b2"}, {"A", "a1"}});

    const std::string active = R"("exp_D":"d1","exp_B":"b2","exp_A":"a1")";
    const auto event = [&](const std::string& parameters) {
        return R"(LogEvent: ["experiment_assignment",{)" + parameters + "," + active + "}]";
    };
    EXPECT_THAT(lines, ElementsAre(event(R"("experiment":"D","variant":"d1","status":"assigned")"),
                                   event(R"("experiment":"B","variant":"b2","status":"changed")"),
                                   event(R"("experiment":"C","variant":"c1","status":"unassigned")")));
    lines.clear();
    service->LogEvent("app_start");
    EXPECT_THAT(lines, ElementsAre(R"(LogEvent: ["app_start",{)" + active + "}]"));
    EXPECT_EQ(ReadData("Analytics/experiments.json"),
              R"([{"ExperimentId":"D","VariantId":"d1"},{"ExperimentId":"B","VariantId":"b2"},)"
              R"({"ExperimentId":"A","VariantId":"a1"}])");
}

TEST_F(AnalyticsTest, EveryServiceGetsItsOwnForm) {
    ConsentManager::GiveAnswer(true);
    const auto analytics = AnalyticsSystemFactory::Create();
    Settle();
    analytics->LogEvent("level_started", {{"level", 3}, {"first", true}});
    EXPECT_THAT(Calls("firebase", "level_started"),
                ElementsAre(R"({"call":"event","name":"level_started","parameters":{"level":3,"first":"True"}})"));
    EXPECT_THAT(Calls("appsflyer", "level_started"),
                ElementsAre(R"({"call":"event","name":"level_started","parameters":{"first":"True","level":"3"}})"));
    EXPECT_THAT(Calls("devtodev", "level_started"),
                ElementsAre(R"({"call":"event","name":"level_started","parameters":{"level":3,"first":true}})"));

    AdImpression impression;
    impression.country = "DE";
    impression.revenue = 0.0125;
    analytics->LogAdImpression(impression);
    EXPECT_THAT(Calls("firebase", "\"impression\""), ElementsAre(HasSubstr(R"("revenue":"0.0125")")));
    EXPECT_THAT(Calls("devtodev", "\"impression\""), IsEmpty());

    AdRevenue revenue;
    revenue.revenue = 0.5;
    revenue.platform = "applovinmax";
    analytics->LogAdRevenue(revenue);
    revenue.platform = "another";
    analytics->LogAdRevenue(revenue);
    EXPECT_THAT(Calls("appsflyer", "ad_revenue"), ElementsAre(HasSubstr(R"("mediation_network":"ApplovinMax")"),
                                                              HasSubstr(R"("mediation_network":"Custom")")));
    EXPECT_THAT(Calls("firebase", "ad_impression").size(), 2u);
    EXPECT_THAT(Calls("devtodev", "ad_impression").size(), 2u);
}

TEST_F(AnalyticsTest, BackEndsStartOnceThePlayerWasAsked) {
    const auto analytics = AnalyticsSystemFactory::Create();
    EXPECT_EQ(AnalyticsSystemFactory::Create(), analytics);
    Settle();
    EXPECT_TRUE(ConsentManager::IsFormOpen());
    EXPECT_FALSE(Platform::AppsFlyerClient::IsInitialized());

    Platform::AppsFlyerClient::SetConversionData({{"campaign", "spring"}, {"af_status", "Non-organic"}});
    ConsentManager::GiveAnswer(true);
    EXPECT_TRUE(Platform::AppsFlyerClient::IsInitialized());
    Settle();
    EXPECT_THAT(
        Calls("firebase", "appsflyer_conversion_success"),
        ElementsAre(R"({"call":"event","name":"appsflyer_conversion_success","parameters":{"campaign":"spring"}})"));
    EXPECT_THAT(Calls("appsflyer", "uninstall_token").size(), 1u);
    EXPECT_THAT(Messages(), testing::Not(testing::Contains(HasSubstr("spring"))));
}

TEST_F(AnalyticsTest, KnowsWhatDevToDevTakes) {
    EXPECT_TRUE(AnalyticsEventNames::IsAllowed("level_started"));
    EXPECT_TRUE(AnalyticsEventNames::IsAllowed("stars_anim_en"));
    EXPECT_FALSE(AnalyticsEventNames::IsAllowed("stars_anim_end"));
    EXPECT_FALSE(AnalyticsEventNames::IsAllowed("impression"));
    EXPECT_FALSE(AnalyticsEventNames::IsAllowed("Level_started"));
}

TEST_F(AnalyticsTest, TutorialStepsCountFromOne) {
    EXPECT_THROW(TutorialProgress::TutorialStepProgress(0), std::invalid_argument);
    EXPECT_EQ(TutorialProgress::TutorialStepProgress(1).State(), TutorialState::Progressing);
    EXPECT_EQ(TutorialProgress(-5).State(), TutorialState::Finished);
    EXPECT_EQ(TutorialProgress::TutorialSkipped().State(), TutorialState::Skipped);
}
