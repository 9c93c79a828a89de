#pragma once

#include <memory>
#include <string>
#include <vector>

#include "lib/ads/ShowResult.h"
#include "lib/services/config/ConfigProvider.h"
#include "lib/services/session/StatsService.h"
#include "platform/adverts/MediationClient.h"

namespace Velloria::Ads {

using Platform::AdFormat;

/// A rule that says when adverts of a format may be shown. It is told how every show ended.
class IAdsRestriction {
public:
    virtual ~IAdsRestriction() = default;

    /// Rules of a higher order are asked earlier.
    virtual int Order() const { return 0; }
    virtual ShowVerdict CanShow(const std::string& placementId) = 0;
    virtual void ProcessShowResult(const ShowVerdict& /*result*/) {}
};

/// A rule that does not care where the advert is shown; it refuses with `AdRestrictedByRule`.
class BaseAdsRestriction : public IAdsRestriction {
public:
    ShowVerdict CanShow(const std::string& placementId) final;

protected:
    virtual bool IsAllowed() = 0;
};

/// The operators' switch of a format.
class AdTypeEnabledRestriction : public BaseAdsRestriction {
public:
    explicit AdTypeEnabledRestriction(std::unique_ptr<Config::IConfigProvider<bool>> isEnabled)
        : _isEnabled(std::move(isEnabled)) {}

protected:
    bool IsAllowed() override { return _isEnabled->GetConfig(); }

private:
    std::unique_ptr<Config::IConfigProvider<bool>> _isEnabled;
};

/// No adverts before a day, counted from the install as 0.
class DaysSinceInstallRestriction : public BaseAdsRestriction {
public:
    DaysSinceInstallRestriction(std::unique_ptr<Config::IConfigProvider<int>> firstDay,
                                std::shared_ptr<Session::IStatsService> stats)
        : _firstDay(std::move(firstDay)), _stats(std::move(stats)) {}

protected:
    bool IsAllowed() override { return _stats->DaysSinceInstall() >= _firstDay->GetConfig(); }

private:
    std::unique_ptr<Config::IConfigProvider<int>> _firstDay;
    std::shared_ptr<Session::IStatsService> _stats;
};

/// No advert for some seconds after one was shown.
class AdCoolOffRestriction : public BaseAdsRestriction {
public:
    explicit AdCoolOffRestriction(std::unique_ptr<Config::IConfigProvider<int>> seconds)
        : _seconds(std::move(seconds)) {}

    void ProcessShowResult(const ShowVerdict& result) override;

protected:
    bool IsAllowed() override;

private:
    std::unique_ptr<Config::IConfigProvider<int>> _seconds;
    /// Real time since the start of the app
    double _coolOffTill = 0;
};

/// Switches for developers, kept in the preferences of the device; all are on unless set.
class AdsDebugTogglePrefs {
public:
    static constexpr std::string_view MasterKey = "velloria.ads.debug.all_enabled";
    static std::string KeyFor(AdFormat format);

    static bool IsMasterEnabled() { return IsOn(MasterKey); }
    static void SetMasterEnabled(bool enabled) { Set(MasterKey, enabled); }
    static bool IsTypeEnabled(AdFormat format) { return IsOn(KeyFor(format)); }
    static void SetTypeEnabled(AdFormat format, bool enabled) { Set(KeyFor(format), enabled); }

private:
    static bool IsOn(std::string_view key);
    static void Set(std::string_view key, bool enabled);
};

class DebugCheatRestriction : public BaseAdsRestriction {
public:
    explicit DebugCheatRestriction(AdFormat format) : _format(format) {}

protected:
    bool IsAllowed() override {
        return AdsDebugTogglePrefs::IsMasterEnabled() && AdsDebugTogglePrefs::IsTypeEnabled(_format);
    }

private:
    AdFormat _format;
};

/// Asked last: whether the app has the format at all.
class AdFormatEnabledRestriction : public IAdsRestriction {
public:
    explicit AdFormatEnabledRestriction(bool enabled) : _enabled(enabled) {}

    int Order() const override { return -100; }
    ShowVerdict CanShow(const std::string& placementId) override;

private:
    bool _enabled;
};

/// All rules of a format: the first that refuses decides. A placement whose name contains "debug" always passes.
class MultipleAdsRestriction : public IAdsRestriction {
public:
    explicit MultipleAdsRestriction(std::vector<std::shared_ptr<IAdsRestriction>> restrictions);

    ShowVerdict CanShow(const std::string& placementId) override;
    void ProcessShowResult(const ShowVerdict& result) override;

private:
    std::vector<std::shared_ptr<IAdsRestriction>> _restrictions;
};

}  // namespace Velloria::Ads
