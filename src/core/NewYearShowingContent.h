#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Shows its decorations only in the New Year edition. In its layout they have the id "newYear[]".
class NewYearShowingContent : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    std::vector<SceneObject*> _showObjects;
};

}  // namespace Korvane::Tessivar::Game
