#include "online/adverts/AdsPopup.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Layouts.h"

namespace Korvane::Services {

REGISTER_COMPONENT(AdsPopupView);

namespace {

constexpr double IntroSeconds = 0.53;
constexpr double ActionSeconds = 1.53;
constexpr double HideSeconds = 2.03;

}  // namespace

void AdsPopupView::Show(std::function<void()> callback) {
    Object().SetActive(true);
    _animationEnded = std::move(callback);
    PlayStartAnim();
    Invoke("PlayCyclicAnim", IntroSeconds, [this] { PlayCyclicAnim(); });
    Invoke("CallAction", ActionSeconds, [this] {
        if (_animationEnded) _animationEnded();
    });
    Invoke("Hide", HideSeconds, [this] {
        _animation.Stop();
        Object().SetActive(false);
    });
}

void AdsPopupView::PlayStartAnim() {
    _animation.Stop();
    _animation = Animate(*this, IntroSeconds, [this](double share) {
                     _graphic->GetBox().SetScale(static_cast<float>(share));
                 }).SetEase(Ease::OutCubic);
}

void AdsPopupView::PlayCyclicAnim() {
    _animation.Stop();
    _animation = Animate(*this, IntroSeconds, [this](double share) {
                     _graphic->GetBox().SetScale(static_cast<float>(1 + 0.1 * share));
                 }).SetLoops(0, true);
}

void AdsPopup::Show(std::function<void()> callback) {
    if (!_view) {
        SceneObject& root = Scenes::AddRoot("AdsPopup");
        root.KeepAcrossScenes();
        _view = Layouts::Open("AdsPopup", root).Get<AdsPopupView>();
    }
    _view->Show(std::move(callback));
}

}  // namespace Korvane::Services
