/*
 * Defines what the market asks of the player before more of a precious resource may be held, as a
 * ladder of four stages for each resource. Tasks store no progress: they look at the balance, the
 * items or the businesses whenever asked, so one set of const objects serves the whole game.
 * Asking whether a task can be completed changes nothing, whereas handing over may take cars or a
 * company and has to run inside the commit that completes the task.
 */
#include "residence/ResourceTasks.h"

#include "business/framework/IBusiness.h"
#include "business/sport/FootballBusiness.h"
#include "core/BalanceCounter.h"
#include "core/economy/OwnedBusinesses.h"
#include "possessions/Items.h"
#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {

namespace {

// A task settled with money and time. `HandOver` keeps the false of the base class, since the
// caller works from `PayTerms`, which points into this object and is valid as long as it lives.
class TypicalResourceTask : public IResourceTask {
public:
    explicit TypicalResourceTask(TypicalResourceTaskInfo info) : _info(info) {}

    ResourceTaskType Type() const override { return ResourceTaskType::Typical; }
    std::string DescriptionKey() const override { return _info.DescriptionKey; }
    // A balance equal to the cost is enough.
    bool CanBeCompleted() const override { return BalanceCounter::Instance->Balance >= _info.Cost; }
    const TypicalResourceTaskInfo* PayTerms() const override { return &_info; }

private:
    const TypicalResourceTaskInfo _info;
};

/// Takes nine cars.
class GoldUniqueTask : public IResourceTask {
public:
    ResourceTaskType Type() const override { return ResourceTaskType::Unique; }
    std::string DescriptionKey() const override { return "gold_unique_task_description"; }
    bool CanBeCompleted() const override { return AreAllSuitable(Conditions()); }

    ResidenceConditions Conditions() const override {
        ResidenceConditions conditions;
        std::ranges::transform(Cars, std::back_inserter(conditions), HasCarCondition);
        return conditions;
    }

    bool HandOver() const override {
        // Cars are removed one by one and the first failure ends the run. If the fourth is
        // missing, three are already gone, so the surrounding commit must not be kept after a
        // false.
        return CheatsConfig::NoCarsForGoldVault || std::ranges::all_of(Cars, [](const WantedCar& wanted) {
                   const std::shared_ptr<CarInfo> car = wanted.FindOwned();
                   return car && Items::Instance().RemoveCar(car);
               });
    }

private:
    static constexpr std::array<WantedCar, 9> Cars{{
        {"Ferarry 250 GDO", "S+", "standart"},
        {"Marcedes VIZIO AWTR", "BST", "premium"},
        {"Rols-Roice Bout Tale", "DF", "premium"},
        {"DMW M3 E35", "S+", "standart"},
        {"Buggaty Le Voyture Noare", "S+", "standart"},
        {"Marcedes-Maybech Exolero", "S+", "premium"},
        {"Buggaty Cheyron", "S+", "standart"},
        {"Marcedes Proect Two", "BST", "premium"},
        {"Auddi 10", "S+", "premium"},
    }};
};

// Finds the first owned business that a subclass accepts. `CanBeCompleted` goes through the same
// search, so its answer agrees with the business that `SuitableBusiness` names.
class BusinessTask : public IResourceTask {
public:
    ResourceTaskType Type() const override { return ResourceTaskType::UniqueWithBusiness; }
    bool CanBeCompleted() const override { return SuitableBusiness() != nullptr; }

    std::shared_ptr<IBusiness> SuitableBusiness() const override {
        for (const auto& business : BalanceCounter::Instance->Owned().All()) {
            if (IsSuitable(*business)) return business;
        }
        return nullptr;
    }

private:
    virtual bool IsSuitable(const IBusiness& business) const = 0;
};

/// Asks for a football club that has won the super league, and leaves it to the player.
class SilverUniqueTask : public BusinessTask {
public:
    std::string DescriptionKey() const override { return "silver_unique_task_description"; }
    // Nothing is taken; the condition is only tested once more at the moment of completion.
    bool HandOver() const override { return CanBeCompleted(); }

private:
    bool IsSuitable(const IBusiness& business) const override {
        const auto* club = dynamic_cast<const FootballBusiness*>(&business);
        // The cast gives null for other kinds of business. With the cheat on, any
        // `FootballBusiness` will do, whatever its club type or trophies.
        if (!club || CheatsConfig::AnyoneFootballForSilverVault) return club != nullptr;
        const std::vector<int>& trophies = club->Row().SuperTrophies;
        // Only the first number is read, and the test for an empty list must come before `front`.
        // A list starting with 1 suits; an empty one or one starting with 0 does not.
        return club->ClubType() == SportClubType::Football && !trophies.empty() && trophies.front() > 0;
    }
};

/// Takes a grown oil and gas company that owes no overdue tax.
class DiamondUniqueTask : public BusinessTask {
public:
    std::string DescriptionKey() const override { return "diamonds_unique_task_description"; }
    ResidenceConditions Conditions() const override { return {HasUpgradedOilGasCondition()}; }

    bool HandOver() const override {
        // Searches anew, so a company that has stopped being suitable is not closed. The shared
        // pointer keeps the object alive during the call.
        const std::shared_ptr<IBusiness> company = SuitableBusiness();
        return company && BalanceCounter::Instance->CloseBusiness(company);
    }

private:
    bool IsSuitable(const IBusiness& business) const override {
        // The cheat replaces only the test for upgrades; type and stopped state count even then.
        return business.GetBusinessType() == BusinessType::OilGas &&
               !BalanceCounter::Instance->Owned().IsStopped(business) &&
               (CheatsConfig::AnyoneOilForDiamondsVault || IsUpgradedOilGas(business));
    }
};

// Closes the ladder. It asks for nothing, so it can always be completed, yet `HandOver` stays
// false and the stage is never left.
class MaxCapacityZeroTask : public IResourceTask {
public:
    ResourceTaskType Type() const override { return ResourceTaskType::MaxCapacity; }
    std::string DescriptionKey() const override { return {}; }
    bool CanBeCompleted() const override { return true; }
};

// The percentages limit the vault until the task of that stage is done. For a largest capacity of
// 10,000,000 units the limit is 5,000,000 at first and 8,000,000 after the first payment. The
// second payment leaves it at 8,000,000 and only leads to the unique task, after which the full
// capacity is open.
template <class UniqueTask>
BuyTasks Ladder(TypicalResourceTaskInfo first, TypicalResourceTaskInfo second) {
    return {{{50, std::make_unique<TypicalResourceTask>(first)},
             {80, std::make_unique<TypicalResourceTask>(second)},
             {80, std::make_unique<UniqueTask>()},
             {100, std::make_unique<MaxCapacityZeroTask>()}}};
}

}  // namespace

const BuyTasks& BuyTasksOf(ResourceType type) {
    // Built on the first call and kept until the program ends, so returned references stay valid.
    // The ladders must follow the order of `ResourceType`, whose value is the index. Times are
    // minutes: 1440 is a day, 660 is eleven hours.
    static const std::array ladders{
        Ladder<GoldUniqueTask>({180e9, 1440, "gold_pay_task1_description"},
                               {50'000, 660, "gold_pay_task2_description"}),
        Ladder<SilverUniqueTask>({18.5e9, 1440, "silver_pay_task1_description"},
                                 {120'000, 540, "silver_pay_task2_description"}),
        Ladder<DiamondUniqueTask>({720.5e9, 1440, "diamonds_pay_task1_description"},
                                  {3'500'000, 1080, "diamonds_pay_task2_description"}),
    };
    return ladders[static_cast<std::size_t>(type)];
}

}  // namespace Korvane::Tessivar::Game
