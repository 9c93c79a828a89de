/*
 * Draws newcomers for a position and answers for lists of people: who holds a position, what skill
 * a group has, what they cost. Groups are told apart by `Is`, and none of the functions changes a
 * person.
 */
#include "business/it/ITEmployee.h"

#include <iterator>

#include "business/it/ITStaffContainer.h"
#include "engine/base/Random.h"

namespace Korvane::Tessivar::Game {

ITEmployeeDataTable ITEmployee::Draw(ITEmployeeCode position) {
    const ITParams& params = ITParams::Of(position);
    return {.Type = position,
            .Salary = Random::Integer(params.MinSalary, params.MaxSalary),
            .Skill = Random::Integer(params.MinSkill, params.MaxSkill),
            .Name = Settings::ITStaffContainer->GetRandomName()};
}

ITEmployeeCode ITEmployee::Category() const {
    // The three grades have the lowest values, 0 to 2, so the enum's order matters: MIDDLE (1)
    // gives DEVELOPER, while TESTER (5) stays TESTER.
    return Type <= ITEmployeeCode::SENIOR ? ITEmployeeCode::DEVELOPER : Type;
}

std::string ITEmployee::Portrait() const {
    return Settings::ITStaffContainer->GetPortrait(Name, Id);
}

ITPeople PeopleOf(const ITPeople& people, ITEmployeeCode code) {
    ITPeople found;
    std::ranges::copy_if(people, std::back_inserter(found), [code](const auto& person) { return person->Is(code); });
    return found;
}

int SkillOf(const ITPeople& people, ITEmployeeCode group) {
    int skill = 0;
    for (const auto& person : people) {
        if (!person->Is(group)) continue;
        // With leads of 250 and 120 in that order, the result is 250.
        if (group == ITEmployeeCode::TEAM_LEAD) return person->Skill;
        skill += person->Skill;
    }
    return skill;
}

double SalariesOf(const ITPeople& people) {
    double salaries = 0;
    for (const auto& person : people)
        salaries += person->Salary;
    return salaries;
}

}  // namespace Korvane::Tessivar::Game
