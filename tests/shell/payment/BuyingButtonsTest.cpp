/*
 * Checks the parts of the payment screens that decide how something is paid for and how amounts
 * and requirements are written. Most tests open a template on the running game's screen manager,
 * change the balances or the offer, wait briefly and then read labels or tap. Balances, settings
 * and device state are shared singletons, so the order of changes within a test matters.
 */
#include "core/BalanceCounter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/ui/Layouts.h"
#include "platform/adverts/TestAdverts.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/RewardedSectionView.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/widgets/RequirementView.h"
#include "shell/windows/ScreenManager.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class BuyingButtonsTest : public GameTest {
public:
    // Hangs a small screen under the screen manager without letting it take part in the layout
    // there. The short wait gives the new objects time to be set up before a test looks them up.
    SceneObject& OpenTemplate(const std::string& use) {
        SceneObject& screen = Layouts::OpenText("<screen>" + use + "</screen>", ScreenManager::Instance->Object());
        screen.GetBox().SetIgnoresLayout(true);
        screen.SetActive(true);
        Wait(0.1);
        return screen;
    }
};

TEST_F(BuyingButtonsTest, TicketsPayWhenThereAreEnough) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    SettingsContainer::Instance->enableBuyTicketsButton = true;
    // Two tickets against a price of three are one short, so the button offers the advert at
    // first.
    economy.SetTicketBalance(2);
    SceneObject& screen = OpenTemplate(R"(<use template="rewarded_section" id="skip" text="Finish"/>)");
    auto& section = *screen.GetInChildren<RewardedSectionView>();
    int granted = 0;
    RewardOffer offer{.placement = "RewardedMoneyClickerBooster", .tickets = 3, .grant = [&] { return ++granted > 0; }};
    // Waits before looking, so that a change made just before has reached the screen.
    const auto isShown = [&](const char* id) {
        Wait(0.1);
        return screen.Find(id)->IsShown();
    };

    Wait(10);
    section.SetOffer(offer);
    EXPECT_EQ(Text("rewardButton/price"), "Ad");
    EXPECT_TRUE(isShown("buyTickets"));
    EXPECT_FALSE(isShown("ticketsBalanceSection"));
    Device::SetReachability(Reachability::NotReachable);
    EXPECT_FALSE(isShown("buyTickets"));

    // 2 + 1 = 3 meets the price exactly. Tickets now pay although the device is still offline, and
    // the button's label changes from "Ad" to "3".
    economy.AddToTicketsBalance(1);
    EXPECT_TRUE(isShown("ticketsBalanceSection"));
    EXPECT_EQ(Text("rewardButton/price"), "3");
    Tap("rewardButton");
    EXPECT_EQ(granted, 1);
    EXPECT_EQ(economy.TicketsBalance, 0);

    // A price of zero is still a ticket offer; it takes the AdvertOnly value to rule tickets out.
    offer.tickets = 0;
    EXPECT_EQ(offer.Mode(), SpendMode::Ticket);
    offer.tickets = RewardOffer::AdvertOnly;
    EXPECT_EQ(offer.Mode(), SpendMode::Reward);
    // AdvertOnly excludes tickets, and the device is still offline, so neither way of paying is
    // left and the button disappears.
    offer.placement = "RewardedNowhere";
    section.SetOffer(offer);
    EXPECT_FALSE(isShown("rewardButton")) << "nothing can pay";
}

TEST_F(BuyingButtonsTest, NoTicketGoesForWhatIsNotGranted) {
    BalanceCounter::Instance->SetTicketBalance(1);
    bool isReported = false;
    // The first offer is refused before anything is granted, the second by its own grant returning
    // false. Neither may use up the single ticket, and a refused grant must not run the afterwards
    // step.
    RewardOffer{.placement = "Skip", .isPossible = [] { return false; }}.Take();
    RewardOffer{.placement = "Skip", .grant = [] { return false; }, .afterwards = [&] { isReported = true; }}.Take();
    EXPECT_EQ(BalanceCounter::Instance->TicketsBalance, 1);
    EXPECT_FALSE(isReported);
}

