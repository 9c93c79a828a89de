/*
 * Keeps which bank card is carried and which is the highest one opened. A change goes to
 * PLAYER_TABLE first; the fields, the device's preferences and the events follow after the commit,
 * so listeners do not hear of a card that the save lacks. Reload has to come first, as Carry and
 * UpdateOpenedCards do nothing before it. After that, each change of the balance compares the
 * fortune with the catalogue.
 */
#include "possessions/bank_cards/BankCardHandler.h"

#include <algorithm>
#include <array>
#include <string>

#include "core/BalanceCounter.h"
#include "engine/storage/Preferences.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

namespace {

// The catalogue is checked to hold each type at its own position.
constexpr int UniqueCardId = static_cast<int>(CardType::unique);
// Relies on unique being the last type, so that the ids below it are the tiers which the fortune
// opens.
constexpr int LastTierId = UniqueCardId - 1;

/// As the analytics services know the tiers.
constexpr std::array<const char*, LastTierId + 1> ReportedNames = {"base",     "silver",       "gold",
                                                                   "platinum", "black_deluxe", "diamond"};

const BankCardInfo& Card(int id) {
    return *BankCardHandler::BankCardsList()[static_cast<std::size_t>(id)];
}

}  // namespace

BankCardHandler::BankCardHandler(BalanceCounter& economy) : _economy(economy) {
    economy.OnBalanceChanged.Subscribe(this, &BankCardHandler::UpdateOpenedCards);
}

const std::vector<std::shared_ptr<BankCardInfo>>& BankCardHandler::BankCardsList() {
    return Settings::BankCardsValueContainer->GetItemsList();
}

const BankCardInfo& BankCardHandler::CardOf(CardType type) {
    return Card(static_cast<int>(type));
}

int BankCardHandler::FindCardIndex(const BankCardInfo& card) {
    const auto& cards = BankCardsList();
    // Matches by name, which the config keeps unique, so a copy of a card is found as well.
    const auto found = std::ranges::find(cards, card.Name, &BankCardInfo::Name);
    return found == cards.end() ? -1 : static_cast<int>(found - cards.begin());
}

const BankCardInfo& BankCardHandler::CurrentCard() const {
    return Card(_currentCardId);
}

int BankCardHandler::GetOpenedMaxCardId() const {
    const double fortune = _economy.GetFortune();
    // With tiers at 0, 500, 1000 and 5000, a fortune of 1200 stops at id 2. Card 0 needs no test,
    // being open to everybody.
    for (int id = LastTierId; id > 0; --id) {
        if (Card(id).RequiredMoney <= fortune) return id;
    }
    return 0;
}

bool BankCardHandler::SetNewCardInfo(const BankCardInfo& card) {
    const int id = FindCardIndex(card);
    // The unique card is refused here, as its id lies above LastTierId and _openedMaxCardId does
    // not.
    return id >= 0 && id <= _openedMaxCardId && Carry(id);
}

bool BankCardHandler::SetUniqueCard(bool on) {
    if (on == CarriesUniqueCard()) return true;
    if (on) return Carry(UniqueCardId);
    // The device may remember a card of another save.
    const int last = Preferences::GetInt(LastCardKey);
    // With card 3 as the highest opened, a remembered 2 is put back on, while a remembered 5 gives
    // card 0.
    return Carry(last >= 0 && last <= _openedMaxCardId ? last : 0);
}

bool BankCardHandler::Carry(int cardId) {
    if (!_isLoaded || Database().ExecuteCommand("UPDATE PLAYER_TABLE SET BANK_CARD_ID = ?", cardId) != 1) return false;
    Database().AfterCommit([this, cardId] {
        // The exchange sets the new id before the call, so StoreUniqueCardState sees the new card
        // and receives the old id. Going from card 3 to the unique one thus stores 3 as the card
        // to return to.
        StoreUniqueCardState(std::exchange(_currentCardId, cardId));
        OnBankCardInfoChanged.Raise(CurrentCard());
    });
    return true;
}

void BankCardHandler::StoreUniqueCardState(int lastCardId) const {
    Preferences::SetInt(UniqueCardActivatedKey, CarriesUniqueCard() ? 1 : 0);
    Preferences::SetInt(LastCardKey, CarriesUniqueCard() ? lastCardId : 0);
    Preferences::Save();
}

void BankCardHandler::UpdateOpenedCards() {
    // This runs at every tap, and the fortune takes longest to add up for those who have the last card.
    if (!_isLoaded || _openedMaxCardId == LastTierId) return;
    const int id = GetOpenedMaxCardId();
    // A shrunken fortune gives a lower id and changes nothing, so opened cards stay open.
    if (id <= _openedMaxCardId) return;
    Database().TryRunInTransaction([this, id] {
        if (Database().ExecuteCommand("UPDATE PLAYER_TABLE SET MAX_OPENED_BANK_CARD_ID = ?", id) != 1) return false;
        // A jump from card 1 to card 4 marks 2 and 3 too, though only card 4 is presented and
        // announced.
        MarkUnlocked(id);
        Database().AfterCommit([this, id] {
            // Raised before the event, so that a listener can already put the new card on.
            _openedMaxCardId = id;
            _cardToPresent = &Card(id);
            OnBankCardOpened.Raise(Card(id));
            Services::FirebaseService::SendSimpleMessageToAll(std::string("card_received_") +
                                                              ReportedNames[static_cast<std::size_t>(id)]);
        });
        return true;
    });
}

void BankCardHandler::MarkUnlocked(int highestCardId) const {
    if (!_economy.NotifyContainer) return;
    for (int id = 1; id <= highestCardId; ++id)
        _economy.NotifyContainer->SetUnlockedCardStatus(Card(id).type);
}

void BankCardHandler::Reload(int currentCardId, int openedMaxCardId) {
    // An id outside the catalogue becomes card 0, whereas the highest opened one is clamped: 99
    // turns into LastTierId and -3 into 0.
    _currentCardId = currentCardId >= 0 && currentCardId <= UniqueCardId ? currentCardId : 0;
    _openedMaxCardId = std::clamp(openedMaxCardId, 0, LastTierId);
    _isLoaded = true;
    MarkUnlocked(_openedMaxCardId);
    // A restored or wiped save knows better than the device which card is carried.
    if (CarriesUniqueCard() != (Preferences::GetInt(UniqueCardActivatedKey) == 1)) StoreUniqueCardState(0);
    OnBankCardInfoChanged.Raise(CurrentCard());
}

// The ids stay readable, but Carry refuses until the next Reload, and a card not yet presented is
// dropped.
void BankCardHandler::Release() {
    _isLoaded = false;
    _cardToPresent = nullptr;
}

}  // namespace Korvane::Tessivar::Game
