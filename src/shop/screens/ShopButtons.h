#pragma once

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// On a button: a tap offers the ticket packs.
class BuyTicketsButton : public Component {
public:
    void OnCreated() override;
};

/// The way to the removal of adverts, there while that is on offer: `<use template="no_ads_button"/>`.
class NoAdsButton : public View {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;

    SceneObject* _button = nullptr;
};

}  // namespace Korvane::Tessivar::Game
