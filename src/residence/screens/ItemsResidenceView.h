#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// The card on the Assets tab. It opens the player's residence or, while he has none, the market.
class ItemsResidenceView : public View {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    static void Open();

    SceneObject* _residenceNotPurchased = nullptr;
    std::vector<SceneObject*> _residencePurchased;
    Label* _leastPrice = nullptr;
    Image* _residencePhoto = nullptr;
    Label* _residenceTotalNetWorth = nullptr;
    Label* _residenceUpgradesCount = nullptr;
    std::vector<ProgressBar*> _fullnessBars;
};

}  // namespace Korvane::Tessivar::Game
