#pragma once

#include <memory>
#include <string>

#include "engine/time/TimeSpan.h"
#include "lib/services/storage/Storage.h"
#include "lib/services/time/TimeProvider.h"

namespace Velloria::Session {

/// How long the game is installed and how long this session, one run of the app, has lasted.
class IStatsService {
public:
    virtual ~IStatsService() = default;
    /// Midnights since the day of the install, by the device's calendar; 0 when its clock was set back before.
    virtual int DaysSinceInstall() const = 0;
    /// A new random one in every run: 32 hexadecimal digits in five groups.
    virtual const std::string& SessionId() const = 0;
    virtual TimeSpan SessionDuration() const = 0;
};

/// What is kept between sessions.
struct StatsInfo {
    UtcTime installDate;
    int sessionNumber = 0;

    void Describe(JsonUtility::JsonFields& fields) {
        fields("InstallDate", installDate);
        fields("SessionNumber", sessionNumber);
    }
};

class StatsService : public IStatsService {
public:
    StatsService(std::unique_ptr<Storage::IStorage<StatsInfo>> statsStorage,
                 std::unique_ptr<Time::ITimeProvider> timeProvider);

    /// Counts a new session and, in the first, notes the install date. One that lies in the future becomes now.
    void Initialize();

    int DaysSinceInstall() const override;
    const std::string& SessionId() const override { return _sessionId; }
    TimeSpan SessionDuration() const override { return _timeProvider->Now() - _sessionStartedAt; }
    UtcTime InstallDate() const { return _info.installDate; }
    int SessionNumber() const { return _info.sessionNumber; }

private:
    std::unique_ptr<Storage::IStorage<StatsInfo>> _statsStorage;
    std::unique_ptr<Time::ITimeProvider> _timeProvider;
    StatsInfo _info;
    LocalTime _sessionStartedAt;
    std::string _sessionId;
};

class StatsServiceFactory {
public:
    /// The one service of this run; the first call begins the session.
    static std::shared_ptr<IStatsService> Create();
};

}  // namespace Velloria::Session
