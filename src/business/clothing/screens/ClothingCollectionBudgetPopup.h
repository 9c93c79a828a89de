#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

/// The budget of a collection, and its launch. What stands in the field is the budget; the slider writes there.
class ClothingCollectionBudgetPopup : public ClothingCollectionScreen {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void SetupView() override;
    void SetBudget(double budget);
    void SetHighestBudget();
    void EndEditing();
    /// Why the budget cannot be launched with, as a localisation key; empty when it can.
    std::string_view CheckBalance(double budget) const;
    void OpenDoneScreen();

    InputField* _inputField = nullptr;
    Label* _inputText = nullptr;
    Slider* _slider = nullptr;
    Label* _minText = nullptr;
    Label* _maxText = nullptr;
    Label* _warning = nullptr;
    Button* _launchButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
