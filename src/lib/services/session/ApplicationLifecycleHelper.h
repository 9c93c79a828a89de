#pragma once

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Velloria::Session {

/// Turns the app's pause and focus messages into events. A return to the foreground may raise `OnApplicationResumed`
/// twice: once for the end of the pause and once for the focus.
class ApplicationLifecycleHelper : public Component {
public:
    Event<> OnApplicationPaused;
    Event<> OnApplicationResumed;

    void OnPause(bool paused) override { (paused ? OnApplicationPaused : OnApplicationResumed).Raise(); }
    void OnFocus(bool focused) override {
        if (focused) OnApplicationResumed.Raise();
    }
};

}  // namespace Velloria::Session
