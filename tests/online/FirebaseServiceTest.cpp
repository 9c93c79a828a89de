/*
 * Follows events from FirebaseService to three analytics clients and reads what each of them was
 * given from the recorded calls. Each client starts in its own time, so events wait in queues:
 * Firebase and Facebook get theirs complete and in order, while AppsFlyer's are kept in the
 * preferences across runs, once per name. Start only begins the service and Settle lets it finish,
 * so their place in a test decides whether an event is queued or sent directly. Restart ends a run
 * but keeps the preferences and the recorded calls.
 */
#include "engine/storage/Preferences.h"
#include "online/EventLog.h"
#include "online/FirebaseService.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "platform/analytics/FacebookClient.h"
#include "platform/analytics/FirebaseClient.h"
#include "platform/consent/ConsentManager.h"
#include "tests/support/ServicesTest.h"

using namespace Korvane;
using namespace Korvane::Services;
using Platform::AppsFlyerClient;
using Platform::Behaviour;
using Platform::FacebookClient;
using Platform::FirebaseClient;
using testing::_;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class FirebaseServiceTest : public ServicesTest {
protected:
    // Most tests need an answer already given. Those about consent delete or change it themselves.
    FirebaseServiceTest() { Platform::ConsentManager::GiveAnswer(true); }

    FirebaseService& Start() {
        // Init is still running on return, since its task is dropped. GameServices holds the
        // service, and the reference is meant for the current run only.
        auto* service = GameServices::Add(std::make_shared<FirebaseService>());
        service->Init().Forget();
        return *service;
    }
    static void StartAppsflyer() { AppsFlyerClient::Initialize("key", "app", nullptr); }
    std::vector<std::string> Events(const std::string& service) const { return Calls(service, R"("call":"event")"); }
};

TEST_F(FirebaseServiceTest, EveryServiceGetsAnEventInItsOwnForm) {
    FacebookClient::Initialize();
    StartAppsflyer();
    Start();
    Settle();
    // One number, one truth value and one null, because the clients differ there: Facebook keeps
    // all three, AppsFlyer gets strings with "True" and an empty text, and Firebase gets 1 for
    // true and no null at all.
    FirebaseService::SendSimpleMessageToAll("shop_opened", {{"count", 3}, {"paid", true}, {"nobody", {}}});
    EXPECT_THAT(Events("facebook"),
                ElementsAre(HasSubstr(R"("parameters":{"count":3,"paid":true,"nobody":null,"DayN":"0"})")));
    EXPECT_THAT(Events("appsflyer"),
                ElementsAre(HasSubstr(R"({"DayN":"0","Platform":"Android","count":"3","nobody":"","paid":"True"})")));
    EXPECT_THAT(Events("firebase"), ElementsAre(HasSubstr(R"("parameters":{"count":3,"paid":1,"DayN":"0"})")));
    // DayN is added on the way to the clients, so the log keeps only what the caller passed.
    EXPECT_THAT(EventLog::ToJson(), testing::Not(HasSubstr("DayN")));

    // This overload goes to Firebase alone and without DayN, so the other two still have one event
    // each.
    FirebaseService::SendSimpleMessageToAll("ad_ticket_used", "placement", "Shop");
    EXPECT_THAT(Events("firebase"), ElementsAre(_, HasSubstr(R"("parameters":{"placement":"Shop"})")));
    EXPECT_THAT(Events("facebook"), SizeIs(1));
    EXPECT_THAT(Events("appsflyer"), SizeIs(1));
}

