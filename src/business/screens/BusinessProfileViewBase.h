#pragma once

#include "business/screens/BusinessScreen.h"
#include "business/screens/IncomeBlockView.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

/// Base of the profile screens, one for each kind of business. Beyond what a `BusinessScreen` does, it fills the
/// header, opens the settings, and keeps the income with its booster up to date. A kind adds only what is its own:
///
///     <screen name="TaxiBusinessView" component="TaxiBusinessView ScreenOpenAdBreakHandler" opener="slide"
///             set-kind="Taxi">
///         <use template="business_header"/>
///         <use template="income_block" id="incomeBlock"/>
///         …
///
///     void TaxiBusinessView::Bind(Binder& find) {
///         BusinessProfileViewBase::Bind(find);
///         find("expand", _expand);
///     }
///     void TaxiBusinessView::SetupView() {
///         const auto taxi = Business<TaxiBusiness>();
///         _expand->SetOffer({.price = taxi->ExpansionPrice(), .buy = [taxi] { taxi->ExpandGarage(); }});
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
