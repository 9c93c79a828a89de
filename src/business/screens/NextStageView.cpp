/*
 * Draws the foot of a staged business in one of three states: a next stage to buy, a stage being
 * built, or none left. Show reads the state from the business at each call and sets every part
 * again, so the view follows only as long as it is called. OfferOf turns the business into the
 * offer behind the buy button and also serves screens without this view.
 */
#include "business/screens/NextStageView.h"

#include <cmath>

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(NextStageView);

void NextStageView::Bind(Binder& find) {
    find.Setting("offers-top-up", _offersTopUp);
    // The setting "gain" is the key of a text, while the element "gain" below is the label that
    // shows it.
    find.Setting("gain", _gainKey);
    find("growing", _growing);
    find("complete", _complete);
    find("balance", _balance);
    find("balanceName", _balanceName);
    find("running", _running);
    find("gain", _gain);
    find("necessaryInvestments", _price);
    find("expandTime", _timeLeft);
    find("progress", _progress);
    find("invest", _buy);
    find("skipExpandTime", _speedUp);
}

BuyOffer NextStageView::OfferOf(const std::shared_ptr<IStagedBusiness>& business) {
    // Returns before the price of a next stage is asked for, as there is no such stage.
    if (business->IsMaxStage()) return {.isPossible = false};
    // Price, possibility and badge are values of this moment, so the offer must be made again when
    // the business changes. Only the purchase itself goes back to the business.
    return {.price = business->GetNecessaryInvestments(),
            .isPossible = !business->Upgrade().IsRunning(),
            .buy = [business] { business->StartUpgrade(); },
            .hasBadge = business->IsNextStageWorthIt(),
            .offersTopUp = true};
}

void NextStageView::Show(const std::shared_ptr<IStagedBusiness>& business, double gain, RewardOffer speedUp) {
    const Wait& upgrade = business->Upgrade();
    const bool isRunning = upgrade.IsRunning();
    _growing->SetActive(!business->IsMaxStage());
    _complete->SetActive(business->IsMaxStage());
    // The wording carries the sign, so the amount is shown without one: a gain of -50 becomes
    // "less_per_hour" with 50.
    _gain->SetText(Localization::Localize(gain < 0 ? "less_per_hour" : _gainKey,
                                          StringFormatter::GetCurrencyFormatString(std::abs(gain), false)));
    _gain->SetColour(gain < 0 ? "negative" : "textSecondary");

    BuyOffer offer = OfferOf(business);
    // OfferOf turns the top-up on; here the layout's setting decides instead.
    offer.offersTopUp = _offersTopUp;
    _price->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(offer.price)));
    _buy->SetOffer(offer);
    // These parts and the waiting parts below take turns, and both groups are set on each call, so
    // the price comes back when the building ends.
    for (SceneObject* part : {&_price->Object(), _balance, _balanceName, &_buy->Object()})
        part->SetActive(!isRunning);

    _timeLeft->SetText(StringFormatter::GetTimeLeftString(upgrade.TimeLeft(), true));
    _progress->SetValue(upgrade.Progress());
    _speedUp->SetOffer(std::move(speedUp));
    for (SceneObject* part : {&_timeLeft->Object(), _running})
        part->SetActive(isRunning);
}

}  // namespace Korvane::Tessivar::Game
