#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The page of the Invest tab with the rent, the player's finest building and the ways to the two lists.
class RealEstateScreen : public View {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;

    Label* _worth = nullptr;
    Label* _incomeValue = nullptr;
    SceneObject* _suspendedBlock = nullptr;
    SceneObject* _empty = nullptr;
    Image* _finest = nullptr;
    Button* _openMarket = nullptr;
    NotifyObject* _realEstateNotify = nullptr;
    NotifyObject* _myPropertyNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
