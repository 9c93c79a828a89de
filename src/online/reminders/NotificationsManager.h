#pragma once

#include <string>
#include <vector>

#include "core/GameServices.h"
#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

struct NotificationData {
    /// Localisation keys.
    std::string title;
    std::string body;
    /// Counted from the day on which the reminders are scheduled.
    int daysSinceInstall = 0;
    /// Local time, never at night.
    int hours = 0;
    int minutes = 0;

    friend void Describe(Fields<NotificationData>& fields);
};

struct NotificationsData {
    std::vector<NotificationData> notificationsData;

    friend void Describe(Fields<NotificationsData>& fields);
};

namespace Settings {
extern const ConfigFile<Game::NotificationsData> NotificationsData;
}  // namespace Settings

/// The reminders of the first month. They are scheduled once for an install, in the language of that day.
class NotificationsManager : public Services::IGameService {
public:
    /// Not at the start, but whenever a business is opened: the player is asked for his permission when there is
    /// something to tell of. Works once in a run.
    Task<> Init() override;

private:
    bool _initStarted = false;
};

}  // namespace Korvane::Tessivar::Game
