/*
 * Loads the game-wide settings and keeps two switches, taxes and the business booster, in the
 * stored preferences. The switches are static and need no settings object, whereas the designers'
 * values are filled when the component is created.
 */
#include "core/settings/SettingsContainer.h"

#include "business/framework/BusinessType.h"
#include "core/config/ConfigFiles.h"
#include "core/config/Fields.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SettingsContainer);

namespace {
constexpr const char* TaxesKey = "feature_taxes";
constexpr const char* BoosterKey = "income_booster_all_businesses_used";
}  // namespace

bool SettingsContainer::IncludingTaxSystem() {
    // Changing the default of 1 would change the game for players who never touched the switch.
    return Preferences::GetInt(TaxesKey, 1) > 0;
}

void SettingsContainer::SetIncludingTaxSystem(bool including) {
    Preferences::SetInt(TaxesKey, including ? 1 : 0);
}

bool SettingsContainer::IsBoosterEnabled() {
    return Preferences::GetInt(BoosterKey) > 0;
}

void SettingsContainer::SetIsBoosterEnabled(bool enabled) {
    Preferences::SetInt(BoosterKey, enabled ? 1 : 0);
}

void SettingsContainer::OnCreated() {
    LoadConfigFiles(*this);
    // Loading comes first, so if it throws, Instance is not set to half-filled settings. A
    // component created while Instance is set reads the files as well, but does not replace it.
    if (!Instance) Instance = this;
    CheatsConfig::DeactivateCheats();
    Object().KeepAcrossScenes();
}

void Describe(Fields<SettingsContainer>& fields) {
    fields("BusinessColors", &SettingsContainer::BusinessColors).Required();
    fields("maximumAllowedActiveFootballContracts", &SettingsContainer::maximumAllowedActiveFootballContracts)
        .AboveZero();
    fields("defaultSlotsNumber", &SettingsContainer::defaultSlotsNumber).AboveZero();
    fields("RerollDelay", &SettingsContainer::RerollDelay);
    fields("enableBuyTicketsButton", &SettingsContainer::enableBuyTicketsButton);
    fields("taxPaymentHoursDeadline", &SettingsContainer::taxPaymentHoursDeadline);
    fields("allTaxPaymentMinutesDelay", &SettingsContainer::allTaxPaymentMinutesDelay);
    fields("taxPaymentReminderThreshold", &SettingsContainer::taxPaymentReminderThreshold);
    fields.Check([](SettingsContainer& settings, const Place& place, ConfigReport& report) {
        // One colour too many is reported just like one too few.
        if (settings.BusinessColors.size() != BusinessTypeCount) {
            report.Add(place.Member("BusinessColors"), "must hold one colour for each kind of business");
        }
    });
}

}  // namespace Korvane::Tessivar::Game
