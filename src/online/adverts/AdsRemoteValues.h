#pragma once

#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"

namespace Korvane::Services::Remote {

/// An interstitial when a screen opens, and the least time between two.
inline const RemoteValue<bool> AdBreakEnabled(RemoteConfigService::AdBreakEnabled, false);
inline const RemoteValue<int> AdBreakSeconds(RemoteConfigService::AdBreakInterval, 180);
/// The same when the game comes back from the background.
inline const RemoteValue<bool> AdWakeUpEnabled(RemoteConfigService::AdWakeUpEnabled, false);
inline const RemoteValue<int> AdWakeUpSeconds(RemoteConfigService::AdWakeUpPeriod, 60);
/// How long new players are left alone.
inline const RemoteValue<int> AdsInitialDelayHours(RemoteConfigService::AdsInitialDelay, 0);

}  // namespace Korvane::Services::Remote
