#include "core/config/Fields.h"
#include "core/settings/SettingsContainer.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<BuySlotInfo>& fields) {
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
    fields.Check([](BundleValuesContainer& bundles, const Place& place, ConfigReport& report) {
        for (std::size_t i = 0; i < bundles.Items.size(); ++i) {
            if (bundles.Items[i]->Id == static_cast<int>(i) + 1) continue;
            const std::string name = "Items[" + std::to_string(i) + "].Id";
            report.Add(place.Member(name.c_str()), "must be " + std::to_string(i + 1));
        }
    });
}

void Describe(Fields<FlagsContainer>& fields) {
    fields("flags", &FlagsContainer::_flags).Required().Picture();
    fields.Check([](FlagsContainer& flags, const Place& place, ConfigReport& report) {
        std::vector<std::string> sorted = flags._flags;
        std::sort(sorted.begin(), sorted.end());
        const auto twice = std::adjacent_find(sorted.begin(), sorted.end());
        if (twice != sorted.end()) report.Add(place.Member("flags"), "holds " + *twice + " twice");
        for (const std::string& flag : sorted) {
            const bool isCapital = std::all_of(flag.begin(), flag.end(), [](char c) { return c < 'a' || c > 'z'; });
            if (!isCapital) report.Add(place.Member("flags"), "holds " + flag + ", which is not in capital letters");
        }
    });
}

void Describe(Fields<SpriteDictionaryEntry>& fields) {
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

void Describe(Fields<StageConditionContainer>& fields) {
    fields("expectedStage", &StageConditionContainer::expectedStage).AboveZero();
}
void Describe(Fields<ProfitConditionContainer>& fields) {
    fields("expectedProfit", &ProfitConditionContainer::expectedProfit).AboveZero();
}
void Describe(Fields<BusinessSizeConditionContainer>& fields) {
    fields("size", &BusinessSizeConditionContainer::size).Required();
}
void Describe(Fields<InterCityConditionContainer>& fields) {
    fields("expectedCarsNum", &InterCityConditionContainer::expectedCarsNum).AboveZero();
}
void Describe(Fields<CityCarsConditionContainer>& fields) {
    fields("expectedCarsNum", &CityCarsConditionContainer::expectedCarsNum).AboveZero();
}
void Describe(Fields<TotalVaultValueContainer>& fields) {
    fields("expectedValue", &TotalVaultValueContainer::expectedValue).AboveZero();
}
void Describe(Fields<AllTimeIncomeConditionContainer>& fields) {
    fields("AllTimeIncome", &AllTimeIncomeConditionContainer::AllTimeIncome).AboveZero();
}
void Describe(Fields<SharesValueContainer>& fields) {
    fields("icon", &SharesValueContainer::icon).Picture();
    fields("expectedValue", &SharesValueContainer::expectedValue).AboveZero();
}
void Describe(Fields<RealEstateValueConditionContainer>& fields) {
    fields("icon", &RealEstateValueConditionContainer::icon).Picture();
    fields("expectedValue", &RealEstateValueConditionContainer::expectedValue).AboveZero();
}
void Describe(Fields<IslandsCountConditionContainer>& fields) {
    fields("icon", &IslandsCountConditionContainer::icon).Picture();
    fields("expectedValue", &IslandsCountConditionContainer::expectedValue).AboveZero();
}
void Describe(Fields<CryptocurrenciesValueContainer>& fields) {
    fields("icon", &CryptocurrenciesValueContainer::icon).Picture();
    fields("expectedValue", &CryptocurrenciesValueContainer::expectedValue).AboveZero();
}

namespace {

template <class Condition>
std::shared_ptr<ConditionContainer> ReadCondition(const Json& json, const Place& place, ConfigReport& report) {
    auto condition = std::make_shared<Condition>();
    Fields<Condition>::Get().Read(json, *condition, place, report);
    return condition;
}

const std::map<std::string, decltype(&ReadCondition<StageConditionContainer>)>& ConditionTypes() {
    static const std::map<std::string, decltype(&ReadCondition<StageConditionContainer>)> types = {
        {"StageConditionContainer", &ReadCondition<StageConditionContainer>},
        {"ProfitConditionContainer", &ReadCondition<ProfitConditionContainer>},
        {"BusinessSizeConditionContainer", &ReadCondition<BusinessSizeConditionContainer>},
        {"InterCityConditionContainer", &ReadCondition<InterCityConditionContainer>},
        {"CityCarsConditionContainer", &ReadCondition<CityCarsConditionContainer>},
        {"TotalVaultValueContainer", &ReadCondition<TotalVaultValueContainer>},
        {"AllTimeIncomeConditionContainer", &ReadCondition<AllTimeIncomeConditionContainer>},
        {"SharesValueContainer", &ReadCondition<SharesValueContainer>},
        {"RealEstateValueConditionContainer", &ReadCondition<RealEstateValueConditionContainer>},
        {"IslandsCountConditionContainer", &ReadCondition<IslandsCountConditionContainer>},
        {"CryptocurrenciesValueContainer", &ReadCondition<CryptocurrenciesValueContainer>},
    };
    return types;
}

}  // namespace

void ReadValue(const Json& json, std::shared_ptr<ConditionContainer>& value, const Place& place, ConfigReport& report) {
    const auto type = json.is_object() ? json.find("type") : json.end();
    if (!json.is_object() || type == json.end() || !type->is_string()) {
        return report.Add(place.Member("type"), "is missing");
    }
    const auto known = ConditionTypes().find(type->get<std::string>());
    if (known == ConditionTypes().end()) return report.Add(place.Member("type"), "is no kind of condition");
    Json members = json;
    members.erase("type");
    value = known->second(members, place, report);
}

void Describe(Fields<BusinessConditionsContainer>& fields) {
    fields("icon", &BusinessConditionsContainer::icon).Picture();
    fields("titleKey", &BusinessConditionsContainer::titleKey).Required().Key();
    fields("businessType", &BusinessConditionsContainer::businessType).Required();
    fields("conditions", &BusinessConditionsContainer::conditions).Required();
}

void Describe(Fields<InvestmentsConditionContainer>& fields) {
    fields("expectedInvestments", &InvestmentsConditionContainer::expectedInvestments).AboveZero();
}

void Describe(Fields<SuperBusinessConditionsContainer>& fields) {
    fields("icon", &SuperBusinessConditionsContainer::icon).Picture();
    fields("businessKey", &SuperBusinessConditionsContainer::businessKey).Required().Key();
    fields("businessType", &SuperBusinessConditionsContainer::businessType).Required().Unique();
    fields("businessConditionsList", &SuperBusinessConditionsContainer::businessConditionsList).Required();
    fields("InvestmentsCondition", &SuperBusinessConditionsContainer::InvestmentsCondition).Required();
    fields("additionalConditions", &SuperBusinessConditionsContainer::additionalConditions);
}

void Describe(Fields<SuperBusinessConditionsListContainer>& fields) {
    fields("mergedBusinesses", &SuperBusinessConditionsListContainer::_mergedBusinesses).Required();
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
    fields("taxPaymentReminderThresold", &SettingsContainer::taxPaymentReminderThresold);
    fields.Check([](SettingsContainer& settings, const Place& place, ConfigReport& report) {
        if (settings.BusinessColors.size() != BusinessTypeCount) {
            report.Add(place.Member("BusinessColors"), "must hold one colour for each kind of business");
        }
    });
}

}  // namespace Korvane::Tessivar::Game
