#include "engine/device/Device.h"
#include "lib/services/consent/ConsentGate.h"
#include "platform/consent/ConsentManager.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using Platform::ConsentAnswer;
using Platform::ConsentManager;
using Velloria::Cmp::ConsentGate;

class ConsentGateTest : public ServicesTest {};

TEST_F(ConsentGateTest, WaitsForTheAnswerAndAsksOnce) {
    const auto resolved = ConsentGate::WhenResolved();
    Settle();
    EXPECT_TRUE(ConsentManager::IsFormOpen());
    EXPECT_FALSE(resolved.IsCompleted());
    ConsentManager::GiveAnswer(false);
    EXPECT_TRUE(resolved.IsCompleted());
    EXPECT_TRUE(ConsentGate::WhenResolved().IsCompleted());

    Restart();
    const auto later = ConsentGate::WhenResolved();
    Settle();
    EXPECT_FALSE(ConsentManager::IsFormOpen());
    EXPECT_TRUE(later.IsCompleted());
    EXPECT_EQ(ConsentManager::Answer(), ConsentAnswer::Denied);
}

TEST_F(ConsentGateTest, AFailureHoldsNothingBack) {
    ConsentManager::SetBehaviour(Platform::Behaviour::Fail);
    ExpectLog("#cmp - consent update failed: TimeoutError. Continuing startup.");
    const auto resolved = ConsentGate::WhenResolved();
    Settle();
    EXPECT_TRUE(resolved.IsCompleted());
}

TEST_F(ConsentGateTest, WaitsForThePlayerButNotForTheServer) {
    const auto asked = ConsentGate::WhenResolved();
    for (int i = 0; i < 600; ++i)
        Step(1);
    EXPECT_FALSE(asked.IsCompleted());

    Restart();
    ConsentManager::SetBehaviour(Platform::Behaviour::StaySilent);
    const auto consent = ConsentGate::WhenResolved();
    for (int i = 0; i < 600; ++i)
        Step(1);
    EXPECT_TRUE(consent.IsCompleted());
}

TEST_F(ConsentGateTest, WithoutAKeyNobodyIsAsked) {
    Engine::Device::SetAssetsFolder(Engine::Device::DataFolder());
    ExpectLog("#cmp - Appodeal app key is empty. Starting without a consent form.");
    EXPECT_TRUE(ConsentGate::WhenResolved().IsCompleted());
    Settle();
    EXPECT_FALSE(ConsentManager::IsFormOpen());
}
