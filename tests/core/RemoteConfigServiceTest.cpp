/*
 * Checks how values from the remote configuration reach the game: fetched, checked one by one, and
 * kept as preferences for later runs. The tests write the server's answer to a file, start the
 * service and step until its Init has finished. A restart in between stands for the next run,
 * which is how they show what survives without a network or with a broken answer. The last tests
 * look at the built-in clicker incomes and prices, whose balance depends on both lists together,
 * and at the reading of numbers.
 */
#include <nlohmann/json.hpp>

#include "clicker/ClickerLevels.h"
#include "core/RemoteConfigService.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "online/FirebaseService.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "save/GameData.h"
#include "tests/support/ServicesTest.h"

using namespace Korvane;
using namespace Korvane::Services;
using Tessivar::Game::GameData;
using Tessivar::Game::SettingsContainer;
using testing::Contains;
using testing::ElementsAre;
using testing::Pair;
using testing::SizeIs;

namespace {

class RemoteConfigServiceTest : public ServicesTest {
protected:
    RemoteConfigService& Start() {
        auto* service = GameServices::Add(std::make_shared<RemoteConfigService>());
        // Init spreads over several frames, so the task is kept and the engine stepped until it
        // completes. The returned service belongs to GameServices.
        const Task<> init = service->Init();
        StepUntil([&] { return init.IsCompleted(); });
        return *service;
    }
    /// The operators change values; the game starts with them.
    RemoteConfigService& StartWith(const nlohmann::json& values) {
        // The restart clears the way for a new service, as GameServices would otherwise keep the
        // first. The file has to be there before Start, which already fetches.
        Restart();
        WriteData("remote_config.json", values.dump());
        return Start();
    }
};

TEST_F(RemoteConfigServiceTest, ANewInstallWithoutNetworkHasItsValues) {
    Device::SetReachability(Reachability::NotReachable);
    const RemoteConfigService& service = Start();
    EXPECT_TRUE(service.IsFirstSession);
    EXPECT_EQ(Preferences::GetInt("rate_mode"), 1);
    EXPECT_EQ(Preferences::GetInt("clicker_max_level"), 21);
    EXPECT_EQ(Preferences::GetString("ticket_bundle_amount"), "6, 14");
    EXPECT_THAT(service.InterstitialChances, SizeIs(24));
    EXPECT_THAT(service.Placements, Contains("RewardedShopBoost"));
    // The built-in names that follow a blank switch nothing on.
    EXPECT_THAT(service.Placements, Contains(" RewardedFactoryBoost"));
    Restart();
    EXPECT_FALSE(Start().IsFirstSession);
}

TEST_F(RemoteConfigServiceTest, TheFirstFetchOffersEveryPlacement) {
    const RemoteConfigService& service = Start();
    EXPECT_TRUE(FirebaseService::RemoteConfigDone);
    // After a fetch the names carry no blanks, unlike the built-in list in the test above.
    for (const std::string& placement : service.Placements)
        EXPECT_EQ(placement.find(' '), std::string::npos) << placement;
    for (const char* placement :
         {"RewardedFactoryBoost", "RewardedHotelIndustryBoost", "RewardedDoubleDailyTaskReward"})
        EXPECT_THAT(service.Placements, Contains(placement));
    // Keeps the two lists in step: a placement with a chance must be among those offered.
    for (const auto& [placement, chance] : service.InterstitialChances)
        EXPECT_THAT(service.Placements, Contains(placement));
}

TEST_F(RemoteConfigServiceTest, AppliesWhatTheOperatorsChange) {
    // This first start uses up the one time that taxes are forced on; without it, feature_taxes
    // would still read true below.
    Start();
    const RemoteConfigService& service = StartWith({{"interstitial_chance", "InterstitialStockBuy=0,25"},
                                                    {"business_booster_time", "7,5"},
                                                    {"business_all_booster_time", "soon"},
                                                    {"fake_small_bundle_price_percent", "1,5"},
                                                    {"disable_auto_retries", R"({"disable_auto_retries": ["a", "b"]})"},
                                                    {"support_emails", " , me@example.com ,"},
                                                    {"user_online_send_delay", 30},
                                                    {"feature_taxes", false}});
    // The list from the server replaces the 24 built-in chances; it is not merged into them.
    EXPECT_THAT(service.InterstitialChances, ElementsAre(Pair("InterstitialStockBuy", 0.25)));
    EXPECT_EQ(Preferences::GetFloat("business_booster_time"), 7.5f);
    // "soon" is not a number, so the built-in 4 stays, while the value next to it is applied.
    EXPECT_EQ(Preferences::GetFloat("business_all_booster_time"), 4.0f);
    EXPECT_EQ(GameData::FakeSmallBundlePricePercent, 1.5f);
    EXPECT_EQ(GameData::FakeMediumBundlePricePercent, 1.005f);
    EXPECT_THAT(service.DisabledAutoRetryAdUnitIds, ElementsAre("a", "b"));
    // Blanks are trimmed and empty parts dropped.
    EXPECT_THAT(service.SupportEmailRecipients, ElementsAre("me@example.com"));
    EXPECT_EQ(Preferences::GetInt("user_online_send_delay"), 30);
    EXPECT_FALSE(SettingsContainer::IncludingTaxSystem());
}

TEST_F(RemoteConfigServiceTest, TaxesAreForcedOnceWhateverTheServerSays) {
    StartWith({{"feature_taxes", false}});
    EXPECT_TRUE(SettingsContainer::IncludingTaxSystem());
    // The file still says false; the second start obeys it because the forcing is spent.
    Restart();
    Start();
    EXPECT_FALSE(SettingsContainer::IncludingTaxSystem());
}

TEST_F(RemoteConfigServiceTest, MalformedValuesChangeNothing) {
    Start();
    // These break different rules: a pair without its chance, a list with one bad item, a number
    // below its least, one beyond the range of int, a word for a number, and one date where two
    // belong. A list is refused as a whole, so 80 incomes remain.
    const nlohmann::json broken = {{"interstitial_chance", "InterstitialStockBuy"},
                                   {"clicker_income_values", "2.5,many"},
                                   {"clicker_max_level", 0},
                                   {"user_online_send_delay", "1e99"},
                                   {"fake_small_bundle_price_percent", "half"},
                                   {"new_year_dates", "12.05.2024"}};
    // The expected messages are announced before the start that logs them.
    for (const auto& [key, value] : broken.items())
        ExpectLog('"' + key + '"');
    const RemoteConfigService& service = StartWith(broken);
    EXPECT_THAT(service.InterstitialChances, SizeIs(24));
    EXPECT_THAT(Remote::ClickerIncomes.Get(), SizeIs(80));
    EXPECT_EQ(Preferences::GetInt("clicker_max_level"), 21);
    EXPECT_EQ(Preferences::GetInt("user_online_send_delay"), 60);
    EXPECT_EQ(GameData::FakeSmallBundlePricePercent, 1.005f);
    EXPECT_EQ(GameData::NewYearDatesString.Get(), "12.05.2024;01.10.2025");
}

TEST_F(RemoteConfigServiceTest, ASilentServerDoesNotKeepTheGameFromStarting) {
    // The first run fetches the placements. The second gets no answer, yet has to finish Init and
    // find them kept.
    Start();
    Restart();
    Platform::RemoteConfigClient::SetBehaviour(Platform::Behaviour::StaySilent);
    ExpectLog("[REMOTE_CONFIG] Config error");
    EXPECT_THAT(Start().Placements, Contains("RewardedFactoryBoost"));
}

TEST_F(RemoteConfigServiceTest, ADeclaredValueIsFetchedCheckedAndKeptWithoutBeingNamedElsewhere) {
    // Declaring a value is enough for the service to fetch it, so both must exist before Start.
    // Until a first fetch has been made, beforeFirstFetch is given out; after one without this
    // key, the default is.
    const RemoteValue<int> seats("bus_seats", 40, {.least = 10});
    const RemoteValue<float> fare("bus_fare", 0.3f, {.beforeFirstFetch = 2});
    EXPECT_EQ(fare.Get(), 2);
    Start();
    EXPECT_EQ(seats.Get(), 40);
    EXPECT_EQ(fare.Get(), 0.3f);

    StartWith({{"bus_seats", 12}, {"bus_fare", "1,5"}});
    ExpectLog("\"bus_seats\"");
    ExpectLog("\"bus_fare\"");
    // 9 lies below the declared least of 10, and -1 is refused although the fare declares no
    // least. Both keep what the run before had stored.
    StartWith({{"bus_seats", 9}, {"bus_fare", -1}});
    Restart();
    Device::SetReachability(Reachability::NotReachable);
    Start();
    EXPECT_EQ(seats.Get(), 12);
    EXPECT_EQ(fare.Get(), 1.5f);

    Preferences::SetInt("bus_seats", -3);
    // A stored value is checked on reading too; -3 gives the default, not the earlier 12.
    EXPECT_EQ(seats.Get(), 40);
}

TEST(RemoteValueTest, NoKeyIsDeclaredTwice) {
    std::set<std::string_view> keys;
    for (const RemoteValueEntry* value : RemoteValueEntry::All())
        EXPECT_TRUE(keys.insert(value->Key()).second) << value->Key();
}

TEST_F(RemoteConfigServiceTest, EveryClickerLevelIsWorthItsPrice) {
    const std::vector<double> incomes = Remote::ClickerIncomes.Get();
    const std::vector<double> prices = Remote::ClickerPrices.Get();
    // prices[i] buys the step from incomes[i] to incomes[i + 1], so there is one price fewer than
    // incomes. The loop relies on these sizes, hence ASSERT.
    ASSERT_EQ(incomes.size(), 80u);
    ASSERT_EQ(prices.size(), 79u);
    for (std::size_t i = 0; i < prices.size(); ++i) {
        EXPECT_GT(incomes[i + 1], incomes[i]);
        // No level is a jump: a step is at most what the first ten are.
        EXPECT_LT(incomes[i + 1] / incomes[i], 1.65) << "level " << i + 1;
        EXPECT_GT(prices[i], i == 0 ? 0 : prices[i - 1] * 1.02) << "level " << i + 1;
        // How many taps at the present level pay for the next one: a price of 2,000 at 2.5 a tap
        // takes 800. The first step may be cheaper than the others.
        const double taps = prices[i] / incomes[i];
        EXPECT_GE(taps, i == 0 ? 400 : 799) << "level " << i + 1;
        EXPECT_LE(taps, 9500) << "level " << i + 1;
    }
}

// Six taps a second, and nothing else.
TEST_F(RemoteConfigServiceTest, AnEveningOfTapsDoesNotReplaceTheFirstWeeks) {
    const std::vector<double> incomes = Remote::ClickerIncomes.Get();
    const std::vector<double> prices = Remote::ClickerPrices.Get();
    double balance = 0;
    std::size_t level = 0;
    // Three and a half hours, or 75,600 taps. Dividing last keeps the half hour in whole numbers.
    for (int tap = 0; tap < 6 * 3600 * 7 / 2; ++tap) {
        balance += incomes[level];
        // A level is bought as soon as it is affordable, at most one per tap.
        if (balance >= prices[level]) balance -= prices[level++];
    }
    EXPECT_LT(balance, 3e7) << "level " << level + 1;
}

TEST(RemoteConfigNumbersTest, ReadsNumbersHoweverTheyAreWritten) {
    const auto convert = RemoteConfigService::ConvertToDouble;
    EXPECT_EQ(convert(""), 0);
    EXPECT_EQ(convert("0.25"), 0.25);
    EXPECT_EQ(convert("0,25"), 0.25);
    // Where both signs occur, the last one is the decimal sign and the other groups digits.
    EXPECT_EQ(convert("1,234.5"), 1234.5);
    EXPECT_EQ(convert("1.234,5"), 1234.5);
    EXPECT_THROW(convert("often"), std::invalid_argument);
}

}  // namespace
