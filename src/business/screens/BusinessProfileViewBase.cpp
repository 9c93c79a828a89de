/*
 * Fills the header shared by the profile screens, then passes on through `BusinessScreen::Redraw`
 * to the kind's own `SetupView`.
 */
#include "business/screens/BusinessProfileViewBase.h"

#include "business/screens/BusinessSettingsView.h"
#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {

void BusinessProfileViewBase::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("title", _businessName);
    // A layout may lack the block, in which case the pointer stays null and `Redraw` skips it.
    if (find.Has("incomeBlock")) find("incomeBlock", _incomeBlock);
    find.OnClick("settings", this, &BusinessProfileViewBase::OpenSettingsScreen);
}

void BusinessProfileViewBase::Redraw() {
    _businessName->SetText(Business()->GetName());
    if (_incomeBlock) _incomeBlock->SetBusiness(Business());
    BusinessScreen::Redraw();
}

void BusinessProfileViewBase::OpenSettingsScreen() {
    ScreenOf<BusinessSettingsView>().Open(Business());
}

}  // namespace Korvane::Tessivar::Game
