#include "platform/device/SystemApps.h"

#include <cstdlib>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/base/PerRun.h"

namespace Platform {
namespace {

using Opener = std::function<bool(const std::string&)>;

Opener& CustomOpener() {
    static PerRun<Opener> opener;
    return opener.Get();
}

bool IsKnownKind(const std::string& address) {
    return address.starts_with("mailto:") || address.starts_with("https://") || address.starts_with("http://");
}

/// The program belongs to nobody: it neither ends with the game nor has to be waited for.
bool StartProgram(const std::string& address) {
    const pid_t child = fork();
    if (child < 0) return false;
    if (child == 0) {
        setsid();
        if (fork() == 0) execlp("xdg-open", "xdg-open", address.c_str(), static_cast<char*>(nullptr));
        _exit(0);
    }
    int status = 0;
    return waitpid(child, &status, 0) == child;
}

}  // namespace

bool SystemApps::Open(const std::string& address) {
    if (!IsKnownKind(address)) return false;
    if (CustomOpener()) return CustomOpener()(address);
    const bool hasScreen = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    return hasScreen && StartProgram(address);
}

void SystemApps::SetOpener(Opener opener) {
    CustomOpener() = std::move(opener);
}

}  // namespace Platform
