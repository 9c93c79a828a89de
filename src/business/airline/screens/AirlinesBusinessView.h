#pragma once

#include "business/airline/screens/AirlinesExtra.h"
#include "business/screens/BusinessProfileViewBase.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// A region on the airline's profile: its outline, its state, and the way to it once it is licensed.
class AirlinesRegionButtonView : public View {
public:
    void SetUp(std::shared_ptr<AirlinesBusiness> airline, const AirlinesRegionTemplate& values);

    void Bind(Binder& find) override;

private:
    void RegionClick();

    std::shared_ptr<AirlinesBusiness> _airline;
    /// Null without the licence.
    const AirlinesRegion* _region = nullptr;
    /// One beside the name, and one behind it where room is scarce.
    std::vector<Image*> _maps;
    Image* _icon = nullptr;
    Label* _name = nullptr;
    Label* _flights = nullptr;
    SceneObject* _active = nullptr;
    NotifyObject* _badge = nullptr;
};

/// The profile screen of an airline: its fleet, how much of the world it covers, and its regions.
class AirlinesBusinessView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

private:
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override { return AirlinesExtra::MakePrepared(); }
    void ShowCoverage();

    SceneObject* _regions = nullptr;
    std::shared_ptr<const Template> _regionTemplate;
    std::vector<AirlinesRegionButtonView*> _regionButtons;
    Label* _flightProgressText = nullptr;
    ProgressBar* _flightProgress = nullptr;
    Label* _ownedAircrafts = nullptr;
    SceneObject* _service = nullptr;
    NotifyObject* _serviceBadge = nullptr;
    SceneObject* _buyAircraft = nullptr;
    SceneObject* _buyFirstLicense = nullptr;
    Label* _serviceCaption = nullptr;
    Label* _nextServiceTime = nullptr;
    /// The coverage bar fills each time the screen is shown: how much of its value it shows so far.
    Tween _filling;
    double _filled = 1;
};

}  // namespace Korvane::Tessivar::Game
