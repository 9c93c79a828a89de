/*
 * Gives airline screens typed access to their business, and region screens access to one region
 * that is kept by name. SetView and OpenPrepared both set the name before the business is handed
 * on, because Region() depends on it.
 */
#pragma once

#include "business/airline/screens/AirlinesExtra.h"
#include "business/screens/BusinessScreen.h"

namespace Korvane::Tessivar::Game {

/// Base of the screens behind an airline's profile.
class AirlinesScreen : public BusinessScreen {
protected:
    std::shared_ptr<AirlinesBusiness> Airline() const { return Business<AirlinesBusiness>(); }
    std::shared_ptr<IBusiness> MakePrepared() const override { return AirlinesExtra::MakePrepared(); }
};

/// Base of those that show one of its regions.
class AirlinesRegionScreen : public AirlinesScreen {
public:
    void SetView(std::shared_ptr<AirlinesBusiness> airline, const AirlinesRegion& region) {
        _regionName = region.Name();
        Open(std::move(airline));
    }
    void OpenPrepared() override {
        const auto airline = AirlinesExtra::MakePrepared();
        _regionName = airline->OwnedRegions().front()->Name();
        SetupBusiness(airline);
    }

protected:
    // Looked up at each call, so no reference goes stale here. The airline has to have a region of
    // that name.
    AirlinesRegion& Region() const { return *Airline()->FindRegion(_regionName); }

private:
    using AirlinesScreen::Open;

    std::string _regionName;
};

}  // namespace Korvane::Tessivar::Game
