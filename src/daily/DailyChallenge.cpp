/*
 * Runs a daily task: sets its goal, counts progress towards it and stores both in the preferences
 * under the task's id. A new task goes through Activate and a stored one through Load; both clear
 * the old state before they start listening. FixedChallenge collects conditions and text arguments
 * through chained calls and keeps them as functions, to be evaluated when needed.
 */
#include "daily/DailyChallenge.h"

#include <algorithm>
#include <cmath>

#include "core/BalanceCounter.h"
#include "core/MoneyProgress.h"
#include "core/PrefsService.h"
#include "engine/text/Numbers.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

namespace {

constexpr std::string_view DailyChallengeValue = "dc_value_";
constexpr std::string_view DailyChallengeTarget = "dc_target_";

}  // namespace

std::string DailyChallenge::GetDescription() const {
    return Localization::LocalizationManager::Localize(_info.DescriptionString, Arguments());
}

std::string DailyChallenge::GetOutline() const {
    return Localize(_info.DescriptionString);
}

void DailyChallenge::Activate(RandomGenerator& chance) {
    Reset();
    _targetValue = _goal;
    // Draw can still change the target through SetGoal, so the target is saved only afterwards.
    // Listening begins last, when both stored amounts are fresh.
    Draw(chance);
    SaveAmount(DailyChallengeValue, 0);
    SaveAmount(DailyChallengeTarget, _targetValue);
    Listen();
}

bool DailyChallenge::Load() {
    Reset();
    // A fixed goal comes from the code, so changing it also affects a task under way; only a drawn
    // goal is read back. If that is missing it reads as 0 and Load fails, leaving the task reset
    // and not listening.
    const double goal = _goal == Drawn ? ReadAmount(DailyChallengeTarget) : _goal;
    if (goal <= 0 || !IsChoiceValid()) return false;
    _targetValue = goal;
    _currentValue = ReadAmount(DailyChallengeValue);
    Listen();
    return true;
}

void DailyChallenge::Reset() {
    _listening.EndSubscriptions();
    _targetValue = 1;
    _currentValue = 0;
}

void DailyChallenge::SetGoal(double goal) {
    _targetValue = MoneyTarget() ? MoneyProgress::ShownInFull(goal) : goal;
}

bool DailyChallenge::IsInReach(double price) {
    return price <= BalanceCounter::Instance->GetFortune();
}

double DailyChallenge::MostForSeveral() {
    return BalanceCounter::Instance->Balance / 2;
}

double DailyChallenge::MostToAsk(double cheapest) {
    // With a cheapest price of 500 and a fortune of 200 the result is 500, so the limit does not
    // fall below the cheapest choice.
    return std::max(cheapest, BalanceCounter::Instance->GetFortune());
}

void DailyChallenge::Count(double amount) {
    if (amount == 0 || IsComplete()) return;
    const double sum = _currentValue + amount;
    switch (_measure) {
        case Measure::Count:
            // Part steps are dropped, so 2 + 0.9 stays 2, and the cap turns 4 + 3 into 5 for a
            // target of 5.
            _currentValue = std::min(std::floor(sum), _targetValue);
            break;
        case Measure::Lots:
            _currentValue = RoundToEven(sum, 4);
            break;
        case Measure::Profit:
        case Measure::Money:
            // A loss cannot push progress below zero: 10 - 25 gives 0, and a later gain of 5
            // counts in full.
            _currentValue = std::max(0.0, RoundToEven(sum, 2));
            break;
    }
    SaveAmount(DailyChallengeValue, _currentValue);
    OnProgress.Raise();
}

double DailyChallenge::ReadAmount(std::string_view prefix) const {
    // Counts are stored as integers, other measures as text that keeps their fractions. SaveAmount
    // must split the same way, or amounts would be read back as the wrong type.
    if (_measure == Measure::Count) return Choice(Key(prefix));
    const double amount = ParseNumber(ChosenName(Key(prefix)), Culture::Invariant().Numbers()).value_or(0);
    return std::isfinite(amount) ? amount : 0;
}

void DailyChallenge::SaveAmount(std::string_view prefix, double amount) const {
    if (_measure == Measure::Count) return Choose(Key(prefix), static_cast<int>(amount));
    Choose(Key(prefix), FormatInvariant("{0}", amount));
}

std::string DailyChallenge::Key(std::string_view prefix) const {
    // Task 12 keeps its progress under "dc_value_12"; a changed id or prefix would lose what
    // players have stored.
    return std::string(prefix) + std::to_string(Id());
}
int DailyChallenge::Choice(const std::string& key) {
    return Prefs().GetIntValue(key, 0);
}
void DailyChallenge::Choose(const std::string& key, int choice) {
    Prefs().SetIntValue(key, choice);
}
std::string DailyChallenge::ChosenName(const std::string& key) {
    return Prefs().GetStringValue(key, "");
}
void DailyChallenge::Choose(const std::string& key, std::string_view name) {
    Prefs().SetStringValue(key, name);
}

FixedChallenge& FixedChallenge::Needs(std::function<bool()> hasTarget) {
    _hasTarget = std::move(hasTarget);
    return *this;
}

FixedChallenge& FixedChallenge::Suits(std::function<bool()> suitsPlayer) {
    _suitsPlayer = std::move(suitsPlayer);
    return *this;
}

FixedChallenge& FixedChallenge::SuitsBalance(double least, double most) {
    // Both limits are inclusive, and the balance is read at each call, not when the task is built.
    // A later call of Suits replaces this condition.
    return Suits(
        [=] { return least <= BalanceCounter::Instance->Balance && BalanceCounter::Instance->Balance <= most; });
}

FixedChallenge& FixedChallenge::Names(std::string key) {
    // The key is localised on each request, so the text follows a change of language. The order of
    // Names and Mentions calls sets the order of the arguments.
    _arguments.emplace_back([key = std::move(key)] { return Localize(key); });
    return *this;
}

FixedChallenge& FixedChallenge::Mentions(FormatArgument value) {
    _arguments.emplace_back([value = std::move(value)] { return value; });
    return *this;
}

FormatArguments FixedChallenge::Arguments() const {
    FormatArguments arguments;
    for (const auto& argument : _arguments)
        arguments.push_back(argument());
    return arguments;
}

}  // namespace Korvane::Tessivar::Game
