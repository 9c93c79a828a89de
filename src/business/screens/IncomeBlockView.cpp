#include "business/screens/IncomeBlockView.h"

#include <algorithm>
#include <stdexcept>

#include "business/framework/Booster.h"
#include "business/framework/BusinessAdverts.h"
#include "business/framework/ITaxObject.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "online/FirebaseService.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(IncomeBlockView);

void IncomeBlockView::Bind(Binder& find) {
    find("income", _income);
    find("runningIncome", _runningIncomeSection);
    find("suspendedIncome", _suspendedIncomeSection);
    find("raised", _greenArrow);
    find("booster", _adBoosterPanel);
    find("boosterText", _adBoosterDescription);
    find("boosterButton", _adBoosterButton);
    find("boosterTimer", _timerPanel);
    find("boosterTime", _timerText);
    _adBoosterButton->OnButtonClicked.Subscribe(this, &IncomeBlockView::OnRewardedButtonClicked);
}

void IncomeBlockView::SetBusiness(std::shared_ptr<IBusiness> business) {
    _business = std::move(business);
    const auto* taxed = dynamic_cast<const ITaxObject*>(_business.get());
    const bool isStopped = taxed && taxed->Status() == BusinessStatus::Stopped;
    _runningIncomeSection->SetActive(!isStopped);
    _suspendedIncomeSection->SetActive(isStopped);
    _income->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(_business->GetIncome(false))));

    const bool isActive = _business->IsBoosterActive();
    const Booster booster = Booster::OfBusiness({});
    const int percents = static_cast<int>(booster.share * 100);
    _greenArrow->SetActive(isActive);
    _timerPanel->SetActive(isActive);
    _adBoosterButton->Object().SetActive(!isActive);
    if (isActive) {
        _adBoosterDescription->SetTranslationKey("income_is_raised", {percents});
        const TimeSpan left = _business->GetBoosterRemainingTime();
        if (left.TotalHours() >= 1) {
            _timerText->SetTranslationKey("hours", {static_cast<int>(left.TotalHours())});
        } else {
            _timerText->SetTranslationKey("minutes", {left.Minutes()});
        }
    } else {
        _adBoosterDescription->SetTranslationKey("raise_income", {percents, booster.duration.TotalHours()});
    }
    UpdateBoosterView();
}

void IncomeBlockView::OnFrame() {
    if (_business) UpdateBoosterView();
}

void IncomeBlockView::UpdateBoosterView() {
    const bool hasTickets = BalanceCounter::Instance->TicketsBalance > 0;
    _adBoosterButton->SetSpendMode(hasTickets ? SpendMode::Ticket : SpendMode::Reward);
    const bool hasBooster = _business->GetBoosterRemainingTime() != TimeSpan::MinValue();
    // What a stopped business is given would run out unused.
    const bool isOffered = _runningIncomeSection->IsActive() && (hasTickets || BusinessAdverts::CanShow(Placement()));
    _adBoosterPanel->SetActive(hasBooster && (_business->IsBoosterActive() || isOffered));
}

std::string IncomeBlockView::Placement() const {
    return "Rewarded" + NameOf(_business->GetBusinessType()) + "Boost";
}

void IncomeBlockView::OnRewardedButtonClicked(SpendMode mode) {
    if (_business->IsBoosterActive() || !_runningIncomeSection->IsActive()) return;
    switch (mode) {
        case SpendMode::Reward:
            return BusinessAdverts::Show(Placement(), [business = _business] { EnableBooster(*business); });
        case SpendMode::Ticket:
            BalanceCounter::Instance->UseTickets(1, Placement(), [this] { return EnableBooster(*_business); });
            return;
    }
    throw std::out_of_range("spendMode");
}

bool IncomeBlockView::EnableBooster(IBusiness& business) {
    if (!business.SetIsBoosterActive(true)) return false;
    std::string kind = NameOf(business.GetBusinessType());
    std::transform(kind.begin(), kind.end(), kind.begin(),
                   [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
    Services::FirebaseService::SendSimpleMessageToAllOnce("income_booster_" + kind + "_used");
    Log::Info("Booster enabled");
    return true;
}

}  // namespace Korvane::Tessivar::Game
