/*
 * Shows one of two signs and the matching text, depending on whether an account is linked, and
 * redraws when `AccountLink` changes. A tap on the button of the same object opens `AuthScreen`;
 * the chip itself signs nobody in and keeps no state of its own.
 */
#include "online/account/SignInChip.h"

#include "engine/scene/ComponentTypes.h"
#include "online/account/AccountLink.h"
#include "online/account/AuthScreen.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

using Services::AccountLink;

REGISTER_COMPONENT(SignInChip);

void SignInChip::Bind(Binder& find) {
    find("authArrow", _authArrow);
    find("authOffer", _authOffer);
    find("authText", _authText);
}

void SignInChip::OnCreated() {
    Get<Button>()->Clicked().Subscribe([] { ScreenManager::Instance->Show<AuthScreen>(); });
}

void SignInChip::Follow() {
    RedrawOn(AccountLink::Changed());
}

void SignInChip::Redraw() {
    const bool isLinked = AccountLink::IsLinked();
    _authArrow->SetActive(isLinked);
    _authOffer->SetActive(!isLinked);
    _authText->SetText(Localization::Localize(isLinked ? "signed_in" : "sign_in"));
}

}  // namespace Korvane::Tessivar::Game
