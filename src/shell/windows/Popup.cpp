#include "shell/windows/Popup.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Screen.h"

namespace Korvane::Tessivar::Game {
namespace {

/// Even the shortest way takes this share of the whole time.
constexpr float LeastShare = 0.1f;
/// Shadows reach beyond the bar.
constexpr float Beyond = 96;
/// So many times as fast, it is gone by the time that a screen has slid in.
constexpr float DismissalHaste = 4;

}  // namespace

REGISTER_COMPONENT(Popup);

void Popup::OnCreated() {
    Instance = this;
    button = Object().GetInChildren<Button>();
    button->Object().SetActive(false);
    Place(HiddenY());
}

void Popup::OnResized() {
    // How far away it has to be depends on its height; unseen, it would take the taps of what lies there.
    if (GetBox().Opacity() <= 0) Place(HiddenY());
}

void Popup::SetTexts(std::string_view title, std::string_view text) {
    SceneObject& above = *Object().Find("title");
    above.Get<Label>()->SetText(title);
    above.SetActive(!title.empty());
    Object().Find("text")->Get<Label>()->SetText(text);
}
void Popup::SetIcon(std::string_view picture) {
    Object().Find("icon")->Get<Image>()->SetPicture(picture);
}

float Popup::HiddenY() const {
    return -(Screen::SafeArea().top + GetBox().Height() + Beyond);
}

void Popup::Place(float y) {
    GetBox().SetOffset({0, y});
    GetBox().SetOpacity(1 - std::clamp(y / HiddenY(), 0.0f, 1.0f));
}

void Popup::SlideTo(float y, float haste, std::function<void()> end) {
    const float from = GetBox().Offset().y;
    const float share = std::clamp(std::abs(y - from) / std::abs(HiddenY()), LeastShare, 1.0f);
    _slide = Animate(*this, share / (speed * haste), [=, this](double way) {
                 Place(static_cast<float>(Mix(from, y, way)));
             }).OnComplete(std::move(end));
}

void Popup::Stop() {
    _slide.Stop();
    CancelInvoke("Leave");
}

void Popup::Appear() {
    Stop();
    // Its height follows the text.
    button->Object().SetActive(true);
    GetBox().RebuildNow();
    if (GetBox().Opacity() <= 0) Place(HiddenY());
    button->SetInteractable(true);
    _drag = true;
    SlideTo(0, 1, [this] { Invoke("Leave", waitTime, [this] { Leave(); }); });
}

void Popup::Leave(float haste) {
    Stop();
    SlideTo(HiddenY(), haste, [this] {
        _drag = false;
        button->Object().SetActive(false);
        PopupDisappeared.Raise();
        if (std::exchange(_clearsAfterwards, false)) PopupDisappeared.Clear();
    });
}

void Popup::Dismiss() {
    button->SetInteractable(false);
    Leave(DismissalHaste);
}

void Popup::EndRoutineAndClear() {
    _clearsAfterwards = true;
    Leave();
}

bool Popup::TakesDrag(const PointerEvent& event) const {
    return _drag && std::abs(event.Moved().y) > std::abs(event.Moved().x);
}
void Popup::OnDragBegan(const PointerEvent& event) {
    Stop();
    button->SetInteractable(false);
    _posY = GetBox().Offset().y - event.position.y;
}
void Popup::OnDragged(const PointerEvent& event) {
    Place(std::clamp(_posY + event.position.y, HiddenY(), 0.0f));
}
void Popup::OnDragEnded(const PointerEvent& /*event*/) {
    Leave();
}

}  // namespace Korvane::Tessivar::Game
