#include <benchmark/benchmark.h>

#include "engine/base/Log.h"

int main(int argc, char** argv) {
    // Only what went wrong stands between the figures.
    Engine::Log::SetPrinted(Engine::LogLevel::Warning);
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
    return 0;
}
