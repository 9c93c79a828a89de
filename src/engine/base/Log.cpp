/*
 * Prints a message to standard error if its level is high enough, then hands it to the listeners:
 * directly on the main thread, through a posted task from any other.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>

#include "engine/tasks/MainThread.h"

namespace Engine {
namespace {

// Atomic, because Write may read it on one thread while SetPrinted changes it on another.
std::atomic<LogLevel> lowestPrinted = LogLevel::Info;

const char* Prefix(LogLevel level) {
    switch (level) {
        case LogLevel::Info:
            return "";
        case LogLevel::Warning:
            return "warning: ";
        case LogLevel::Error:
            return "error: ";
    }
    return "";
}

}  // namespace

void Log::Write(LogLevel level, std::string message) {
    if (level >= lowestPrinted) std::fprintf(stderr, "%s%s\n", Prefix(level), message.c_str());
    if (MainThread::IsCurrent()) {
        Received().Raise(level, message);
    } else {
        // The task owns the text, since this call may return before it runs.
        MainThread::Post([level, message = std::move(message)] { Received().Raise(level, message); });
    }
}

Event<LogLevel, const std::string&>& Log::Received() {
    static Event<LogLevel, const std::string&> received;
    return received;
}

void Log::SetPrinted(LogLevel lowest) {
    lowestPrinted = lowest;
}

}  // namespace Engine
