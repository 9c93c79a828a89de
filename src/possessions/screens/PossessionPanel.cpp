/*
 * Runs the shared course of a panel for one possession. A subclass stores its record and calls
 * `Present`; later changes of the possessions or the balance lead to `Redraw`, which picks the
 * foot and leaves the rest to `ShowPossession`. That override fills the foot, whose button comes
 * back through `Carry` with the trade.
 */
#include "possessions/screens/PossessionPanel.h"

#include "business/framework/BusinessAdverts.h"
#include "core/BalanceCounter.h"
#include "online/rating/RatePopupWindow.h"
#include "possessions/Items.h"
#include "shell/payment/TradeFeet.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/QuestionPopup.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

void PossessionPanel::Bind(Binder& find) {
    find("name", _name);
    // A part that the layout lacks leaves its pointer null, so `ShowPicture`, `OfferPurchase` and
    // `OfferSale` need a layout that has theirs.
    if (find.Has("picture")) find("picture", _picture);
    if (find.Has("offered")) find("offered", _offered);
    if (find.Has("owned")) find("owned", _owned);
}

void PossessionPanel::Present() {
    ScreenOpener::Of(*this).Activate(true);
    MarkChanged();
    if (IsOwned()) Scripts::RatePopupWindow::TryShow();
}

void PossessionPanel::Follow() {
    RedrawOn(Items::Instance().OnItemsChanged, BalanceCounter::Instance->OnBalanceChanged);
}

void PossessionPanel::Redraw() {
    // On its way out it stays as the player left it: what was just bought does not offer its sale.
    if (!ScreenOpener::Of(*this).IsOpen()) return;
    if (_offered) _offered->SetActive(!IsOwned());
    if (_owned) _owned->SetActive(IsOwned());
    ShowPossession();
}

void PossessionPanel::OfferPurchase(double price, const std::string& amount, Trade trade) {
    _offered->Get<PurchaseFoot>()->Show(amount,
                                        {.price = price, .buy = [this, trade] { Carry(trade); }, .offersTopUp = true});
}

void PossessionPanel::OfferSale(const std::string& amount, const std::string& deduction, Trade trade) {
    std::function<void()> sell = [this, trade] { Carry(trade); };
    if (trade.isForGood) {
        // Captures a copy of `sell` made before the assignment, so a confirmed question runs the
        // plain trade and does not ask again.
        sell = [sell] {
            QuestionPopup::Ask(
                {.title = Localize("sell_last_one"), .yes = Localize("sell"), .destroys = true, .onYes = sell});
        };
    }
    _owned->Get<SaleFoot>()->Show(amount, deduction, sell);
}

void PossessionPanel::Carry(const Trade& trade) {
    ScreenOpener::Of(*this).ActOnce([&trade] {
        // A refused operation leaves before the advert, so a failed trade shows none.
        if (!trade.operation()) return false;
        if (!trade.placement.empty()) BusinessAdverts::ShowInterstitial(trade.placement);
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
