/*
 * Shows one frame of a loaded animation at a time and lets a tween choose which. Play starts the
 * tween, its callback turns progress into a frame number, and ShowFrame asks for a repaint when
 * that number changes.
 */
#include "engine/ui/AnimationPlayer.h"

#include "engine/device/Device.h"
#include "engine/drawing/Canvas.h"
#include "engine/ui/Attributes.h"

namespace Engine {

AnimationPlayer::AnimationPlayer() : Graphic(Colour::White()) {}

void AnimationPlayer::SetAnimation(std::string_view name) {
    Stop();
    _animation = Animation::FromFile(Device::AssetsFolder() + "/animations/" + std::string(name) + ".json");
    _frame = 0;
    ContentChanged();
    // When it isn't shown yet, OnShown starts it later.
    if (IsShown() && _playsWhenShown) Play();
}

void AnimationPlayer::Play() {
    Stop();
    ShowFrame(0);
    const float seconds = _animation.Seconds();
    _playing = Animate(*this, static_cast<double>(seconds), [this, seconds](double share) {
        ShowFrame(_animation.FrameAt(static_cast<float>(share) * seconds, false));
    });
    // A loop count of 0 repeats. An animation without length is played once even if it should
    // loop, so that its end is still reported.
    _playing.SetLoops(_loops && seconds > 0 ? 0 : 1).OnComplete([this] { _ended.Raise(); });
}

void AnimationPlayer::ShowFrame(int frame) {
    if (std::exchange(_frame, frame) != frame) Repaint();
}

void AnimationPlayer::OnShown() {
    if (_playsWhenShown) Play();
}

Box::Span AnimationPlayer::ContentWidth() {
    return {0, 0, _animation.NaturalSize().width};
}
float AnimationPlayer::ContentHeight(float width) {
    const Size natural = _animation.NaturalSize();
    // Shrinks in proportion but never enlarges: 200 by 100 in a width of 100 is 50 high.
    return natural.width > width ? natural.height * width / natural.width : natural.height;
}

void AnimationPlayer::OnDraw(Canvas& canvas, const Rect& area) {
    canvas.DrawAnimation(_animation, _frame, area, GetColour());
}

void AnimationPlayer::Read(Attributes& from) {
    from.Take("loops", _loops);
    from.Take("plays", _playsWhenShown);
    ReadColour(from, "colour");
    std::string name;
    // The name comes last, because SetAnimation may start playing at once and Play needs the loop
    // setting.
    if (from.Take("name", name)) SetAnimation(name);
}

}  // namespace Engine
