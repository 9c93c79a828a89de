/*
 * Picks the provider of the mediation document, with the bundled one as its default, and checks
 * once whether any unit is named.
 */
#include "lib/ads/max/MaxAdsConfigResolver.h"

#include "engine/base/Log.h"
#include "lib/services/json/LoadHelper.h"

namespace Velloria::Ads::Max {

std::shared_ptr<MaxAdsConfigProvider> MaxAdsConfigResolver::Resolve(
    const Config::RemoteConfigProviderFactory& providers) {
    std::shared_ptr<MaxAdsConfigProvider> provider = providers.Create(RemoteConfigKey, BuildBundledConfig());
    const MaxAdsConfigPtr config = provider->GetConfig();
    // Looks only at the document of this moment; one that arrives later is not checked here.
    if (config && config->HasAnyAdUnits()) return provider;
    Log::Error(
        "#ads.Max - Neither 'ads_max_config' nor the bundled configuration names a MAX ad unit. "
        "Ads are disabled for this session.");
    return nullptr;
}

MaxAdsConfigPtr MaxAdsConfigResolver::BuildBundledConfig() {
    const auto config = ProjectSettings::LoadHelper::Load<MaxAdsConfigPtr>("MaxAdsSettings");
    // Never null: a missing document, or one without ad units, is replaced by an empty one.
    return config && *config && (*config)->HasAnyAdUnits() ? *config : std::make_shared<MaxAdsConfig>();
}

}  // namespace Velloria::Ads::Max
