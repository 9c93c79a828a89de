/*
 * Shows the hourly income of one business, running or suspended, and the state of its booster.
 * SetBusiness stores the business, gives the button an offer made from it and calls Redraw, which
 * reads the current state each time. Follow adds a redraw whenever the button's offer changes.
 */
#include "business/screens/IncomeBlockView.h"

#include <algorithm>

#include "business/framework/Booster.h"
#include "business/framework/DefaultBusiness.h"
#include "business/screens/BoosterTime.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "online/FirebaseService.h"
#include "shell/texts/ProfitText.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(IncomeBlockView);

namespace {

// A business that is not a DefaultBusiness counts as running.
bool IsStopped(const IBusiness& business) {
    const auto* model = dynamic_cast<const DefaultBusiness*>(&business);
    return model && model->IsIncomeSuspended();
}

// A business that is not a DefaultBusiness cannot be asked, so it counts as having a gain and its
// booster stays possible.
bool HasGainToRaise(const IBusiness& business) {
    const auto* model = dynamic_cast<const DefaultBusiness*>(&business);
    return !model || model->HasGainToRaise();
}

void ReportBooster(std::string kind) {
    // Changes only the letters A to Z, whatever the locale, so the message name is the same on
    // every device: "Shop" gives "income_booster_shop_used".
    std::transform(kind.begin(), kind.end(), kind.begin(),
                   [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
    Services::FirebaseService::SendSimpleMessageToAllOnce("income_booster_" + kind + "_used");
    Log::Info("Booster enabled");
}

RewardOffer BoosterOffer(const std::shared_ptr<IBusiness>& business) {
    // The smallest TimeSpan stands for a business without a booster, which gets an empty offer.
    if (business->GetBoosterRemainingTime() == TimeSpan::MinValue()) return {};
    const std::string kind = NameOf(business->GetBusinessType());
    // The placement is built from the type's name, "Shop" giving "RewardedShopBoost", so renaming
    // a type changes it. The conditions are functions and look at the business when they are
    // called, not when the offer is made. They share ownership of it, so it lives as long as the
    // offer does.
    return {.placement = "Rewarded" + kind + "Boost",
            .isPossible = [business] { return !business->IsBoosterActive() && HasGainToRaise(*business); },
            .grant = [business] { return business->SetIsBoosterActive(true); },
            .afterwards = [kind] { ReportBooster(kind); }};
}

}  // namespace

void IncomeBlockView::Bind(Binder& find) {
    find("income", _income);
    find("runningIncome", _runningIncomeSection);
    find("suspendedIncome", _suspendedIncomeSection);
    find("suspensionReason", _suspensionReason);
    find("raised", _greenArrow);
    find("booster", _adBoosterPanel);
    find("boosterText", _adBoosterDescription);
    find("boosterButton", _adBoosterButton);
    find("boosterTimer", _timerPanel);
    find("boosterTime", _timerText);
}

void IncomeBlockView::SetBusiness(std::shared_ptr<IBusiness> business) {
    _business = std::move(business);
    // The offer reads the business at once, so SetBusiness must not be given null. Redraw alone
    // copes with having none, as it may run before the first business is set.
    _adBoosterButton->SetOffer(BoosterOffer(_business));
    Redraw();
}

void IncomeBlockView::Follow() {
    RedrawOn(_adBoosterButton->OnOfferChanged);
}

void IncomeBlockView::Redraw() {
    if (!_business) return;
    const bool isStopped = IsStopped(*_business);
    _runningIncomeSection->SetActive(!isStopped);
    _suspendedIncomeSection->SetActive(isStopped);
    // The static cast holds because IsStopped is true only for a DefaultBusiness.
    if (isStopped) _suspensionReason->SetKey(static_cast<const DefaultBusiness&>(*_business).SuspensionReason());
    const double income = _business->GetIncome(false);
    ShowProfitOrLoss(*_income, income, StringFormatter::GetCurrencyFormatString(income));
    // Comes after ShowProfitOrLoss so that the warning colour has the last word.
    if (isStopped) _income->SetColour("warning");

    const bool isActive = _business->IsBoosterActive();
    const Booster booster = Booster::OfBusiness({});
    const int percents = static_cast<int>(booster.share * 100);
    // A loss gets no arrow even while the booster runs; an income of exactly 0 does.
    _greenArrow->SetActive(isActive && income >= 0);
    _timerPanel->SetActive(isActive);
    if (isActive) {
        _adBoosterDescription->SetTranslationKey("income_is_raised", {percents});
        ShowBoosterTime(*_timerText, _business->GetBoosterRemainingTime());
    } else {
        _adBoosterDescription->SetTranslationKey("raise_income", {percents, booster.duration.TotalHours()});
    }
    // A running booster keeps the panel in sight even when the button has nothing to offer.
    _adBoosterPanel->SetActive(isActive || _adBoosterButton->IsOffered());
}

}  // namespace Korvane::Tessivar::Game
