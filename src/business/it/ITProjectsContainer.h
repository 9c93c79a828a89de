#pragma once

#include <string>

#include "business/it/ITEmployee.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A project that any IT company can take on, as often as it likes.
struct ITProjectTemplate {
    /// What an accelerated project takes of its time.
    static constexpr double SpeedUpFactor = 0.65;

    std::string NameKey;
    std::string ImageName;
    /// What it is sold for.
    double Cost = 0;
    /// In minutes, with juniors.
    int Duration = 0;
    // The skill that the team must reach.
    int Devs = 0;
    int Designers = 0;
    int TeamLead = 0;
    int Testers = 0;

    /// Of one of `ITGroups`.
    int Need(ITEmployeeCode group) const;
    bool IsReady(const ITPeople& team) const;
    /// Only the mix of the developers' grades counts, not their number.
    TimeSpan GetPredictedProjectTime(const ITPeople& team, bool speedUp) const;
};
void Describe(Fields<ITProjectTemplate>& fields);

struct ITProjectsContainer {
    /// The cheapest first.
    std::vector<ITProjectTemplate> itProjects;

    /// Null for one that the catalogue no longer has.
    const ITProjectTemplate* Find(const std::string& nameKey) const;
};
void Describe(Fields<ITProjectsContainer>& fields);

namespace Settings {
extern const ConfigFile<Game::ITProjectsContainer> ITProjectsContainer;
}

}  // namespace Korvane::Tessivar::Game
