#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "lib/ads/AdsSystemFactory.h"
#include "platform/adverts/TestAdverts.h"
#include "tests/support/ServicesTest.h"

/// The advert library on the desktop's network, with the player's part played by the test.
class AdsTest : public ServicesTest {
public:
    /// The services for a mediation document, ready to load.
    std::shared_ptr<Velloria::Ads::IAdsService> StartAdverts(const Velloria::Ads::Max::MaxAdsConfig& config,
                                                             Velloria::Ads::AdsServiceParams params = {});
    static Velloria::Ads::Max::MaxAdsConfig Parse(const std::string& json);
    /// Every request finds an advert.
    static void AlwaysFill();
    /// No request does.
    static void NeverFill();

    /// Waits until an advert is on the screen, watches it for some seconds and closes it.
    void Watch(double seconds = 16);

    /// The floors of the load requests so far, as "unit floor".
    std::vector<std::string> Loads() const;

    /// What the library reported: `LogEvent: ["ad_show",{…}]`.
    std::vector<std::string> reports;
    /// Analytics throws.
    bool isAnalyticsBroken = false;
};
