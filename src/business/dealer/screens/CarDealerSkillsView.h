#pragma once

#include "business/dealer/screens/CarDealerScreen.h"

namespace Korvane::Tessivar::Game {

/// For each assembly, how many repairs a dealer has done and how well it judges one for that.
class CarDealerSkillsView : public CarDealerScreen {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    std::array<SceneObject*, CarDealership::AssemblyCount> _rows{};
};

}  // namespace Korvane::Tessivar::Game
