/*
 * Lets the player pick the deposit and credit rates on two sliders and hands them to the bank
 * together. OnShown copies the rates from the row into the sliders, which then hold the only copy
 * of the choice until SetValues reads them back.
 */
#include "business/bank/BankRatesPopup.h"

#include <cmath>

#include "business/bank/BankBusiness.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BankRateSlider);
REGISTER_COMPONENT(BankRatesPopup);

void BankRateSlider::Bind(Binder& find) {
    find("slider", _slider);
    find("value", _value);
    find("least", _least);
    find("most", _most);
    find.Setting("step", _step);
    _slider->Changed().Subscribe(this, &BankRateSlider::Snap);
}

// The bounds go in before the value, so that it is placed on the scale of this rate. It is not
// snapped: a saved rate between two steps shows as it is.
void BankRateSlider::Show(const BankRate& rate, double percent) {
    _slider->SetBounds(rate.least, rate.most);
    _slider->SetValueSilently(percent);
    MarkChanged();
}

// Rounds to the nearest step, which must not be 0. With a step of 5, 7.043 becomes 704.3 / 5 =
// 140.86, then 141, and so 7.05. The value is set silently because Snap itself listens to the
// slider's changes.
void BankRateSlider::Snap(double percent) {
    _slider->SetValueSilently(std::round(percent * 100 / _step) * _step / 100);
    MarkChanged();
}

void BankRateSlider::Redraw() {
    _value->SetText(MarkAmount(StringFormatter::FormatPercent(Value())));
    _least->SetText(StringFormatter::FormatPercent(_slider->Least()));
    _most->SetText(StringFormatter::FormatPercent(_slider->Most()));
}

void BankRatesPopup::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("deposits", _deposits);
    find("credits", _credits);
    find.OnClick("setValuesButton", this, &BankRatesPopup::SetValues);
    find.OnClick("defaultValuesButton", this, &BankRatesPopup::SetDefaultValues);
}

void BankRatesPopup::OnShown() {
    const BanksDataTable& row = Business<BankBusiness>()->Row();
    ShowRates(row.DepositPercent, row.CreditPercent);
}

void BankRatesPopup::ShowRates(double deposits, double credits) {
    _deposits->Show(BanksDataTable::DepositRate, deposits);
    _credits->Show(BanksDataTable::CreditRate, credits);
}

void BankRatesPopup::SetValues() {
    ScreenOpener::Of(*this).ActOnce(
        [this] { return Business<BankBusiness>()->SetValues(_deposits->Value(), _credits->Value()); });
}

// The sliders must move first, since SetValues takes its numbers from them.
void BankRatesPopup::SetDefaultValues() {
    ShowRates(BanksDataTable::DepositRate.usual, BanksDataTable::CreditRate.usual);
    SetValues();
}

}  // namespace Korvane::Tessivar::Game
