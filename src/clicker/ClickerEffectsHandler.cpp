/*
 * Answers a tap with a burst of money, a pulse of the icon and a pulse of the glow. Quick taps add
 * up in two intensities, which `HandleInteraction` moves before the pulses read them and which go
 * back when a pulse runs to its end. The bursts come from a pool and are given back by a routine
 * of their own.
 */
#include "clicker/ClickerEffectsHandler.h"

#include <algorithm>

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Motions.h"
#include "engine/ui/Particles.h"
#include "shell/phone/PersistentManager.h"
#include "shell/widgets/PoolManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClickerEffectsHandler);

namespace {

constexpr double PulseSeconds = 0.15;

Routine DespawnAfter(Ref<SceneObject> burst, double seconds) {
    co_await Seconds(seconds);
    // The burst is checked after the wait, as it may be gone by then.
    if (burst) PoolManager::Despawn(*burst);
}

}  // namespace

void ClickerEffectsHandler::Bind(Binder& find) {
    find("moneyParticles", _particleSystem);
    find("clickArea", _clickArea);
    find("particlesParent", _particlesParent);
    find("clickIcon", _clickIcon);
    find("clickGlow", _clickGlow);
    find.Setting("fade-increment", _fadeIncrement);
    find.Setting("scale-increment", _scaleIncrement);
    find.Setting("fade-decrease-speed", _fadeDecreaseSpeed);
    _clickGlow->GetBox().SetOpacity(MIN_FADE_FOR_GLOW_ANIMATION);
}
void ClickerEffectsHandler::OnCreated() {
    _clickArea->Pressed().Subscribe(this, &ClickerEffectsHandler::OnPointerDown);
}
// This ends the two pulses. Bursts still in the air are left to their own routines.
void ClickerEffectsHandler::OnHidden() {
    _clickIconSequence.Stop(true);
    _clickGlowSequence.Stop(true);
}

void ClickerEffectsHandler::HandleInteraction(Point screenPosition) {
    PlayMoneyParticles(screenPosition);
    // With the default steps and no pause between taps, the glow reads 0.15, 0.3 and so on and is
    // full at the seventh tap. The scale below loses 0.005 a tap and stops at 0.924 with the
    // sixteenth.
    _currentGlowIntensity =
        std::clamp(_currentGlowIntensity + _fadeIncrement, MIN_FADE_FOR_GLOW_ANIMATION, MAX_FADE_FOR_GLOW_ANIMATION);
    _currentScaleIntensity = std::clamp(_currentScaleIntensity - _scaleIncrement, SCALE_FOR_ANIMATION, 1.0f);
    PulseIcon();
    PulseGlow();
}

void ClickerEffectsHandler::PulseIcon() {
    // The running pulse has to go first, or two sequences would scale the same icon. A tap before
    // its end finds the intensity not yet reset, and so goes deeper.
    _clickIconSequence.Stop();
    Box& icon = _clickIcon->GetBox();
    Sequence pulse(*this);
    pulse.Append(ScaleTo(icon, _currentScaleIntensity, PulseSeconds).SetEase(Ease::OutCubic));
    // Whatever its name says, the value is used as a duration in seconds: a greater one makes the
    // return slower.
    pulse.Append(ScaleTo(icon, 1, static_cast<double>(_fadeDecreaseSpeed)));
    _clickIconSequence = pulse.Start();
    _clickIconSequence.SetEase(Ease::OutCubic).OnComplete([this] { _currentScaleIntensity = 1; });
}

void ClickerEffectsHandler::PulseGlow() {
    _clickGlowSequence.Stop();
    Box& glow = _clickGlow->GetBox();
    Sequence pulse(*this);
    pulse.Append(FadeTo(glow, _currentGlowIntensity, PulseSeconds).SetEase(Ease::OutCubic));
    pulse.Append(
        FadeTo(glow, MIN_FADE_FOR_GLOW_ANIMATION, static_cast<double>(_fadeDecreaseSpeed)).SetEase(Ease::OutQuad));
    _clickGlowSequence = pulse.Start();
    // Only a pulse that is left to finish clears the glow, so the next tap after a pause starts
    // again from one step.
    _clickGlowSequence.OnComplete([this] { _currentGlowIntensity = 0; });
}

void ClickerEffectsHandler::PlayMoneyParticles(Point position) {
    SceneObject* burst = PoolManager::Spawn(_particleSystem, position, 0);
    if (!burst) return;
    burst->SetParent(*_particlesParent);
    burst->GetBox().SetScale(1);
    // The tap comes in screen coordinates and the offset is within the parent, hence the
    // conversion once the burst hangs there.
    burst->GetBox().SetOffset(_particlesParent->GetBox().ToLocal(position));
    const auto* particles = burst->GetInChildren<Particles>();
    // A template without particles still goes back to the pool, after one second.
    const double lifetime = particles ? static_cast<double>(particles->LifeTime()) : 1;
    // The burst comes back to its pool also when the player has left the screen meanwhile.
    Component* owner = PersistentManager::Instance ? static_cast<Component*>(PersistentManager::Instance.Get()) : this;
    owner->StartRoutine(DespawnAfter(burst, lifetime));
}

}  // namespace Korvane::Tessivar::Game
