#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "lib/services/json/JsonFields.h"

namespace Velloria::Ads::Max {

using JsonUtility::JsonFields;

/// One unit of the mediation network: a place that adverts are sold for.
struct MaxAdUnitConfig {
    /// By which "load_order" and "waterfall" mean it.
    std::string name;
    std::string idAndroid;
    std::string idIos;
    std::string idAmazon;
    /// Loaded without a floor; when it fails, the cascade tries again later.
    bool isDefault = false;
    /// Loaded last, at a floor far above the best price so far.
    bool isPostbid = false;
    /// Floor = price of the last shown advert × this
    std::optional<double> tierMultiplier;
    std::optional<double> bidFloor;

    const std::string& Id() const { return idAndroid; }
    void Describe(JsonFields& fields);
};

/// One step of a cascade; what it gives stands in place of the unit's own.
struct MaxWaterfallStepConfig {
    std::string unit;
    std::optional<double> tierMultiplier;
    std::optional<double> bidFloor;

    void Describe(JsonFields& fields);
};

struct MaxRetryConfig {
    double baseDelaySeconds = 2;
    double maxDelaySeconds = 64;

    void Describe(JsonFields& fields);
};

/// How the adverts of one fullscreen format are loaded.
struct MaxWaterfallConfig {
    static constexpr const char* OnLoadedContinue = "continue";
    static constexpr const char* OnLoadedStop = "stop";
    static constexpr const char* ModeSequentially = "sequentially";
    static constexpr const char* ModeParallel = "parallel";
    static constexpr const char* ModeGeneralPool = "general_pool";
    static constexpr double DefaultLoadDelaySeconds = 0.5;
    static constexpr int DefaultParallelCount = 2;
    static constexpr double MinPostbidMultiplier = 1000;

    using Units = std::vector<MaxAdUnitConfig>;

    Units adUnits;
    std::string mode;
    std::optional<int> parallelCount;
    std::vector<double> bidFloors;
    std::vector<double> tierFloors;
    std::vector<std::string> loadOrder;
    std::vector<MaxWaterfallStepConfig> waterfall;
    std::optional<double> loadDelaySeconds;
    std::string onLoadedBehavior = OnLoadedContinue;
    double postbidMultiplier = MinPostbidMultiplier;
    double postbidStep = 0;
    MaxRetryConfig retry;

    /// One of the three modes, whatever the document says.
    std::string EffectiveMode() const;
    bool IsLadderMode() const { return EffectiveMode() != ModeSequentially; }
    int EffectiveParallelCount() const;
    /// Never below 0.
    double EffectiveLoadDelaySeconds() const;
    bool StopOnLoaded() const { return onLoadedBehavior == OnLoadedStop; }
    bool HasAdUnits() const;

    /// The units that have an id, in the order of the document.
    Units ResolvePhysicalAdUnits() const;
    /// The steps of a cascade: from "waterfall", else "load_order", else all units. A unit may stand in several.
    Units ResolveWaterfallSteps() const;
    /// The units that a ladder loads side by side.
    Units ResolveLadderProbeUnits() const;
    std::optional<MaxAdUnitConfig> ResolvePostbidUnit() const;

    void Describe(JsonFields& fields);
};

/// A banner or a medium rectangle.
struct MaxAdViewConfig {
    MaxAdUnitConfig adUnit;

    const std::string& AdUnitId() const { return adUnit.Id(); }
    void Describe(JsonFields& fields);
};

struct MaxAdsInitConfig {
    std::string disableB2bAdUnitIds;
    bool useLegacySafeArea = false;

    void Describe(JsonFields& fields);
};

struct MaxAdsPostInitConfig {
    std::vector<std::string> disableAutoRetriesAdUnitIds;

    void Describe(JsonFields& fields);
};

/// The mediation document: which units there are and how they are loaded. It comes from the remote value
/// "ads_max_config", or from the game's own "config/Velloria/MaxAdsSettings.json". Every member may be missing.
struct MaxAdsConfig {
    std::string experiment = "default";
    MaxAdsInitConfig init;
    MaxAdsPostInitConfig postInit;
    /// Under which floors are sent to the network; empty sends none.
    std::string extraParameterKey;
    std::optional<MaxWaterfallConfig> interstitial;
    std::optional<MaxWaterfallConfig> rewarded;
    MaxAdViewConfig banner;
    MaxAdViewConfig mrec;
    /// Used when `init` or `postInit` names none.
    std::string disableB2bAdUnitIds;
    std::vector<std::string> disableAutoRetriesAdUnitIds;

    const std::string& ExperimentName() const { return experiment; }
    bool HasAnyAdUnits() const;
    const std::string& ResolveDisableB2bAdUnitIds() const;
    const std::vector<std::string>& ResolveDisableAutoRetriesAdUnitIds() const;

    void Describe(JsonFields& fields);
};

using MaxAdsConfigPtr = std::shared_ptr<const MaxAdsConfig>;

}  // namespace Velloria::Ads::Max
