#pragma once

#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"

/// Remote values that belong to no single feature.
namespace Korvane::Services::Remote {

/// 0 is the generous game, for players without remote adverts.
inline const RemoteValue<int> AppStore(RemoteConfigService::AppStore, 1, {.isStoredAtInstall = true});
inline const RemoteValue<bool> HVAEnabled(RemoteConfigService::HVAEnabled, false);

}  // namespace Korvane::Services::Remote
