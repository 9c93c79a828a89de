#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/time/Instant.h"
#include "platform/base/Behaviour.h"

namespace Platform {

struct NotificationChannel {
    std::string id;
    std::string name;
    std::string description;
    bool showsBadge = false;
};

struct Notification {
    std::string title;
    std::string text;
    /// One of the past shows at once.
    LocalTime fireTime;
    std::string smallIcon;
    bool cancelsWhenTapped = false;
};

/// Notifications that the phone shows at their time, also while the game is closed. On a desktop they are kept in
/// "services/notifications.json" of the data folder, and nothing shows them.
class NotificationCenter {
public:
    /// Whether the player allows them. What is scheduled stays either way.
    static Task<bool> RequestPermission();
    /// Of default importance.
    static void RegisterChannel(const NotificationChannel& channel);
    /// Takes the place of one with the same id; without an id it gets a free one. Throws for a channel that this run
    /// has not registered, and when it cannot be kept.
    static void Send(const Notification& notification, const std::string& channelId, std::optional<int> id = {});

    /// By their ids.
    static std::map<int, Notification> Scheduled();
    /// What the player does with the request for permission: `Fail` denies it.
    static void SetBehaviour(Behaviour behaviour);
};

}  // namespace Platform
