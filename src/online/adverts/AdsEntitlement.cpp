// The part of the advert placements that knows which adverts were bought away.
#include <utility>

#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"
#include "engine/base/Log.h"
#include "engine/tasks/Delay.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "shell/phone/PersistentManager.h"
#include "shop/IAPManager.h"

namespace Korvane::Services {
namespace {

using Tessivar::DataBase::DatabaseService;
using Tessivar::Game::IAPManager;
using Tessivar::Game::PersistentManager;
using Tessivar::Game::ShopProduct;

constexpr TimeSpan PeriodDuration = TimeSpan::FromDays(7);
constexpr int FirstCheckSeconds = 5;
const RemoteValue<int> CheckSeconds(RemoteConfigService::NoAdsCheckTime, 900, {.least = 1, .beforeFirstFetch = 60});

}  // namespace

// An unchanged value returns early, so listeners hear only of real changes and callers may repeat
// a value freely.
void AdsService::SetPurchasedNoAds(bool value) {
    if (value == _purchasedNoAds) return;
    _purchasedNoAds = value;
    if (value) CloseBanner();
    if (PersistentManager::Instance) PersistentManager::Instance->changeBannerAreaActive.Raise(!value);
    OnPurchasedAdsChanged.Raise(value);
}

bool AdsService::SavePurchasedNoAds() const {
    auto* database = GameServices::Get<DatabaseService>();
    // Success means that exactly one row was changed; a missing database gives false as well.
    return database &&
           database->ExecuteCommand("UPDATE PLAYER_TABLE SET NO_ADS_END_TIME = ?, NO_ADS_LIFETIME = ?",
                                    Tessivar::DataBase::LocalTicks(_noPurchasedAdsEndTime), _isLifetimeNoAds) == 1;
}

void AdsService::InitializePurchasedNoAds(const Tessivar::DataBase::PlayerDataTable& info) {
    const UtcTime now = Clock::UtcNow();
    _noPurchasedAdsEndTime = info.NoAdsEndTime;
    _isLifetimeNoAds = info.NoAdsLifetime;
    // A purchase sets the end seven days ahead, so a later one does not fit the present clock, for
    // instance after the clock was set back. Read on day 10, an end on day 30 is cut to day 17 and
    // saved.
    if (_noPurchasedAdsEndTime > now + PeriodDuration) {
        _noPurchasedAdsEndTime = now + PeriodDuration;
        SavePurchasedNoAds();
    }
    // The flag must be set before the loop, or `AddPurchasedNoAds` would only queue the waiting
    // purchases again.
    _isPlayerRowRead = true;
    for (const std::string& productKey : std::exchange(_purchasesBeforeRow, {}))
        AddPurchasedNoAds(productKey);
    SetPurchasedNoAds(_noPurchasedAdsEndTime > now || _isLifetimeNoAds);
    Log::Info(FormatInvariant("No ads end time is {0}", _noPurchasedAdsEndTime));
    FirebaseService::SendSimpleMessageToAll(_purchasedNoAds ? "no_ads_enabled" : "no_ads_disabled");
}

// False means that nothing was saved: the product is another one, the purchase waits for the
// player's row, or the write failed.
bool AdsService::AddPurchasedNoAds(std::string_view productKey) {
    const bool isLifetime = productKey == ShopProduct::NoAdsLifetimeId;
    if (!isLifetime && productKey != ShopProduct::NoAdsSevenDaysId) return false;
    if (!_isPlayerRowRead) {
        // The row would overwrite it.
        _purchasesBeforeRow.emplace_back(productKey);
        return false;
    }
    DatabaseService& database = Database();
    // The old values are captured before the change, so an undone transaction restores them. The
    // adverts themselves go only after the commit, and a purchase that is rolled back never hides
    // the banner.
    database.IfUndone([this, endTime = _noPurchasedAdsEndTime, wasLifetime = _isLifetimeNoAds] {
        _noPurchasedAdsEndTime = endTime;
        _isLifetimeNoAds = wasLifetime;
    });
    if (isLifetime) {
        _isLifetimeNoAds = true;
    } else {
        // The week starts anew and is not added to what remains: bought with three days left, it
        // gives seven days and not ten.
        _noPurchasedAdsEndTime = Clock::UtcNow() + PeriodDuration;
    }
    const bool isSaved = SavePurchasedNoAds();
    database.AfterCommit([this] { SetPurchasedNoAds(true); });
    return isSaved;
}

void AdsService::ResetPurchasedNoAds() {
    _isLifetimeNoAds = false;
    _noPurchasedAdsEndTime = Clock::UtcNow();
    SetPurchasedNoAds(false);
    SavePurchasedNoAds();
}

Task<> AdsService::CheckPurchasedNoAds() {
    for (;;) {
        co_await Delay(TimeSpan::FromSeconds(FirstCheckSeconds));
        // A receipt for the lifetime product restores it when the saved row lacks it. This comes
        // before the expiry test, so an owner does not first lose his expired week.
        if (!_isLifetimeNoAds && IAPManager::Instance && IAPManager::Instance->HasReceipt(ShopProduct::NoAdsLifetimeId))
            AddPurchasedNoAds(ShopProduct::NoAdsLifetimeId);
        if (_purchasedNoAds && !_isLifetimeNoAds && _noPurchasedAdsEndTime < Clock::UtcNow()) {
            ResetPurchasedNoAds();
            FirebaseService::SendSimpleMessageToAll("noAdsSevenDays_purchase_refunded");
        }
        Log::Info("Check receipt");
        // The loop starts over with the short delay, so a setting of 900 makes a round of about
        // 905 seconds.
        co_await Delay(TimeSpan::FromSeconds(CheckSeconds.Get()));
    }
}

}  // namespace Korvane::Services
