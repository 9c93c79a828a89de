#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "core/PrefsService.h"
#include "core/loading/StartUp.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

class BoostersAndSlotsTest : public EconomyTest {
public:
    BoostersAndSlotsTest() { Start(); }
    static std::shared_ptr<BuySlotInfo> Slot(std::size_t index) {
        return Settings::additionalSlotsContainer->Slots().at(index);
    }
};

TEST_F(BoostersAndSlotsTest, SlotIsPaidOnceAndComesAfterItsTime) {
    const int limit = Economy().SlotsLimit();
    Economy().SetBalance(Slot(0)->Price() - 0.01);
    EXPECT_FALSE(Economy().BuySlot(Slot(0)));
    Economy().SetBalance(Slot(0)->Price() + Slot(1)->Price());
    EXPECT_TRUE(Economy().BuySlot(Slot(0)));
    EXPECT_FALSE(Economy().BuySlot(Slot(0))) << "a second tap";
    EXPECT_FALSE(Economy().BuySlot(Slot(1))) << "one at a time";
    EXPECT_EQ(Economy().Balance, Slot(1)->Price());

    Clock::Advance(TimeSpan::FromSeconds(Slot(0)->BuyTimeInSeconds() / 2.0));
    EXPECT_NEAR(Economy().GetSlotsUpgradingProgress(), 0.5, 1e-6);
    EXPECT_EQ(Economy().SlotsLimit(), limit);
    Step(Slot(0)->BuyTimeInSeconds() / 2.0);
    EXPECT_EQ(Economy().SlotsLimit(), limit + 1);
    EXPECT_EQ(Economy().SlotExpandingID, BalanceCounter::None);
    EXPECT_EQ(Events("business_slot8_buy"), 1);
    Economy().AddBusinessSlot(Slot(0)->ID());
    EXPECT_EQ(Economy().SlotsLimit(), limit + 1) << "a late advert";
    EXPECT_FALSE(Economy().BuySlot(Slot(0)));
}

TEST_F(BoostersAndSlotsTest, SlotThatEndedMeanwhileIsGranted) {
    const int limit = Economy().SlotsLimit();
    Economy().SetBalance(Slot(0)->Price());
    Economy().BuySlot(Slot(0));
    Kill();
    Clock::Advance(TimeSpan::FromDays(1));
    Start();
    Step(1);
    EXPECT_EQ(Economy().SlotsLimit(), limit + 1);
    EXPECT_EQ(Economy().Balance, 0) << "the price was saved with the slot";

    // A list that is open while the time passes asks by itself.
    Economy().SetBalance(Slot(1)->Price());
    Economy().BuySlot(Slot(1));
    Clock::Advance(TimeSpan::FromDays(1));
    Economy().RestoreSlotsAfterLoad();
    EXPECT_EQ(Economy().SlotsLimit(), limit + 2);
    Kill();
    Start();
    EXPECT_EQ(Economy().SlotsLimit(), limit + 2);
}

TEST_F(BoostersAndSlotsTest, ResidenceGrantsSlotsBeforeThoseForSale) {
    const int limit = Economy().SlotsLimit();
    const int number = Slot(0)->SlotNumber();
    Prefs().SetIntValue("residence_diamonds_bought", 2);
    EXPECT_EQ(Economy().SlotsLimit(), limit + 2);
    EXPECT_EQ(Slot(0)->SlotNumber(), number + 2);
}

// An advert was watched for a booster that raised nothing.
TEST_F(BoostersAndSlotsTest, BoosterOfAllNeedsABusinessThatItRaises) {
    using enum BusinessType;
    const struct {
        BusinessType type;
        bool isRaised;
    } cases[] = {{Taxi, false}, {Construction, false}, {CarDealership, false},
                 {Shop, true},  {ITCompany, true},     {SportClub, true}};
    EXPECT_FALSE(Economy().StartBooster());
    for (const auto& [type, isRaised] : cases) {
        const auto business = BusinessKind::Get(type).Found(0, "Only", 0);
        EXPECT_EQ(Economy().CanStartBooster(), isRaised) << static_cast<int>(type);
        Economy().CloseBusiness(business);
    }
}

TEST_F(BoostersAndSlotsTest, BoosterEndsAlsoWhileTheGameIsClosed) {
    const auto begin = [] {
        SettingsContainer::SetIsBoosterEnabled(true);
        Economy().SetBoosterStartTime();
    };
    begin();
    Step(3 * 3600);
    EXPECT_TRUE(SettingsContainer::IsBoosterEnabled());
    EXPECT_NEAR(Economy().GetBoosterRemainingTime().TotalHours(), 1, 1e-6);
    Step(3600);
    EXPECT_FALSE(SettingsContainer::IsBoosterEnabled());
    Economy().ReloadInfo();
    EXPECT_FALSE(SettingsContainer::IsBoosterEnabled());

    begin();
    Kill();
    Clock::Advance(TimeSpan::FromHours(3));
    Start();
    EXPECT_TRUE(SettingsContainer::IsBoosterEnabled());
    Kill();
    Clock::Advance(TimeSpan::FromHours(3));
    Create();
    StepUntil([] { return StartUp::Instance->State() == StartUpState::Running; });
    EXPECT_FALSE(SettingsContainer::IsBoosterEnabled()) << "the first income step comes without it";
}

}  // namespace
