#include "shell/widgets/TimerWithText.h"

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(TimerWithText);

void TimerWithText::Bind(Binder& find) {
    find("text", text);
}

void TimerWithText::SetStartTime(int seconds) {
    _endTime = Clock::UtcNow().AddSeconds(seconds);
    SetTimerText();
}

void TimerWithText::StartTimer() {
    BalanceCounter::Instance->OnGlobalTick.Unsubscribe(this, &TimerWithText::Tick);
    BalanceCounter::Instance->OnGlobalTick.Subscribe(this, &TimerWithText::Tick);
}

void TimerWithText::Tick() {
    if (GetSecondsLeft() > 0) return SetTimerText();
    BalanceCounter::Instance->OnGlobalTick.Unsubscribe(this, &TimerWithText::Tick);
    OnTimerEnd.Raise();
}

void TimerWithText::SetTimerText() {
    text->SetText(FormatInvariant("00:{0:D2}", GetSecondsLeft()));
}

int TimerWithText::GetSecondsLeft() const {
    return (_endTime - Clock::UtcNow()).Seconds();
}

}  // namespace Korvane::Tessivar::Game
