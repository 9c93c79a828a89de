/*
 * Shows what an old bank is owed and claims it as the popup starts to close. SetupView only reads
 * the amount; the money moves in Claim.
 */
#include "business/bank/BankCompensationPopup.h"

#include "business/bank/BankBusiness.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BankCompensationPopup);

void BankCompensationPopup::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("compensationValueText", _compensationValueText);
}

void BankCompensationPopup::Follow() {
    BusinessScreen::Follow();
    // Tied to leaving the screen and not to a button, so no way back needs a handler of its own.
    WhileShown(ScreenOpener::Of(*this).onGetBackBegin, &BankCompensationPopup::Claim);
}

void BankCompensationPopup::SetupView() {
    _compensationValueText->SetText(
        StringFormatter::GetCurrencyFormatString(Business<BankBusiness>()->GetCompensation()));
}

void BankCompensationPopup::Claim() {
    Business<BankBusiness>()->ClaimCompensation();
}

}  // namespace Korvane::Tessivar::Game
