#pragma once

#include "engine/ui/View.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The Invest tab: one page each for stocks, real estate and coins, with a badge on its name.
class InvestScreen : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

private:
    void Follow() override;
    void Redraw() override;

    SceneObject* _cryptoHeader = nullptr;
    NotifyObject* _investNotify = nullptr;
    NotifyObject* _realestateNotify = nullptr;
    NotifyObject* _cryptoNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
