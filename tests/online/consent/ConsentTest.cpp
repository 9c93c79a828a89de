/*
 * Takes a new player through the consent form with either answer and checks what each outside
 * service was told before and after. Play() sends a message and a user property while the form is
 * open, then answers, watches an advert and makes sure that the services have heard the answer;
 * the tests afterwards look for those two traces in the recorded calls.
 */
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "platform/adverts/TestAdverts.h"
#include "platform/analytics/FirebaseClient.h"
#include "platform/consent/ConsentManager.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Services;
using Platform::ConsentManager;
using testing::Each;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Firebase and the adverts are left out, as they are told the answer but are not held to the
// silence checked for these four.
constexpr const char* Trackers[] = {"facebook", "tiktok", "appsflyer", "devtodev"};

/// A new player who is asked, answers and watches an advert.
class ConsentTest : public EconomyTest {
protected:
    void Play(bool accepts) {
        // With no chance of a missing or failing advert, the rewarded one below is sure to be
        // shown.
        Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
        Start();
        StepUntil(ConsentManager::IsFormOpen);
        FirebaseService::SendSimpleMessageToAll("before_the_answer");
        Platform::FirebaseClient::SetUserProperty("install_source", "poster");
        for (const char* tracker : Trackers)
            EXPECT_THAT(Sent(tracker), IsEmpty()) << tracker;

        ConsentManager::GiveAnswer(accepts);
        for (int second = 0; second < 20; ++second)
            Step(1);
        GameServices::Get<AdsService>()->ShowRewarded({}, "RewardedShopBoost");
        Step(16);
        EXPECT_TRUE(Platform::TestAdverts::Close());
        Settle();

        for (const char* service : {"facebook", "tiktok", "appsflyer", "devtodev", "firebase", "adverts"}) {
            const std::vector<std::string> told = Calls(service, R"("call":"consent")");
            // Only the last word on consent counts, since a service may be told more than once.
            ASSERT_THAT(told, Not(IsEmpty())) << service;
            EXPECT_THAT(told.back(), HasSubstr(accepts ? "true" : "false")) << service;
        }
    }
    /// All but the settings.
    std::vector<std::string> Sent(const char* service) const {
        // Consent and configuration calls say nothing about the player and may come before the
        // answer, so they are taken out.
        std::vector<std::string> calls = Calls(service);
        std::erase_if(calls, [](const std::string& call) {
            return testing::Value(
                call, testing::ContainsRegex(R"("call":"(consent|data_processing|tcf_|debug_logs|[a-z]+_sandbox))"));
        });
        return calls;
    }
};

TEST_F(ConsentTest, AfterNoThanksNoTrackerHearsOfThePlayer) {
    Play(false);
    for (const char* tracker : Trackers)
        EXPECT_THAT(Sent(tracker), IsEmpty()) << tracker;
    // Events alone are allowed here, so the user property set before the answer must not have been
    // sent.
    EXPECT_THAT(Sent("firebase"), Each(HasSubstr(R"("call":"event")")));
}

TEST_F(ConsentTest, AfterAcceptingWhatWaitedIsSent) {
    Play(true);
    for (const char* tracker : Trackers)
        EXPECT_THAT(Sent(tracker), Not(IsEmpty())) << tracker;
    // Exactly one: what waited is neither lost nor sent twice.
    EXPECT_EQ(Calls("firebase", "poster").size(), 1u);
    EXPECT_EQ(Calls("facebook", "before_the_answer").size(), 1u);
    EXPECT_EQ(Calls("appsflyer", "before_the_answer").size(), 1u);
}

}  // namespace
