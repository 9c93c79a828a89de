#pragma once

#include <deque>
#include <string>

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

class DailyChallenge;

/// Announces completed tasks on the toast, one after the other. A tap on it opens the daily screen. It stands in the
/// game scene, after the toast.
class DailyPopup : public Component {
public:
    void OnCreated() override;

private:
    void StartOutput(const DailyChallenge& task);
    void OutputNext();
    void OpenTasks();

    /// The descriptions as they were at the completion: by their turn it may be another day.
    std::deque<std::string> _queue;
    bool _busy = false;
};

}  // namespace Korvane::Tessivar::Game
