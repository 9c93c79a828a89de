#pragma once

#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"
#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Services::Remote {

/// The number of a `Tessivar::Scripts::RatingMode`.
inline const RemoteValue<int> RatingMode(RemoteConfigService::RatingMode, 1, {.preference = "rate_mode"});

}  // namespace Korvane::Services::Remote

namespace Korvane::Tessivar::Scripts {

enum class RatingMode { WithoutStars, WithStars, Disabled };

/// When the player may be asked for a rating: from the third start on, not in its first seconds, with growing pauses,
/// nine times at most, and never after an answer. It stands in the game scene, where it counts the starts.
class RatingRequests : public Component {
public:
    static constexpr double StartDelay = 40;

    static RatingMode Mode();
    /// The log tells why not.
    static bool IsDue();
    /// The player is being asked: the next pause begins.
    static void Count();
    static void SetRated();

    void OnCreated() override;
};

}  // namespace Korvane::Tessivar::Scripts
