/*
 * Keeps a button in step with its `RewardOffer`, whose state changes without an event. SetOffer
 * stores the offer and draws it, and from the first offer on Watch draws it again in each frame
 * while the owning view is shown. A tap goes to the offer, which chooses the payment.
 */
#include "shell/payment/RewardButtonView.h"

#include <utility>

#include "engine/loop/FrameLoop.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(RewardButtonView);

void RewardButtonView::Bind(Binder& find) {
    find("face", _face);
    find("price", _ticketPrice);
    Get<Button>()->Clicked().Subscribe(this, &RewardButtonView::Take);
}

void RewardButtonView::SetOffer(RewardOffer offer) {
    _offer = std::move(offer);
    GetBox().StandFor(static_cast<std::uint64_t>(_offer.number));
    if (!_owner) {
        // The search begins at the parent, as the button is a `View` itself and would otherwise
        // find itself.
        _owner = Object().Parent()->GetInParents<View>();
        // An advert comes and goes without a word, also while the button is hidden and has no frames of its own.
        FrameLoop::Phase(FramePhase::Tweens).Subscribe(this, &RewardButtonView::Watch);
    }
    ShowOffer();
}

void RewardButtonView::Watch() {
    if (_owner && _owner->IsShown()) ShowOffer();
}

void RewardButtonView::ShowOffer() {
    // The old values are held back for the comparison at the end, so that whoever hears
    // `OnOfferChanged` finds the button already up to date.
    const bool wasOffered = std::exchange(_isOffered, _offer.IsAvailable());
    const SpendMode modeBefore = std::exchange(_spendMode, _offer.Mode());
    const bool isTicket = _spendMode == SpendMode::Ticket;
    _face->SetPicture(isTicket ? "icon_ticket" : "icon_circle_play");
    _ticketPrice->SetText(isTicket ? std::to_string(_offer.tickets) : Localization::Localize("advert_sign"));
    Object().SetActive(_isOffered || _offer.IsWaiting());
    if (_offer.keepsPlace) SetInteractable(_isOffered);
    if (wasOffered != _isOffered || modeBefore != _spendMode) OnOfferChanged.Raise();
}

}  // namespace Korvane::Tessivar::Game
