#pragma once

#include <memory>
#include <vector>

#include "engine/base/Names.h"

namespace Platform {

/// One step of a vibration: how long, and how strong (0 to 255; 0 is a pause).
struct VibrationStep {
    int milliseconds;
    int amplitude;
    bool operator==(const VibrationStep&) const = default;
};

/// The device's vibration motor.
class IVibrator {
public:
    virtual ~IVibrator() = default;

    virtual void Initialise() = 0;
    /// Plays the steps once.
    virtual void Play(const std::vector<VibrationStep>& steps) = 0;
};

/// A desktop has none: it only remembers what it was asked to play last.
class DesktopVibrator : public IVibrator {
public:
    void Initialise() override { isInitialised = true; }
    void Play(const std::vector<VibrationStep>& steps) override { lastPlayed = steps; }

    bool isInitialised = false;
    std::vector<VibrationStep> lastPlayed;
};

}  // namespace Platform
