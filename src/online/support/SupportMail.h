#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Services {

/// The facts of game, device and session that support asks for first.
class SupportMailInfoUtils {
public:
    /// Names this device to support, in the form of a GUID.
    static std::string GetSupportKey();
    static std::string GetAppInfo();
    static std::string GetSystemInfo();
    /// The analytics events of this run, cut when they are too long for a mail.
    static std::string GetSessionGameInfo();
};

class MailSender {
public:
    /// Opens the mail program with the message. Recipients that are no mail address are left out. False when the device
    /// has no mail program.
    static bool SendMail(const std::vector<std::string>& supportEmails, std::string_view emailHeader,
                         std::string_view emailBody);
};

/// The mail that a player writes to support, with the facts already in it.
class SupportMailSender {
public:
    static bool Send(std::string_view subject);
    /// From the remote values, or else from the game's settings.
    static std::vector<std::string> Recipients();
};

}  // namespace Korvane::Services
