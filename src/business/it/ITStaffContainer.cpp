#include "business/it/ITStaffContainer.h"

#include "core/config/Fields.h"
#include "engine/base/Random.h"

namespace Korvane::Tessivar::Game {

std::string ITStaffContainer::GetRandomName() const {
    const auto count = static_cast<int>(menNames.size() + womenNames.size());
    const auto& givenNames = Random::Integer(0, count) < std::ssize(menNames) ? menNames : womenNames;
    const std::string& given = Random::Pick(givenNames);
    return given + ' ' + Random::Pick(lastNames);
}

const std::string& ITStaffContainer::GetPortrait(ITEmployeeCode position, const std::string& name, int id) const {
    const ITPortraits& all = portraits.at(static_cast<std::size_t>(position));
    const bool isWoman = std::ranges::find(womenNames, name.substr(0, name.find(' '))) != womenNames.end();
    const auto& faces = isWoman ? all.Women : all.Men;
    return faces[static_cast<std::size_t>(id) % faces.size()];
}

void Describe(Fields<ITPortraits>& fields) {
    fields("Position", &ITPortraits::Position).Required();
    fields("Men", &ITPortraits::Men).Required().Picture();
    fields("Women", &ITPortraits::Women).Required().Picture();
}

void Describe(Fields<ITStaffContainer>& fields) {
    using Container = ITStaffContainer;
    fields("portraits", &Container::portraits).Required();
    fields("menNames", &Container::menNames).Required();
    fields("womenNames", &Container::womenNames).Required();
    fields("lastNames", &Container::lastNames).Required();
    fields.Check([](Container& container, const Place& place, ConfigReport& report) {
        if (!std::ranges::equal(container.portraits, ITPositions, {}, &ITPortraits::Position)) {
            report.Add(place.Member("portraits"), "must hold each position once, in their order");
        }
    });
}

const ConfigFile<ITStaffContainer> Settings::ITStaffContainer("ITStaffContainer");

}  // namespace Korvane::Tessivar::Game
