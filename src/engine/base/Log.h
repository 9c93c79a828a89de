#pragma once

#include <string>

#include "engine/base/Event.h"

namespace Engine {

enum class LogLevel { Info, Warning, Error };

/// The one channel for messages about the running game. Every message goes to standard error and to the listeners of
/// `Received`. May be called from any thread; listeners are always called on the main thread.
class Log {
public:
    static void Info(std::string message) { Write(LogLevel::Info, std::move(message)); }
    static void Warning(std::string message) { Write(LogLevel::Warning, std::move(message)); }
    static void Error(std::string message) { Write(LogLevel::Error, std::move(message)); }
    static void Write(LogLevel level, std::string message);

    static Event<LogLevel, const std::string&>& Received();

    /// Messages below this level are not printed; listeners get all of them.
    static void SetPrinted(LogLevel lowest);
};

}  // namespace Engine
