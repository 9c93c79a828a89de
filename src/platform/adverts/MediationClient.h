#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "platform/base/Behaviour.h"

namespace Platform {

enum class AdFormat { Interstitial, Rewarded, Banner, MRec };
/// As the network writes it: "INTER", "REWARDED", "BANNER", "MREC".
std::string_view ToText(AdFormat format);

/// One advert, loaded or shown.
struct AdInfo {
    AdFormat format = AdFormat::Interstitial;
    std::string adUnitId;
    /// What one impression of it earns, in US dollars.
    double revenue = 0;
    std::string networkName;
    std::string networkPlacement;
    std::string dspName;
    std::string revenuePrecision;
    /// Where in the game it is shown.
    std::string placement;
};

/// What the network reports of one format. Everything comes in a later frame than what caused it.
struct AdReports {
    Event<const AdInfo&> Loaded;
    /// No advert at this floor, or no connection. Carries the unit only.
    Event<const AdInfo&> LoadFailed;
    Event<const AdInfo&> Clicked;
    /// The shown advert was closed. A reward was reported before.
    Event<const AdInfo&> Hidden;
    Event<const AdInfo&> DisplayFailed;
    /// A loaded advert was too old and gave way to this new one.
    Event<const AdInfo&> ExpiredReloaded;
    Event<const AdInfo&> RewardReceived;
    Event<const AdInfo&> RevenuePaid;
};

/// Where a view stands: a point of the screen, as shares of its size, on which the same point of the view lies, and a
/// distance from there in pixels. The default is the middle of the lower edge.
struct AdViewPlace {
    float shareX = 0.5f;
    float shareY = 1;
    int x = 0;
    int y = 0;
};

/// How the desktop's network behaves. The same seed and the same requests give the same answers.
struct AdNetworkScript {
    std::uint64_t seed = 1;
    /// US dollars for a thousand impressions that advertisers offer on average; most offer less, few much more.
    double averagePrice = 9;
    /// Share of the requests for which there is no advertiser at all, whatever the floor.
    double noFill = 0.1;
    /// Seconds
    double shortestLoad = 0.4;
    double longestLoad = 3;
    /// Share of the shows that end before anything is seen.
    double displayFailure = 0.01;
    double expiresAfter = 4 * 3600;
    /// `Hidden` is never reported.
    bool losesHidden = false;
};

/// The mediation network AppLovin MAX: sells the room for adverts to whoever pays most, unit by unit.
///
/// A fullscreen unit is loaded, shown once, and loaded again. Its extra parameter `BidFloorKey` is the least price for
/// a thousand impressions, in US dollars. Banners and medium rectangles are views that load and refresh by themselves.
/// Without the player's consent the network is told to sell no personal adverts.
/// On a desktop test adverts are shown (see TestAdverts.h), and every request is recorded (see `CallRecorder`).
class MediationClient {
public:
    static constexpr std::string_view BidFloorKey = "bid_floor";

    /// Raises `Initialized` when adverts can be loaded.
    static void Initialize();
    static Event<>& Initialized();
    static void SetExtraParameter(std::string_view key, std::string_view value);
    /// Writes what the network does to the log.
    static void SetVerboseLogging(bool enabled);
    /// Writes the state of every unit to the log.
    static void ShowDebugger();
    /// Where the player is, as two letters.
    static std::string CountryCode();

    static AdReports& Reports(AdFormat format);

    // Fullscreen units

    static void Load(AdFormat format, const std::string& adUnitId);
    static bool IsReady(AdFormat format, const std::string& adUnitId);
    static void Show(AdFormat format, const std::string& adUnitId, const std::string& placement);
    /// Whether a fullscreen advert lies over the game, whatever the network has reported.
    static bool IsCoveringGame();
    static void SetExtraParameter(AdFormat format, const std::string& adUnitId, std::string_view key,
                                  std::string_view value);

    // Views. One is created hidden.

    static void CreateView(AdFormat format, const std::string& adUnitId);
    static void ShowView(const std::string& adUnitId, const std::string& placement, const AdViewPlace& place);
    static void HideView(const std::string& adUnitId);

    /// From now on. `Fail` makes `Load` and `Show` throw; with `StaySilent` a load ends only after the network's own
    /// limit of a minute, and no advert opens.
    static void SetBehaviour(Behaviour behaviour);
    static void SetScript(const AdNetworkScript& script);
};

}  // namespace Platform
