#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Korvane::Services {

/// Measures how long the adverts of one format take to be ready: once a run for the developers, and after every show
/// request for analytics.
class AdLoadingTime {
public:
    /// As the events call it: "reward", "interstitial", "banner".
    explicit AdLoadingTime(std::string format) : _format(std::move(format)) {}

    /// Raised once a run, with `LoadingTime`.
    Event<float> OnTestComplete;
    bool TestComplete() const { return _testComplete; }
    /// Seconds from the start to the first loaded advert; 0 until then.
    float LoadingTime() const { return _loadingTime; }

    /// Somebody asked for an advert: once there was none, the next one that is ready is reported.
    void NoteRequest();
    /// Once a frame.
    void Update(bool isLoaded, bool reportsToAnalytics);

private:
    std::string _format;
    float _loadingTime = 0;
    double _lastRequest = 0;
    bool _testComplete = false;
    bool _isReported = false;
    /// At some time since the request.
    bool _wasMissing = false;
    bool _wasReportedBefore = false;
};

}  // namespace Korvane::Services
