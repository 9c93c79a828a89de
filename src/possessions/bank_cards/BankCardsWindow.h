#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Button.h"
#include "possessions/bank_cards/BankCardFace.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// One tier among all cards.
class BankCardItem : public View {
public:
    enum class Look {
        /// Open, and half covered by the next better one.
        Piled,
        /// The best one that is open.
        OnTop,
        Next,
        Closed
    };

    /// An open card that is drawn counts as seen; its badge stays until it is drawn again.
    void ConfigureCell(const BankCardInfo& card, Look look);

    void Bind(Binder& find) override;

private:
    void ShowOpened(bool isOnTop);
    void OpenInfo();

    const BankCardInfo* _info = nullptr;
    Button* _opened = nullptr;
    BankCardFace* _openedFace = nullptr;
    SceneObject* _carried = nullptr;
    NotifyObject* _cardNotify = nullptr;
    BankCardFace* _next = nullptr;
    Label* _nextAmount = nullptr;
    SceneObject* _closed = nullptr;
    Label* _closedName = nullptr;
    Label* _closedAmount = nullptr;
};

/// All cards that a fortune opens: a pile of the open ones, the next one, and what comes after it.
class BankCardsWindow : public View {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;

    std::vector<BankCardItem*> _items;
};

}  // namespace Korvane::Tessivar::Game
