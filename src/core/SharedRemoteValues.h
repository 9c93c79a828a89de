#pragma once

#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"

/// Remote values that belong to no single feature.
namespace Korvane::Services::Remote {

/// 0 is the generous game, for players without remote adverts.
inline const RemoteValue<int> AppStore(RemoteConfigService::AppStore, 1, {.isStoredAtInstall = true});
inline const RemoteValue<bool> HVAEnabled(RemoteConfigService::HVAEnabled, false);

// TODO(shop): move these three beside the offers that they shape.
inline const RemoteValue<Amounts> TicketPackSizes(RemoteConfigService::TicketPackSize, "5,25,75",
                                                  {.isStoredAtInstall = true});
inline const RemoteValue<Amounts> TicketBundleSizes(RemoteConfigService::TicketBundleSize, "6,14",
                                                    {.beforeFirstFetch = "6, 14", .isStoredAtInstall = true});
inline const RemoteValue<int> NoAdsOfferInterstitialCount(RemoteConfigService::NoAdsOfferInterstitialCount, 3);

}  // namespace Korvane::Services::Remote
