/*
 * Describes the fields of the rich list's persons to the config reader, with the checks they must
 * pass, and defines the settings object from which the ranking takes them.
 */
#include "possessions/rich_list/ForbesPerson.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<ForbesPerson>& fields) {
    fields("id", &ForbesPerson::id).Required().Unique();
    fields("personName", &ForbesPerson::personName).Required();
    fields("financialCondition", &ForbesPerson::financialCondition).AboveZero();
    fields("specialization", &ForbesPerson::specialization);
    fields("spec_code", &ForbesPerson::spec_code).Key();
    fields("photoName", &ForbesPerson::photoName).Required().Picture();
    fields.Check([](ForbesPerson& person, const Place& place, ConfigReport& report) {
        // Views draw a person by photo, which the player's row fills without a photoName, so both
        // kinds of row can be drawn alike.
        person.photo = person.photoName;
        // One of the two is enough, since the row view falls back from the text to the key.
        if (person.specialization.empty() && person.spec_code.empty()) report.Add(place, "has no specialization");
    });
}

void Describe(Fields<ForbesListValuesContainer>& fields) {
    fields("persons", &ForbesListValuesContainer::persons).Required();
}

const ConfigFile<ForbesListValuesContainer> Settings::ForbesListValuesContainer("ForbesListValuesContainer");

}  // namespace Korvane::Tessivar::Game
