/*
 * Checks the container of game settings, its switches and the catalogues that are reached through
 * it. The fixture gives the tests an empty data folder of their own, reloads the preferences from
 * there and then adds a container to the scene. The first container makes itself the shared
 * Instance, so one left by earlier tests has to be forgotten beforehand. The remaining tests show
 * what callers may change in the lists and records handed to them.
 */
#include <filesystem>

#include "business/sport/SportClubValueContainer.h"
#include "core/settings/FlagsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "possessions/ItemsContainer.h"
#include "tests/support/EngineTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::SizeIs;

namespace {

class SettingsContainerTest : public EngineTest {
protected:
    SettingsContainerTest() {
        // Clears what an aborted run may have left behind.
        std::filesystem::remove_all(_folder);
        Device::SetDataFolder(_folder);
        // Must follow the change of folder, or the old preferences would stay in memory.
        Preferences::Reload();
        // Where other tests ran before, it is still theirs.
        SettingsContainer::Instance = nullptr;
        _settings = &Scenes::AddRoot("settings").Add<SettingsContainer>();
    }
    ~SettingsContainerTest() override {
        // The preferences are wiped while the test's own folder is still set; Reset comes last.
        Preferences::DeleteAll();
        std::filesystem::remove_all(_folder);
        Device::Reset();
    }

    const std::string _folder = testing::TempDir() + "settings_container_test";
    SettingsContainer* _settings;
};

TEST_F(SettingsContainerTest, TheFirstOneStaysAndSurvivesAChangeOfScene) {
    Scenes::AddRoot("second").Add<SettingsContainer>();
    EXPECT_EQ(SettingsContainer::Instance, _settings);
    // Scene 0 must be described before it can be loaded. The load would take an ordinary object
    // with it, and Instance would no longer be the container of the start.
    Scenes::Describe({{"next", {}}});
    Scenes::LoadNow(0);
    EXPECT_EQ(SettingsContainer::Instance, _settings);
}

TEST_F(SettingsContainerTest, SwitchesAreKeptAsPreferences) {
    EXPECT_TRUE(SettingsContainer::IncludingTaxSystem());
    EXPECT_FALSE(SettingsContainer::IsBoosterEnabled());
    SettingsContainer::SetIncludingTaxSystem(false);
    SettingsContainer::SetIsBoosterEnabled(true);
    EXPECT_FALSE(SettingsContainer::IncludingTaxSystem());
    EXPECT_TRUE(SettingsContainer::IsBoosterEnabled());
    // The unusual default of 7 shows that the 0 was really written.
    EXPECT_EQ(Preferences::GetInt("feature_taxes", 7), 0);
    EXPECT_EQ(Preferences::GetInt("income_booster_all_businesses_used"), 1);
}

TEST_F(SettingsContainerTest, ACountryWithoutFlagIsLoggedOnce) {
    const FlagsContainer& flags = *Settings::FlagsContainer;
    EXPECT_EQ(flags.GetFlagByString("de"), flags.GetFlagByString("DE"));
    EXPECT_NE(flags.GetFlagByString("de"), "");
    ExpectLog("No flag for the country \"??\"");
    // Two lookups may add just one message, so the count is taken before the first.
    const std::size_t before = Messages().size();
    EXPECT_EQ(flags.GetFlagByString("??"), "");
    EXPECT_EQ(flags.GetFlagByString("??"), "");
    EXPECT_THAT(Messages(), SizeIs(before + 1));
}

TEST_F(SettingsContainerTest, ListsAreTheCallersOwnButRecordsAreShared) {
    auto cars = ItemsContainer::GetCars();
    cars.front()->MoneySpent = 5;
    // Erasing from the returned vector leaves the catalogue one car longer than this copy. The
    // elements are shared pointers, though, so the money spent shows up in the next list.
    cars.erase(cars.begin() + 1);
    EXPECT_EQ(ItemsContainer::GetCars().size(), cars.size() + 1);
    EXPECT_EQ(ItemsContainer::GetCars().front()->MoneySpent, 5);
    // The retro cars come as a reference to one and the same list, not as a copy.
    EXPECT_EQ(&ItemsContainer::GetRetroCarsValues(), &ItemsContainer::GetRetroCarsValues());
}

TEST_F(SettingsContainerTest, StartPlayersPlayTheSportOfTheirList) {
    const SportClubData& sport = Settings::SportClubValueContainer->GetSportClubData(SportClubType::Hockey);
    const FootballPlayer player = sport.GetStartPlayer().front();
    EXPECT_EQ(player.Name, sport.StartPlayers.front()->Name);
    // The sport is filled in from the list that was asked, here hockey, even though the type is
    // called FootballPlayer.
    EXPECT_EQ(player.ClubType, SportClubType::Hockey);
}

}  // namespace
