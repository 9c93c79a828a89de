/*
 * Answers whether an event name is on the fixed allow-list for DevToDev, by looking it up in a
 * hash set.
 */
#include "lib/services/analytics/AnalyticsVocabulary.h"

#include <unordered_set>

namespace Velloria::Analytics {

bool AnalyticsEventNames::IsAllowed(std::string_view eventName) {
    // Built on the first call and then kept. The entries are views of string literals, which live
    // as long as the program, so no text is copied. A constant added to `AnalyticsEventNames` is
    // not let through until it is listed here too.
    static const std::unordered_set<std::string_view> allowed = {
        LoGameStart, LoGameEnd, GameStart, GameEnd, GameResume, NewBestScore, NewBestCombo, UnlockFeature, AccessAdventure, SettingsChange, NotificationDelivered, NotificationOpened, AppLoadingTime, UserRating, ScreenView, ButtonInteraction, RemoteConfigChange, AppStart, FpsDrop, UserFunnel, ItemTransaction, CurrencyBalance, PurchaseStarted, PurchaseFailure, PurchaseSuccess, IapClick, IapSuccess, IapFail, CampaignDetails, ExperimentAssignment, ADRequestSent, ADLoaded, ADLoadFailed, ADShow, ADShowFailed, ADClicked, ADOpportunityTriggered, ADExpired, "blaster_cancelled", "blaster_clicked", "blaster_finished", "blaster_tutor_finished", "blaster_tutor_started", "daily_reward", "hook_cancelled", "hook_clicked", "hook_finished", "hook_tutor_finished", "hook_tutor_started", "init_tutor_finished", "init_tutor_started", "interstitial_displayed", "interstitial_finished", "interstitial_requested", "interstitial_started", "level_fail", "level_finished", "level_quit", "level_restarted", "level_started", "magnet_cancelled", "magnet_clicked", "magnet_finished", "magnet_tutor_finished", "magnet_tutor_started", "menu_anim_end", "stars_anim_en", "treasure_hunt_window_opened", "treasure_hunt_window_closed", "treasure_hunt_arrows_banked", "treasure_hunt_cumulative_total", "treasure_hunt_frame_unlocked", "treasure_hunt_panel_impression"};
    // The whole text must match, case included: "level_fail" passes, "level_failed" and
    // "Level_Fail" do not.
    return allowed.contains(eventName);
}

}  // namespace Velloria::Analytics
