/*
 * Fixes the texts under which events, buttons, screens and player properties are reported, so that
 * callers share one spelling. The constants are views of string literals: they allocate nothing,
 * stay valid for the whole run and, being static constexpr members, are implicitly inline. The
 * structs only group the names and give them no type of their own, so the compiler accepts a
 * button's name where a screen's is meant. What reaches a service is the text: a constant can be
 * renamed freely, but a changed text counts as a new name there.
 */
#pragma once

#include <string_view>

namespace Velloria::Analytics {

/// Names that every game built on the libraries reports under.
struct AnalyticsEventNames {
    // A different event from `GameStart`, as "lo_game_start" and "game_start" are separate texts;
    // the same goes for the two end events. `IsAllowed` accepts all four.
    static constexpr std::string_view LoGameStart = "lo_game_start";
    static constexpr std::string_view LoGameEnd = "lo_game_end";
    static constexpr std::string_view GameStart = "game_start";
    // The same text as `AnalyticsScreenNames::GameEnd`; here it names an event, there it is the
    // value of a parameter.
    static constexpr std::string_view GameEnd = "game_end";
    static constexpr std::string_view GameResume = "game_resume";
    static constexpr std::string_view NewBestScore = "new_best_score";
    static constexpr std::string_view NewBestCombo = "new_best_combo";
    static constexpr std::string_view UnlockFeature = "unlock_feature";
    static constexpr std::string_view AccessAdventure = "access_adventure";
    static constexpr std::string_view SettingsChange = "settings_change";
    static constexpr std::string_view NotificationDelivered = "notification_delivered";
    static constexpr std::string_view NotificationOpened = "notification_opened";
    static constexpr std::string_view AppLoadingTime = "app_loading_time";
    static constexpr std::string_view UserRating = "user_rating";
    static constexpr std::string_view ScreenView = "screen_view";
    static constexpr std::string_view ButtonInteraction = "button_interaction";
    static constexpr std::string_view RemoteConfigChange = "remote_config_change";
    static constexpr std::string_view AppStart = "app_start";
    static constexpr std::string_view FpsDrop = "fps_drop";
    static constexpr std::string_view UserFunnel = "user_funnel";
    static constexpr std::string_view ItemTransaction = "item_transaction";
    // `IsAllowed` returns false for this one, though it accepts `CurrencyBalance`.
    static constexpr std::string_view CurrencyTransaction = "currency_transaction";
    static constexpr std::string_view CurrencyBalance = "currency_balance";
    // Not on the allow-list either, while the purchase events that follow are.
    static constexpr std::string_view StoreOpen = "store_open";
    static constexpr std::string_view PurchaseStarted = "purchase_started";
    static constexpr std::string_view PurchaseFailure = "purchase_failure";
    static constexpr std::string_view PurchaseSuccess = "purchase_success";
    static constexpr std::string_view IapClick = "iap_click";
    static constexpr std::string_view IapSuccess = "iap_success";
    static constexpr std::string_view IapFail = "iap_fail";
    static constexpr std::string_view CampaignDetails = "campaign_details";
    // Logged by `AppsFlyerConversionDataAnalyticsController` with at most three parameters about
    // the campaign. `IsAllowed` returns false for it and for the failure event after it.
    static constexpr std::string_view AppsflyerConversionSuccess = "appsflyer_conversion_success";
    static constexpr std::string_view AppsflyerConversionFail = "appsflyer_conversion_fail";
    // `BaseAnalytics::LogExperimentAssignment` sends it with "experiment", "variant" and "status".
    static constexpr std::string_view ExperimentAssignment = "experiment_assignment";
    static constexpr std::string_view ADRequestSent = "ad_request_sent";
    static constexpr std::string_view ADLoaded = "ad_loaded";
    static constexpr std::string_view ADLoadFailed = "ad_load_failed";
    static constexpr std::string_view ADShow = "ad_show";
    static constexpr std::string_view ADShowFailed = "ad_show_failed";
    static constexpr std::string_view ADClicked = "ad_clicked";
    static constexpr std::string_view ADOpportunityTriggered = "ad_opportunity_triggered";
    static constexpr std::string_view ADExpired = "ad_expired";
    // Logged by `BaseAnalytics::LogAdImpression`. Unlike the "ad_" events above, it is not on the
    // allow-list.
    static constexpr std::string_view Impression = "impression";

