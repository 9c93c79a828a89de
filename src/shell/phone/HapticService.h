#pragma once

#include <memory>

#include "core/GameServices.h"
#include "platform/device/Vibrator.h"

namespace Korvane::Services {

/// Plays the game's one vibration pattern.
class HapticService : public IGameService {
public:
    explicit HapticService(
        std::shared_ptr<Platform::IVibrator> vibrator = std::make_shared<Platform::DesktopVibrator>())
        : _vibrator(std::move(vibrator)) {}

    Task<> Init() override;
    /// Two short pulses: something went well.
    void PlaySuccess();

private:
    std::shared_ptr<Platform::IVibrator> _vibrator;
};

}  // namespace Korvane::Services
