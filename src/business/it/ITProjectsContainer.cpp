/*
 * Judges a team against a project's needs, predicts how long the work takes, and tells the
 * configuration reader which fields the catalogue has. Both calculations take any list of people
 * and change nothing.
 */
#include "business/it/ITProjectsContainer.h"

#include <cmath>

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

int ITProjectTemplate::Need(ITEmployeeCode group) const {
    using enum ITEmployeeCode;
    // Every other code, the single grades included, falls through to `Devs`.
    return group == DESIGNER ? Designers : group == TEAM_LEAD ? TeamLead : group == TESTER ? Testers : Devs;
}

bool ITProjectTemplate::IsReady(const ITPeople& team) const {
    // A need of 0 is met even by an empty team, whose skill is 0.
    return std::ranges::all_of(ITGroups, [&](ITEmployeeCode group) { return SkillOf(team, group) >= Need(group); });
}

TimeSpan ITProjectTemplate::GetPredictedProjectTime(const ITPeople& team, bool speedUp) const {
    const ITPeople developers = PeopleOf(team, ITEmployeeCode::DEVELOPER);
    double sum = 0;
    for (const auto& developer : developers)
        sum += ITParams::Of(developer->Type).TimeCoefficient;
    // The average of the grades: a junior (1) and a senior (0.6) give 0.8, so 60 minutes become
    // 48, or 31.2 when accelerated. Without developers it is 1, which avoids dividing by zero.
    const double factor = developers.empty() ? 1 : sum / static_cast<double>(developers.size());
    const auto ticks = static_cast<double>(Duration * TimeSpan::TicksPerMinute);
    return TimeSpan(std::llround(ticks * factor * (speedUp ? SpeedUpFactor : 1)));
}

const ITProjectTemplate* ITProjectsContainer::Find(const std::string& nameKey) const {
    const auto found = std::ranges::find(itProjects, nameKey, &ITProjectTemplate::NameKey);
    // Points into `itProjects`, so it holds only while that list is unchanged.
    return found == itProjects.end() ? nullptr : &*found;
}

void Describe(Fields<ITProjectTemplate>& fields) {
    using Project = ITProjectTemplate;
    fields("NameKey", &Project::NameKey).Required().Unique().Key();
    fields("ImageName", &Project::ImageName).Required().Picture();
    fields("Cost", &Project::Cost).AboveZero();
    fields("Duration", &Project::Duration).AboveZero();
    fields("Devs", &Project::Devs);
    fields("Designers", &Project::Designers);
    fields("TeamLead", &Project::TeamLead);
    fields("Testers", &Project::Testers);
}

void Describe(Fields<ITProjectsContainer>& fields) {
    fields("itProjects", &ITProjectsContainer::itProjects).Required();
}

const ConfigFile<ITProjectsContainer> Settings::ITProjectsContainer("ITProjectsContainer");

}  // namespace Korvane::Tessivar::Game
