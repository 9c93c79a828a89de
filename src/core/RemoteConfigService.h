#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/GameServices.h"
#include "engine/time/Instant.h"

namespace Platform {
class EventParameters;
}

namespace Korvane::Services {

/// The values that the operators tune without a release. Each start fetches and applies them: every `RemoteValue` that
/// a feature declared, and the fields below, which last for this run. A value that cannot be used is logged and changes
/// nothing.
class RemoteConfigService : public IGameService {
public:
    // Keys of remote values; those applied to preferences have the same key there unless the name says otherwise.
    static constexpr std::string_view AppStore = "appstore";
    static constexpr std::string_view FeatureTaxes = "feature_taxes";
    static constexpr std::string_view ForcedTaxesFeature = "forced_taxes_feature";
    static constexpr std::string_view ClickerMaxLevel = "clicker_max_level";
    static constexpr std::string_view ClickerIncomeValues = "clicker_income_values";
    static constexpr std::string_view ClickerUpdateLevelValues = "clicker_update_level_values";
    static constexpr std::string_view AdBreakEnabled = "ad_break_enabled";
    static constexpr std::string_view AdBreakInterval = "ad_break_interval";
    static constexpr std::string_view AdWakeUpEnabled = "ad_wake_up_enabled";
    static constexpr std::string_view AdWakeUpPeriod = "ad_wake_up_period";
    static constexpr std::string_view AdsInitialDelay = "ads_initial_delay";
    static constexpr std::string_view AdBreakABStarted = "ad_break_ab_started";
    static constexpr std::string_view AdWakeUpABStarted = "ad_wake_up_ab_started";
    static constexpr std::string_view AdsInitialDelayABStarted = "ads_initial_delay_ab_started";
    static constexpr std::string_view InterstitialDelayABStarted = "interstitial_delay_ab_started";
    static constexpr std::string_view DiscordUrl = "discord_url";
    static constexpr std::string_view BusinessAllBoosterPercentValue = "business_all_booster_percent_value";
    static constexpr std::string_view BusinessAllBoosterTime = "business_all_booster_time";
    static constexpr std::string_view BusinessBoosterPercentValue = "business_booster_percent_value";
    static constexpr std::string_view BusinessBoosterTime = "business_booster_time";
    static constexpr std::string_view NoAdsOfferInterstitialCount = "no_ads_offer_interstitial_count";
    static constexpr std::string_view NoAdsCheckTime = "no_ads_check_time";
    static constexpr std::string_view TicketPackSize = "ticket_pack_amount";
    static constexpr std::string_view TicketBundleSize = "ticket_bundle_amount";
    static constexpr std::string_view FakeSmallBundlePricePercent = "fake_small_bundle_price_percent";
    static constexpr std::string_view FakeMediumBundlePricePercent = "fake_medium_bundle_price_percent";
    static constexpr std::string_view NewYearDates = "new_year_dates";
    static constexpr std::string_view NewYearEdition = "new_year_edition";
    static constexpr std::string_view HVAEnabled = "hva_on";
    static constexpr std::string_view HVAABTestEnabled = "hva_abtest_enabled";
    static constexpr std::string_view UserOnlineSendDelay = "user_online_send_delay";
    static constexpr std::string_view SupportEmails = "support_emails";
    /// Its preference is "rate_mode".
    static constexpr std::string_view RatingMode = "rating_request_mode";
    static constexpr std::string_view EnabledPlacements = "enabled_placements";
    static constexpr std::string_view InterstitialChance = "interstitial_chance";
    static constexpr std::string_view InterstitialDelay = "interstitial_delay";
    static constexpr std::string_view IncomeSendingDelay = "income_send_delay";
    static constexpr std::string_view ShouldTrackAdsCacheTimeString = "should_track_ads_cache";
    static constexpr std::string_view DisableB2B = "disable_b2b_ad_unit_ids";
    static constexpr std::string_view DisableAutoRetries = "disable_auto_retries";
    static constexpr std::string_view InterstitialMultiplicator = "interstitialBidFloorMultiplicator";
    static constexpr std::string_view RewardedMultiplicator = "rewardedBidFloorMultiplicator";
    static constexpr std::string_view AdDisabled = "ad_disabled";
    static constexpr std::string_view PlayerReportFullLogEnabled = "player_report_full_log_enabled";
    /// A preference only: this install has its first values.
    static constexpr std::string_view HasSetDefaultValues = "has_clicker_default";

    static constexpr int DefaultIncomeDelaySeconds = 300;

    /// Where rewarded adverts are offered.
    std::set<std::string, std::less<>> Placements;
    /// How likely an interstitial is, by placement.
    std::map<std::string, double, std::less<>> InterstitialChances;
    int InterstitialMillisecondsDelay = 60000;
    int IncomeDelaySeconds = DefaultIncomeDelaySeconds;
    bool ShouldTrackAdsCacheTime = false;
    std::string DisabledB2BAdUnitIds;
    std::vector<std::string> DisabledAutoRetryAdUnitIds;
    double InterstitialBidFloorMultiplicator = 1;
    double RewardedBidFloorMultiplicator = 1;
    /// This run is the first of the install.
    bool IsFirstSession = false;
    bool IsPlayerReportFullLogEnabled = false;
    bool IsAdDisabled = false;
    std::vector<std::string> SupportEmailRecipients = ParseSupportEmails({});

    /// Completes when the values are applied; without network, at once.
    Task<> Init() override;

    /// The values of a new install, and the interstitial chances that hold without remote ones.
    void AddDefaults();
    /// Fetches the values, then calls `onLoad` whether or not that went well. A silent server is waited for briefly.
    static Task<> LoadValues(std::function<void()> onLoad);
    void ApplyRemoteValues();

    using Period = std::pair<UtcTime, UtcTime>;
    /// The first moment of "12.05.2025;01.10.2026" (month first) and the first one after it. Nothing when malformed.
    static std::optional<Period> ParsePeriod(std::string text);
    /// The addresses between the commas; the game's own when there is none.
    static std::vector<std::string> ParseSupportEmails(std::string_view value);
    /// The member "disable_auto_retries" of a JSON object; empty when there is none.
    static std::vector<std::string> ParseDisabledAutoRetryAdUnitIdsFromJson(std::string_view json);
    /// Replaces all chances by the remote ones, if there are any.
    void ParseInterstitialChances();
    /// Takes a point or a comma before the decimals; throws when the text is no number. Empty is 0.
    static double ConvertToDouble(std::string_view text);
    static float ConvertToFloat(std::string_view text, float defaultValue);

private:
    Platform::EventParameters Defaults() const;
};

}  // namespace Korvane::Services
