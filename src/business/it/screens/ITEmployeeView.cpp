/*
 * Shows the card of one person and lets the player hire or dismiss them. Both openers store the
 * person and whether this is an offer, then call Open; SetupView draws from those two fields and
 * from what the company says about the person. The buttons act on the same stored person and
 * return the company's answer to the screen opener.
 */
#include "business/it/screens/ITEmployeeView.h"

#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ITEmployeeView);

void ITEmployeeView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("face", _face);
    find("employeeName", _name);
    find("employeeType", _type);
    find("employeeSalary/value", _salary);
    find("employeeSkill/value", _skill);
    find("participatingInProject", _participatingInProject);
    find("activeProject", _activeProject);
    find("offer", _offer);
    find("noWorkstation", _noWorkstation);
    find("hireButton", _hireButton);
    find("fireButton", _fireButton);
    // They appear where the finger has just tapped the list.
    find.OnClick("hireButton",
                 [this] { ScreenOpener::Of(*this).ActOnce([this] { return Company()->HireEmployee(_employee); }); });
    find.OnClick("fireButton",
                 [this] { ScreenOpener::Of(*this).ActOnce([this] { return Company()->FireEmployee(_employee); }); });
}

// The person has to be stored before Open, since SetupView dereferences `_employee` without a null
// check.
void ITEmployeeView::OpenEmployeeInfo(std::shared_ptr<ITBusiness> company, std::shared_ptr<ITEmployee> employee) {
    _employee = std::move(employee);
    _isOffer = false;
    Open(std::move(company));
}

void ITEmployeeView::OpenRecruitInfo(std::shared_ptr<ITBusiness> company, std::shared_ptr<ITEmployee> offer) {
    _employee = std::move(offer);
    _isOffer = true;
    Open(std::move(company));
}

void ITEmployeeView::OpenPrepared() {
    const auto company = MakePreparedITCompany();
    // The prepared company must have an active project with somebody in it, as back() and front()
    // need non-empty lists.
    OpenEmployeeInfo(company, company->ActiveProjects().back()->Employees().front());
}

void ITEmployeeView::SetupView() {
    const auto company = Company();
    _face->SetPicture(_employee->Portrait());
    _name->SetText(_employee->Name);
    _type->SetKey(NameOf(_employee->Type));
    _salary->SetText(MarkWholeAmount(_employee->Salary));
    _skill->SetText(StringFormatter::FormatNumber(_employee->Skill));

    // Null means that the person works on no project; the project cell is then left unconfigured.
    const auto project = company->ProjectOf(*_employee);
    _participatingInProject->SetActive(project != nullptr);
    // The project cell ignores its index, and its click checks for an empty handler, so a tap on
    // it does nothing here.
    if (project) _activeProject->ConfigureCell({company, project}, 0, {});

    _offer->SetActive(_isOffer);
    _hireButton->SetInteractable(company->CanHireEmployee(_employee));
    // Not for the one who has just taken the last, while the card closes.
    if (_employee->OwnerId <= 0) _noWorkstation->SetActive(company->FreeWorkstations() == 0);
    // This goes by how the card was opened, not by the owner, so the button to dismiss does not
    // appear on an offer that has just been hired.
    _fireButton->Object().SetActive(!_isOffer);
    _fireButton->SetInteractable(company->CanFireEmployee(_employee));
}

}  // namespace Korvane::Tessivar::Game
