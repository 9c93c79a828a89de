/*
 * Runs the bank card rules against the game: a balance that reaches a card's required money opens
 * it, the highest opened card outlasts the money, and the unique card is put on and taken off by a
 * call of its own. The current and the highest card id sit in the player table, while two
 * preferences go along with the unique card, so the tests compare both stores, often after a
 * restart.
 */
#include "engine/storage/Preferences.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "shell/badges/NotifierContainer.h"
#include "tests/possessions/PossessionsTest.h"

using namespace Korvane::Tessivar::Game;
using Engine::Preferences;

namespace {

class BankCardHandlerTest : public PossessionsTest {
public:
    static BankCardHandler& Cards() { return Economy().BankCardHandler(); }
    static constexpr auto Card = &BankCardHandler::CardOf;
    static bool IsNew(CardType type) { return Economy().NotifyContainer->GetCardsNotifyStatus(type) != NotifyInfo(); }
    static void Reach(CardType type) { Economy().SetBalance(Card(type).RequiredMoney); }
};

TEST_F(BankCardHandlerTest, EachCardOpensAtItsFortuneAndStaysOpen) {
    int id = 0;
    for (const std::string name : {"silver", "gold", "platinum", "black_deluxe", "diamond"}) {
        // The id is raised before use, so silver goes with 1 and diamond with 5; 0 is left for the
        // basic card.
        const BankCardInfo& card = Card(static_cast<CardType>(++id));
        Economy().SetBalance(card.RequiredMoney - 1);
        EXPECT_FALSE(Cards().SetNewCardInfo(card)) << name;
        Economy().SetBalance(card.RequiredMoney);
        EXPECT_TRUE(Cards().SetNewCardInfo(card)) << name;
        EXPECT_EQ(Events("card_received_" + name), 1);
        // With the money gone before the restart, the card can only come from what was stored.
        Economy().SetBalance(0);
        KillAndReopen();
        EXPECT_EQ(Cards().OpenedMaxCardId(), id);
        EXPECT_EQ(Cards().CurrentCardId(), id);
    }
    Economy().SetBalance(1e30);
    // No fortune opens the unique card, however large.
    EXPECT_FALSE(Cards().SetNewCardInfo(Card(CardType::unique)));
}

TEST_F(BankCardHandlerTest, AJumpOpensTheCardsBetweenSilently) {
    std::vector<std::string> opened;
    Cards().OnBankCardOpened.Subscribe([&](const BankCardInfo& card) { opened.push_back(card.Name); });
    Reach(CardType::platinum);
    // Two changes of balance at or above the threshold must still bring a single announcement.
    Economy().AddToBalance(1);
    EXPECT_EQ(opened, std::vector<std::string>{"Platinum"});
    EXPECT_TRUE(IsNew(CardType::silver) && IsNew(CardType::gold) && IsNew(CardType::platinum));
    EXPECT_FALSE(IsNew(CardType::basic) || IsNew(CardType::deluxe));
    EXPECT_EQ(Events("card_received_gold"), 0);
}

TEST_F(BankCardHandlerTest, TheUniqueCardGivesWayToTheOneBeforeIt) {
    Reach(CardType::gold);
    Cards().SetNewCardInfo(Card(CardType::gold));
    Cards().SetUniqueCard(true);
    // The repeated call must not remember the unique card as the one to return to; gold has to
    // come back below.
    Cards().SetUniqueCard(true);
    KillAndReopen();
    EXPECT_TRUE(Cards().CarriesUniqueCard());
    EXPECT_EQ(Preferences::GetInt("unique_card_activated"), 1);

    Cards().SetUniqueCard(false);
    Cards().SetUniqueCard(false);
    EXPECT_EQ(Cards().CurrentCard().type, CardType::gold);
    EXPECT_EQ(Preferences::GetInt("last_card"), 0);

    // Choosing an ordinary card also ends the unique one, without a call to SetUniqueCard(false).
    Cards().SetUniqueCard(true);
    Cards().SetNewCardInfo(Card(CardType::silver));
    EXPECT_EQ(Preferences::GetInt("unique_card_activated"), 0);
}

TEST_F(BankCardHandlerTest, AnUndoneCommitAndAnUnknownCardChangeNothing) {
    // The lambda turns success into false, so the transaction is undone after the card was set,
    // and the preference must not change either.
    Database().TryRunInTransaction([] { return !Cards().SetUniqueCard(true); });
    BankCardInfo unknown;
    unknown.Name = "Wood";
    EXPECT_FALSE(Cards().SetNewCardInfo(unknown));
    EXPECT_EQ(Cards().CurrentCardId(), 0);
    EXPECT_EQ(Preferences::GetInt("unique_card_activated"), 0);
}

TEST_F(BankCardHandlerTest, StoredIdsAreHeldInsideTheCatalogue) {
    // A stored 7 lies beyond the catalogue: the highest card is held at 5, but the current one
    // falls back to 0. A stored -1 gives 0 for both.
    for (const auto& [stored, highest] : {std::pair{7, 5}, std::pair{-1, 0}}) {
        Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BANK_CARD_ID = ?1, MAX_OPENED_BANK_CARD_ID = ?1", stored);
        Reopen();
        EXPECT_EQ(Cards().CurrentCardId(), 0);
        EXPECT_EQ(Cards().OpenedMaxCardId(), highest);
    }
    Cards().SetUniqueCard(true);
    // A remembered id outside the catalogue leads back to the basic card.
    Preferences::SetInt("last_card", 99);
    Cards().SetUniqueCard(false);
    EXPECT_EQ(Cards().CurrentCardId(), 0);
}

TEST_F(BankCardHandlerTest, TheWipeLeavesTheBasicCardAndNoBadge) {
    Reach(CardType::gold);
    Cards().SetUniqueCard(true);
    ASSERT_TRUE(Economy().ClearAllData(false));
    EXPECT_EQ(Cards().CurrentCardId(), 0);
    EXPECT_EQ(Cards().OpenedMaxCardId(), 0);
    EXPECT_FALSE(IsNew(CardType::silver) || IsNew(CardType::gold));
    EXPECT_EQ(Cards().TakeCardToPresent(), nullptr);
    EXPECT_EQ(Preferences::GetInt("unique_card_activated"), 0);
}

}  // namespace