TEST_F(FirebaseServiceTest, EventsWaitForTheirServices) {
    Start();
    // The repeated name tells the queues apart. The caller's own Platform must also win over the
    // one that is added for AppsFlyer.
    for (const char* name : {"first", "second", "first"})
        FirebaseService::SendSimpleMessageToAll(name, {{"Platform", "Fridge"}});
    Settle();
    EXPECT_THAT(Events("firebase"), IsEmpty());
    // A finished start does not empty Firebase's queue by itself. The next event does, and it goes
    // out behind the older ones.
    FirebaseService::SendSimpleMessageToAll("third");
    EXPECT_THAT(Events("firebase"),
                ElementsAre(HasSubstr("first"), HasSubstr("second"), HasSubstr("first"), HasSubstr("third")));
    FacebookClient::Initialize();
    Settle();
    EXPECT_THAT(Events("facebook"), SizeIs(4));

    // What AppsFlyer did not get in time waits for the next run, each name once.
    Restart();
    Start();
    StartAppsflyer();
    // Just over one second, the pace at which the saved queue is tried. The second "first" was
    // dropped when it was saved, so three of four events arrive.
    Step(1.1);
    EXPECT_THAT(Events("appsflyer"), ElementsAre(HasSubstr("first"), HasSubstr("second"), HasSubstr("third")));
    EXPECT_THAT(Events("appsflyer").front(), HasSubstr(R"("Platform":"Fridge")"));
    EXPECT_EQ(Preferences::GetString("pending_appsflyer_events"), R"({"Events":[]})");
}

// Each event waited for the disk twice, which takes longer than a frame on a phone.
TEST_F(FirebaseServiceTest, AnEventThatIsSentAtOnceWritesNothing) {
    StartAppsflyer();
    Start();
    Settle();
    FirebaseService::SendSimpleMessageToAll("shop_opened");
    // A marker that is set but not saved. Saving writes all preferences together, so if sending
    // the next event saved anything, the marker would appear in the file.
    Preferences::SetInt("unsaved", 1);
    FirebaseService::SendSimpleMessageToAll("shop_closed");
    EXPECT_THAT(ReadData("preferences.json"), testing::Not(HasSubstr("unsaved")));
}

TEST_F(FirebaseServiceTest, AFailingServiceHoldsNobodyUp) {
    StartAppsflyer();
    Start();
    Settle();
    AppsFlyerClient::SetBehaviour(Behaviour::Fail);
    // AppsFlyer's failure is logged and must not keep the event from Firebase.
    ExpectLog("Appsflyer: failed to send queued event shop_opened");
    FirebaseService::SendSimpleMessageToAll("shop_opened");
    EXPECT_THAT(Events("firebase"), SizeIs(1));
    AppsFlyerClient::SetBehaviour(Behaviour::Answer);
    // The failed event is kept and tried again after about a second: nothing yet at 0.5, sent by
    // 1.1.
    Step(0.5);
    EXPECT_THAT(Events("appsflyer"), IsEmpty());
    Step(0.6);
    EXPECT_THAT(Events("appsflyer"), SizeIs(1));
}

TEST_F(FirebaseServiceTest, StartsWithoutFirebase) {
    for (const Behaviour behaviour : {Behaviour::Fail, Behaviour::StaySilent}) {
        FirebaseClient::SetBehaviour(behaviour);
        ExpectLog("Could not resolve all Firebase dependencies");
        FirebaseService& service = Start();
        Settle();
        // Longer than the service waits for a Firebase that does not answer. FirebaseReady is true
        // in both cases, so it says that waiting is over and not that Firebase works.
        Step(6);
        EXPECT_TRUE(service.FirebaseReady());
        Restart();
    }
}

TEST_F(FirebaseServiceTest, OnceMeansOncePerInstall) {
    for (int run = 0; run < 2; ++run) {
        Start();
        Settle();
        FirebaseService::SendSimpleMessageToAllOnce("first_start");
        // Two calls in each of two runs make four, and one event may arrive. The second run shows
        // that the mark outlives a restart.
        FirebaseService::SendSimpleMessageToAllOnce("first_start");
        Restart();
    }
    EXPECT_THAT(Events("firebase"), SizeIs(1));
}

