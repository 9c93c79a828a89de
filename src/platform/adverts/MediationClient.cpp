#include "platform/adverts/MediationClient.h"

#include <array>
#include <cmath>
#include <map>
#include <optional>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/tasks/Delay.h"
#include "engine/tasks/MainThread.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/time/Clock.h"
#include "platform/adverts/TestAdverts.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

constexpr double LoadLimit = 60;
constexpr double ViewRefresh = 30;
constexpr double InterstitialCloseSeconds = 5;
constexpr double RewardedCloseSeconds = 5;
constexpr double RewardSeconds = 15;

struct Advertiser {
    const char* network;
    const char* dsp;
};
constexpr std::array<Advertiser, 4> Advertisers = {{{"Test Network North", "Test Desk A"},
                                                    {"Test Network South", "Test Desk B"},
                                                    {"Test Exchange", ""},
                                                    {"Test", ""}}};

struct Unit {
    AdFormat format = AdFormat::Interstitial;
    double floor = 0;
    bool isLoading = false;
    std::optional<AdInfo> advert;
    /// Grows with every advert, so that an old timer leaves a new one alone.
    int adverts = 0;
};

struct View {
    AdFormat format = AdFormat::Banner;
    bool isVisible = false;
    AdViewPlace place;
    std::string placement;
    std::optional<AdInfo> advert;
    bool isRefreshing = false;
};

class Network : public Subscriber {
public:
    std::array<AdReports, 4> reports;
    Event<> initialized;
    Event<> opened;
    Event<> viewsChanged;
    Behaviour behaviour = Behaviour::Answer;
    AdNetworkScript script;
    RandomGenerator random{1};
    ConsentedCalls calls{"adverts"};
    std::map<std::string, Unit> units;
    std::map<std::string, View> views;
    std::optional<AdInfo> open;
    double openedAt = 0;
    bool isVerbose = false;

    AdReports& Of(AdFormat format) { return reports[static_cast<std::size_t>(format)]; }

    void Note(const std::string& message) const {
        if (isVerbose) Log::Info("#ads.Network - " + message);
    }

    /// Reports in the next frame, in the order of the calls.
    void Report(Event<const AdInfo&> AdReports::* report, AdInfo advert) {
        MainThread::Post([this, life = GetLife(), report, advert = std::move(advert)] {
            if (!life.HasEnded()) (Of(advert.format).*report).Raise(advert);
        });
    }

    /// What the best advertiser offers; nothing when that is below the floor.
    std::optional<AdInfo> Sell(AdFormat format, const std::string& adUnitId, double floor) {
        const double luck = random.Double();
        const double price = -std::log(1 - random.Double()) * script.averagePrice;
        const Advertiser& advertiser = random.Pick(Advertisers);
        if (luck < script.noFill || price < floor || !Device::IsOnline()) return std::nullopt;
        return AdInfo{.format = format,
                      .adUnitId = adUnitId,
                      .revenue = price / 1000,
                      .networkName = advertiser.network,
                      .networkPlacement = "test_" + adUnitId,
                      .dspName = advertiser.dsp,
                      .revenuePrecision = "estimated",
                      .placement = {}};
    }

    Task<> Load(AdFormat format, std::string adUnitId) {
        Unit& unit = units[adUnitId];
        unit.format = format;
        if (unit.isLoading) {
            Log::Warning("#ads.Network - " + adUnitId + " is being loaded already");
            co_return;
        }
        unit.isLoading = true;
        const bool isSilent = behaviour == Behaviour::StaySilent;
        const double seconds = isSilent ? LoadLimit : random.Double(script.shortestLoad, script.longestLoad);
        co_await Delay(TimeSpan::FromSeconds(seconds));

        unit.isLoading = false;
        if (!unit.advert && !isSilent) {
            unit.advert = Sell(format, adUnitId, unit.floor);
            if (unit.advert) Expire(adUnitId, ++unit.adverts).Forget();
        }
        Note(FormatInvariant("{0} {1}, floor {2}", adUnitId, unit.advert ? "loaded" : "has no fill", unit.floor));
        if (unit.advert) {
            const AdInfo advert = *unit.advert;
            Of(format).Loaded.Raise(advert);
        } else {
            Of(format).LoadFailed.Raise({.format = format, .adUnitId = adUnitId});
        }
    }

