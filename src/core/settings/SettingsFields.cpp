/*
 * Declares how config fields fill the settings types, from slots, bundles and flags to logos,
 * release notes and the game-wide values. Each function lists the fields of one type with the
 * rules for single values; where a rule spans a whole list, it adds a check that reads the filled
 * object. The checks add what they find to a report and go on, so one run can show several
 * mistakes.
 */
#include "core/config/Fields.h"
#include "core/settings/SettingsContainer.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<BuySlotInfo>& fields) {
    // Slots are fetched by id and the search ends at the first match, so a repeated id would hide
    // the later slot.
    fields("id", &BuySlotInfo::_id).Required().Unique();
    fields("price", &BuySlotInfo::_price).AboveZero();
    fields("slotNumber", &BuySlotInfo::_slotNumber).AboveZero();
    fields("buyTimeInSeconds", &BuySlotInfo::_buyTimeInSeconds).AboveZero();
}

void Describe(Fields<AdditionalSlotsContainer>& fields) {
    fields("additionalSlots", &AdditionalSlotsContainer::_additionalSlots).Required();
}

void Describe(Fields<BundleValueInfo>& fields) {
    fields("Id", &BundleValueInfo::Id).Required();
    fields("NameId", &BundleValueInfo::NameId).Required().Key();
    fields("type", &BundleValueInfo::type);
    fields("carIDs", &BundleValueInfo::carIDs);
    fields("aircraftIDs", &BundleValueInfo::aircraftIDs);
    fields("yachtIDs", &BundleValueInfo::yachtIDs);
    fields("realEstateIDs", &BundleValueInfo::realEstateIDs);
    fields("islandIDs", &BundleValueInfo::islandIDs);
}

void Describe(Fields<BundleValuesContainer>& fields) {
    fields("Items", &BundleValuesContainer::Items).Required();
    // Ids must count up from 1 in list order, which puts id 3 at index 2 and also rules out
    // repeats. An empty list passes.
    fields.Check([](BundleValuesContainer& bundles, const Place& place, ConfigReport& report) {
        for (std::size_t i = 0; i < bundles.Items.size(); ++i) {
            // With ids 1, 2, 4, 5 the check asks for 3 at Items[2] and for 4 at Items[3], so a
            // single gap is reported for each entry behind it.
            if (bundles.Items[i]->Id == static_cast<int>(i) + 1) continue;
            const std::string name = "Items[" + std::to_string(i) + "].Id";
            report.Add(place.Member(name.c_str()), "must be " + std::to_string(i + 1));
        }
    });
}

void Describe(Fields<FlagsContainer>& fields) {
    fields("flags", &FlagsContainer::_flags).Required().Picture();
    fields.Check([](FlagsContainer& flags, const Place& place, ConfigReport& report) {
        // Working on a copy leaves the configured order alone, while sorting brings equal names
        // together: US, DE, US becomes DE, US, US.
        std::vector<std::string> sorted = flags._flags;
        std::sort(sorted.begin(), sorted.end());
        const auto twice = std::adjacent_find(sorted.begin(), sorted.end());
        // Only the first repeated name in sorted order is reported; a second one shows up once the
        // first is gone.
        if (twice != sorted.end()) report.Add(place.Member("flags"), "holds " + *twice + " twice");
        for (const std::string& flag : sorted) {
            // Only a to z count as small letters, so digits and hyphens pass.
            const bool isCapital = std::all_of(flag.begin(), flag.end(), [](char c) { return c < 'a' || c > 'z'; });
            if (!isCapital) report.Add(place.Member("flags"), "holds " + flag + ", which is not in capital letters");
        }
    });
}

void Describe(Fields<SpriteDictionaryEntry>& fields) {
    // Products are found by an exact match on the key, and the first match wins.
    fields("key", &SpriteDictionaryEntry::key).Required().Unique();
    fields("sprite", &SpriteDictionaryEntry::sprite).Required().Picture();
}

void Describe(Fields<LogosContainer>& fields) {
    fields("productLogos", &LogosContainer::_productLogos);
    fields("currenciesLogos", &LogosContainer::_currenciesLogos).Required().Picture();
    fields("businessesLogos", &LogosContainer::_businessesLogos).Required().Picture();
    fields("realEstateLogo", &LogosContainer::_realEstateLogo).Required().Picture();
    fields("stocksLogo", &LogosContainer::_stocksLogo).Required().Picture();
    fields.Check([](LogosContainer& logos, const Place& place, ConfigReport& report) {
        // The length is all that can be checked here; two logos in swapped places would pass and
        // show up under the wrong business.
        if (logos._businessesLogos.size() != BusinessTypeCount) {
            report.Add(place.Member("businessesLogos"), "must hold one logo for each kind of business");
        }
    });
}

void Describe(Fields<ReleaseNoteInfo>& fields) {
    fields("Version", &ReleaseNoteInfo::Version).Required();
    fields("TittleKey", &ReleaseNoteInfo::TittleKey).Required().Key();
    fields("DescriptionKey", &ReleaseNoteInfo::DescriptionKey).Required().Key();
}

void Describe(Fields<ReleaseNotesContainer>& fields) {
    fields("releaseNotes", &ReleaseNotesContainer::releaseNotes).Required();
}

void Describe(Fields<SettingsContainer>& fields) {
    fields("BusinessColors", &SettingsContainer::BusinessColors).Required();
    // This count and defaultSlotsNumber start at 0 in the class, outside what AboveZero asks for,
    // whereas the fields below carry usable defaults.
    fields("maximumAllowedActiveFootballContracts", &SettingsContainer::maximumAllowedActiveFootballContracts)
        .AboveZero();
    fields("defaultSlotsNumber", &SettingsContainer::defaultSlotsNumber).AboveZero();
    fields("RerollDelay", &SettingsContainer::RerollDelay);
    fields("enableBuyTicketsButton", &SettingsContainer::enableBuyTicketsButton);
    fields("taxPaymentHoursDeadline", &SettingsContainer::taxPaymentHoursDeadline);
    fields("allTaxPaymentMinutesDelay", &SettingsContainer::allTaxPaymentMinutesDelay);
    fields("taxPaymentReminderThresold", &SettingsContainer::taxPaymentReminderThresold);
    fields.Check([](SettingsContainer& settings, const Place& place, ConfigReport& report) {
        if (settings.BusinessColors.size() != BusinessTypeCount) {
            report.Add(place.Member("BusinessColors"), "must hold one colour for each kind of business");
        }
    });
}

}  // namespace Korvane::Tessivar::Game