// Facebook never heard of who closed the game at the question about his data.
TEST_F(FirebaseServiceTest, TheFirstEventsOutliveARunWithoutAnAnswer) {
    // Takes back the answer given by the constructor, so these runs end with the question still
    // open.
    Preferences::DeleteKey("data_consent");
    for (int run = 0; run < 2; ++run) {
        StartAppsflyer();
        Start();
        FacebookClient::Initialize();
        Settle();
        FirebaseService::SendSimpleMessageToAllOnce("first_start");
        FirebaseService::SendSimpleMessageToAllOnce("first_app_loaded");
        // Sent in the first run only, so it can arrive later only if it was stored.
        if (run == 0) FirebaseService::SendFirst("fortune_500_usd", {{"BusinessPercent", 10}});
        FirebaseService::LogAppsflyerEvent("shop_opened");
        Restart();
    }
    StartAppsflyer();
    Start();
    FacebookClient::Initialize();
    Settle();
    // A third run without an answer still tells Facebook nothing. The answer alone then releases
    // the events, with no further step.
    EXPECT_THAT(Events("facebook"), IsEmpty());
    Platform::ConsentManager::GiveAnswer(true);
    // The second pass follows another restart and expects the same lists, so nothing may be sent
    // twice.
    for (int run = 0; run < 2; ++run) {
        for (const char* service : {"facebook", "firebase"})
            EXPECT_THAT(Events(service), ElementsAre(HasSubstr("first_start"), HasSubstr("first_app_loaded"),
                                                     HasSubstr("fortune_500_usd")))
                << service;
        EXPECT_THAT(Events("appsflyer"), ElementsAre(HasSubstr("shop_opened"), HasSubstr("first_start"),
                                                     HasSubstr("first_app_loaded"), HasSubstr("fortune_500_usd")));
        Restart();
        Start();
        FacebookClient::Initialize();
        Settle();
    }
}

TEST_F(FirebaseServiceTest, WithoutConsentFirebaseLearnsNoSession) {
    Start();
    Settle();
    for (const bool accepted : {true, false}) {
        Platform::ConsentManager::GiveAnswer(accepted);
        FirebaseService::SendSimpleMessageToAll("income_for_period", {{"revenue", "1"}, {"session_id", "f3a9"}});
        // With consent the session id must be there and without it must not. The event itself and
        // its other parameters go out either way.
        EXPECT_EQ(Events("firebase").back().find("f3a9") != std::string::npos, accepted);
        EXPECT_THAT(Events("firebase").back(), HasSubstr("revenue"));
    }
}

TEST_F(FirebaseServiceTest, NumbersReachAppsflyerAsEverybodyWritesThem) {
    const Culture before = Culture::Current();
    // German writes a decimal comma, so a number formatted by the current culture would become
    // "10,13584". One event takes the way through the saved queue and the other the direct one, as
    // each turns numbers into text.
    Culture::SetCurrent(Culture::ByName("de-DE"));
    Start();
    FirebaseService::SendSimpleMessageToAll("before_its_start", {{"seconds", 10.13584}});
    EXPECT_THAT(Preferences::GetString("pending_appsflyer_events"), HasSubstr("10.13584"));
    StartAppsflyer();
    FirebaseService::SendSimpleMessageToAll("after_its_start", {{"seconds", 1234.5f}});
    EXPECT_THAT(Events("appsflyer"), ElementsAre(HasSubstr(R"("10.13584")"), HasSubstr(R"("1234.5")")));
    // The culture is shared by the whole process and would reach the tests that follow.
    Culture::SetCurrent(before);
}

TEST_F(FirebaseServiceTest, DamagedQueueIsLeftBehind) {
    // Broken off, no object at the root, a name that is a number, and a list that is a number.
    // Each must be given up without failing the start or sending anything.
    for (const char* text : {"{", "[]", R"({"Events":[{"EventName":5}]})", R"({"Events":7})"}) {
        Preferences::SetString("pending_appsflyer_events", text);
        StartAppsflyer();
        // Init is called again because Start drops the task of its own call.
        EXPECT_FALSE(Start().Init().IsFailed()) << text;
        Restart();
    }
    EXPECT_THAT(Events("appsflyer"), IsEmpty());
}

}  // namespace
