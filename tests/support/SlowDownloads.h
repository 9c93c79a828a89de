#pragma once

#include <map>

#include "core/DownloadService.h"
#include "engine/tasks/Delay.h"

/// A download service that answers when the test wants.
class SlowDownloads : public Korvane::Services::IDownloadService {
public:
    Engine::Task<> Init() override { co_return; }
    float DownloadPercent() const override { return 0; }
    Engine::Task<Engine::Picture> LoadObject(std::string name) override {
        asked.push_back(name);
        while (!answered.contains(name))
            co_await Engine::NextUpdate();
        co_return answered[name];
    }
    Engine::Task<bool> IsCached(std::string) override { co_return false; }
    Engine::Task<> LoadSprites(std::vector<std::string>) override { co_return; }

    std::vector<std::string> asked;
    std::map<std::string, Engine::Picture> answered;
};
