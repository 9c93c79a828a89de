#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

/// On a button: a tap closes the window that it stands in, also one that the back key may not close. The templates
/// "header" and "popup_header" have one. Quick taps go back through several windows.
class CloseButton : public Component {
public:
    void OnCreated() override;

private:
    void Close();
};

}  // namespace Korvane::Tessivar::Game
