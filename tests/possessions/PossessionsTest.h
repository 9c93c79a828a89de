/*
 * Gives the possession tests a fixture on the running game, with shortcuts to catalogue entries
 * and items, and a guard that makes a commit throw. The guard subscribes when it is built and
 * unsubscribes when its scope ends, so a test can let one purchase fail and then repeat it.
 */
#pragma once

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/config/RecordSearch.h"
#include "possessions/Items.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "tests/support/GameTest.h"

/// While it lives, no commit reaches the file.
class FailingCommits {
public:
    ~FailingCommits() { Connection::Executing().Unsubscribe(_watcher); }

private:
    using Connection = Korvane::Tessivar::DataBase::Connection;

    // Throws for the exact text COMMIT only, so the statements before it pass this watcher and a
    // transaction fails at its very end.
    Engine::SubscriptionId _watcher = Connection::Executing().Subscribe([](std::string_view sql) {
        if (sql == "COMMIT") throw std::runtime_error("the disk is gone");
    });
};

/// The running game, and the cheapest possession of each kind.
class PossessionsTest : public GameTest {
public:
    using Items = Korvane::Tessivar::Game::Items;

    static const auto& Car() { return *Korvane::Tessivar::Game::Settings::carValuesContainer->Items.front(); }
    static const auto& Aircraft() { return *Korvane::Tessivar::Game::Settings::aircraftValuesContainer->Items.front(); }
    static const auto& Yacht() { return *Korvane::Tessivar::Game::Settings::yachtValuesContainer->Items.front(); }
    static auto RetroCar() { return Korvane::Tessivar::Game::Settings::retroCarsContainer->Cars().front(); }
    static auto Island(std::size_t place = 0) { return Items::Instance().GetIslandInfos().at(place); }
    static auto Painting(std::size_t place = 0) {
        return Items::Instance().GetItems(Korvane::Tessivar::Game::ItemType::painting).at(place);
    }
    // Searches by code, because the place in the list need not match it.
    static auto Insignia(int code) {
        using namespace Korvane::Tessivar::Game;
        return FindRecord(Items::Instance().GetInsigniaInfos(), &InsigniaInfo::Code, code);
    }

    /// How often an analytics event was reported.
    long Events(const std::string& name) const {
        // The space after the name keeps out events whose longer names merely begin with it.
        return std::ranges::count_if(Messages(),
                                     [&](const std::string& line) { return line.starts_with("Event " + name + " "); });
    }

    Items& items = Items::Instance();
};
