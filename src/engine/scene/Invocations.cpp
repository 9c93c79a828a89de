/*
 * Keeps the delayed and repeating calls of components in one list and runs those that are due by
 * game time. `Add` stores the due time, `Cancel` and `CancelAll` take entries out, and `Run` walks
 * a copy, so that the functions it calls may add or cancel others. The shared `ended` flag tells
 * that walk about entries cancelled meanwhile.
 */
#include "engine/scene/Invocations.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

struct Invocation {
    // Serves only for comparison; whether the owner still exists is asked of `life`.
    const Component* owner;
    Life life;
    std::string name;
    double due;
    double interval;
    std::function<void()> function;
    bool ended = false;
};

std::vector<std::shared_ptr<Invocation>>& AllInvocations() {
    static std::vector<std::shared_ptr<Invocation>> all;
    return all;
}

void End(auto matches) {
    std::erase_if(AllInvocations(), [&](const std::shared_ptr<Invocation>& each) {
        if (!matches(*each)) return false;
        each->ended = true;
        return true;
    });
}

}  // namespace

void Invocations::Add(Component& owner, std::string_view name, double delay, double interval,
                      std::function<void()> function) {
    AllInvocations().push_back(std::make_shared<Invocation>(
        Invocation{&owner, owner.GetLife(), std::string(name), Clock::Time() + delay, interval, std::move(function)}));
}

void Invocations::Cancel(const Component& owner, std::string_view name) {
    End([&](const Invocation& each) { return each.owner == &owner && each.name == name; });
}

void Invocations::CancelAll(const Component& owner) {
    End([&](const Invocation& each) { return each.owner == &owner; });
}

bool Invocations::Has(const Component& owner, std::string_view name) {
    return std::any_of(AllInvocations().begin(), AllInvocations().end(),
                       [&](const auto& each) { return each->owner == &owner && each->name == name; });
}

void Invocations::Run() {
    if (AllInvocations().empty()) return;
    const double now = Clock::Time();
    const std::vector<std::shared_ptr<Invocation>> current = AllInvocations();
    for (const std::shared_ptr<Invocation>& each : current) {
        // A long frame makes up for every interval that it covered.
        while (!each->ended && Clock::HasCome(each->due, now)) {
            // Asked before each call, because an earlier one may have ended the owner.
            if (each->life.HasEnded()) {
                each->ended = true;
            } else if (each->interval > 0) {
                // Counts on from the due time, not from now: due 1, interval 0.5 and now 2.1 give
                // calls for 1, 1.5 and 2, and 2.5 is next.
                each->due += each->interval;
                RunGuarded("A timed call", each->function);
            } else {
                each->ended = true;
                RunGuarded("A timed call", each->function);
            }
        }
    }
    End([](const Invocation& each) { return each.ended; });
}

void Invocations::Clear() {
    std::vector<std::shared_ptr<Invocation>> dropped;
    // Swapped out, so that destructors of the dropped functions find an empty list and not one
    // that is half cleared.
    dropped.swap(AllInvocations());
}

}  // namespace Engine
