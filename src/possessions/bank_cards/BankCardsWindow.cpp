#include "possessions/bank_cards/BankCardsWindow.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Motions.h"
#include "possessions/bank_cards/BankCardChoice.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BankCardItem);
REGISTER_COMPONENT(BankCardsWindow);

namespace {

/// How much shows of a card that another one lies on, and of the one on top with the gap below it.
constexpr float PiledHeight = 291;
constexpr float TopHeight = 492;

void SlideOntoPile(Box& card) {
    constexpr double Seconds = 0.5;
    card.SetOffset({0, TopHeight - PiledHeight});
    MoveTo(card, {0, 0}, Seconds).SetEase(Ease::OutCubic);
}

BankCardItem::Look LookOf(int id, int highestOpen) {
    using enum BankCardItem::Look;
    if (id <= highestOpen) return id == highestOpen ? OnTop : Piled;
    return id == highestOpen + 1 ? Next : Closed;
}

}  // namespace

void BankCardItem::Bind(Binder& find) {
    find("opened", _opened);
    find("face", _openedFace);
    find("face/carried", _carried);
    find("face/badge", _cardNotify);
    find("next", _next);
    find("next/required", _nextAmount);
    find("closed", _closed);
    find("closedName", _closedName);
    find("closedRequired", _closedAmount);
    _opened->Clicked().Subscribe(this, &BankCardItem::OpenInfo);
}

void BankCardItem::ConfigureCell(const BankCardInfo& card, Look look) {
    _info = &card;
    _opened->Object().SetActive(look == Look::Piled || look == Look::OnTop);
    _next->Object().SetActive(look == Look::Next);
    _closed->SetActive(look == Look::Closed);
    const std::string required = StringFormatter::FormatNumberMoney(card.RequiredMoney);
    if (look == Look::Closed) {
        _closedName->SetText(card.Name);
        _closedAmount->SetText(required);
    } else if (look == Look::Next) {
        _next->SetCard(card);
        _nextAmount->SetText(required);
    } else {
        ShowOpened(look == Look::OnTop);
    }
}

void BankCardItem::ShowOpened(bool isOnTop) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    _opened->GetBox().SetHeight(isOnTop ? TopHeight : PiledHeight);
    _openedFace->SetCard(*_info);
    _carried->SetActive(_info == &economy.BankCardHandler().CurrentCard());
    const NotifyInfo news = economy.NotifyContainer->GetCardsNotifyStatus(_info->type);
    _cardNotify->ShowNotifyStatus(news);
    if (!news.ShouldNotify) return;
    if (isOnTop) SlideOntoPile(_openedFace->GetBox());
    economy.NotifyContainer->SetSeenCardStatus(_info->type);
    economy.OnEarningsUpdated.Raise();
}

void BankCardItem::OpenInfo() {
    ScreenOf<BankCardInfoWindow>().Open(*_info);
}

void BankCardsWindow::Bind(Binder& find) {
    SceneObject* cards = nullptr;
    std::shared_ptr<const Template> cell;
    find("cards", cards);
    find("card", cell);
    for (const auto& card : BankCardHandler::BankCardsList()) {
        if (card->type == CardType::unique) continue;
        SceneObject& item = cell->Copy(*cards);
        item.SetName(card->Name);
        item.SetActive(true);
        _items.push_back(item.Get<BankCardItem>());
    }
}

void BankCardsWindow::Follow() {
    RedrawOn(BalanceCounter::Instance->BankCardHandler().OnBankCardOpened);
}

void BankCardsWindow::Redraw() {
    const int highestOpen = BalanceCounter::Instance->BankCardHandler().OpenedMaxCardId();
    for (std::size_t id = 0; id < _items.size(); ++id)
        _items[id]->ConfigureCell(*BankCardHandler::BankCardsList()[id], LookOf(static_cast<int>(id), highestOpen));
}

}  // namespace Korvane::Tessivar::Game
