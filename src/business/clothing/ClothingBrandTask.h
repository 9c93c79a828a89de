#pragma once

#include <string>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// What a task counts.
enum class ClothingTaskKind { Collections, Earned, RightStyle, RightMaterial, RightPricing, RightAudience, Perfect };

struct ClothingBrandTaskInfo {
    /// From 0, in the order of the catalogue: the place of its progress in the save file. It tells the kind as well.
    int Id = 0;
    /// Localisation key; it takes the target.
    std::string DescriptionString;
    int ExpReward = 0;
    double TargetValue = 1;

    ClothingTaskKind Kind() const;

    static const Records<ClothingBrandTaskInfo>& All();
};
void Describe(Fields<ClothingBrandTaskInfo>& fields);

/// A task, and how far a brand has come with it.
struct ClothingBrandTask {
    const ClothingBrandTaskInfo* info;
    /// At most the target. Losses can take it below 0.
    double currentValue;

    bool operator==(const ClothingBrandTask&) const = default;

    bool IsComplete() const { return currentValue >= info->TargetValue; }
    double CompletionPercent() const { return currentValue / info->TargetValue; }
    bool IsMoneyTarget() const { return info->Kind() == ClothingTaskKind::Earned; }
    std::string GetDescription() const;
    /// "3/10"
    std::string GetProgressText() const;

private:
    std::string Format(double value) const;
};

/// The open ones, the most advanced first; then those that are complete.
std::vector<ClothingBrandTask> SortTasks(std::vector<ClothingBrandTask> tasks);

}  // namespace Korvane::Tessivar::Game
