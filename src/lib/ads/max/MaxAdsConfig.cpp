/*
 * Turns the mediation document into settings and unit lists that the inventories can use. Missing
 * or unusable values give way to defaults, and the unit lists are copies, so callers may change
 * them without touching the document. The lists build on each other: units with an id first, then
 * the steps of a cascade or the units of a ladder, as the mode says. The Describe methods tie
 * members to their keys.
 */
#include "lib/ads/max/MaxAdsConfig.h"

#include <algorithm>

#include "engine/text/Culture.h"

namespace Velloria::Ads::Max {
namespace {

// An empty name finds nothing, even when a unit has no name either. The pointer leads into units
// and is good only while that vector is unchanged.
const MaxAdUnitConfig* FindByName(const MaxWaterfallConfig::Units& units, const std::string& name) {
    const auto found = std::find_if(units.begin(), units.end(), [&](const auto& unit) { return unit.name == name; });
    return found == units.end() || name.empty() ? nullptr : &*found;
}

std::optional<MaxAdUnitConfig> FindPostbid(const MaxWaterfallConfig::Units& units) {
    const auto found = std::find_if(units.begin(), units.end(), [](const auto& unit) { return unit.isPostbid; });
    return found == units.end() ? std::nullopt : std::optional(*found);
}

}  // namespace

// Upper and lower case are alike, so "General_Pool" gives "general_pool"; a missing or unknown
// mode falls back to the cascade.
std::string MaxWaterfallConfig::EffectiveMode() const {
    const std::string lower = Culture::Invariant().ToLower(mode);
    return lower == ModeParallel || lower == ModeGeneralPool ? lower : ModeSequentially;
}

// Missing, 0 and negative counts all give 2.
int MaxWaterfallConfig::EffectiveParallelCount() const {
    return parallelCount.value_or(0) > 0 ? *parallelCount : DefaultParallelCount;
}

double MaxWaterfallConfig::EffectiveLoadDelaySeconds() const {
    return std::max(0.0, loadDelaySeconds.value_or(DefaultLoadDelaySeconds));
}

// A ladder does not count its post-bid unit, so a format with nothing else has no units; a cascade
// counts it as one of its steps.
bool MaxWaterfallConfig::HasAdUnits() const {
    return !(IsLadderMode() ? ResolveLadderProbeUnits() : ResolveWaterfallSteps()).empty();
}

MaxWaterfallConfig::Units MaxWaterfallConfig::ResolvePhysicalAdUnits() const {
    Units units = adUnits;
    std::erase_if(units, [](const MaxAdUnitConfig& unit) { return unit.Id().empty(); });
    return units;
}

MaxWaterfallConfig::Units MaxWaterfallConfig::ResolveWaterfallSteps() const {
    const Units units = ResolvePhysicalAdUnits();
    if (waterfall.empty() && loadOrder.empty()) return units;
    Units steps;
    for (const MaxWaterfallStepConfig& step : waterfall) {
        const MaxAdUnitConfig* unit = FindByName(units, step.unit);
        if (!unit) continue;
        steps.push_back(*unit);
        // Changes the copy in steps only. A unit with floor 2 keeps it in a step that gives none
        // and gets 5 in a step that gives 5, so it may stand twice at different floors.
        if (step.tierMultiplier) steps.back().tierMultiplier = step.tierMultiplier;
        if (step.bidFloor) steps.back().bidFloor = step.bidFloor;
    }
    // A waterfall in which no name matches gives an empty list and not the load order.
    if (!waterfall.empty()) return steps;
    for (const std::string& name : loadOrder) {
        if (const MaxAdUnitConfig* unit = FindByName(units, name)) steps.push_back(*unit);
    }
    return steps;
}

MaxWaterfallConfig::Units MaxWaterfallConfig::ResolveLadderProbeUnits() const {
    Units units = ResolvePhysicalAdUnits();
    // Taken out before the cut, so that a post-bid unit uses up no place: of P, A, B and C, with P
    // the post-bid and a count of 2, A and B remain.
    std::erase_if(units, [](const MaxAdUnitConfig& unit) { return unit.isPostbid; });
    // Taking the smaller size keeps resize from adding blank units without an id.
    units.resize(std::min(units.size(), static_cast<std::size_t>(EffectiveParallelCount())));
    return units;
}

// In a cascade with a list of steps, a post-bid unit counts only if the list names it.
std::optional<MaxAdUnitConfig> MaxWaterfallConfig::ResolvePostbidUnit() const {
    return FindPostbid(IsLadderMode() ? ResolvePhysicalAdUnits() : ResolveWaterfallSteps());
}

bool MaxAdsConfig::HasAnyAdUnits() const {
    return (interstitial && interstitial->HasAdUnits()) || (rewarded && rewarded->HasAdUnits()) ||
           !banner.AdUnitId().empty() || !mrec.AdUnitId().empty();
}

const std::string& MaxAdsConfig::ResolveDisableB2bAdUnitIds() const {
    return init.disableB2bAdUnitIds.empty() ? disableB2bAdUnitIds : init.disableB2bAdUnitIds;
}
const std::vector<std::string>& MaxAdsConfig::ResolveDisableAutoRetriesAdUnitIds() const {
    return postInit.disableAutoRetriesAdUnitIds.empty() ? disableAutoRetriesAdUnitIds
                                                        : postInit.disableAutoRetriesAdUnitIds;
}

// The strings are keys of the document, so changing one cuts off documents already written with
// it.
void MaxAdUnitConfig::Describe(JsonFields& fields) {
    fields("name", name);
    fields("id_android", idAndroid);
    fields("id_ios", idIos);
    fields("id_amazon", idAmazon);
    fields("is_default", isDefault);
    fields("is_postbid", isPostbid);
    fields("tier_multiplier", tierMultiplier);
    fields("bid_floor", bidFloor);
}

void MaxWaterfallStepConfig::Describe(JsonFields& fields) {
    fields("unit", unit);
    fields("tier_multiplier", tierMultiplier);
    fields("bid_floor", bidFloor);
}

void MaxRetryConfig::Describe(JsonFields& fields) {
    fields("base_delay_seconds", baseDelaySeconds);
    fields("max_delay_seconds", maxDelaySeconds);
}

void MaxWaterfallConfig::Describe(JsonFields& fields) {
    fields("ad_units", adUnits);
    fields("mode", mode);
    fields("parallel_count", parallelCount);
    fields("bid_floors", bidFloors);
    fields("tier_floors", tierFloors);
    fields("load_order", loadOrder);
    fields("waterfall", waterfall);
    fields("load_delay_seconds", loadDelaySeconds);
    fields("on_loaded_behavior", onLoadedBehavior);
    fields("postbid_multiplier", postbidMultiplier);
    fields("postbid_step", postbidStep);
    fields("retry", retry);
}

void MaxAdViewConfig::Describe(JsonFields& fields) {
    fields("ad_unit", adUnit);
}

void MaxAdsInitConfig::Describe(JsonFields& fields) {
    fields("disable_b2b_ad_unit_ids", disableB2bAdUnitIds);
    fields("use_legacy_safe_area", useLegacySafeArea);
}

void MaxAdsPostInitConfig::Describe(JsonFields& fields) {
    fields("disable_auto_retries_ad_unit_ids", disableAutoRetriesAdUnitIds);
}

void MaxAdsConfig::Describe(JsonFields& fields) {
    fields("experiment", experiment);
    fields("init", init);
    fields("post_init", postInit);
    fields("extra_parameter_key", extraParameterKey);
    // Left without a value, a format falls back in MaxWaterfallConfigSource to the one from the
    // start.
    fields("interstitial", interstitial);
    fields("rewarded", rewarded);
    fields("banner", banner);
    fields("mrec", mrec);
    fields("disable_b2b_ad_unit_ids", disableB2bAdUnitIds);
    fields("disable_auto_retries_ad_unit_ids", disableAutoRetriesAdUnitIds);
}

}  // namespace Velloria::Ads::Max
