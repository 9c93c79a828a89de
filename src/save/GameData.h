#pragma once

#include <string>
#include <string_view>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

/// A value that is kept as soon as it is assigned and read afresh each time. A truth value is kept as 1 or 0; any other
/// number reads as false.
template <class T>
class KeptValue {
public:
    enum class Place {
        /// The device's own preferences, which no save file carries along.
        Device,
        /// `PrefsService`, and so the save file. Not before that service is ready.
        SaveFile,
    };
    using Fallback = std::conditional_t<std::is_same_v<T, std::string>, const char*, T>;

    constexpr KeptValue(const char* key, Fallback fallback, Place place = Place::Device)
        : _key(key), _fallback(fallback), _place(place) {}
    KeptValue(const KeptValue&) = delete;
    KeptValue& operator=(const KeptValue&) = delete;

    operator T() const { return Get(); }
    T Get() const;
    constexpr Fallback Default() const { return _fallback; }
    const KeptValue& operator=(const T& value) const;

private:
    const char* _key;
    Fallback _fallback;
    Place _place;
};

/// Flags and counters that the features share: `if (GameData::NewPlayerStatus)`, `GameData::NewPlayerStatus = false`.
class GameData {
public:
    /// The tax tutorial has ended or is not needed.
    static constexpr KeptValue<bool> TaxesTutorialCompleted{"taxes_tutorial_completed", false};
    static constexpr KeptValue<bool> BasicTaxSystemActivated{"taxes_basic_system_activated", false};
    /// True until the first run of a new installation has ended.
    static constexpr KeptValue<bool> NewPlayerStatus{"new_player_status", true};
    static constexpr KeptValue<std::string> LastLoginVersion{"last_login_version_string", ""};

    /// The offers to remove adverts and of bundles: -1 not decided, 0 and 1 delayed for an existing and a new player,
    /// 2 shown.
    static constexpr KeptValue<int> ShowPurchasePopupStatus{"show_purchase_popup_status", -1};
    static constexpr KeptValue<int> ShowBundlePurchasePopupStatus{"show_bundle_purchase_popup_status", -1};

    // Completed purchases in the store: all, and by product.
    static constexpr KeptValue<int> InAppPurchasesNum{"in_app_purchases_num", 0};
    static constexpr KeptValue<int> SmallBundlePurchaseNum{"smallBundlePurchaseNum", 0};
    static constexpr KeptValue<int> MediumBundlePurchaseNum{"mediumBundlePurchaseNum", 0};
    static constexpr KeptValue<int> Mp1BundlePurchaseNum{"mp1PurchaseNum", 0};
    static constexpr KeptValue<int> Mp2BundlePurchaseNum{"mp2PurchaseNum", 0};
    static constexpr KeptValue<int> Mp3BundlePurchaseNum{"mp3PurchaseNum", 0};
    static constexpr KeptValue<int> Ap1BundlePurchaseNum{"ap1PurchaseNum", 0};
    static constexpr KeptValue<int> Ap2BundlePurchaseNum{"ap2PurchaseNum", 0};
    static constexpr KeptValue<int> Ap3BundlePurchaseNum{"ap3PurchaseNum", 0};
    static constexpr KeptValue<int> NoAdsSevenPurchasesNum{"no_ads_seven_purchase_num", 0};
    static constexpr KeptValue<int> NoAdsLifetimePurchasesNum{"no_ads_lifetime_purchase_num", 0};
    /// What the crossed-out price beside a bundle adds to the real one.
    static constexpr KeptValue<float> FakeSmallBundlePricePercent{"fake_small_bundle_price_percent", 1.005f};
    static constexpr KeptValue<float> FakeMediumBundlePricePercent{"fake_medium_bundle_price_percent", 1.005f};

    /// The New Year edition is due now, and it is what this run shows.
    static constexpr KeptValue<bool> NewYearMustEnabled{"new_year_must_enabled", false};
    static constexpr KeptValue<bool> NewYearActivated{"new_year_activation_status", false};
    /// Its first and last day, month first, parted by ";".
    static constexpr KeptValue<std::string> NewYearDatesString{"new_year_dates", "12.05.2024;01.10.2025"};
    static constexpr KeptValue<bool> NewYearForceState{"new_year_force_activation_status", false};

    /// The most businesses that the player has held at once.
    static constexpr KeptValue<int> MaxReachedBusinessesCount{"max_reached_businesses_in_stock", 0,
                                                              KeptValue<int>::Place::SaveFile};
    /// When the player last paid all taxes at once; without that, the beginning of time.
    static UtcTime GetAllTaxesPaidDateTime();
    static void SetAllTaxesPaidDateTime(UtcTime time);

    static bool GetReleaseNoteWasShown(std::string_view version);
    static void SetReleaseNoteWasShown(std::string_view version, bool wasShown);

    /// Not kept.
    static inline bool TaxesTutorialInProgress = false;
};

}  // namespace Korvane::Tessivar::Game
