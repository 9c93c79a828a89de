#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "markets/taxes/TaxesManager.h"

namespace Korvane::Tessivar::Game {

/// Shows who owes, how much and until when: in the parts "logo", "name", "due", "timer" and "timeLeft". Its branch
/// takes the payer's colour.
class TaxPayerView : public View {
public:
    using Payer = Taxes::TaxesManager::Payer;

    void Bind(Binder& find) override;

protected:
    const Payer& GetPayer() const { return _taxObject; }
    void SetPayer(Payer payer);
    /// There is a debt, or a deadline is near or past without one: then paying nothing renews it.
    bool IsPaymentDue() const;
    virtual std::string FormatAmount(double amount) const;

    void Follow() override;
    void Redraw() override;

private:
    Payer _taxObject;
    Image* _logo = nullptr;
    Label* _name = nullptr;
    Label* _tax = nullptr;
    Image* _timer = nullptr;
    Label* _timeLeft = nullptr;
};

}  // namespace Korvane::Tessivar::Game
