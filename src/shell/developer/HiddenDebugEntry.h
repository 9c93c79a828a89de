#pragma once

#include "engine/base/Names.h"
#include "engine/ui/InputField.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// On a button that does not look like one: many taps during one visit ask for the developers' password. On a device
/// that is unlocked, one tap opens their menu.
class HiddenDebugEntry : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override { _tapCount = 0; }

private:
    void OnDebugUnlockTap();

    int _tapCount = 0;
};

/// Asks for that password; the right one unlocks the device and opens the menu.
class DebugPasswordPopup : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void SubmitDebugPassword();

    InputField* _password = nullptr;
};

}  // namespace Korvane::Tessivar::Game
