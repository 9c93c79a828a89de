/*
 * Lets the player set a collection's budget and launch it. The input field holds the one value
 * that counts: the slider and the maximum button write into it, and its change signal leads to a
 * redraw in `SetupView`. There the text, the slider, the warning and the launch button are derived
 * from the field again. A launch hands the number to the collection, lets the brand start it and
 * moves on to the result.
 */
#include "business/clothing/screens/ClothingCollectionBudgetPopup.h"

#include <cmath>

#include "business/clothing/screens/ClothingBrandView.h"
#include "business/clothing/screens/ClothingCollectionDoneView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/BackButtonHandler.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClothingCollectionBudgetPopup);

void ClothingCollectionBudgetPopup::Bind(Binder& find) {
    using Self = ClothingCollectionBudgetPopup;
    ClothingCollectionScreen::Bind(find);
    find("inputField", _inputField);
    find("inputText", _inputText);
    find("slider", _slider);
    find("minText", _minText);
    find("maxText", _maxText);
    find("warning", _warning);
    find("launchButton", _launchButton);
    find.OnClick("max", this, &Self::SetHighestBudget);
    // The slider goes through the field, and `SetupView` sets it back silently, which keeps the
    // two from setting each other off endlessly.
    _slider->Changed().Subscribe(this, &Self::SetBudget);
    _inputField->Changed().Subscribe(this, [this](const std::string&) { MarkChanged(); });
    _inputField->Deselected().Subscribe(this, &Self::EndEditing);
    _launchButton->Clicked().Subscribe(this, &Self::OpenDoneScreen);
}

void ClothingCollectionBudgetPopup::OnShown() {
    // Launching takes a budget that the player has named himself.
    _inputField->SetTextSilently("");
}

void ClothingCollectionBudgetPopup::SetBudget(double budget) {
    _inputField->SetText(std::to_string(std::llround(budget)));
}

void ClothingCollectionBudgetPopup::SetHighestBudget() {
    const ClothingCollectionInfo& offer = Collection()->Offer();
    // Floored because a rounded-up amount would exceed the balance: 5,000,000.75 gives 5,000,000.
    // A balance below `BudgetMin` still writes `BudgetMin`, and `CheckBalance` then refuses it.
    SetBudget(std::clamp(std::floor(BalanceCounter::Instance->Balance), offer.BudgetMin, offer.BudgetMax));
}

void ClothingCollectionBudgetPopup::EndEditing() {
    // Leaving the field empty fills in the minimum, which from then on counts as typed.
    if (_inputField->Text().empty()) SetBudget(Collection()->Offer().BudgetMin);
}

std::string_view ClothingCollectionBudgetPopup::CheckBalance(double budget) const {
    if (Brand()->IsIncomeSuspended()) return Brand()->SuspensionReason();
    // The first reason that applies wins: a budget over both the balance and the maximum is
    // reported as not affordable.
    if (budget > BalanceCounter::Instance->Balance) return "not_enough_money";
    if (budget > Collection()->Offer().BudgetMax) return "more_than_max_budget";
    if (budget < Collection()->Offer().BudgetMin) return "less_than_min_budget";
    return {};
}

void ClothingCollectionBudgetPopup::SetupView() {
    const ClothingCollectionInfo& offer = Collection()->Offer();
    const std::optional<double> typed = _inputField->Number();
    // An empty field previews the minimum, while `typed` stays empty and keeps the launch button
    // off.
    const double budget = typed.value_or(offer.BudgetMin);
    _inputText->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(budget, false)));
    _minText->SetText(StringFormatter::FormatNumberMoney(offer.BudgetMin));
    _maxText->SetText(StringFormatter::FormatNumberMoney(offer.BudgetMax));
    _slider->SetBounds(offer.BudgetMin, offer.BudgetMax);
    _slider->SetValueSilently(budget);

    const std::string_view warning = CheckBalance(budget);
    _warning->Object().SetActive(!warning.empty());
    if (!warning.empty()) _warning->SetKey(warning);
    _inputField->SetRefused(!warning.empty());
    _launchButton->SetInteractable(typed && warning.empty());
}

void ClothingCollectionBudgetPopup::OpenDoneScreen() {
    Collection()->Budget = _inputField->Number().value_or(0);
    if (!Brand()->StartCollection(*Collection())) return;
    // Going back to the brand's screen comes first, so that the result opens on top of it and not
    // on top of the steps that led to the launch.
    BackButtonHandler::Instance->BackTo(&ScreenOf<ClothingBrandView>().Object());
    GoOnTo<ClothingCollectionDoneView>();
}

}  // namespace Korvane::Tessivar::Game
