#pragma once

#include "engine/base/Log.h"
#include "lib/logging/FileLogWriter.h"

namespace Korvane::Services {

/// Writes every line of the game's log into the files of "logs" in the data folder.
class EngineToFileLogWriter : public Grindlefoss::Logging::FileLogWriter, public Subscriber {
public:
    EngineToFileLogWriter();

private:
    void OnLog(LogLevel level, const std::string& message);
};

}  // namespace Korvane::Services
