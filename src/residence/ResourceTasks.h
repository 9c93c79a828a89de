#pragma once

#include <array>
#include <memory>
#include <string>

#include "residence/ResidenceConditions.h"

namespace Korvane::Tessivar::Game {

enum class ResourceTaskType { Typical = 0, Unique = 1, UniqueWithBusiness = 2, MaxCapacity = 3 };

/// The terms of a task that is paid for and then takes its time.
struct TypicalResourceTaskInfo {
    double Cost = 0;
    /// Minutes.
    int Time = 0;
    const char* DescriptionKey = "";

    TimeSpan Duration() const { return TimeSpan::FromMinutes(Time); }
};

/// What the market asks before it sells more of a resource. A task keeps nothing: how far the player has come is the
/// resource's to know, and `PreciousResource::Execute` carries it out.
class IResourceTask {
public:
    virtual ~IResourceTask() = default;

    virtual ResourceTaskType Type() const = 0;
    virtual std::string DescriptionKey() const = 0;
    /// The player has what it asks for.
    virtual bool CanBeCompleted() const = 0;
    virtual ResidenceConditions Conditions() const { return {}; }
    /// Null for all but pay tasks.
    virtual const TypicalResourceTaskInfo* PayTerms() const { return nullptr; }
    /// Of a task with a business: the player's first one that will do, or null.
    virtual std::shared_ptr<IBusiness> SuitableBusiness() const { return nullptr; }
    /// Takes from the player what it asks for besides money, within the commit that completes it. False when he lacks
    /// something, and for a task that does not end this way.
    virtual bool HandOver() const { return false; }
};

/// Until its task is done, the vault can be filled to this percentage of its largest capacity.
struct VaultStage {
    double Percent = 0;
    std::unique_ptr<const IResourceTask> Task;
};

/// Two pay tasks, one that is the resource's own, and a last one that is never done.
using BuyTasks = std::array<VaultStage, 4>;

const BuyTasks& BuyTasksOf(ResourceType type);

}  // namespace Korvane::Tessivar::Game
