/*
 * Makes up names for staff and finds a face for a name and id. The face is worked out anew each
 * time and not stored, so changing the name lists or face counts can change the faces of existing
 * people.
 */
#include "business/it/ITStaffContainer.h"

#include "core/config/Fields.h"
#include "engine/base/Random.h"
#include "engine/text/Format.h"

namespace Korvane::Tessivar::Game {

std::string ITStaffContainer::GetRandomName() const {
    const auto count = static_cast<int>(menNames.size() + womenNames.size());
    // One draw over both lists decides which is used: with 30 men's and 10 women's names, 0 to 29
    // means a man.
    const auto& givenNames = Random::Integer(0, count) < std::ssize(menNames) ? menNames : womenNames;
    const std::string& given = Random::Pick(givenNames);
    return given + ' ' + Random::Pick(lastNames);
}

std::string ITStaffContainer::GetPortrait(const std::string& name, int id) const {
    // Only the part before the first space is compared. A name in both lists gets a woman's face.
    const bool isWoman = std::ranges::find(womenNames, name.substr(0, name.find(' '))) != womenNames.end();
    // With 12 faces, ids 5 and 17 both get number 5. A negative id leaves a negative remainder,
    // hence `abs`.
    return isWoman ? FormatInvariant("it_woman_{0}", std::abs(id % womenFaces))
                   : FormatInvariant("it_man_{0}", std::abs(id % menFaces));
}

void Describe(Fields<ITStaffContainer>& fields) {
    using Container = ITStaffContainer;
    fields("positionPortraits", &Container::positionPortraits).Required().Picture();
    fields("menFaces", &Container::menFaces).AboveZero();
    fields("womenFaces", &Container::womenFaces).AboveZero();
    fields("menNames", &Container::menNames).Required();
    fields("womenNames", &Container::womenNames).Required();
    fields("lastNames", &Container::lastNames).Required();
    fields.Check([](Container& container, const Place& place, ConfigReport& report) {
        if (container.positionPortraits.size() != ITPositions.size()) {
            report.Add(place.Member("positionPortraits"), "must hold one for each position");
        }
    });
}

const ConfigFile<ITStaffContainer> Settings::ITStaffContainer("ITStaffContainer");

}  // namespace Korvane::Tessivar::Game
