#pragma once

#include "business/screens/BusinessScreen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// The settings of one business: its figures and taxes, another name, and the end of it. An ordinary close gives back a
/// share of what was invested, one paid by advert or ticket all of it.
class BusinessSettingsView : public BusinessScreen {
public:
    // Twin in tools/simulate.py: REFUND_WITHOUT_ADVERT.
    static constexpr float RefundShare = 0.3f;

    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void OpenBusinessEditScreen();
    void CloseBusinessClicked();
    static bool CloseBusiness(const std::shared_ptr<IBusiness>& business, bool isRewarded);

    Image* _businessImage = nullptr;
    Label* _businessNameText = nullptr;
    Label* _allTimeIncomeText = nullptr;
    Label* _capitalizationText = nullptr;
    Label* _incomePerHourText = nullptr;
    SceneObject* _boostIncomeSection = nullptr;
    SceneObject* _taxBlock = nullptr;
    Localization::LocalizationText* _taxSchemeText = nullptr;
    Label* _taxPerHourText = nullptr;
    Label* _taxPaymentTermText = nullptr;
    Label* _refundText = nullptr;
    RewardButtonView* _closeBusinessRewarded = nullptr;
};

}  // namespace Korvane::Tessivar::Game
