/*
 * Passes switches from the ads configuration to the mediation client as text parameters, in two
 * stages: app-wide ones before the network starts, per-unit ones after it. The second stage needs
 * the format of a unit as well as its id, so a listed id is first looked up among the configured
 * formats.
 */
#include "lib/ads/max/MaxSdkExtraParameters.h"

#include <algorithm>

#include "platform/adverts/MediationClient.h"

namespace Velloria::Ads::Max {

using Platform::AdFormat;
using Platform::MediationClient;

namespace {

bool HasUnit(const std::optional<MaxWaterfallConfig>& config, const std::string& id) {
    if (!config) return false;
    const MaxWaterfallConfig::Units steps = config->ResolveWaterfallSteps();
    return std::any_of(steps.begin(), steps.end(), [&](const MaxAdUnitConfig& step) { return step.Id() == id; });
}

// The first match wins, in the order of these lines: an id used for both rewarded and interstitial
// adverts counts as rewarded.
std::optional<AdFormat> FormatOf(const MaxAdsConfig& config, const std::string& id) {
    if (config.banner.AdUnitId() == id) return AdFormat::Banner;
    if (config.mrec.AdUnitId() == id) return AdFormat::MRec;
    if (HasUnit(config.rewarded, id)) return AdFormat::Rewarded;
    if (HasUnit(config.interstitial, id)) return AdFormat::Interstitial;
    return std::nullopt;
}

}  // namespace

void MaxSdkExtraParameters::ApplyBeforeSdkInit(const MaxAdsConfig& config) {
    if (const std::string& ids = config.ResolveDisableB2bAdUnitIds(); !ids.empty())
        MediationClient::SetExtraParameter("disable_b2b_ad_unit_ids", ids);
    if (config.init.useLegacySafeArea) MediationClient::SetExtraParameter("use_legacy_safe_area", "true");
}

void MaxSdkExtraParameters::ApplyPostInit(const MaxAdsConfig& config) {
    for (const std::string& id : config.ResolveDisableAutoRetriesAdUnitIds()) {
        // An empty id is stopped here because it would match a banner whose own id is empty.
        const std::optional<AdFormat> format = id.empty() ? std::nullopt : FormatOf(config, id);
        if (format) MediationClient::SetExtraParameter(*format, id, "disable_auto_retries", "true");
    }
}

}  // namespace Velloria::Ads::Max
