/*
 * Fills a list cell with one person and sorts lists of people. Bind finds the widgets and hands
 * taps to the stored handler; ConfigureCell then replaces both the handler and the shown values,
 * so the same cell can be given another person later. SortPeople is independent of the cell and
 * works on its own copy of the list.
 */
#include "business/it/screens/ITEmployeeItem.h"

#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ITEmployeeItem);

void ITEmployeeItem::Bind(Binder& find) {
    find("above", _line);
    find("face", _face);
    find("name", _name);
    find("details", _details);
    find("figure", _skill);
    if (find.Has("preSelected")) find("preSelected", _preSelected);
    if (find.Has("busy")) find("busy", _busy);
    find.OnClick("show", [this] {
        // The handler is copied before the call, because a tap can lead to ConfigureCell, which
        // would replace `_onTap` while it is still running.
        if (const auto onTap = _onTap) onTap();
    });
}

void ITEmployeeItem::ConfigureCell(const Item& employee, int index, std::function<void()> onTap) {
    _onTap = std::move(onTap);
    _line->SetActive(index > 0);
    _face->SetPicture(employee->Portrait());
    _name->SetText(employee->Name);
    _details->SetText(Localization::Localize(NameOf(employee->Type)) + " · " +
                      StringFormatter::GetCurrencyFormatString(employee->Salary, false));
    _skill->SetText(StringFormatter::FormatNumber(employee->Skill));
    if (_busy) _busy->SetActive(!employee->IsFree());
    if (_preSelected) {
        _preSelected->SetActive(employee->PreSelected);
        // The colour follows the tick only where the layout has one; elsewhere the figure keeps
        // the layout's colour.
        _skill->SetColour(employee->PreSelected ? "text" : "textSecondary");
    }
}

ITPeople SortPeople(ITPeople people, int sortType) {
    if (sortType < 0 || sortType > 3) return people;
    // Negated values turn the ascending sort round: for type 0, salaries 300 and 500 become -300
    // and -500, so 500 comes first.
    std::ranges::stable_sort(people, {}, [sortType](const auto& person) {
        const int value = sortType < 2 ? person->Salary : person->Skill;
        return sortType % 2 == 0 ? -value : value;
    });
    return people;
}

}  // namespace Korvane::Tessivar::Game