TEST_F(BuyingButtonsTest, AdvertPaysForWhatItWasStartedForWhileThatIsStillThere) {
    auto& button = *OpenTemplate(R"(<use template="reward_button" id="skip"/>)").GetInChildren<RewardButtonView>();
    std::string granted;
    bool isPossible = true;
    // The name is captured by value because it is used when the advert ends, long after this call
    // returned. isPossible is captured by reference, so that a round can change it while the
    // advert runs.
    const auto offerFor = [&](const std::string& name) {
        return RewardOffer{.placement = "RewardedMoneyClickerBooster",
                           .isPossible = [&] { return isPossible; },
                           .afterwards = [&, name] { granted += name; }};
    };
    const auto watch = [&](const std::string& name, const std::function<void()>& meanwhile) {
        // The "ended" round leaves this false, so each round has to set it again.
        isPossible = true;
        Wait(60);
        button.SetOffer(offerFor(name));
        Tap("skip");
        Wait(16);
        meanwhile();
        Tap("TestAdvertScreen/close");
        Wait(1);
    };
    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    // The reward belongs to the offer that was tapped, so replacing the button's offer during the
    // advert still adds "first" and not "other". In the next two rounds the offer stops being
    // possible or the game's data is cleared, and nothing is added.
    watch("first", [&] { button.SetOffer(offerFor("other")); });
    watch("ended", [&] { isPossible = false; });
    watch("wiped", [] { BalanceCounter::Instance->ClearAllData(false); });
    EXPECT_EQ(granted, "first");
}

TEST_F(BuyingButtonsTest, RequirementShowsWhatIsThere) {
    SceneObject& screen = OpenTemplate(R"(<use template="requirement"/>)");
    auto& row = *screen.GetInChildren<RequirementView>();
    const auto texts = [&] {
        std::string all;
        // A lambda cannot name itself, so it receives itself as an argument to walk down the
        // children. Labels are joined depth first, and an empty one still adds its "|".
        const auto collect = [&](const auto& self, SceneObject& object) -> void {
            if (const auto* label = object.Get<Label>()) all += label->ShownText() + "|";
            for (const auto& child : object.Children())
                self(self, *child);
        };
        collect(collect, screen);
        return all;
    };
    row.Setup(true, true, {"close", "play_on"});
    EXPECT_TRUE(row.IsFulfilled());
    EXPECT_EQ(texts(), "Close|Keep playing|");
    // The first text is the title and the others are joined with ", ". "close" is looked up and
    // becomes "Close", while "Gold" and "7" come out as given.
    row.Setup(false, false, {"Gold", "7", "close"});
    EXPECT_FALSE(row.IsFulfilled());
    EXPECT_EQ(texts(), "Gold|7, Close|");
    row.Setup(false, false, {"Silver"});
    EXPECT_EQ(texts(), "Silver||");
}

TEST_F(BuyingButtonsTest, BalanceKeepsItsSizeOnASmallChange) {
    SceneObject& screen = OpenTemplate(
        R"(<column component="BalanceText" set-keeps-size="true" width="500" place="start"><label id="figure" style="figure amount" shrink="0.5"/></column>)");
    auto& label = *screen.Find("figure")->Get<Label>();
    const auto sizeAt = [&](double balance) {
        BalanceCounter::Instance->SetBalance(balance);
        Wait(0.1);
        return label.Style().size;
    };
    EXPECT_EQ(sizeAt(1000000000), BalanceText::FontSize);
    // One below a billion needs a smaller font to fit the width of 500, while the billion itself
    // and short amounts get the full size.
    const float kept = sizeAt(999999999);
    EXPECT_LT(kept, BalanceText::FontSize);
    EXPECT_EQ(sizeAt(500), BalanceText::FontSize);
    EXPECT_EQ(sizeAt(0), BalanceText::FontSize);

    auto& balance = *screen.GetInChildren<BalanceText>();
    BalanceCounter::Instance->SetTicketBalance(12);
    balance.ResetWithSubscribe(CurrencyType::Tickets);
    // After the switch to tickets a change of money must not reach the label, which stays at 12.
    BalanceCounter::Instance->SetBalance(77);
    EXPECT_EQ(label.ShownText(), "12");
}

TEST(MarkedAmountTest, OnlyTheDigitsStandOut) {
    const auto quiet = [](const std::string& text) { return "<alpha=#B3>" + text + "</alpha>"; };
    // With both separators present the last one starts the dimmed decimals, whichever character it
    // is. A lone comma before three digits groups thousands and stays bright, as does the fraction
    // in "11.2 thousand". A leading minus is not dimmed either.
    EXPECT_EQ(MarkAmount("$ 1,250.75"), quiet("$ ") + "1,250" + quiet(".75"));
    EXPECT_EQ(MarkAmount("$ 1.250,75"), quiet("$ ") + "1.250" + quiet(",75"));
    EXPECT_EQ(MarkAmount("$ 11.2 thousand"), quiet("$ ") + "11.2" + quiet(" thousand"));
    EXPECT_EQ(MarkAmount("$ 1,250"), quiet("$ ") + "1,250");
    EXPECT_EQ(MarkAmount("− $ 5.00"), "− " + quiet("$ ") + "5" + quiet(".00"));
    EXPECT_EQ(MarkAmount("12"), "12");
}

}  // namespace
