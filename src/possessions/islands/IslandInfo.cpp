/*
 * Looks up an island's texts by their localisation keys and sets the rules for the fields of its
 * catalogue entry. Id and IsOwned are not among these fields, since they come from the saved row.
 */
#include "possessions/islands/IslandInfo.h"

#include "core/config/Fields.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string IslandInfo::GetName() const {
    return Localization::Localize(NameID);
}
std::string IslandInfo::GetDescription() const {
    return Localization::Localize(DescID);
}

void Describe(Fields<IslandInfo>& fields) {
    fields("NameID", &IslandInfo::NameID).Required().Unique().Key();
    fields("DescID", &IslandInfo::DescID).Required().Key();
    // Unique, because a saved island finds its catalogue entry by this name; two entries sharing
    // it could not be told apart.
    fields("NameEn", &IslandInfo::NameEn).Required().Unique();
    fields("NameRU", &IslandInfo::NameRU).Required();
    fields("DescEn", &IslandInfo::DescEn).Required();
    fields("DescRu", &IslandInfo::DescRu).Required();
    fields("Price", &IslandInfo::Price).AboveZero();
    fields("Image1", &IslandInfo::Image1).Required().Picture();
    fields("Image2", &IslandInfo::Image2).Required().Picture();
    fields("CanBeBought", &IslandInfo::CanBeBought);
}

const ConfigFile<IslandValuesContainer> Settings::islandsContainer("IslandsContainer");

}  // namespace Korvane::Tessivar::Game