    /// Whether DevToDev takes the event when its allow-list is in force.
    static bool IsAllowed(std::string_view eventName);
};

/// For the parameter "button_name" of `ButtonInteraction`.
struct AnalyticsButtonNames {
    // Also a screen's text, as are "more_settings", "adventure" and "revive". Whether a button or
    // a screen is meant shows only in the parameter that carries it.
    static constexpr std::string_view Settings = "settings";
    static constexpr std::string_view MoreSettings = "more_settings";
    static constexpr std::string_view ManageOptions = "manage_options";
    static constexpr std::string_view Revive = "revive";
    static constexpr std::string_view Sounds = "sounds";
    static constexpr std::string_view BackgroundMusic = "background_music";
    static constexpr std::string_view RetryAdventure = "retry_adventure";
    static constexpr std::string_view NextLevelAdventure = "next_level_adventure";
    static constexpr std::string_view Replay = "replay";
    static constexpr std::string_view ContactUs = "contact_us";
    static constexpr std::string_view Back = "back";
    static constexpr std::string_view ShareWithFriends = "share_with_friends";
    static constexpr std::string_view TermsAndConditions = "terms_and_conditions";
    static constexpr std::string_view PrivacyPolicy = "privacy_policy";
    static constexpr std::string_view AboutUs = "about_us";
    static constexpr std::string_view Home = "home";
    static constexpr std::string_view Adventure = "adventure";
    static constexpr std::string_view Classic = "classic";
    // Sent as it stands: the "n" is not replaced by a number here, so all levels share this one
    // name.
    static constexpr std::string_view LevelN = "level_n";
    static constexpr std::string_view RateUsClose = "rate_us_close";
    static constexpr std::string_view RateUsStar = "rate_us_star";
    // Has no blank at its end, unlike the screen's constant of the same name, so the two texts are
    // not equal and cannot stand in for each other.
    static constexpr std::string_view DailyStreakInfo = "daily_streak_info";
    static constexpr std::string_view Accept = "accept";
    static constexpr std::string_view Deny = "deny";
    static constexpr std::string_view ConfirmChoices = "confirm_choices";
    // Each answer is a button name of its own, so the outcome can be read from "button_name"
    // without a further parameter.
    static constexpr std::string_view NotificationPermissionGranted = "notification_permission_granted";
    static constexpr std::string_view NotificationPermissionDenied = "notification_permission_denied";
};

/// For "screen_name" of `ScreenView` and "source" of `ButtonInteraction`.
struct AnalyticsScreenNames {
    static constexpr std::string_view LoadingScreen = "loading_screen";
    static constexpr std::string_view GameScreenClassic = "game_screen_classic";
    static constexpr std::string_view Lobby = "lobby";
    static constexpr std::string_view Adventure = "adventure";
    static constexpr std::string_view GameScreenAdventure = "game_screen_adventure";
    static constexpr std::string_view GameStartAdventure = "game_start_adventure";
    static constexpr std::string_view Settings = "settings";
    static constexpr std::string_view MoreSettings = "more_settings";
    static constexpr std::string_view GameWonAdventure = "game_won_adventure";
    static constexpr std::string_view GameLostAdventure = "game_lost_adventure";
    // This and the three names after it begin with the text of `GameEnd`, so a search by the
    // prefix "game_end" finds all five; compare whole texts to tell them apart.
    static constexpr std::string_view GameEndNewBest = "game_end_new_best";
    static constexpr std::string_view GameEndBestCombo = "game_end_best_combo";
    static constexpr std::string_view GameEndBestScore = "game_end_best_score";
    static constexpr std::string_view GameEndBestBoth = "game_end_best_both";
    static constexpr std::string_view GameEnd = "game_end";
    static constexpr std::string_view RateUs = "rate_us";
    // The reports know it with the blank at its end.
    static constexpr std::string_view DailyStreakInfo = "daily_streak_info ";
    static constexpr std::string_view NotificationPermission = "notification_permission";
    static constexpr std::string_view DataConsent = "data_consent";
    static constexpr std::string_view ManageYourData = "manage_your_data";
    static constexpr std::string_view EndOfAdventure = "end_of_adventure";
    static constexpr std::string_view Revive = "revive";
    // Not the same as `GameEndNewBest`, whose text is "game_end_new_best".
    static constexpr std::string_view NewBest = "new_best";
};

/// Properties of the player, for `IAnalytics::SetUserProperty`.
struct UserPropertyName {
    // `AppsFlyerAnalytics` overrides `SetUserProperty` with an empty body, so neither of these
    // properties reaches AppsFlyer that way.
    static constexpr std::string_view CurrentStreakDay = "current_streak_day";
    static constexpr std::string_view AdTrackerID = "ad_tracker_id";
};

}  // namespace Velloria::Analytics
