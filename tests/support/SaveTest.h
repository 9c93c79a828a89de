#pragma once

#include <functional>
#include <string>

#include "core/PrefsService.h"
#include "save/DatabaseService.h"
#include "tests/support/EngineTest.h"

using Korvane::Database, Korvane::Prefs;

/// An engine with the game's catalogues and a data folder of its own, where `Open` makes a new save.
class SaveTest : public EngineTest {
public:
    SaveTest();
    ~SaveTest() override;

    /// Starts the services of the save file, as a start of the game does; ends those of the last start before.
    void Open();
    void Close();

    std::string SavePath() const { return _folder + "/main.db"; }

    /// Runs `work` in a process of its own that is killed before its statement of that number (from 0); true if it was.
    /// What `prepare` runs there before is not counted.
    static bool KilledBefore(
        int statement, const std::function<void()>& work, const std::function<void()>& prepare = [] {});

private:
    std::string _folder;
};
