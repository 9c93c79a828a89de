#pragma once

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Shows its part "emptyPlaceholder" while its part "content" has nothing in it.
class ContentEmptyPlaceholder : public View {
public:
    void UpdateScroll();

    void Bind(Binder& find) override;
    void OnShown() override { UpdateScroll(); }
    void OnLateFrame() override { UpdateScroll(); }

private:
    SceneObject* _content = nullptr;
    SceneObject* _emptyPlaceholder = nullptr;
};

}  // namespace Korvane::Tessivar::Game
