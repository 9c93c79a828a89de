/*
 * Runs the advert library against a scripted network and records what it does. StartAdverts wires
 * a fixed configuration and a recording analytics into the service, and the fill scripts decide
 * whether requests succeed. Watch then plays the viewer, and Loads reads the requests back from
 * the call log.
 */
#include "tests/support/AdsTest.h"

#include "lib/services/analytics/DebugLoggingAnalytics.h"

using namespace Engine;
using namespace Velloria::Ads;
using Platform::MediationClient;
using Platform::TestAdverts;

namespace {

class FixedConfig : public Max::MaxAdsConfigProvider {
public:
    explicit FixedConfig(const Max::MaxAdsConfig& config) : _config(std::make_shared<Max::MaxAdsConfig>(config)) {}
    Max::MaxAdsConfigPtr GetConfig() override { return _config; }

private:
    Max::MaxAdsConfigPtr _config;
};

}  // namespace

std::shared_ptr<IAdsService> AdsTest::StartAdverts(const Max::MaxAdsConfig& config, AdsServiceParams params) {
    // The callback keeps a pointer to this fixture, so the service must not report after the
    // fixture is gone.
    auto analytics = std::make_shared<Velloria::Analytics::DebugLoggingAnalytics>(
        [this](const std::string& line) {
            // Thrown before the line is stored, so a failed report leaves no trace in reports.
            if (isAnalyticsBroken) throw std::runtime_error("analytics is out of order");
            reports.push_back(line.substr(12));
        },
        Velloria::Session::StatsServiceFactory::Create());
    std::shared_ptr<IAdsService> service =
        AdsSystemFactory::CreateMediation(std::make_shared<FixedConfig>(config), std::move(params), analytics);
    service->Initialize().Forget();
    Step();
    return service;
}

Max::MaxAdsConfig AdsTest::Parse(const std::string& json) {
    return Velloria::JsonUtility::Json::Deserialize<Max::MaxAdsConfig>(json).Value();
}

void AdsTest::AlwaysFill() {
    MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
}
void AdsTest::NeverFill() {
    MediationClient::SetScript({.noFill = 1});
}

void AdsTest::Watch(double seconds) {
    StepUntil([] { return TestAdverts::Open() != nullptr; });
    Step(seconds);
    EXPECT_TRUE(TestAdverts::Close());
    Settle();
}

std::vector<std::string> AdsTest::Loads() const {
    std::vector<std::string> loads;
    for (const std::string& call : Calls("adverts", R"("call":"load")")) {
        // Both keys are 8 characters long, hence the same offset. The floor runs up to the closing
        // brace and so must be the last field: {"name":"a","floor":2.5} gives "a 2.5".
        const std::size_t name = call.find(R"("name":")") + 8;
        const std::size_t floor = call.find(R"("floor":)") + 8;
        loads.push_back(call.substr(name, call.find('"', name) - name) + " " +
                        call.substr(floor, call.find('}', floor) - floor));
    }
    return loads;
}
