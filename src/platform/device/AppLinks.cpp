/*
 * Hands out references to the launch address and the event, so those who set and those who read
 * share them.
 */
#include "platform/device/AppLinks.h"

#include "platform/base/PerRun.h"

namespace Platform {

std::string& AppLinks::LaunchAddress() {
    static PerRun<std::string> address;
    return address.Get();
}

Event<const std::string&>& AppLinks::Received() {
    static PerRun<Event<const std::string&>> received;
    return received.Get();
}

}  // namespace Platform
