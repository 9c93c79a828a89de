#pragma once

#include <algorithm>
#include <vector>

#include "business/fleet/FleetValues.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// A pill for each category of cars, of which any number may be on. Layouts: `<use template="category_filter"
/// id="filter"/>`.
class CategoryFilter : public View {
public:
    /// The player switched one.
    Event<> OnChanged;

    /// Shows these categories, all off.
    void Reset(const std::vector<CarCategoryInfo>& categories);

    /// With none on, all stay as they are; otherwise those of the chosen categories, the lowest first.
    template <class Item>
    void Apply(std::vector<Item>& items, auto categoryOf) const {
        if (std::ranges::none_of(_pills, &Toggle::IsOn)) return;
        std::erase_if(items,
                      [&](const Item& item) { return !_pills[static_cast<std::size_t>(categoryOf(item))]->IsOn(); });
        std::ranges::stable_sort(items, {}, categoryOf);
    }

    void Bind(Binder& find) override;

private:
    void Announce(bool) { OnChanged.Raise(); }

    SceneObject* _row = nullptr;
    std::shared_ptr<const Template> _pill;
    std::vector<Toggle*> _pills;
};

}  // namespace Korvane::Tessivar::Game
