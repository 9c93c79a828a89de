#pragma once

#include "core/GameServices.h"
#include "lib/logging/LogsProvider.h"
#include "online/logs/EngineToFileLogWriter.h"

namespace Korvane::Services {

/// Keeps the log of the last runs in files, and packs them for support. The first service to start.
class LogService : public IGameService {
public:
    Task<> Init() override;

    /// Packs what was logged up to now; fails when the disk refuses.
    Task<Grindlefoss::Logging::LogsZipFile> CollectAndCompressLogs();

private:
    /// The game shows support no preferences: these stand for them.
    class PrefsProvider : public Grindlefoss::Logging::IPrefsProvider {
        std::vector<std::string> GetPlayerPrefs() const override { return {"PlayerPref1:"}; }
        std::vector<std::string> GetAnalyticsPrefs() const override { return {"AnalyticsPref1:"}; }
    };

    PrefsProvider _prefs;
    std::unique_ptr<EngineToFileLogWriter> _fileLogWriter;
    std::unique_ptr<Grindlefoss::Logging::LogsProvider> _logsProvider;
};

}  // namespace Korvane::Services
