#pragma once

#include "business/framework/BaseRequirementView.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

class ConditionContainer;

/// The requirement of a merger that the player's coins are worth enough. Layouts: `<use template="value_requirement"
/// view="CryptocurrencyValueConditionView"/>`.
class CryptocurrencyValueConditionView : public BaseRequirementView {
public:
    void SetRequirement(const ConditionContainer& requirement);

    void LocalizeDescriptionText() override;
    bool CheckIfCompleted() override;

    void Bind(Binder& find) override;

private:
    Label* _progressText = nullptr;
    ProgressBar* _progressBar = nullptr;
    double _expectedValue = 0;
};

}  // namespace Korvane::Tessivar::Game