    Task<> Expire(std::string adUnitId, int advert) {
        co_await Delay(TimeSpan::FromSeconds(script.expiresAfter));
        Unit& unit = units[adUnitId];
        if (!unit.advert || unit.adverts != advert) co_return;
        // Without a better offer the old advertiser buys again.
        if (auto next = Sell(unit.format, adUnitId, unit.floor)) unit.advert = std::move(next);
        Expire(adUnitId, ++unit.adverts).Forget();
        Note(adUnitId + " expired and was loaded anew");
        const AdInfo renewed = *unit.advert;
        Of(unit.format).ExpiredReloaded.Raise(renewed);
    }

    void Show(AdFormat format, const std::string& adUnitId, const std::string& placement) {
        Unit& unit = units[adUnitId];
        AdInfo advert = unit.advert.value_or(AdInfo{.format = format, .adUnitId = adUnitId});
        advert.placement = placement;
        const bool isReady = unit.advert.has_value() && !open;
        if (isReady) unit.advert.reset();
        if (!isReady || random.Double() < script.displayFailure) {
            Note(adUnitId + " could not be shown");
            return Report(&AdReports::DisplayFailed, std::move(advert));
        }
        open = advert;
        openedAt = Clock::RealTime();
        Report(&AdReports::RevenuePaid, std::move(advert));
        MainThread::Post([this, life = GetLife()] {
            if (!life.HasEnded()) opened.Raise();
        });
    }

    /// Loads now, and again while the view is visible or the last advert did not come.
    Task<> Refresh(std::string adUnitId) {
        View& view = views[adUnitId];
        if (view.isRefreshing) co_return;
        view.isRefreshing = true;
        bool hasFailed = false;
        do {
            co_await Delay(TimeSpan::FromSeconds(random.Double(script.shortestLoad, script.longestLoad)));
            auto advert = Sell(view.format, adUnitId, 0);
            hasFailed = !advert;
            if (advert) {
                view.advert = std::move(advert);
                view.advert->placement = view.placement;
                const AdInfo loaded = *view.advert;
                Of(view.format).Loaded.Raise(loaded);
                if (view.isVisible) Of(view.format).RevenuePaid.Raise(loaded);
                viewsChanged.Raise();
            } else {
                Of(view.format).LoadFailed.Raise({.format = view.format, .adUnitId = adUnitId});
            }
            co_await Delay(TimeSpan::FromSeconds(ViewRefresh));
        } while (view.isVisible || hasFailed);
        view.isRefreshing = false;
    }

    void ShowView(const std::string& adUnitId, const std::string& placement, const AdViewPlace& place) {
        const auto found = views.find(adUnitId);
        if (found == views.end()) throw std::logic_error("There is no view of " + adUnitId);
        View& view = found->second;
        const bool isNew = !view.isVisible;
        view.isVisible = true;
        view.place = place;
        view.placement = placement;
        if (isNew && view.advert) {
            view.advert->placement = placement;
            Report(&AdReports::RevenuePaid, *view.advert);
        }
        Refresh(adUnitId).Forget();
        viewsChanged.Raise();
    }
};

Network& Shared() {
    static PerRun<Network> network;
    return network.Get();
}

void FailIfTold() {
    if (Shared().behaviour == Behaviour::Fail) throw std::runtime_error("The advert network is out of order");
}

double SecondsUntil(double shownFor) {
    if (!Shared().open) return 0;
    const double end = Shared().openedAt + shownFor;
    return Clock::HasCome(end, Clock::RealTime()) ? 0 : end - Clock::RealTime();
}

}  // namespace

std::string_view ToText(AdFormat format) {
    constexpr std::array<std::string_view, 4> Names = {"INTER", "REWARDED", "BANNER", "MREC"};
    return Names[static_cast<std::size_t>(format)];
}

void MediationClient::Initialize() {
    Shared().calls.SendAnonymous("initialize");
    MainThread::Post([] { Shared().initialized.Raise(); });
}
Event<>& MediationClient::Initialized() {
    return Shared().initialized;
}

void MediationClient::SetExtraParameter(std::string_view key, std::string_view value) {
    Shared().calls.SendAnonymous("extra_parameter", key, {{"value", value}});
}
void MediationClient::SetVerboseLogging(bool enabled) {
    Shared().isVerbose = enabled;
}

void MediationClient::ShowDebugger() {
    for (const auto& [id, unit] : Shared().units) {
        const char* state = unit.advert ? "ready" : unit.isLoading ? "loading" : "empty";
        Log::Info(
            FormatInvariant("#ads.Network - {0} {1}: {2}, floor {3}", ToText(unit.format), id, state, unit.floor));
    }
    for (const auto& [id, view] : Shared().views) {
        const char* state = !view.advert ? "empty" : view.isVisible ? "visible" : "hidden";
        Log::Info(FormatInvariant("#ads.Network - {0} {1}: {2}", ToText(view.format), id, state));
    }
}

