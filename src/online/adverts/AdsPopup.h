#pragma once

#include <functional>

#include "core/GameServices.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/View.h"

namespace Korvane::Services {

/// A short notice before an advert, above everything else.
class AdsPopupView : public View {
public:
    void Bind(Binder& find) override { find("graphic", _graphic); }

    /// Runs the action once the notice was seen, then hides. A later call replaces the action.
    void Show(std::function<void()> callback);

private:
    void PlayStartAnim();
    void PlayCyclicAnim();

    Image* _graphic = nullptr;
    Tween _animation;
    std::function<void()> _animationEnded;
};

class AdsPopup : public IGameService {
public:
    Task<> Init() override { return Task<>::Completed(); }
    void Show(std::function<void()> callback = {});

private:
    Ref<AdsPopupView> _view;
};

}  // namespace Korvane::Services
