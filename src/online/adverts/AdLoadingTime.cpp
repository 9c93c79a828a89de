/*
 * Times adverts by being polled: the first loaded frame ends the run's test, and a report follows
 * only if an advert was missing since the last request.
 */
#include "online/adverts/AdLoadingTime.h"

#include "engine/time/Clock.h"
#include "online/FirebaseService.h"

namespace Korvane::Services {

void AdLoadingTime::NoteRequest() {
    _lastRequest = Clock::RealTime();
    _isReported = _wasMissing = false;
}

void AdLoadingTime::Update(bool isLoaded, bool reportsToAnalytics) {
    _wasMissing = _wasMissing || !isLoaded;
    if (!isLoaded) return;
    const double now = Clock::RealTime();
    if (!_testComplete) {
        _testComplete = true;
        _loadingTime = static_cast<float>(now);
        OnTestComplete.Raise(_loadingTime);
    }
    // A request at 10 s with the advert missing until 14 s reports 4; one that finds an advert
    // ready reports nothing while it stays loaded.
    if (_isReported || !_wasMissing || !reportsToAnalytics) return;
    const char* event = _wasReportedBefore ? "ad_interval_refill_" : "ad_first_prepare_";
    _isReported = true;
    _wasReportedBefore = true;
    FirebaseService::SendSimpleMessageToAll(event + _format, {{"time", static_cast<float>(now - _lastRequest)}});
}

}  // namespace Korvane::Services
