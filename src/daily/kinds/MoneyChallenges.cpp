#include <algorithm>
#include <limits>

#include "business/framework/BusinessKind.h"
#include "business/framework/IBusiness.h"
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "daily/DailyCatalogue.h"
#include "engine/text/Numbers.h"

namespace Korvane::Tessivar::Game {
namespace {

/// Sums up the amounts of an event.
class MoneyChallenge : public DailyChallenge {
public:
    MoneyChallenge(Event<double>& amounts, double (*drawGoal)(RandomGenerator&))
        : DailyChallenge(Drawn, Measure::Money), _amounts(amounts), _drawGoal(drawGoal) {}

private:
    void Draw(RandomGenerator& chance) override { SetGoal(_drawGoal(chance)); }
    void Listen() override { Follow(_amounts, std::identity()); }
    FormatArguments Arguments() const override { return {StringFormatter::FormatNumberMoney(TargetValue())}; }

    Event<double>& _amounts;
    double (*_drawGoal)(RandomGenerator&);
};

double DrawMoneyToTap(RandomGenerator& chance) {
    return std::max(1.0, RoundToEven(Economy().ClickerHandler->GetMoneyPerClick() * chance.Integer(1500, 4000)));
}

double DrawMoneyToSpend(RandomGenerator& chance) {
    return std::max(1000.0, RoundToEven(Economy().Balance * chance.Float(0.1f, 0.5f)));
}

void AddOpenings(DailyKinds& kinds) {
    using enum BusinessType;
    struct Opening {
        int id;
        BusinessType type;
        double minBalance;
        double maxBalance = std::numeric_limits<double>::max();
    };
    constexpr Opening Openings[] = {
        {12, Shop, 0, 400'000},           {13, Factory, 5000, 250'000},     {14, Taxi, 0, 500'000},
        {15, Transportation, 0, 500'000}, {16, Construction, 0, 2'000'000}, {17, Bank, 3'000'000, 200'000'000},
        {18, SportClub, 20'000'000},      {19, ITCompany, 200'000},         {20, OilGas, 200'000},
        {21, CarDealership, 5000}};
    for (const Opening& opening : Openings) {
        const BusinessKind& kind = BusinessKind::Get(opening.type);
        kinds.Add(opening.id)
            .Counts(Economy().OnBusinessOpened,
                    [type = opening.type](const auto& business) { return business->GetBusinessType() == type; })
            .Needs([&kind, isDear = opening.id >= 16] {
                return BusinessKind::HasFreeSlot() && (!isDear || DailyChallenge::IsInReach(kind.FromPrice()));
            })
            .SuitsBalance(opening.minBalance, opening.maxBalance)
            .Names(kind.name);
    }
}

}  // namespace

void AddMoneyChallenges(DailyKinds& kinds) {
    ClickerHandler& clicker = *Economy().ClickerHandler;
    kinds.Add<MoneyChallenge>(1, clicker.Clicked, DrawMoneyToTap);
    kinds.Add(2).Counts(clicker.ClickerUpgraded).Needs([&clicker] { return !clicker.IsMaxLevel(); });
    kinds.Add<MoneyChallenge>(3, Economy().OnBalanceSpent, DrawMoneyToSpend);
    AddOpenings(kinds);
}

}  // namespace Korvane::Tessivar::Game
