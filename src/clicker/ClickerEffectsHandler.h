#pragma once

#include <memory>

#include "engine/base/Names.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// What a tap on the money clicker looks like: money flies from under the finger, the coin shrinks and comes back, and
/// a glow gets brighter with quick taps. Its parts: `clickArea` (a button), `clickIcon`, `clickGlow`, `particlesParent`
/// and the template `moneyParticles`, of which a `PoolManager` pool keeps the instances.
class ClickerEffectsHandler : public View {
public:
    static constexpr float SCALE_FOR_ANIMATION = 0.924f;
    static constexpr float MAX_FADE_FOR_GLOW_ANIMATION = 1;
    static constexpr float MIN_FADE_FOR_GLOW_ANIMATION = 0;

    const std::shared_ptr<const Template>& MoneyParticles() const { return _particleSystem; }

    /// The finger came down here.
    void HandleInteraction(Point screenPosition);

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnHidden() override;

private:
    void OnPointerDown(const PointerEvent& event) { HandleInteraction(event.position); }
    void PlayMoneyParticles(Point position);
    void PulseIcon();
    void PulseGlow();

    std::shared_ptr<const Template> _particleSystem;
    Button* _clickArea = nullptr;
    SceneObject* _particlesParent = nullptr;
    SceneObject* _clickIcon = nullptr;
    SceneObject* _clickGlow = nullptr;
    float _currentGlowIntensity = 0;
    float _currentScaleIntensity = 1;
    float _fadeIncrement = 0.15f;
    float _scaleIncrement = 0.005f;
    float _fadeDecreaseSpeed = 1;
    Tween _clickIconSequence;
    Tween _clickGlowSequence;
};

}  // namespace Korvane::Tessivar::Game
