#pragma once

#include "business/bank/BanksDataTable.h"
#include "business/screens/BusinessScreen.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

/// Chooses a rate in the steps that its layout sets (`set-step`, in hundredths of a percent).
class BankRateSlider : public View {
public:
    void Show(const BankRate& rate, double percent);
    double Value() const { return _slider->Value(); }

    void Bind(Binder& find) override;

private:
    void Snap(double percent);
    void Redraw() override;

    Slider* _slider = nullptr;
    Label* _value = nullptr;
    Label* _least = nullptr;
    Label* _most = nullptr;
    int _step = 1;
};

/// The sheet on which the player sets the rates of a bank. Nothing changes until one of its buttons is tapped.
class BankRatesPopup : public BusinessScreen {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    /// The sliders are the player's while it is open.
    void SetupView() override {}
    void ShowRates(double deposits, double credits);
    void SetValues();
    void SetDefaultValues();

    BankRateSlider* _deposits = nullptr;
    BankRateSlider* _credits = nullptr;
};

}  // namespace Korvane::Tessivar::Game
