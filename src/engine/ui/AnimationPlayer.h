#pragma once

#include <string_view>

#include "engine/base/Event.h"
#include "engine/drawing/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// Plays a vector animation, from its start each time it is shown. Its colour tints it. Layouts: `<animation id
/// name="confetti" loops="true" plays="false">` for assets/animations/confetti.json; without a size it has the
/// animation's own.
class AnimationPlayer : public Graphic {
public:
    AnimationPlayer();

    void SetAnimation(std::string_view name);
    /// From the start. One that does not loop stays at its last frame.
    void Play();
    /// Stays at the frame that it shows.
    void Stop() { _playing.Stop(); }
    bool IsPlaying() const { return _playing.IsRunning(); }
    /// It has played to its end; also one whose file can't be read, so that nobody waits for ever.
    Event<>& Ended() { return _ended; }

    void OnShown() override;
    void OnHidden() override { Stop(); }
    Box::Span ContentWidth() override;
    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;

private:
    void ShowFrame(int frame);

    Animation _animation;
    Tween _playing;
    Event<> _ended;
    int _frame = 0;
    bool _loops = false;
    bool _playsWhenShown = true;
};

}  // namespace Engine
