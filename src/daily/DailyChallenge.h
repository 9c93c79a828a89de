#pragma once

#include <functional>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "daily/DailyChallengeInfo.h"
#include "engine/base/Event.h"
#include "engine/base/Random.h"
#include "engine/text/Format.h"

namespace Korvane::Tessivar::Game {

/// A task of the catalogue. While it is one of today's three it counts what the player does, and keeps its goal, its
/// progress and what was drawn for it in the save file. What it pays is the controller's matter.
///
/// Most tasks ask for the same every time and are a `FixedChallenge`. The others derive from here.
class DailyChallenge : public Subscriber {
public:
    /// What is counted.
    enum class Measure {
        /// Whole things.
        Count,
        /// Of a stock or a coin. Sales can take it below 0.
        Lots,
        /// Losses take it back to 0 at most.
        Profit,
        Money
    };

    Event<> OnProgress;

    void Init(const DailyChallengeInfo& info) { _info = info; }
    int Id() const { return _info.Id; }
    Colour Color() const { return _info.Color; }
    /// Of one of today's tasks.
    std::string GetDescription() const;
    /// Of the one thing that today's task names, or of the cheapest in its place. Empty for all other tasks.
    virtual std::string GetPrice() const { return {}; }
    /// Of any task: what a draw would fill in stays open.
    virtual std::string GetOutline() const;

    /// The game has something that would complete it. What is dear must cost no more than all that the player owns.
    virtual bool HasTarget() const { return true; }
    /// And it suits the player's means.
    bool IsAvailable() const { return HasTarget() && SuitsPlayer(); }

    /// Draws what it asks for and counts from nothing. Only while it `HasTarget`.
    void Activate(RandomGenerator& chance);
    /// Goes on where the save file says. False when that asks for something which the game does not have.
    bool Load();
    /// Stops counting.
    void Reset();

    double TargetValue() const { return _targetValue; }
    double CurrentValue() const { return _currentValue; }
    bool IsComplete() const { return _currentValue >= _targetValue; }
    bool MoneyTarget() const { return _measure == Measure::Money || _measure == Measure::Profit; }

    /// Nobody is asked for what costs more than all that he owns.
    static bool IsInReach(double price);
    /// What several things may cost together when they are asked for by number: half the balance.
    static double MostForSeveral();

protected:
    /// The goal of a task that draws its own.
    static constexpr int Drawn = 0;

    explicit DailyChallenge(int goal = 1, Measure measure = Measure::Count) : _goal(goal), _measure(measure) {}

    virtual bool SuitsPlayer() const { return true; }
    /// Saves its choice, and calls `SetGoal` if that is `Drawn`.
    virtual void Draw(RandomGenerator& /*chance*/) {}
    /// The saved choice is one that `Draw` can make.
    virtual bool IsChoiceValid() const { return true; }
    /// Calls `Follow` for what it counts.
    virtual void Listen() = 0;
    virtual FormatArguments Arguments() const { return {}; }

    /// `amountOf` takes the event's arguments and says how much they count: a number, or whether they count once.
    template <class... Args, class Function>
    void Follow(Event<Args...>& event, Function amountOf) {
        event.Subscribe(&_listening, [this, amountOf](Args... args) { Count(static_cast<double>(amountOf(args...))); });
    }

    /// What a thing that is drawn for the player to buy may cost: his net worth, or the price of the cheapest.
    static double MostToAsk(double cheapest);
    /// Money is cut to what the description says in its short form.
    void SetGoal(double goal);
    // What was drawn, as a number or by its name. A task that draws several things gives each its own key.
    std::string Key(std::string_view prefix = "dc_value_type_") const;
    int Choice() const { return Choice(Key()); }
    void Choose(int choice) const { Choose(Key(), choice); }
    std::string ChosenName() const { return ChosenName(Key()); }
    void Choose(std::string_view name) const { Choose(Key(), name); }
    static int Choice(const std::string& key);
    static void Choose(const std::string& key, int choice);
    static std::string ChosenName(const std::string& key);
    static void Choose(const std::string& key, std::string_view name);

private:
    struct Listening : Subscriber {
        using Subscriber::EndSubscriptions;
    };

    void Count(double amount);
    double ReadAmount(std::string_view prefix) const;
    void SaveAmount(std::string_view prefix, double amount) const;

    const int _goal;
    const Measure _measure;
    DailyChallengeInfo _info;
    double _targetValue = 1;
    double _currentValue = 0;
    Listening _listening;
};

/// A task that asks for the same whenever it is drawn:
///
///     kinds.Add<FixedChallenge>(50)
///         .Counts(DailyEvents::OnOilGasWellsBought, [](double count, WellsType type) { return …; })
///         .Needs(HasGrowingOilCompany);
class FixedChallenge : public DailyChallenge {
public:
    explicit FixedChallenge(int goal = 1) : DailyChallenge(goal) {}

    /// The event outlives the task.
    template <class... Args, class Function>
    FixedChallenge& Counts(Event<Args...>& event, Function amountOf) {
        _listen = [this, &event, amountOf] { Follow(event, amountOf); };
        return *this;
    }
    /// Every raise counts once.
    template <class... Args>
    FixedChallenge& Counts(Event<Args...>& event) {
        return Counts(event, [](Args...) { return true; });
    }
    FixedChallenge& Needs(std::function<bool()> hasTarget);
    FixedChallenge& Suits(std::function<bool()> suitsPlayer);
    /// Suits a player whose balance lies between the two, both included.
    FixedChallenge& SuitsBalance(double least, double most = std::numeric_limits<double>::max());
    /// Adds an argument to the description: a localisation key, or what stands as it is.
    FixedChallenge& Names(std::string key);
    FixedChallenge& Mentions(FormatArgument value);

    std::string GetOutline() const override { return GetDescription(); }
    bool HasTarget() const override { return !_hasTarget || _hasTarget(); }

private:
    bool SuitsPlayer() const override { return !_suitsPlayer || _suitsPlayer(); }
    void Listen() override { _listen(); }
    FormatArguments Arguments() const override;

    std::function<void()> _listen;
    std::function<bool()> _hasTarget;
    std::function<bool()> _suitsPlayer;
    std::vector<std::function<FormatArgument()>> _arguments;
};

}  // namespace Korvane::Tessivar::Game
