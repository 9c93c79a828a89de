/*
 * Lists the staff of one position, with their number, and leads on to a person's card or to quick
 * hiring. SetupView fetches the people from the company afresh, sorts them by the selected button
 * and hands them to the list. Opening and sorting both finish by scrolling to the start.
 */
#include "business/it/screens/ITEmployeesView.h"

#include "business/it/screens/ITEmployeeView.h"
#include "business/it/screens/ITHiringUnavailableView.h"
#include "business/it/screens/ITQuickHireView.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ITEmployeesView);

void ITEmployeesView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("title", _employeeType);
    find("count", _count);
    find("sortTypes", _sortTypes);
    _sortTypes->OnSelectionChanged.Subscribe(this, [this](int) { Sort(); });
    _data.Bind(find, "staff",
               [this](const auto& employee) { ScreenOf<ITEmployeeView>().OpenEmployeeInfo(Company(), employee); });
    find.OnClick("openQuickHire", this, &ITEmployeesView::OpenQuickHire);
}

void ITEmployeesView::OpenEmployeesList(std::shared_ptr<ITBusiness> company, ITEmployeeCode position) {
    _code = position;
    // The sort buttons outlive one opening of the screen, so an earlier choice is cleared before
    // the new position is shown.
    _sortTypes->DeselectAll();
    Open(std::move(company));
    _data.ScrollToStart();
}

void ITEmployeesView::SetupView() {
    ITPeople people = SortPeople(PeopleOf(Company()->Employees(), _code), _sortTypes->CurrentSelection());
    _employeeType->SetKey(NameOf(_code));
    // The number is taken before the list is moved away in the last line.
    _count->SetText(std::to_string(people.size()));
    _data.Show(std::move(people));
}

// The list is built again from the company's order rather than from what is shown, so people with
// equal values do not keep the order of an earlier sort.
void ITEmployeesView::Sort() {
    SetupView();
    _data.ScrollToStart();
}

// On a refusal Admit has already opened the screen that explains it, so nothing more is done here.
void ITEmployeesView::OpenQuickHire() {
    if (ITHiringUnavailableView::Admit(Company(), _code))
        ScreenOf<ITQuickHireView>().OpenQuickHireView(Company(), _code);
}

}  // namespace Korvane::Tessivar::Game
