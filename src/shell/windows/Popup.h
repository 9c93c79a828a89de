#pragma once

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {

/// The notification bar: it slides down into its place, stays a moment and slides out above the screen. The player can
/// push it away earlier. It stands in the game scene; whoever has several things to say shows the next one when
/// `PopupDisappeared` is raised.
///
///     Popup::Instance->SetTexts(Localize(titleKey), task.Name());
///     Popup::Instance->Appear();
class Popup : public Widget {
public:
    static inline Ref<Popup> Instance;

    /// A whole way takes 1 / `speed` seconds, a part of it accordingly less.
    float speed = 1;
    /// Seconds in its place.
    float waitTime = 2.5f;
    /// It has slid out.
    Event<> PopupDisappeared;
    /// The bar's body, to be tapped.
    Button* button = nullptr;

    /// Small text above the main one, which may be empty.
    void SetTexts(std::string_view title, std::string_view text);
    void SetIcon(std::string_view picture);
    /// Slides in from where it is.
    void Appear();
    /// Hurries out, and takes no tap on its way.
    void Dismiss();
    /// Slides out now and then drops every subscriber of `PopupDisappeared`.
    void EndRoutineAndClear();

    void OnCreated() override;
    void OnResized() override;
    bool TakesDrag(const PointerEvent& event) const override;
    void OnDragBegan(const PointerEvent& event) override;
    void OnDragged(const PointerEvent& event) override;
    void OnDragEnded(const PointerEvent& event) override;

private:
    /// The upper end of its way, above the screen; the lower one is 0.
    float HiddenY() const;
    void Place(float y);
    void SlideTo(float y, float haste, std::function<void()> end);
    void Leave(float haste = 1);
    void Stop();

    Tween _slide;
    float _posY = 0;
    bool _drag = false;
    bool _clearsAfterwards = false;
};

}  // namespace Korvane::Tessivar::Game
