#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/base/Subscriber.h"
#include "possessions/bank_cards/BankCardInfo.h"

namespace Korvane::Tessivar::Game {

class BalanceCounter;

/// The player's bank cards: they open as the fortune grows and never close again, and the player carries one of them.
/// A card's id is its position in the catalogue. Everybody reaches it through `BalanceCounter::BankCardHandler()`.
///
/// The operations return whether the card is carried now. Each may be a part of somebody else's commit; the card and
/// its event then follow after that.
class BankCardHandler : public Subscriber {
public:
    /// The device's preference that is 1 while the unique card is carried.
    static constexpr const char* UniqueCardActivatedKey = "unique_card_activated";
    /// The device's preference with the id of the card that was carried before the unique one.
    static constexpr const char* LastCardKey = "last_card";

    explicit BankCardHandler(BalanceCounter& economy);

    /// With the card that is carried now.
    Event<const BankCardInfo&> OnBankCardInfoChanged;
    /// With the highest of the cards that have just opened.
    Event<const BankCardInfo&> OnBankCardOpened;

    static const std::vector<std::shared_ptr<BankCardInfo>>& BankCardsList();
    static const BankCardInfo& CardOf(CardType type);
    /// Of the card with that name, or -1.
    static int FindCardIndex(const BankCardInfo& card);

    int CurrentCardId() const { return _currentCardId; }
    /// Never the unique card's.
    int OpenedMaxCardId() const { return _openedMaxCardId; }
    const BankCardInfo& CurrentCard() const;
    bool CarriesUniqueCard() const { return CurrentCard().type == CardType::unique; }
    /// The highest card that the present fortune opens.
    int GetOpenedMaxCardId() const;

    /// Puts on an open card.
    bool SetNewCardInfo(const BankCardInfo& card);
    /// Puts on the unique card, which only the residence gives, or the card that was carried before it. Asking for what
    /// is so already changes nothing.
    bool SetUniqueCard(bool on);

    /// The card that opened last and has not been presented to the player, once; else null.
    const BankCardInfo* TakeCardToPresent() { return std::exchange(_cardToPresent, nullptr); }

    /// Takes the ids of the save file. One that no card has counts as the nearest sound one.
    void Reload(int currentCardId, int openedMaxCardId);
    /// No card opens until the next `Reload`.
    void Release();

private:
    void UpdateOpenedCards();
    bool Carry(int cardId);
    void MarkUnlocked(int highestCardId) const;
    void StoreUniqueCardState(int lastCardId) const;

    BalanceCounter& _economy;
    bool _isLoaded = false;
    int _currentCardId = 0;
    int _openedMaxCardId = 0;
    const BankCardInfo* _cardToPresent = nullptr;
};

}  // namespace Korvane::Tessivar::Game
