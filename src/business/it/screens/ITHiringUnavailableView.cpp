/*
 * Guards hiring for a position and explains a refusal. Admit asks the company first; when the
 * answer is no, it stores the position, opens this screen and returns false, so that the caller
 * just stops. SetupView then compares the company's all-time income with the position's threshold,
 * in words and as a bar.
 */
#include "business/it/screens/ITHiringUnavailableView.h"

#include "core/MoneyProgress.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ITHiringUnavailableView);

bool ITHiringUnavailableView::Admit(const std::shared_ptr<ITBusiness>& company, ITEmployeeCode position) {
    if (company->CanHire(position)) return true;
    auto& view = ScreenOf<ITHiringUnavailableView>();
    // The position is set before Open, because SetupView takes the threshold, portrait and name
    // from it.
    view._code = position;
    view.Open(company);
    return false;
}

void ITHiringUnavailableView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("face", _positionImage);
    find("employeeName", _positionType);
    find("earnToHire", _earnToHire);
    find("allTimeIncome", _allTimeIncome);
    find("earnings", _earnings);
}

void ITHiringUnavailableView::SetupView() {
    const double earned = Company()->GetAllTimeIncome();
    const double threshold = ITParams::Of(_code).HiringThreshold;
    const std::string thresholdText = StringFormatter::GetCurrencyFormatString(threshold, false);
    _positionImage->SetPicture(PortraitOf(_code));
    _positionType->SetKey(NameOf(_code));
    _earnToHire->SetText(Localize("earn_to_hire", thresholdText, Localize(NameOf(_code))));
    _allTimeIncome->SetText(MoneyProgress{StringFormatter::GetCurrencyFormatString(earned), thresholdText}.Text());
    // The bar takes a share from 0 to 1: 250 earned of 1000 gives 0.25, and 1200 of 1000 is held
    // at 1.
    _earnings->SetValue(std::clamp(earned / threshold, 0.0, 1.0));
}

}  // namespace Korvane::Tessivar::Game
