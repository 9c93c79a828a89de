#pragma once

#include "business/screens/BusinessScreen.h"
#include "business/screens/IncomeBlockView.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

/// Base of the profile screens, one for each kind of business. Beyond what a `BusinessScreen` does, it fills the
/// header, opens the settings, and keeps the income with its booster up to date. A kind adds only what is its own:
///
///     <screen name="FleetBusinessView" component="FleetBusinessView ScreenOpenAdBreakHandler" opener="slide"
///             set-kind="Taxi">
///         <use template="business_header"/>
///         <use template="income_block" id="incomeBlock"/>
///         …
///
///     void FleetBusinessView::Bind(Binder& find) {
///         BusinessProfileViewBase::Bind(find);
///         find("buyNewCar", _buyNewCarButton);
///     }
///     void FleetBusinessView::SetupView() {
///         _buyNewCarButton->SetInteractable(Business<FleetBusiness>()->FreePlaces() > 0);
///     }
class BusinessProfileViewBase : public BusinessScreen {
public:
    void Bind(Binder& find) override;

private:
    void Redraw() final;
    void OpenSettingsScreen();

    Label* _businessName = nullptr;
    /// Null when the layout has none.
    IncomeBlockView* _incomeBlock = nullptr;
};

}  // namespace Korvane::Tessivar::Game
