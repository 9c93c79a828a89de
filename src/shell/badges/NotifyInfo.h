#pragma once

#include <algorithm>

namespace Korvane::Tessivar::Game {

/// What a badge says. The default is no badge; a count of 0 is a plain dot.
struct NotifyInfo {
    bool ShouldNotify = false;
    int NotifyCount = 0;
    /// Something new, which counts more than any number.
    bool NotifyNew = false;

    bool operator==(const NotifyInfo&) const = default;
    friend NotifyInfo operator+(const NotifyInfo& left, const NotifyInfo& right) {
        return {left.ShouldNotify || right.ShouldNotify, left.NotifyCount + right.NotifyCount,
                left.NotifyNew || right.NotifyNew};
    }
    /// For sums in which each part counts once.
    NotifyInfo SetOneNotifyCount() const { return {ShouldNotify, std::min(NotifyCount, 1), NotifyNew}; }
};

}  // namespace Korvane::Tessivar::Game
