/*
 * Follows a new card through the screens: the popup that presents it, the card on the main screen
 * and the list of all cards. The tests raise the balance to a card's threshold, let time pass and
 * then select the card or go back, while the notify status tells whether a card still counts as
 * new. The popup must hold back while a window is open or a booster from an advert runs.
 */
#include "business/framework/BusinessKind.h"
#include "platform/adverts/MediationClient.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "shell/badges/NotifierContainer.h"
#include "tests/possessions/PossessionsTest.h"
#include "tests/support/NewCardPopups.h"

using namespace Korvane::Tessivar::Game;

namespace {

class BankCardScreensTest : public PossessionsTest {
public:
    static constexpr auto Card = &BankCardHandler::CardOf;
    static bool HasNewCards() { return Economy().NotifyContainer->GetTotalCardsNotifyStatus().ShouldNotify; }
    void Reach(CardType type) {
        Economy().SetBalance(Card(type).RequiredMoney);
        Wait(1);
    }

private:
    NewCardPopups _popups;
};

TEST_F(BankCardScreensTest, EachNewCardIsPresentedOnceAndCanBePutOn) {
    for (const CardType type :
         {CardType::silver, CardType::gold, CardType::platinum, CardType::deluxe, CardType::diamond}) {
        Reach(type);
        EXPECT_EQ(Text("BankCardPopupView/cardName"), Card(type).Name);
        Go({"select"});
        EXPECT_EQ(Text("bankCard/cardName"), Card(type).Name);
        EXPECT_FALSE(HasNewCards());
        // After a restart the popup must not return, though the balance still meets the threshold.
        Reopen();
        EXPECT_FALSE(IsShown("BankCardPopupView"));
        EXPECT_EQ(Text("bankCard/cardName"), Card(type).Name);
    }
}

TEST_F(BankCardScreensTest, ACardEarnedInAbsenceIsPresentedAtTheStart) {
    // The balance starts one short of silver and the shop earns during the hour away, so the
    // threshold is crossed while the game is closed.
    Economy().SetBalance(Card(CardType::silver).RequiredMoney - 1);
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Corner"));
    ASSERT_EQ(Economy().BankCardHandler().OpenedMaxCardId(), 0);
    Reopen(Engine::TimeSpan::FromHours(1));
    EXPECT_EQ(Text("BankCardPopupView/cardName"), "Silver");
}

TEST_F(BankCardScreensTest, ThePopupWaitsForAnOpenWindow) {
    Tap("items");
    Open("IslandsView");
    Reach(CardType::silver);
    EXPECT_FALSE(IsShown("BankCardPopupView"));
    Back();
    Wait(1);
    EXPECT_TRUE(IsShown("BankCardPopupView"));
}

// It covered the coin while each tap earned most.
TEST_F(BankCardScreensTest, ThePopupWaitsForTheEndOfTheBoosterThatAnAdvertBrought) {
    // With both failure rates at 0 the advert is sure to come, so the booster does not hang on
    // chance.
    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    Economy().SetTicketBalance(0);
    Wait(60);
    Tap("boosterButton");
    Wait(1);
    Reach(CardType::silver);
    Wait(16);
    Tap("TestAdvertScreen/close");
    // The popup is still held back 28 after the advert closes and is there by 32, so the booster
    // has to end between the two.
    Wait(28);
    EXPECT_FALSE(IsShown("BankCardPopupView"));
    Wait(4);
    EXPECT_TRUE(IsShown("BankCardPopupView"));
}

TEST_F(BankCardScreensTest, AllCardsAreOpenNextOrClosed) {
    Reach(CardType::gold);
    // Going back instead of selecting leaves the basic card on and the gold one marked as new.
    Back();
    EXPECT_EQ(Text("bankCard/cardName"), "Basic");
    EXPECT_TRUE(HasNewCards());

    Go({"bankCard"});
    EXPECT_TRUE(IsShown("Gold/badge/new"));
    // Opening the list clears the status, yet the badge drawn on the gold card stays for this
    // visit.
    EXPECT_FALSE(HasNewCards());
    EXPECT_EQ(Text("Platinum/required"), "$ 500.0 million");
    EXPECT_EQ(Text("Deluxe/closedRequired"), "$ 50.0 billion");
    EXPECT_FALSE(IsShown("Platinum/opened") || IsShown("Unique"));

    Go({"Basic/opened"});
    EXPECT_EQ(Text("select"), "In your wallet");
    Back();
    Go({"Silver/opened"});
    Go({"select"});
    EXPECT_FALSE(IsShown("BankCardsWindow"));
    EXPECT_EQ(Text("bankCard/cardName"), "Silver");

    Economy().ClearAllData(false);
    Wait(1);
    EXPECT_EQ(Text("bankCard/cardName"), "Basic");
}

}  // namespace
