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

/// Twice as long after every attempt, up to a limit.
class RetryPolicy {
public:
    explicit RetryPolicy(const MaxRetryConfig& config) : _config(config) {}

    /// Seconds; attempts are counted from 1.
    double DelayForAttempt(int attempt) const {
        return std::min(_config.maxDelaySeconds, _config.baseDelaySeconds * std::pow(2.0, std::max(0, attempt - 1)));
    }

private:
    MaxRetryConfig _config;
};

}  // namespace Velloria::Ads::Max