std::string MediationClient::CountryCode() {
    const std::string& locale = Device::Locale();
    const std::size_t region = locale.find('-');
    return region == std::string::npos ? "US" : locale.substr(region + 1, 2);
}

AdReports& MediationClient::Reports(AdFormat format) {
    return Shared().Of(format);
}

void MediationClient::Load(AdFormat format, const std::string& adUnitId) {
    Shared().calls.SendAnonymous("load", adUnitId, {{"floor", Shared().units[adUnitId].floor}});
    FailIfTold();
    Shared().Load(format, adUnitId).Forget();
}

bool MediationClient::IsReady(AdFormat, const std::string& adUnitId) {
    const auto unit = Shared().units.find(adUnitId);
    return unit != Shared().units.end() && unit->second.advert.has_value();
}

void MediationClient::Show(AdFormat format, const std::string& adUnitId, const std::string& placement) {
    Shared().calls.SendAnonymous("show", adUnitId, {{"placement", placement}});
    FailIfTold();
    if (Shared().behaviour != Behaviour::StaySilent) Shared().Show(format, adUnitId, placement);
}

bool MediationClient::IsCoveringGame() {
    return Shared().open.has_value();
}

void MediationClient::SetExtraParameter(AdFormat format, const std::string& adUnitId, std::string_view key,
                                        std::string_view value) {
    if (key != BidFloorKey)
        return Shared().calls.SendAnonymous("unit_parameter", adUnitId, {{std::string(key), value}});
    Unit& unit = Shared().units[adUnitId];
    unit.format = format;
    unit.floor = ParseNumber(value, Culture::Invariant().Numbers()).value_or(0);
}

void MediationClient::CreateView(AdFormat format, const std::string& adUnitId) {
    Shared().calls.SendAnonymous("create_view", adUnitId);
    Shared().views[adUnitId].format = format;
    Shared().Refresh(adUnitId).Forget();
}

void MediationClient::ShowView(const std::string& adUnitId, const std::string& placement, const AdViewPlace& place) {
    Shared().calls.SendAnonymous("show_view", adUnitId, {{"placement", placement}});
    Shared().ShowView(adUnitId, placement, place);
}

void MediationClient::HideView(const std::string& adUnitId) {
    Shared().calls.SendAnonymous("hide_view", adUnitId);
    Shared().views[adUnitId].isVisible = false;
    Shared().viewsChanged.Raise();
}

void MediationClient::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}
void MediationClient::SetScript(const AdNetworkScript& script) {
    Shared().script = script;
    Shared().random = RandomGenerator(script.seed);
}

Event<>& TestAdverts::Opened() {
    return Shared().opened;
}
const AdInfo* TestAdverts::Open() {
    return Shared().open ? &*Shared().open : nullptr;
}

double TestAdverts::SecondsToClose() {
    const bool isRewarded = Open() && Open()->format == AdFormat::Rewarded;
    return SecondsUntil(isRewarded ? RewardedCloseSeconds : InterstitialCloseSeconds);
}
double TestAdverts::SecondsToReward() {
    return SecondsUntil(RewardSeconds);
}

void TestAdverts::Click() {
    if (Open()) Shared().Report(&AdReports::Clicked, *Open());
}

bool TestAdverts::Close() {
    if (!Open() || SecondsToClose() > 0) return false;
    const AdInfo advert = *Open();
    if (advert.format == AdFormat::Rewarded && SecondsToReward() == 0)
        Shared().Report(&AdReports::RewardReceived, advert);
    Shared().open.reset();
    if (!Shared().script.losesHidden) Shared().Report(&AdReports::Hidden, advert);
    return true;
}

Event<>& TestAdverts::ViewsChanged() {
    return Shared().viewsChanged;
}

std::vector<VisibleAdView> TestAdverts::Views() {
    std::vector<VisibleAdView> visible;
    for (const auto& [id, view] : Shared().views) {
        if (view.isVisible && view.advert) visible.push_back({*view.advert, view.place});
    }
    return visible;
}

void TestAdverts::ClickView(const std::string& adUnitId) {
    const auto view = Shared().views.find(adUnitId);
    if (view != Shared().views.end() && view->second.advert) Shared().Report(&AdReports::Clicked, *view->second.advert);
}

}  // namespace Platform
