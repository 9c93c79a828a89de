#include "business/sport/FootballMatchResult.h"

#include "business/sport/FootballParameters.h"

namespace Korvane::Tessivar::Game {

std::string_view FootballMatchResult::GetStageKey() const {
    constexpr std::array<std::string_view, FootballParameters::STAGE_COUNT> Keys{
        "group_stage", "quarterfinal", "semifinal", "final", "match_for_third"};
    return Keys.at(static_cast<std::size_t>(StageId));
}

void Describe(DataBase::Columns<FootballMatchResult>& columns) {
    using Row = FootballMatchResult;
    columns.Table("FOOTBALL_MATCH_RESULTS_TABLE");
    columns("OWNER_ID", &Row::OwnerID);
    columns("ENEMY_ID", &Row::EnemyId);
    columns("RESULT_ID", &Row::ResultId);
    columns("CHAMPIONSHIP_ID", &Row::ChampId);
    columns("STAGE_ID", &Row::StageId);
    columns("MY_RATING", &Row::MyClubRating);
}

}  // namespace Korvane::Tessivar::Game
