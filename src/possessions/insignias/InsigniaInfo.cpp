#include "possessions/insignias/InsigniaInfo.h"

#include "core/config/Fields.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string InsigniaInfo::GetConditions() const {
    return Localization::Localize(ConditionsID);
}

void Describe(Fields<InsigniaInfo>& fields) {
    fields("Code", &InsigniaInfo::Code).Required().Unique();
    fields("Name", &InsigniaInfo::Name).Required().Unique();
    fields("ConditionsID", &InsigniaInfo::ConditionsID).Required().Key();
    fields("ConditionsRu", &InsigniaInfo::ConditionsRu).Required();
    fields("ConditionsEn", &InsigniaInfo::ConditionsEn).Required().Unique();
    fields("Image", &InsigniaInfo::Image).Required().Picture();
}

const ConfigFile<InsigniaValuesContainer> Settings::insigniaContainer("InsigniaContainer");

}  // namespace Korvane::Tessivar::Game
