#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

/// Counts the interstitials and presses the removal of adverts on the player: on a new one at the fifth, on an old one
/// at the third after the day of the install, and from then on at every few.
class PurchaseNoAdsController : public Component {
public:
    void OnCreated() override;

private:
    void TryShowPopup();
};

}  // namespace Korvane::Tessivar::Game
