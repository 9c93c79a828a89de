#pragma once

#include <array>
#include <utility>

namespace Korvane::Tessivar::Game {

/// The positions of an IT company. `DEVELOPER` is nobody's: it stands for the three grades together. The names are also
/// the localisation keys of the positions.
enum class ITEmployeeCode { JUNIOR = 0, MIDDLE, SENIOR, DESIGNER, TEAM_LEAD, TESTER, DEVELOPER = 10 };

constexpr auto EnumNames(ITEmployeeCode) {
    using enum ITEmployeeCode;
    return std::array{std::pair{JUNIOR, "JUNIOR"},      std::pair{MIDDLE, "MIDDLE"},       std::pair{SENIOR, "SENIOR"},
                      std::pair{DESIGNER, "DESIGNER"},  std::pair{TEAM_LEAD, "TEAM_LEAD"}, std::pair{TESTER, "TESTER"},
                      std::pair{DEVELOPER, "DEVELOPER"}};
}

/// What somebody can be.
inline constexpr std::array ITPositions{ITEmployeeCode::JUNIOR,   ITEmployeeCode::MIDDLE,    ITEmployeeCode::SENIOR,
                                        ITEmployeeCode::DESIGNER, ITEmployeeCode::TEAM_LEAD, ITEmployeeCode::TESTER};
/// What a project asks for.
inline constexpr std::array ITGroups{ITEmployeeCode::DEVELOPER, ITEmployeeCode::DESIGNER, ITEmployeeCode::TEAM_LEAD,
                                     ITEmployeeCode::TESTER};

}  // namespace Korvane::Tessivar::Game
