#pragma once

#include "business/framework/IBusiness.h"
#include "shell/payment/BalanceText.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// The upper part of a business screen: the income per hour, and the booster of this business, offered for an advert or
/// a ticket. Kinds without a booster show the income alone. Layouts: `<use template="income_block" id="incomeBlock"/>`.
class IncomeBlockView : public View {
public:
    /// Shows the business as it is now; `BusinessProfileViewBase` calls it.
    void SetBusiness(std::shared_ptr<IBusiness> business);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;

    std::shared_ptr<IBusiness> _business;
    Label* _income = nullptr;
    SceneObject* _runningIncomeSection = nullptr;
    SceneObject* _suspendedIncomeSection = nullptr;
    Label* _suspensionReason = nullptr;
    SceneObject* _greenArrow = nullptr;
    SceneObject* _adBoosterPanel = nullptr;
    Localization::LocalizationText* _adBoosterDescription = nullptr;
    RewardButtonView* _adBoosterButton = nullptr;
    SceneObject* _timerPanel = nullptr;
    Localization::LocalizationText* _timerText = nullptr;
};

}  // namespace Korvane::Tessivar::Game
