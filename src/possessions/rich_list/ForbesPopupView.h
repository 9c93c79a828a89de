#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// Tells the player how far he has climbed since he last looked at the rich list.
class ForbesPopupView : public View, public IPreparedScreen {
public:
    void Open(int currentRank, int previousRank);

    void Bind(Binder& find) override;
    void OpenPrepared() override { Open(188, 200); }

private:
    Image* _photo = nullptr;
    Label* _currentRank = nullptr;
    Label* _previousRank = nullptr;
};

}  // namespace Korvane::Tessivar::Game
