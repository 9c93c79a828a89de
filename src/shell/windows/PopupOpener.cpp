/*
 * Slides a popup between its place and a point two screen heights away, while the background fades
 * in step with it. Callbacks and the leaving state stay with the base class: Forward finishes in
 * EndForward, and Hide passes through BeginHide before the motion and EndHide after it. The base
 * also calls Park, at creation and when the popup is hidden, so that a fresh opening starts out of
 * sight.
 */
#include "shell/windows/PopupOpener.h"

#include <limits>

#include "engine/ui/BackdropImage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Motions.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "shell/windows/BackButtonHandler.h"

namespace Korvane::Tessivar::Game {

void PopupOpener::OnCreated() {
    // Made before the base call, which parks the popup and with it the background. As a sibling it
    // does not move with the popup.
    if (SceneObject* parent = Object().Parent()) {
        background = parent->AddChild(Object().Name() + "Background", false);
        background->Add<BackdropImage>();
    }
    ScreenOpener::OnCreated();
}

// The background hangs on the popup's parent, so it would stay behind if it were not destroyed
// here.
PopupOpener::~PopupOpener() {
    if (background) background->Destroy();
}

Point PopupOpener::StartOffset() {
    return {0, 2 * Screen::GetSize().height};
}

Point PopupOpener::EndOffset() const {
    if (!customEndPosition) return {};
    // Pivots are read from the screen, so the layout must be up to date. With an own offset of
    // 2000, an own pivot at 2500 and the target's at 700, the result is 2000 + 700 - 2500 = 200.
    Screen::RebuildNow();
    return GetBox().Offset() + customEndPosition->GetBox().PivotOnScreen() - GetBox().PivotOnScreen();
}

void PopupOpener::Park() {
    GetBox().SetOffset(StartOffset());
    if (!background) return;
    background->GetBox().SetOpacity(0);
    background->SetActive(false);
}

void PopupOpener::Forward(Callbacks callbacks) {
    if (background) {
        // The background goes to the top first and the popup then above it; in the other order it
        // would cover the popup.
        background->SetSiblingIndex(std::numeric_limits<std::size_t>::max());
        Object().SetSiblingIndex(std::numeric_limits<std::size_t>::max());
        background->SetActive(true);
        background->GetBox().SetTakesInput(true);
    }
    BackButtonHandler::AddToStack(Object());
    // The background is a picture of what lies there when it comes into sight.
    const double delay = SlideSecondsLeft();
    MoveTo(EndOffset(), 1, "popupShow", delay, [this, callbacks = std::move(callbacks)] { EndForward(callbacks); });
}

void PopupOpener::Hide(Callbacks callbacks) {
    if (!BeginHide(std::move(callbacks))) return;
    if (background) background->GetBox().SetTakesInput(false);
    MoveTo(StartOffset(), 0, "popupHide", 0, [this] { EndHide(); });
}

void PopupOpener::MoveTo(Point offset, float opacity, const char* motion, double delay, std::function<void()> end) {
    const Theme::Motion& way = Theme::GetMotion(motion);
    // Both start values are taken as they are now, so a popup that turns round halfway does not
    // jump.
    const Point fromOffset = GetBox().Offset();
    const float fromOpacity = background ? background->GetBox().Opacity() : 0;
    Tween tween = Animate(*this, way.seconds, [=, this](double share) {
        GetBox().SetOffset(Mix(fromOffset, offset, share));
        if (background) background->GetBox().SetOpacity(static_cast<float>(Mix(fromOpacity, opacity, share)));
    });
    Move(tween.SetEase(EaseByName(way.ease)).SetDelay(delay), std::move(end));
}

}  // namespace Korvane::Tessivar::Game
