#pragma once

#include <memory>
#include <string>

#include "engine/base/Subscriber.h"
#include "lib/ads/AdServiceAnalyticsListener.h"
#include "lib/ads/AdsRestrictions.h"

namespace Velloria::Ads {

/// What the service of each format is made of.
struct AdFormatParts {
    /// The settings have the format switched on, and the mediation document names a unit for it.
    bool isEnabled = false;
    std::shared_ptr<IAdsRestriction> restriction;
    std::shared_ptr<AdServiceAnalyticsListener> listener;
};

/// Base of the services of all formats: asks the rules before a show and reports how it ended.
class BaseAdsService : public Subscriber {
public:
    bool EnabledAdType() const { return _parts.isEnabled; }

protected:
    explicit BaseAdsService(AdFormatParts parts) : _parts(std::move(parts)) {}

    AdServiceAnalyticsListener& Listener() const { return *_parts.listener; }
    /// An enabled format begins to load when it is initialised.
    void NotifyAdRequested() const;
    /// A rule that throws refuses; its error is the cause of the failure.
    ShowVerdict AskRestrictions(const std::string& placementId);
    /// Tells the listener and the rules. An error of a rule is logged: the advert was shown all the same.
    void ProcessShowResult(const ShowResult& result) const;

private:
    AdFormatParts _parts;
    std::string _lastRuleError;
};

}  // namespace Velloria::Ads
