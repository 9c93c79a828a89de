#pragma once

#include <algorithm>
#include <map>
#include <string>

namespace Velloria::Ads::Max {

/// What an inventory knows of its units, by ad unit id.
class WaterfallSlots {
public:
    void MarkLoading(const std::string& id) { _slots[id].isLoading = true; }
    /// A price that is no number counts as 0.
    void MarkLoaded(const std::string& id, double price) {
        Slot& slot = _slots[id];
        slot.isLoading = false;
        slot.isLoaded = true;
        slot.price = price == price ? price : 0;
    }
    /// False when no load was outstanding.
    bool TryConsumeLoad(const std::string& id) {
        const bool wasLoading = IsLoading(id);
        if (wasLoading) _slots[id].isLoading = false;
        return wasLoading;
    }
    void MarkShown(const std::string& id) { _slots[id].isShown = true; }
    void Drop(const std::string& id) { _slots.erase(id); }

    bool IsLoaded(const std::string& id) const { return Of(id).isLoaded; }
    bool IsLoading(const std::string& id) const { return Of(id).isLoading; }
    bool IsShown(const std::string& id) const { return Of(id).isShown; }
    /// Nothing is to be loaded for it now.
    bool IsBusy(const std::string& id) const { return IsLoaded(id) || IsLoading(id) || IsShown(id); }
    double PriceOf(const std::string& id) const { return Of(id).price; }
    double MaxPriceExcluding(const std::string& id) const {
        double best = 0;
        for (const auto& [other, slot] : _slots)
            if (other != id) best = std::max(best, slot.price);
        return best;
    }

private:
    struct Slot {
        bool isLoaded = false;
        bool isLoading = false;
        /// Handed to the network for display, until it is closed.
        bool isShown = false;
        double price = 0;
    };
    const Slot& Of(const std::string& id) const {
        static const Slot empty;
        const auto slot = _slots.find(id);
        return slot == _slots.end() ? empty : slot->second;
    }

    std::map<std::string, Slot> _slots;
};

}  // namespace Velloria::Ads::Max
