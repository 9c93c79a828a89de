#pragma once

#include "shell/badges/NotifyInfo.h"

namespace Korvane::Tessivar::Game {

/// A business with a badge of its own, for its entry in the list and its screen.
class INotifier {
public:
    virtual ~INotifier() = default;
    virtual NotifyInfo GetNotifyInfo() const = 0;
};

}  // namespace Korvane::Tessivar::Game
