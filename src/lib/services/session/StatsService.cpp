#include "lib/services/session/StatsService.h"

#include <cstdio>

#include "engine/base/Random.h"
#include "platform/base/PerRun.h"

namespace Velloria::Session {
namespace {

std::string NewGuid() {
    std::string guid;
    for (int group = 0; group < 8; ++group) {
        // The version (4, random) and the variant stand at fixed places.
        auto bits = static_cast<unsigned>(Random::Integer(0, 0x10000));
        if (group == 3) bits = (bits & 0x0fff) | 0x4000;
        if (group == 4) bits = (bits & 0x3fff) | 0x8000;
        char digits[5];
        std::snprintf(digits, sizeof digits, "%04x", bits);
        if (group >= 2 && group <= 5) guid += '-';
        guid += digits;
    }
    return guid;
}

}  // namespace

StatsService::StatsService(std::unique_ptr<Storage::IStorage<StatsInfo>> statsStorage,
                           std::unique_ptr<Time::ITimeProvider> timeProvider)
    : _statsStorage(std::move(statsStorage)), _timeProvider(std::move(timeProvider)) {}

void StatsService::Initialize() {
    _info = _statsStorage->Load();
    _sessionStartedAt = _timeProvider->Now();
    if (_info.installDate == UtcTime()) _info.installDate = Clock::ToUtc(_sessionStartedAt);
    ++_info.sessionNumber;
    _sessionId = NewGuid();
    _statsStorage->Save(_info);
}

int StatsService::DaysSinceInstall() const {
    return (_timeProvider->Now().Date() - Clock::ToLocal(_info.installDate).Date()).Days();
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
