#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Hides the parts of the earning screen that remote configuration switches off ("appstore"); they have the id
/// "toOff[]".
class EarningScreenRemoteConfigSetter : public View {
public:
    bool IsHidden() const { return _isHidden; }
    void SetHidden(bool hidden);

    void Bind(Binder& find) override { find("toOff[]", _objectsToOff); }
    void OnCreated() override;

private:
    std::vector<SceneObject*> _objectsToOff;
    bool _isHidden = false;
};

}  // namespace Korvane::Tessivar::Game
