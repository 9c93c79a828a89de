/*
 * Builds a toggle for each category from a template and passes every switch on to OnChanged, so
 * that the owning screen can choose its items anew.
 */
#include "business/fleet/screens/CategoryFilter.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/ScrollView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CategoryFilter);

void CategoryFilter::Bind(Binder& find) {
    find("pills", _row);
    find("pill", _pill);
}

void CategoryFilter::Reset(const std::vector<CarCategoryInfo>& categories) {
    for (Toggle* old : std::exchange(_pills, {}))
        old->Object().Destroy();
    for (const CarCategoryInfo& category : categories) {
        SceneObject& pill = _pill->Copy(*_row);
        pill.SetName(category.Name);
        pill.GetBox().SetKind(category.Tint);
        pill.Find("name")->Get<Label>()->SetKey(category.Name);
        pill.SetActive(true);
        // The position in _pills is the category number by which Apply looks up a toggle, so the
        // categories must come in the order of their numbers.
        _pills.push_back(pill.Get<Toggle>());
        _pills.back()->Changed().Subscribe(this, &CategoryFilter::Announce);
    }
    Get<ScrollView>()->SetPosition({});
}

}  // namespace Korvane::Tessivar::Game
