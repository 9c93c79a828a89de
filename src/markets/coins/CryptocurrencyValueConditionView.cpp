/*
 * Shows how far the worth of the player's coins has come towards a merger's required value.
 * SetRequirement stores the value, writes the description and runs the check, which sets the bar,
 * the text and the check mark from the current holdings.
 */
#include "markets/coins/CryptocurrencyValueConditionView.h"

#include "business/framework/ConditionProgress.h"
#include "business/mergers/ConditionContainer.h"
#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CryptocurrencyValueConditionView);

void CryptocurrencyValueConditionView::Bind(Binder& find) {
    BaseRequirementView::Bind(find);
    find("progressText", _progressText);
    find("progressBar", _progressBar);
}

void CryptocurrencyValueConditionView::SetRequirement(const ConditionContainer& requirement) {
    // Stored first, because both calls below read it.
    _expectedValue = requirement.GetExpectedValue();
    LocalizeDescriptionText();
    CheckIfCompleted();
}

void CryptocurrencyValueConditionView::LocalizeDescriptionText() {
    _descriptions[0]->SetKey("cryptocurrencies");
    _descriptions[1]->SetText(Localization::Localize("portfolio_cost", _expectedValue));
}

bool CryptocurrencyValueConditionView::CheckIfCompleted() {
    const double value = BalanceCounter::Instance->GetCryptoManager().GetOwnedCryptoTotalPrice();
    const bool isReached = value >= _expectedValue;
    // Holdings of 250 against 1000 give 0.25, and more than enough still gives 1. A required value
    // of 0 counts as reached, so the division is not made.
    const ConditionProgress progress(isReached ? 1 : value / _expectedValue, _expectedValue, true);
    _progressBar->SetValue(progress.TotalProgress());
    _progressText->SetText(progress.GetProgressText());
    // The cheat sets the check mark alone; the bar and text keep the real progress.
    _checkMark->SetChecked(isReached || CheatsConfig::ZeroBusinessMergesRequirements);
    return IsFulfilled();
}

}  // namespace Korvane::Tessivar::Game
