#include "markets/taxes/TaxPayerView.h"

#include "business/framework/IBusiness.h"
#include "business/screens/BusinessLook.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "markets/real_estate/RealEstate.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

namespace {

struct Look {
    std::string name;
    std::string icon;
    ThemeColour colour;
};

/// The investments have the colours of their parts of the net worth.
Look LookOf(const ITaxObject& payer) {
    if (const auto* business = dynamic_cast<const IBusiness*>(&payer))
        return {business->GetName(), BusinessLook::Icon(business->GetBusinessType()), BusinessLook::Colour(*business)};
    if (dynamic_cast<const RealEstate*>(&payer)) return {Localize("real_estate_1"), "icon_building_2", "fortune.3"};
    return {Localize("stocks_alt"), "icon_chart_line", "fortune.2"};
}

}  // namespace

void TaxPayerView::Bind(Binder& find) {
    find("logo", _logo);
    find("name", _name);
    find("due", _tax);
    find("timer", _timer);
    find("timeLeft", _timeLeft);
}

void TaxPayerView::SetPayer(Payer payer) {
    _taxObject = std::move(payer);
    FollowAnew();
}

bool TaxPayerView::IsPaymentDue() const {
    return _taxObject->AmountDue() > 0 || _taxObject->IsPaymentUrgent();
}

std::string TaxPayerView::FormatAmount(double amount) const {
    return StringFormatter::FormatNumberMoney(amount);
}

void TaxPayerView::Follow() {
    if (_taxObject) RedrawOn(_taxObject->OnInfoChanged(), BalanceCounter::Instance->OnGlobalTick);
}

void TaxPayerView::Redraw() {
    if (!_taxObject) return;
    const Look look = LookOf(*_taxObject);
    GetBox().SetKind(look.colour);
    _logo->SetPicture(look.icon);
    _name->SetText(look.name);
    _tax->SetText(MarkAmount(FormatAmount(_taxObject->AmountDue())));

    const bool isStopped = _taxObject->Status() == BusinessStatus::Stopped;
    const ThemeColour colour = _taxObject->IsPaymentUrgent() ? "warning" : "textSecondary";
    _timer->SetPicture(isStopped ? "icon_circle_pause" : "icon_timer");
    _timer->SetColour(colour);
    _timeLeft->SetText(isStopped ? Localize("tax_stopped") : _taxObject->TaxPaymentTimeLeftText());
    _timeLeft->SetColour(colour);
}

}  // namespace Korvane::Tessivar::Game
