#pragma once

#include <functional>
#include <utility>

#include "engine/base/Names.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// Changes an object's state in place, so that its record can be saved, and takes the change back unless that worked:
///
///     StateChange change(_info->State);
///     _info->StartUpgrade();
///     if (!SaveWithPayment(price)) return false;
///     change.Keep();
template <class State>
class StateChange {
public:
    explicit StateChange(State& state) : _state(&state), _before(state) {}
    StateChange(const StateChange&) = delete;
    StateChange& operator=(const StateChange&) = delete;
    ~StateChange() {
        if (_state) *_state = std::move(_before);
    }

    void Keep() { _state = nullptr; }

    /// For a change that belongs to a transaction, such as an income step, which may still be undone: the state is as
    /// before until the transaction has reached the file. Then it changes, if its owner still lives, and `announce`
    /// runs.
    template <class Owner>
    void KeepWhenSaved(DataBase::DatabaseService& database, Owner& owner, std::function<void()> announce = {}) {
        State& state = *std::exchange(_state, nullptr);
        State after = std::exchange(state, std::move(_before));
        database.AfterCommit([&state, after = std::move(after), owner = Ref<Owner>(owner), announce] {
            if (!owner) return;
            state = after;
            if (announce) announce();
        });
    }

private:
    State* _state;
    State _before;
};

}  // namespace Korvane::Tessivar::Game
