#include "engine/base/Errors.h"

#include <csignal>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <string>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/tasks/MainThread.h"

namespace Engine {
namespace {

std::string CaughtText() {
    try {
        throw;
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "an error without a text";
    }
}

void LogLastWords(const std::string& reason) {
    // No frame will follow that could take the message over from another thread.
    MainThread::Claim();
    Log::Error("The game ends: " + reason);
}

[[noreturn]] void OnTerminate() {
    LogLastWords(std::current_exception() ? CaughtText() : "it was terminated");
    std::signal(SIGABRT, SIG_DFL);
    std::abort();
}

void OnCrash(int signal) {
    std::signal(signal, SIG_DFL);
    // The crash may hold a lock that the log needs: then the alarm ends the process.
    alarm(2);
    LogLastWords(strsignal(signal));
    std::raise(signal);
}

}  // namespace

void LogCaughtError(std::string_view who) {
    // A listener of the log that throws would be told of its own error for ever.
    // It begins as true because mold 1.10 may place what begins as zero on a page that no file fills: one program in
    // some hundreds then does not start.
    thread_local bool mayLog = true;
    if (!mayLog) return;
    mayLog = false;
    Log::Error(std::string(who) + " failed: " + CaughtText());
    mayLog = true;
}

void LogFatalErrors() {
    std::set_terminate(OnTerminate);
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) {
        // Whoever is there already, a sanitizer or a crash reporter, has more to say.
        struct sigaction before{};
        if (sigaction(signal, nullptr, &before) == 0 && before.sa_handler == SIG_DFL) std::signal(signal, OnCrash);
    }
}

}  // namespace Engine
