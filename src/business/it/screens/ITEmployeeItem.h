#pragma once

#include <functional>

#include "business/it/ITEmployee.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// One person in a list; with a tick where the layout has one.
class ITEmployeeItem : public View {
public:
    using Item = std::shared_ptr<ITEmployee>;
    static std::string PictureOf(const Item& employee) { return employee->Portrait(); }
    void ConfigureCell(const Item& employee, int index, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    std::function<void()> _onTap;
    SceneObject* _line = nullptr;
    Image* _face = nullptr;
    Label* _name = nullptr;
    Label* _details = nullptr;
    Label* _skill = nullptr;
    /// Each may be missing.
    SceneObject* _preSelected = nullptr;
    SceneObject* _busy = nullptr;
};

/// By the index of a sort button: salary, then skill, each with the highest first and then the lowest. Any other leaves
/// them as they are, and so do equal values.
ITPeople SortPeople(ITPeople people, int sortType);

}  // namespace Korvane::Tessivar::Game
