/*
 * Counts the runs of the game and dates its install. `Initialize` must come before the other
 * calls: it loads the kept record, counts the session and saves at once; the factory does this
 * before it hands the service out.
 */
#include "lib/services/session/StatsService.h"

#include <algorithm>

#include "lib/services/session/Guid.h"
#include "platform/base/PerRun.h"

namespace Velloria::Session {

StatsService::StatsService(std::unique_ptr<Storage::IStorage<StatsInfo>> statsStorage,
                           std::unique_ptr<Time::ITimeProvider> timeProvider)
    : _statsStorage(std::move(statsStorage)), _timeProvider(std::move(timeProvider)) {}

void StatsService::Initialize() {
    _info = _statsStorage->Load();
    _sessionStartedAt = _timeProvider->Now();
    const UtcTime now = Clock::ToUtc(_sessionStartedAt);
    // A default time means that no install date was kept yet.
    if (_info.installDate == UtcTime() || _info.installDate > now) _info.installDate = now;
    ++_info.sessionNumber;
    _sessionId = NewGuid();
    _statsStorage->Save(_info);
}

int StatsService::DaysSinceInstall() const {
    // Whole dates are compared: installed at 23:50, ten past midnight is already day 1.
    return std::max((_timeProvider->Now().Date() - Clock::ToLocal(_info.installDate).Date()).Days(), 0);
}

std::shared_ptr<IStatsService> StatsServiceFactory::Create() {
    static Platform::PerRun<IStatsService> service;
    return service.Share([] {
        auto created = std::make_shared<StatsService>(Storage::StorageFactory::Create("Stats/stats", StatsInfo()),
                                                      std::make_unique<Time::SystemTimeProvider>());
        created->Initialize();
        return created;
    });
}

}  // namespace Velloria::Session
