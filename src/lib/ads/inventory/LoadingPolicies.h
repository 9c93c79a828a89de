#pragma once

#include <algorithm>
#include <cmath>

#include "lib/ads/max/MaxAdsConfig.h"

namespace Velloria::Ads::Max {

/// What the last closed advert earned, if it earned anything.
class ShownPriceTracker {
public:
    void Record(double price) {
        if (price > 0) _lastPrice = price;
    }
    bool HasPositivePrice() const { return _lastPrice > 0; }
    double LastPrice() const { return _lastPrice; }

private:
    double _lastPrice = 0;
};

/// How far above the best loaded price the post-bid unit is offered. The factor falls with every no-fill.
class PostBidPolicy {
public:
    explicit PostBidPolicy(const MaxWaterfallConfig& config)
        : _multiplier(config.postbidMultiplier), _step(config.postbidStep) {}

    double EffectiveMultiplier(int noFillCount) const {
        return std::max(MaxWaterfallConfig::MinPostbidMultiplier, _multiplier - _step * noFillCount);
    }
    bool ShouldRetryAfterNoFill(double multiplierBeforeStep) const {
        return _step > 0 && multiplierBeforeStep > MaxWaterfallConfig::MinPostbidMultiplier;
    }

private:
    double _multiplier;
    double _step;
};

/// Twice as long after every attempt, up to a limit. A delay that is not above 0 counts as not given.
class RetryPolicy {
public:
    explicit RetryPolicy(const MaxRetryConfig& config) {
        if (config.baseDelaySeconds > 0) _config.baseDelaySeconds = config.baseDelaySeconds;
        if (config.maxDelaySeconds > 0) _config.maxDelaySeconds = config.maxDelaySeconds;
    }

    /// Seconds; attempts are counted from 1.
    double DelayForAttempt(int attempt) const {
        const double doubled = _config.baseDelaySeconds * std::pow(2.0, std::max(0, attempt - 1));
        return std::min({doubled, _config.maxDelaySeconds, LongestSeconds});
    }

private:
    static constexpr double LongestSeconds = 24 * 3600;

    MaxRetryConfig _config;
};

}  // namespace Velloria::Ads::Max
