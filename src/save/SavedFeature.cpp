#include "save/SavedFeature.h"

#include <algorithm>
#include <filesystem>
#include <set>
#include <stdexcept>
#include <system_error>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"

namespace Korvane::Tessivar::DataBase {
namespace {

struct Registry {
    std::vector<SavedFeature> features;
    bool isOrdered = false;
};

Registry& Shared() {
    static Registry registry;
    return registry;
}

}  // namespace

SavedFeature::Registered::Registered(SavedFeature feature) {
    Shared().features.push_back(std::move(feature));
    Shared().isOrdered = false;
}

void SavedFeature::PrepareNewSave() {
    for (const SavedFeature& feature : All()) {
        if (feature.created) feature.created();
    }
    if (!Preferences::Save()) {
        throw std::filesystem::filesystem_error("The preferences cannot be written",
                                                std::make_error_code(std::errc::io_error));
    }
}

const std::vector<SavedFeature>& SavedFeature::All() {
    Registry& registry = Shared();
    if (!registry.isOrdered) registry.features = InLoadOrder(registry.features);
    registry.isOrdered = true;
    return registry.features;
}

std::vector<SavedFeature> SavedFeature::InLoadOrder(std::vector<SavedFeature> features) {
    // By name where nothing else decides: the order must not be the linker's.
    std::sort(features.begin(), features.end(), [](const SavedFeature& left, const SavedFeature& right) {
        return std::tie(left.stage, left.name) < std::tie(right.stage, right.name);
    });
    std::set<std::string> placed;
    const auto isReady = [&](const SavedFeature& feature) {
        return std::all_of(feature.after.begin(), feature.after.end(),
                           [&](const std::string& name) { return placed.contains(name); });
    };
    for (auto place = features.begin(); place != features.end(); ++place) {
        const auto next = std::find_if(place, features.end(), isReady);
        if (next == features.end() || next->stage != place->stage) {
            throw std::logic_error("The saved feature \"" + place->name +
                                   "\" waits for one that does not come before it");
        }
        std::rotate(place, next, next + 1);
        if (!placed.insert(place->name).second) {
            throw std::logic_error("Two saved features are called \"" + place->name + "\"");
        }
    }
    return features;
}

void BuildRow(const std::string& table, const std::function<void()>& build) {
    try {
        build();
    } catch (const std::exception& error) {
        Log::Error("A row of " + table + " was left in the save file: " + error.what());
    }
}

}  // namespace Korvane::Tessivar::DataBase
