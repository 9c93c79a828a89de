#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Korvane::Tessivar::Game {

/// The net worths that are milestones: each is reported once per install.
class FortuneThresholds {
public:
    struct Entry {
        double Amount;
        std::string_view EventName;
        /// Its pictures are downloaded when it is reached. Their bundle has the event's name.
        bool LoadSprites = false;
    };

    /// From the lowest to the highest.
    static const std::vector<Entry> All;

    /// Appends the events of all milestones up to this net worth that `alreadySent` does not know.
    static void CollectNew(double fortune, const std::function<bool(std::string_view)>& alreadySent,
                           std::vector<std::string>& destination);
    static bool LoadsSprites(std::string_view eventName);
};

}  // namespace Korvane::Tessivar::Game
