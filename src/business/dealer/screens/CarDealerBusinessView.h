#pragma once

#include "business/screens/BusinessProfileViewBase.h"
#include "business/screens/GarageGauge.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The profile of a car dealer: what its service and showroom hold, and the ways to everything else.
class CarDealerBusinessView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;

private:
    /// The way to more places, or the time until they are there.
    struct Extension {
        Image* sign = nullptr;
        Label* text = nullptr;

        void Bind(Binder& find, const std::string& id);
        void Show(const Wait& expansion) const;
    };

    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;

    Label* _expected = nullptr;
    GarageGauge* _service = nullptr;
    Label* _pendingAmount = nullptr;
    Label* _inWorkAmount = nullptr;
    Extension _serviceExtension;
    NotifyObject* _serviceBadge = nullptr;
    GarageGauge* _showroom = nullptr;
    Label* _totalVehiclesCost = nullptr;
    Extension _showroomExtension;
    Image* _specializationImage = nullptr;
    Label* _specializationCaption = nullptr;
    Label* _specializationType = nullptr;
    NotifyObject* _marketBadge = nullptr;
};

}  // namespace Korvane::Tessivar::Game
