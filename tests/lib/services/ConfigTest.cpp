#include "lib/services/config/RemoteConfigsServiceFactory.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "platform/consent/ConsentManager.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using namespace Velloria::Config;
using Platform::RemoteConfigClient;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct AdsDocument {
    std::string experiment = "default";
    int delay = 64;

    std::string ExperimentName() const { return experiment; }
    void Describe(Velloria::JsonUtility::JsonFields& fields) {
        fields("experiment", experiment);
        fields("delay", delay);
    }
};

std::string Change(const std::string& key, const std::string& value) {
    return R"({"call":"event","name":"remote_config_change","parameters":{"parameter_name":")" + key +
           R"(","parameter_value":")" + value + "\"}}";
}

}  // namespace

class ConfigTest : public ServicesTest {
public:
    ConfigTest() { Platform::ConsentManager::GiveAnswer(true); }

    void FetchAnew() {
        RemoteConfigClient::Fetch(TimeSpan::Zero()).Forget();
        Settle();
        RemoteConfigClient::Activate().Forget();
        Settle();
    }
    std::vector<std::string> Changes() const { return Calls("firebase", "remote_config_change"); }
};

TEST_F(ConfigTest, GivesTheRemoteValueOrTheDefault) {
    WriteData(
        "remote_config.json",
        R"({"flag":true,"number":"12","text":"a \"plain\" text","broken":"{","ads":{"delay":0,"experiment":"b"}})");
    const auto factory = RemoteConfigsServiceFactory::Create();
    const auto flag = factory->Create("flag", false);
    EXPECT_FALSE(flag->GetConfig());
    Settle();
    EXPECT_TRUE(flag->GetConfig());
    EXPECT_EQ(factory->Create("number", 30)->GetConfig(), 12);
    EXPECT_EQ(factory->Create("text", "")->GetConfig(), "a \"plain\" text");
    EXPECT_EQ(factory->Create("broken", 30)->GetConfig(), 30);
    EXPECT_EQ(factory->Create("missing", 0.5)->GetConfig(), 0.5);
    EXPECT_EQ(factory->Create("ads", AdsDocument())->GetConfig().experiment, "b");
    EXPECT_EQ(factory->Create("ads", std::shared_ptr<const AdsDocument>())->GetConfig()->delay, 64);
    EXPECT_EQ(factory->Create("missing", std::shared_ptr<const AdsDocument>())->GetConfig(), nullptr);
    const auto doubled = factory->Create<int, int>("number", 1, [](const int& value) { return value * 2; });
    EXPECT_EQ(doubled->GetConfig(), 24);
}

TEST_F(ConfigTest, ReportsAChangeOnceAlsoBetweenRuns) {
    const auto read = [] { return RemoteConfigsServiceFactory::Create()->Create("ads_delay", 0)->GetConfig(); };
    RemoteConfigsServiceFactory::Create();
    Settle();
    EXPECT_EQ(read(), 0);
    EXPECT_THAT(Changes(), IsEmpty());

    WriteData("remote_config.json", R"({"ads_delay":30})");
    FetchAnew();
    EXPECT_EQ(read(), 30);
    EXPECT_EQ(ReadData("RemoteConfig/remote_config_ads_delay.json"), "30");
    EXPECT_THAT(Changes(), ElementsAre(Change("ads_delay", "30")));

    Restart();
    EXPECT_EQ(read(), 30);
    Settle();
    EXPECT_EQ(read(), 30);
    EXPECT_EQ(Changes().size(), 1u);

    WriteData("remote_config.json", "{}");
    FetchAnew();
    EXPECT_EQ(read(), 0);
    EXPECT_THAT(Changes(), ElementsAre(Change("ads_delay", "30"), Change("ads_delay", "0")));
}

TEST_F(ConfigTest, AValueBetweenFetchAndActivationIsNotKept) {
    const auto provider = RemoteConfigsServiceFactory::Create()->Create("ads_delay", 1);
    Settle();
    EXPECT_EQ(provider->GetConfig(), 1);
    WriteData("remote_config.json", R"({"ads_delay":30})");
    RemoteConfigClient::Fetch(TimeSpan::Zero()).Forget();
    Settle();
    EXPECT_EQ(provider->GetConfig(), 1);
    RemoteConfigClient::Activate().Forget();
    Settle();
    EXPECT_EQ(provider->GetConfig(), 30);
}

TEST_F(ConfigTest, WithoutNetworkTheLastValuesStay) {
    WriteData("remote_config.json", R"({"ads_delay":30})");
    RemoteConfigsServiceFactory::Create();
    Settle();
    Restart();
    Engine::Device::SetReachability(Engine::Reachability::NotReachable);
    ExpectLog("Failed to initialize Firebase Remote Config");
    const auto provider = RemoteConfigsServiceFactory::Create()->Create("ads_delay", 1);
    Settle();
    EXPECT_EQ(provider->GetConfig(), 30);
}

TEST_F(ConfigTest, TheFirstNewsOfACampaignFetchesOnce) {
    WriteData("remote_config.json", R"({"ads_delay":30})");
    Platform::AppsFlyerClient::SetConversionData({{"media_source", "news"}});
    const auto provider = RemoteConfigsServiceFactory::Create()->Create("ads_delay", 1);
    Step();
    WriteData("remote_config.json", R"({"ads_delay":60})");
    Settle();
    EXPECT_EQ(provider->GetConfig(), 60);
    const std::string event = R"({"call":"event","name":"appsflyer_conversion_data","parameters":{"source":"news"}})";
    EXPECT_THAT(Calls("firebase", "appsflyer_conversion_data"), ElementsAre(event));
    EXPECT_THAT(Calls("firebase", "user_property").size(), 1u);

    Restart();
    Platform::AppsFlyerClient::SetConversionData({{"media_source", "another"}});
    RemoteConfigsServiceFactory::Create();
    Settle();
    EXPECT_THAT(Calls("firebase", "appsflyer_conversion_data"), ElementsAre(event));
}
