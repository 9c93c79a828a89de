// What the save file costs: a new one, opening it, and small writes beside the same writes through the bare library.
#include <benchmark/benchmark.h>
#include <filesystem>
#include <sqlite3.h>

#include "core/config/ConfigFiles.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "save/DatabaseService.h"

using namespace Korvane;
using namespace Korvane::Tessivar;
using DataBase::DatabaseService;
using DataBase::Money;

namespace {

// Updates in one iteration, so the time reported for an iteration is that of 10,000 writes;
// SetItemsProcessed uses the same constant to turn it into a rate of single writes.
constexpr int Writes = 10'000;

/// A new, empty data folder on the disk, and the catalogues.
std::string Folder() {
    static Game::SettingsContainer settings;
    // The catalogues are loaded while no Instance is set, so later calls in the same process skip
    // the reading.
    if (!Game::SettingsContainer::Instance) {
        LoadConfigFiles(settings);
        Game::SettingsContainer::Instance = settings;
    }
    const std::string folder = "build/bench-save";
    // Without this a benchmark would open the file that the one before it has left. The path is
    // relative, so it depends on the working directory.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    Device::SetDataFolder(folder);
    return folder;
}

void NewFile(benchmark::State& state) {
    for (auto _ : state) {
        // Emptying the folder and destroying the service stay off the clock, which leaves Init
        // alone as what is measured.
        state.PauseTiming();
        Folder();
        auto service = std::make_unique<DatabaseService>();
        state.ResumeTiming();
        service->Init().Result();
        state.PauseTiming();
        service.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(NewFile)->Unit(benchmark::kMillisecond);

void OpenFile(benchmark::State& state) {
    Folder();
    DatabaseService service;
    service.Init().Result();
    for (auto _ : state) {
        // The file was created before the loop, so a pass times one close and one opening of a
        // file that exists.
        service.CloseConnection();
        service.Init().Result();
    }
}
BENCHMARK(OpenFile)->Unit(benchmark::kMillisecond);

void SmallWrites(benchmark::State& state) {
    Folder();
    DatabaseService service;
    service.Init().Result();
    double balance = 0;
    for (auto _ : state) {
        for (int i = 0; i < Writes; ++i)
            service.ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = ?", Money(balance += 1.25));
    }
    state.SetItemsProcessed(state.iterations() * Writes);
}
BENCHMARK(SmallWrites)->Unit(benchmark::kMillisecond)->Repetitions(5)->ReportAggregatesOnly();

void SmallWritesBareLibrary(benchmark::State& state) {
    const std::string path = Folder() + "/main.db";
    {
        // The service creates the file and its tables, and is gone at the end of this block,
        // before the library opens the same file.
        DatabaseService service;
        service.Init().Result();
    }
    sqlite3* database = nullptr;
    sqlite3_open(path.c_str(), &database);
    // In this mode a commit is appended to the log without a sync of its own; syncing is left to
    // checkpoints.
    sqlite3_exec(database, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL", nullptr, nullptr, nullptr);
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(database, "UPDATE PLAYER_TABLE SET BALANCE = ?", -1, &statement, nullptr);
    double balance = 0;
    for (auto _ : state) {
        for (int i = 0; i < Writes; ++i) {
            sqlite3_bind_double(statement, 1, balance += 1.25);
            // No transaction is open, so a step is a commit of its own.
            if (sqlite3_step(statement) != SQLITE_DONE) state.SkipWithError(sqlite3_errmsg(database));
            // Until the statement is reset, SQLite refuses to bind the next value to it.
            sqlite3_reset(statement);
        }
    }
    state.SetItemsProcessed(state.iterations() * Writes);
    // The statement goes first: sqlite3_close refuses a connection that still has one.
    sqlite3_finalize(statement);
    sqlite3_close(database);
}
BENCHMARK(SmallWritesBareLibrary)->Unit(benchmark::kMillisecond)->Repetitions(5)->ReportAggregatesOnly();

}  // namespace
