/*
 * Passes the app's name to the handler that the window code has set. While none is set, a call
 * does nothing and is not made up for later.
 */
#include "platform/device/SystemBars.h"

#include <utility>

namespace Platform {
namespace {

std::function<void(const std::string&)>& Handler() {
    static std::function<void(const std::string&)> handler;
    return handler;
}

}  // namespace

void SystemBars::ShowTransparent(const std::string& appName) {
    if (Handler()) Handler()(appName);
}

void SystemBars::SetHandler(std::function<void(const std::string&)> handler) {
    Handler() = std::move(handler);
}

}  // namespace Platform
