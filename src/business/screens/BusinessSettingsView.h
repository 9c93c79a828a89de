#pragma once

#include "business/framework/IBusiness.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/texts/LocalizationText.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The settings of one business: its figures and taxes, another name, and the end of it. An ordinary close gives back a
/// share of what was invested, one paid by advert or ticket all of it.
class BusinessSettingsView : public View, public IPreparedScreen {
public:
    static constexpr int SkipRewardedTicketPrice = 1;
    static constexpr float RefundShare = 0.3f;

    void SetupView(std::shared_ptr<IBusiness> business);
    void OpenPrepared() override;

    void Bind(Binder& find) override;
    void OnShown() override;
    void OnHidden() override;
    void OnFrame() override;

private:
    void UpdateView();
    void Close();
    void OpenBusinessEditScreen();
    void CloseBusinessClicked();
    void CloseBusinessRewardedClicked(SpendMode mode);
    static bool CloseBusiness(const std::shared_ptr<IBusiness>& business, bool isRewarded);

    std::shared_ptr<IBusiness> _business;
    Image* businessImage = nullptr;
    Label* businessNameText = nullptr;
    Label* allTimeIncomeText = nullptr;
    Label* capitalizationText = nullptr;
    Label* incomePerHourText = nullptr;
    SceneObject* taxBlock = nullptr;
    Localization::LocalizationText* taxSchemeText = nullptr;
    Label* taxPerHourText = nullptr;
    Label* taxPaymentTermText = nullptr;
    Label* refundText = nullptr;
    RewardButtonView* closeBusinessRewarded = nullptr;
};

}  // namespace Korvane::Tessivar::Game
