#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "possessions/rich_list/ForbesPerson.h"

namespace Korvane::Tessivar::Game {

/// A magazine writes about the player, once for each of these.
enum class MagazineCover { Top200, FirstPlace };

/// The ranking of the rich, and what is remembered of the player's places in it. Places count from 1. Of equal fortunes
/// the earlier one of the catalogue ranks first, and the player last.
class RichList {
public:
    /// The list ends here; the ranking goes on.
    static constexpr int LastPlace = 200;
    static constexpr int PlayerId = -1;

    using Persons = std::vector<std::shared_ptr<ForbesPerson>>;

    /// Of a player with this fortune.
    static int PlaceOf(double fortune);
    /// The places up to the last, with the player if this fortune reaches one. His row has no photo: see `PlayerEntry`.
    static Persons Rank(double fortune);

    /// The player looks at the list. Gives the place that he saw last time, if that was on the list and he has climbed.
    static std::optional<int> NoteVisit(int place);
    /// The profile shows this place. Gives the cover that it earns, which then counts as shown and is reported.
    static std::optional<MagazineCover> NotePlace(int place);
    /// Forgets places and covers.
    static void Reset();
};

}  // namespace Korvane::Tessivar::Game
