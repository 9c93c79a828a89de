#pragma once

#include <array>

#include "business/fleet/screens/FleetScreens.h"
#include "business/screens/BusinessProfileViewBase.h"
#include "business/screens/GarageGauge.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/WaitView.h"

namespace Korvane::Tessivar::Game {

/// The profile screen of a taxi or transportation company: its garage, the offers for more places or the time until
/// they are ready, and the ways to the catalogue and to the list of its cars.
class FleetBusinessView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;

private:
    struct Offer {
        BuyButtonView* button = nullptr;
        Label* price = nullptr;
    };

    std::shared_ptr<IBusiness> MakePrepared() const override { return MakePreparedFleet(); }
    void SetupView() override;
    void OpenShop();
    void OpenCarFleet();

    GarageGauge* _garage = nullptr;
    SceneObject* _offerRow = nullptr;
    std::array<Offer, FleetValues::ExpansionLevels> _offers;
    WaitView* _expansion = nullptr;
    Localization::LocalizationText* _expansionName = nullptr;
    Button* _buyNewCarButton = nullptr;
    Label* _buyNewCarText = nullptr;
    NotifyObject* _businessNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
