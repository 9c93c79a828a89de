#pragma once

#include "business/screens/BusinessProfileViewBase.h"
#include "business/screens/NextStageView.h"

namespace Korvane::Tessivar::Game {

/// The profile screen of a bank: its vault, its rates, the last payday, and the next larger vault.
class BankBusinessView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;
    void OpenControlPanel();
    void OfferCompensation();

    Label* _stage = nullptr;
    Label* _totalFunds = nullptr;
    Label* _maxFunds = nullptr;
    ProgressBar* _vaultLevel = nullptr;
    Label* _depositsPercent = nullptr;
    Label* _creditsPercent = nullptr;
    Localization::LocalizationText* _lastPeriodInfo = nullptr;
    Label* _proceedsFromDepositors = nullptr;
    Label* _proceedsFromCredits = nullptr;
    Label* _paymentsToDepositors = nullptr;
    NextStageView* _expansion = nullptr;
};

}  // namespace Korvane::Tessivar::Game
