/*
 * Turns the mediation client's reports into a few flags and one event. Initialize makes the
 * subscriptions, and from then on the reports alone change the state that the getters read. A
 * banner is judged by its last load, interstitials and rewarded adverts by ad unit, and paid
 * revenue of the listed formats goes out through Impression.
 */
#include "online/adverts/MaxAdsTelemetry.h"

#include "engine/base/Log.h"

namespace Korvane::Services {

using Platform::AdFormat;
using Platform::AdInfo;
using Platform::MediationClient;

void MaxAdsTelemetry::Initialize(bool verboseLogging) {
    MediationClient::SetVerboseLogging(verboseLogging);
    MediationClient::Initialized().Subscribe(this, &MaxAdsTelemetry::OnSdkInitialized);
    Platform::AdReports& banner = MediationClient::Reports(AdFormat::Banner);
    banner.Loaded.Subscribe(this, [this](const AdInfo&) { _bannerReady = true; });
    banner.LoadFailed.Subscribe(this, [this](const AdInfo&) { _bannerReady = false; });
    Follow(AdFormat::Interstitial, _loadedInterstitials);
    Follow(AdFormat::Rewarded, _loadedRewarded);
    for (const AdFormat format : {AdFormat::Interstitial, AdFormat::Rewarded, AdFormat::Banner, AdFormat::MRec}) {
        MediationClient::Reports(format).RevenuePaid.Subscribe(
            this, [this](const AdInfo& advert) { Impression.Raise(advert); });
    }
}

void MaxAdsTelemetry::OnSdkInitialized() {
    _sdkInitialized = true;
    Log::Info("#ads.Max - SDK initialized");
}

// The subscriptions hold a reference to loaded, so the set must live as long as they do;
// Initialize passes members.
void MaxAdsTelemetry::Follow(AdFormat format, std::set<std::string>& loaded) {
    Platform::AdReports& reports = MediationClient::Reports(format);
    // A late report finds the unit with its next advert.
    const auto remove = [&loaded, format](const AdInfo& advert) {
        // If unit A has its next advert before Hidden arrives, A must stay in the set.
        if (!MediationClient::IsReady(format, advert.adUnitId)) loaded.erase(advert.adUnitId);
    };
    reports.Loaded.Subscribe(this, [&loaded](const AdInfo& advert) { loaded.insert(advert.adUnitId); });
    reports.Hidden.Subscribe(this, remove);
    reports.DisplayFailed.Subscribe(this, remove);
}

}  // namespace Korvane::Services
