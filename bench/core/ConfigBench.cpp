// What reading the designers' files costs at the start of the game.

#include <benchmark/benchmark.h>

#include "core/config/ConfigFiles.h"
#include "core/settings/SettingsContainer.h"

using namespace Korvane::Tessivar::Game;

namespace {

void LoadAllCatalogues(benchmark::State& state) {
    for (auto _ : state) {
        SettingsContainer settings;
        LoadConfigFiles(settings);
        benchmark::DoNotOptimize(settings.defaultSlotsNumber);
    }
}
BENCHMARK(LoadAllCatalogues)->Unit(benchmark::kMillisecond);

}  // namespace
