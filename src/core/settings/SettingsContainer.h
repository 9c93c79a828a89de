#pragma once

#include <vector>

#include "core/config/Catalogue.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

/// The designers' values that belong to the whole game; each catalogue is a `ConfigFile` in the namespace `Settings`,
/// declared by its feature. The first scene's settings survive every change of scene. All of assets/config is read when
/// the component is created; a file that is missing or wrong throws a `ConfigError`.
class SettingsContainer : public Component {
public:
    static inline Ref<SettingsContainer> Instance;

    /// Accent colours of the business screens, by `BusinessType`.
    std::vector<Colour> BusinessColors;
    /// Most advertising contracts that a sport club holds at once.
    int maximumAllowedActiveFootballContracts = 0;
    /// Business slots that every player has.
    // Twin in tools/simulate.py: FREE_SLOTS.
    int defaultSlotsNumber = 0;
    /// Hours after re-rolling a unique construction project before the next re-roll.
    int RerollDelay = 4;
    /// Reward sections show a button that buys tickets.
    bool enableBuyTicketsButton = false;
    /// Hours to pay a regular tax before it is late.
    int taxPaymentHoursDeadline = 72;
    /// Minutes after paying all taxes at once before that is possible again.
    int allTaxPaymentMinutesDelay = 30;
    /// A reminder shows while fewer hours than this are left to pay.
    int taxPaymentReminderThreshold = 36;

    /// Taxes exist. Stored as a preference; on unless switched off.
    static bool IncludingTaxSystem();
    static void SetIncludingTaxSystem(bool including);
    /// The income booster of all businesses runs. Stored as a preference.
    static bool IsBoosterEnabled();
    static void SetIsBoosterEnabled(bool enabled);

    int DefaultBusinessesSlotsNumber() const { return defaultSlotsNumber; }
    int MaximumAllowedActiveFootballContracts() const { return maximumAllowedActiveFootballContracts; }

    void OnCreated() override;

    friend void Describe(Fields<SettingsContainer>& fields);
};

}  // namespace Korvane::Tessivar::Game
