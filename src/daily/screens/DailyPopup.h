#pragma once

#include <deque>
#include <string>

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Tessivar::Game {

class DailyChallenge;

/// Announces completed tasks on the toast, one after the other; a tap on it opens the daily screen. Among them it says
/// when there was no advert to show. A task that an advert covers is said afterwards. It stands in the game scene,
/// after the toast.
class DailyPopup : public Component {
public:
    void OnCreated() override;

private:
    /// Its texts are those of its moment: by its turn it may be another day.
    struct Toast {
        std::string title;
        std::string text;
        std::string icon;
        bool isOfTask = false;
        bool operator==(const Toast&) const = default;
    };

    void AnnounceTask(const DailyChallenge& task);
    void AnnounceMissingAdvert();
    void Announce(Toast toast);
    void OutputNext();
    void OnDisappeared();
    void OpenTasks();

    /// The first one is being shown.
    std::deque<Toast> _queue;
};

}  // namespace Korvane::Tessivar::Game
