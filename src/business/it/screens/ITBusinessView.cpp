/*
 * Fills the profile of an IT company and leads from it to the company's other screens. `Bind`
 * looks up the widgets and attaches the clicks, and must run before `SetupView`, which writes
 * through those pointers. `SetupView` then draws projects, staff and office from the current
 * company. The view keeps no figures of its own, so a redraw is enough after any change.
 */
#include "business/it/screens/ITBusinessView.h"

#include "business/it/screens/ITEmployeesView.h"
#include "business/it/screens/ITNewProjectsView.h"
#include "business/it/screens/ITOffersView.h"
#include "business/it/screens/ITOwnProjectsViews.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ITBusinessView);

// The labels lie beneath the object `id`: "showActiveProjects" leads to "showActiveProjects/count"
// and "showActiveProjects/amount".
void ITBusinessView::Tally::Bind(Binder& find, const std::string& id) {
    find(id + "/count", count);
    find(id + "/amount", amount);
}

void ITBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("pending", _pending);
    find("salariesPerHour", _salariesPerHour);
    _inProgress.Bind(find, "showActiveProjects");
    _completed.Bind(find, "showCompletedProjects");
    find("showCompletedProjects/notify", _businessNotify);
    // `_staff[i]` belongs to `ITPositions[i]`, and `ShowStaff` relies on the same pairing. The
    // scene's objects are named after the positions.
    for (std::size_t i = 0; i < _staff.size(); ++i) {
        const ITEmployeeCode position = ITPositions[i];
        _staff[i].Bind(find, NameOf(position));
        // Needed only here: the face stands for the position, not for a person, so redraws leave
        // it alone.
        Image* face = nullptr;
        find(NameOf(position) + "/face", face);
        face->SetPicture(PortraitOf(position));
        // The position is copied because the loop variable is gone by the time of the click. The
        // company is asked for only then, so the list opens for the one shown at that moment.
        find.OnClick(NameOf(position),
                     [this, position] { ScreenOf<ITEmployeesView>().OpenEmployeesList(Company(), position); });
    }
    find("staffCount", _staffCount);
    find("staffMaxCapacity", _staffMaxCapacity);
    find("workstations", _workstations);
    find("expansionVariants", _expansionVariants);
    // The scene numbers the offices from "office0" to "office2", in the order of `ITOffices`.
    for (std::size_t level = 0; level < _expansions.size(); ++level) {
        find("office" + std::to_string(level), _expansions[level].button);
        find("office" + std::to_string(level) + "/price", _expansions[level].price);
    }
    find("expansionInProgress", _expansionInProgress);
    find("expansionInProgress/name", _expansionName);
    find.OnClick("showActiveProjects", [this] { ScreenOf<ITActiveProjectsView>().Open(Company()); });
    find.OnClick("showCompletedProjects", [this] { ScreenOf<ITCompleteProjectsView>().Open(Company()); });
    find.OnClick("startNewProject", [this] { ScreenOf<ITNewProjectsView>().Open(Company()); });
    find.OnClick("offersFromRecruiters", [this] { ScreenOf<ITOffersView>().Open(Company()); });
}

void ITBusinessView::SetupView() {
    _pending->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(Company()->GetPending())));
    _salariesPerHour->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(SalariesOf(Company()->Employees()))));
    ShowProjects();
    ShowStaff();
    ShowOffice();
}

void ITBusinessView::ShowProjects() {
    const ITProjects active = Company()->ActiveProjects();
    const ITProjects completed = Company()->CompletedProjects();
    _inProgress.count->SetText(std::to_string(active.size()));
    _inProgress.amount->SetText(StringFormatter::FormatNumberMoney(Company()->GetPayment(active)));
    _completed.count->SetText(std::to_string(completed.size()));
    _completed.amount->SetText(StringFormatter::FormatNumberMoney(Company()->GetPayment(completed)));
    // The mark stays for as long as a finished project waits to be sold.
    _businessNotify->ShowNotifyStatus({.ShouldNotify = !completed.empty()});
}

void ITBusinessView::ShowStaff() {
    const auto company = Company();
    for (std::size_t i = 0; i < _staff.size(); ++i) {
        // `ITPositions` leaves out DEVELOPER, so each person is counted in one tally only.
        const ITPeople people = PeopleOf(company->Employees(), ITPositions[i]);
        _staff[i].count->SetText(std::to_string(people.size()));
        _staff[i].count->SetColour(people.empty() ? "textMuted" : "text");
        _staff[i].amount->SetText(StringFormatter::GetCurrencyFormatString(SalariesOf(people), false));
    }
    // Kept as a double so that the division below does not drop the fraction.
    const auto count = static_cast<double>(company->Employees().size());
    _staffCount->SetText(std::to_string(company->Employees().size()));
    _staffMaxCapacity->SetText("/" + std::to_string(company->GetCapacity()));
    // 12 people at 15 workstations fill 0.8 of the bar. The lower bound of 1 keeps a capacity of 0
    // from dividing by zero.
    _workstations->SetValue(count / std::max(1, company->GetCapacity()));
    // The warning colour appears once no workstation is free; otherwise the kind is cleared.
    _workstations->GetBox().SetKind(company->FreeWorkstations() > 0 ? std::nullopt
                                                                    : std::optional<ThemeColour>("warning"));
}

void ITBusinessView::ShowOffice() {
    const auto company = Company();
    // The choices give way while an expansion runs, so that a second cannot be picked here.
    _expansionVariants->SetActive(!company->IsUpdating());
    for (std::size_t level = 0; level < _expansions.size(); ++level) {
        const ITOffice& office = ITOffices[level];
        BuyButtonView& button = *_expansions[level].button;
        button.Description().SetTranslationKey("plus_workstations_template", {office.workstations});
        // The offer keeps the company and level it was drawn with, and buying uses the level as
        // the index into `ITOffices`.
        button.SetOffer(
            {.price = office.price, .buy = [company, level] { company->BeginRaisingOffice(static_cast<int>(level)); }});
        _expansions[level].price->SetText(StringFormatter::GetCurrencyFormatString(office.price, false));
    }
    Wait& expansion = company->Upgrade();
    _expansionInProgress->Object().SetActive(expansion.IsRunning());
    _expansionInProgress->Show(expansion.TimeLeft(), expansion.Progress(), RewardOffer::ToSkip(expansion));
    // Names the size being built, not the whole capacity: level 2 gives 250.
    _expansionName->SetTranslationKey("plus_workstations_template",
                                      {ITOfficeOf(company->Row().UpgradeLevel).workstations});
}

}  // namespace Korvane::Tessivar::Game
