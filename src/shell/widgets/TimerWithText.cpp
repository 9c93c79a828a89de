#include "shell/widgets/TimerWithText.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(TimerWithText);

void TimerWithText::Bind(Binder& find) {
    find("text", _text);
}

void TimerWithText::SetStartTime(int seconds) {
    _endTime = Clock::UtcNow().AddSeconds(seconds);
    SetTimerText();
}

void TimerWithText::Follow() {
    RedrawOn(BalanceCounter::Instance->OnGlobalTick);
}

void TimerWithText::Redraw() {
    if (!_isRunning) return;
    if (GetSecondsLeft() > 0) return SetTimerText();
    _isRunning = false;
    OnTimerEnd.Raise();
}

void TimerWithText::SetTimerText() {
    _text->SetText(FormatInvariant("00:{0:D2}", GetSecondsLeft()));
}

int TimerWithText::GetSecondsLeft() const {
    return (_endTime - Clock::UtcNow()).Seconds();
}

}  // namespace Korvane::Tessivar::Game
