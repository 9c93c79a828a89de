/*
 * Lets the player type how many people to hire for one position and shows what that number costs.
 * OpenQuickHireView sets the position and empties the field before the screen opens. Each edit
 * marks the screen as changed, and SetupView derives every label and the offer from the field's
 * current number. Hire reads the field again at the purchase, so the quantity has no second copy
 * that could go stale.
 */
#include "business/it/screens/ITQuickHireView.h"

#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"
#include "online/adverts/AdsService.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ITQuickHireView);

void ITQuickHireView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("face", _positionImage);
    find("employeeName", _positionType);
    find("quantity", _quantity);
    find("availableWorkstations", _availableWorkstations);
    find("limit", _limit);
    find("costOfInterview/value", _costOfInterview);
    find("salaries/value", _salaries);
    find("hire", _hire);
    _quantity->Changed().Subscribe(this, [this](const std::string&) { MarkChanged(); });
}

void ITQuickHireView::OpenQuickHireView(std::shared_ptr<ITBusiness> company, ITEmployeeCode position) {
    _code = position;
    // Position and field are set before Open, so that the screen never starts with the number
    // typed for another position.
    _quantity->SetTextSilently("");
    Open(std::move(company));
}

void ITQuickHireView::SetupView() {
    const int quantity = _quantity->WholeNumber();
    const int free = Company()->FreeWorkstations();
    const bool isPossible = Company()->CanHireRandomEmployees(_code, quantity);
    const double cost = ITBusiness::GetInterviewCost(_code, quantity);
    _positionImage->SetPicture(PortraitOf(_code));
    _positionType->SetKey(NameOf(_code));
    // A quantity of 0 is not shown as refused, even where hiring nobody is not possible.
    _quantity->SetRefused(quantity > 0 && !isPossible);
    _availableWorkstations->SetText(Localize("available_workstations_template", free));
    // With no free workstation the warning shows before anything is typed: 0 wanted and 0 free
    // already gives it.
    _availableWorkstations->SetColour(quantity > free || free == 0 ? "warning" : "textSecondary");
    // With as many free workstations as the limit or fewer, the workstations are the tighter
    // bound, and the limit stays hidden.
    _limit->Object().SetActive(free > ITBusiness::QuickHireLimit);
    _limit->SetText(Localize("quick_hire_limit", ITBusiness::QuickHireLimit));
    _limit->SetColour(quantity > ITBusiness::QuickHireLimit ? "warning" : "textSecondary");
    _costOfInterview->SetText(MarkWholeAmount(cost));
    // The factor 1.0 makes the product a double from the start, so a large quantity cannot
    // overflow an int.
    const double salaries = 1.0 * quantity * ITParams::Of(_code).MaxSalary;
    _salaries->SetText(
        MarkAmount(Localize("up_to_per_hour", StringFormatter::GetCurrencyFormatString(salaries, false))));
    _hire->SetOffer({.price = cost, .isPossible = isPossible, .buy = [this] { Hire(); }, .offersTopUp = true});
}

void ITQuickHireView::Hire() {
    ScreenOpener::Of(*this).ActOnce([this] {
        // A failed hire returns before the advert, which thus follows only a hire that went
        // through.
        if (!Company()->HireRandomEmployees(_code, _quantity->WholeNumber())) return false;
        if (auto* ads = Services::GameServices::Get<Services::AdsService>())
            ads->ShowInterstitialWithChance("InterstitialBusITFastHire");
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
