#pragma once

#include "business/oil_gas/WellsLook.h"
#include "business/screens/BusinessProfileViewBase.h"
#include "engine/ui/Slider.h"
#include "shell/badges/NotifyObject.h"
#include "shell/payment/RewardedSectionView.h"

namespace Korvane::Tessivar::Game {

/// The profile screen of an oil and gas company: what its wells produce against what the next contract asks for, and
/// that contract: on offer, running, or the last one done.
class OilGasBusinessView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;

private:
    struct Gauge {
        void Bind(Binder& find, const std::string& id);
        void Show(WellsType type, const OilGasBusiness& company) const;

        Image* picture = nullptr;
        Image* smallPicture = nullptr;
        Label* production = nullptr;
        Label* target = nullptr;
        ProgressBar* progress = nullptr;
    };

    std::shared_ptr<IBusiness> MakePrepared() const override { return WellsLook::MakePrepared(); }
    void SetupView() override;
    void OpenNewWellsScreen();
    void StartNewContract() { Business<OilGasBusiness>()->StartUpgrade(); }

    Gauge _oil;
    Gauge _gas;
    Localization::LocalizationText* _contract = nullptr;
    Label* _customerName = nullptr;
    Label* _expandTime = nullptr;
    SceneObject* _growth = nullptr;
    Label* _expectedProfit = nullptr;
    SceneObject* _result = nullptr;
    Button* _newWells = nullptr;
    Button* _makeContract = nullptr;
    RewardedSectionView* _rewardedSection = nullptr;
    NotifyObject* _businessNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
