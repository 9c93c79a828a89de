#pragma once

#include <functional>
#include <string>

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/View.h"
#include "markets/TransactionMode.h"
#include "shell/payment/TopUpView.h"

namespace Korvane::Tessivar::Game {

/// What can be bought or sold by quantity just now.
struct TradeOffer {
    /// Of one unit.
    double price = 0;
    double least = 1;
    /// Leaving the money aside.
    double available = 0;
    /// What "Max" fills in.
    double most = 0;
    /// The line under the field.
    std::string limits = {};
    /// A quantity beyond what is available is replaced by that, in place of being refused.
    bool cutsDown = false;
    /// A notice about the overdue tax takes the place of the button.
    bool isSuspended = false;
    /// As in a `BuyOffer`.
    bool offersTopUp = false;
    /// The operation of the model, which checks for itself.
    std::function<void(double quantity)> trade = {};
};

/// Quantity, maximum, total, balance and the button of a trade. Its view calls `Begin` when it opens, and hands it the
/// offer in `Redraw`, whenever price or balance have changed. Layouts: `<use template="trade_form" id="form"
/// quantity="@lots_number"/>`.
class TradeForm : public View {
public:
    /// Empties the field, which then takes that many decimals and as many digits as `largest` has.
    void Begin(TransactionMode mode, int decimals, double largest);
    void SetOffer(TradeOffer offer);

    void Bind(Binder& find) override;

private:
    void Redraw() override;
    double Quantity() const { return _quantity->Number().value_or(0); }
    bool IsWithinLimits() const { return Quantity() >= _offer.least && Quantity() <= _offer.available; }
    void AcceptQuantity(const std::string& typed);
    void FillInMost();
    BuyOffer Offer() const;
    void Trade() { Offer().Take(); }

    InputField* _quantity = nullptr;
    Label* _limits = nullptr;
    Label* _total = nullptr;
    Button* _transactionButton = nullptr;
    TopUpView* _topUpBalance = nullptr;
    Label* _transactionText = nullptr;
    SceneObject* _suspendedBlock = nullptr;
    TransactionMode _mode = TransactionMode::Buy;
    int _decimals = 0;
    TradeOffer _offer;
    std::string _lastQuantityString;
    /// The quantity is what "Max" gave.
    bool _isMost = false;
};

}  // namespace Korvane::Tessivar::Game
