/*
 * Opens mail and web addresses through "xdg-open", or through a function set in its place. `Open`
 * first refuses other kinds of address, then prefers the set function, and only without one looks
 * for a screen and the program.
 */
#include "platform/device/SystemApps.h"

#include <cstdlib>
#include <sstream>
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

bool IsInstalled(const std::string& program) {
    const char* folders = std::getenv("PATH");
    // An unset PATH counts as empty, and then no program is found.
    std::istringstream each(folders ? folders : "");
    for (std::string folder; std::getline(each, folder, ':');) {
        if (access((folder + "/" + program).c_str(), X_OK) == 0) return true;
    }
    return false;
}

/// The program belongs to nobody: it neither ends with the game nor has to be waited for.
bool StartProgram(const std::string& address) {
    // Forks twice: the first child ends at once and is collected below, while the second loses its
    // parent and so leaves no zombie to the game.
    const pid_t child = fork();
    if (child < 0) return false;
    if (child == 0) {
        setsid();
        if (fork() == 0) execlp("xdg-open", "xdg-open", address.c_str(), static_cast<char*>(nullptr));
        // Also reached when `execlp` fails. Unlike `exit`, it doesn't run the game's exit handlers
        // or flush its copied buffers.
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
    return hasScreen && IsInstalled("xdg-open") && StartProgram(address);
}

void SystemApps::SetOpener(Opener opener) {
    CustomOpener() = std::move(opener);
}

}  // namespace Platform
