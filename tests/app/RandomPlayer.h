#pragma once

#include <map>
#include <set>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/base/Random.h"
#include "tests/support/GameTest.h"

/// A player who taps everything, types nonsense, leaves for days, restarts, and whose network comes and goes. What he
/// finds fails the test, once for each place: a screen that no longer answers, an odd figure, a text that is cut off,
/// money, tickets or businesses that come or go by themselves or change with a restart.
class RandomPlayer {
public:
    struct Plan {
        unsigned seed = 1;
        int steps = 1500;
        std::string language = "en-US";
        int width = 1080;
        int height = 2400;
        /// He gets it again whenever he has less; 0 leaves him to earn it.
        double money = 1e12;

        /// From the words of PLAYER, such as "seed=7 steps=20000 language=de width=720 height=1280 money=0".
        static Plan FromEnvironment();
        /// Those words.
        std::string Text() const;
    };

    RandomPlayer(GameTest& game, const Plan& plan) : _game(game), _plan(plan), _dice(plan.seed) {}

    void Play();

private:
    struct Wealth;

    void Step();
    void Tap();
    void TypeNonsense();
    void Restart();
    void Leave();
    void TroubleServices();
    void GrowRich();

    /// Controls that a finger can reach, and on the way there every text.
    std::vector<Engine::SceneObject*> Look();
    void Gather(Engine::SceneObject& object, std::vector<Engine::SceneObject*>& controls);
    double Wish(const std::string& control) const;
    void Report(const std::string& fault, const std::string& where, const std::string& what = {});
    bool Happens(double chance) { return _dice.Double() < chance; }

    GameTest& _game;
    Plan _plan;
    Engine::RandomGenerator _dice;
    int _step = 0;
    int _idleSteps = 0;
    /// The kind of screen that he likes for a while, so that he gets deep into each.
    std::string _liked;
    std::string _lastTapped;
    std::string _onlyChoice;
    std::map<std::string, int> _taps;
    std::set<std::string> _reported;
    std::unordered_set<std::string> _read;
};
