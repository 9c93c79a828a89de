/*
 * Checks what the device reports about network, locale and itself; the state is shared by the
 * whole process, so tests that change it end with a Reset.
 */
#include <filesystem>
#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/text/Culture.h"

using namespace Engine;

namespace {

TEST(Device, ReachabilityTellsOnlyOfChanges) {
    int changes = 0;
    // Sets a known start before subscribing, so that going offline is a real change.
    Device::SetReachability(Reachability::LocalNetwork);
    Device::ReachabilityChanged().Subscribe([&] { ++changes; });
    Device::SetReachability(Reachability::NotReachable);
    // The same value again raises nothing, hence the count of 1.
    Device::SetReachability(Reachability::NotReachable);
    EXPECT_FALSE(Device::IsOnline());
    EXPECT_EQ(changes, 1);
    Device::Reset();
    EXPECT_TRUE(Device::IsOnline());
    Device::SetReachability(Reachability::CarrierData);
    EXPECT_EQ(changes, 1);
    Device::Reset();
}

TEST(Device, LocaleGivesLanguageAndCulture) {
    Device::SetLocale("pt-BR");
    EXPECT_EQ(Device::SystemLanguage(), "pt");
    EXPECT_EQ(Device::SystemLanguageName(), "Portuguese");
    EXPECT_EQ(Culture::Current().Name(), "pt-BR");
    Device::Reset();
}

TEST(Device, KnowsItself) {
    EXPECT_THAT(Device::Version(), testing::MatchesRegex("[0-9]+\\.[0-9]+\\.[0-9]+"));
    // Compares the folders themselves, so a different spelling of the path does no harm.
    EXPECT_TRUE(std::filesystem::equivalent(Device::AssetsFolder(), PROJECT_FOLDER "/assets"));
    EXPECT_FALSE(Device::Model().empty());
    EXPECT_FALSE(Device::OperatingSystem().empty());
}

}  // namespace
