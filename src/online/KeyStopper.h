#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Widget.h"

namespace Korvane::Services {

/// On a window that the back key does not close: while it is shown, no key reaches what lies behind.
class KeyStopper : public Widget {
public:
    void OnShown() override;
    bool OnKey(const KeyPress&) override { return true; }
};

}  // namespace Korvane::Services
