/*
 * A back end that overrides only what Firebase needs in its own form and leaves the rest of the
 * interface to BaseAnalytics.
 */
#pragma once

#include "lib/services/analytics/BaseAnalytics.h"

namespace Velloria::Analytics {

/// Reports to Firebase, which the game starts itself.
class FirebaseAnalytics : public BaseAnalytics {
public:
    using BaseAnalytics::BaseAnalytics;

    // Empty, so this back end puts no demand on when it is called.
    void Initialize() override {}
    void SetUserProperty(std::string_view name, const EventValue& value) override;
    void LogAdRevenue(const AdRevenue& revenue) override;
    void LogPurchase(const PurchaseRevenue& purchase) override;

protected:
    void LogEventImplementation(std::string_view eventName, const EventParameters& data) override;
};

}  // namespace Velloria::Analytics
