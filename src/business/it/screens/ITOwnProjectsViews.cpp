/*
 * Holds three screens for the company's own projects: the running ones, the details of one of
 * them, and those ready to be turned in. The lists get their items from ITProjectItem::ItemsOf,
 * which pairs each project with its company, so the tap handlers need nothing from the screen. The
 * details screen keeps one project, closes on that project's events and can ask to drop it.
 */
#include "business/it/screens/ITOwnProjectsViews.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/QuestionPopup.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ITActiveProjectsView);
REGISTER_COMPONENT(ITActiveProjectDetailsView);
REGISTER_COMPONENT(ITCompleteProjectsView);

void ITActiveProjectsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    _data.Bind(find, "activeProjects", [](const auto& item) {
        // The details screen draws nothing for a project whose work is not running, so opening it
        // then would show empty or outdated labels.
        if (item.project->Work().IsRunning())
            ScreenOf<ITActiveProjectDetailsView>().OpenProjectDetails(item.company, item.project);
    });
}

void ITActiveProjectDetailsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("title", _name);
    find("picture", _picture);
    find("payment", _payment);
    find("teamSize/value", _teamSize);
    find("work", _work);
    find.OnClick("dropProject", this, &ITActiveProjectDetailsView::AskToDrop);
}

void ITActiveProjectDetailsView::OpenProjectDetails(std::shared_ptr<ITBusiness> company,
                                                    std::shared_ptr<ITProject> project) {
    // The project comes before Open, as both Follow and SetupView dereference it.
    _project = std::move(project);
    Open(std::move(company));
}

void ITActiveProjectDetailsView::OpenPrepared() {
    const auto company = MakePreparedITCompany();
    OpenProjectDetails(company, company->ActiveProjects().back());
}

// Completion and cancelling both close the screen, whichever way the project ended. The events
// belong to the project stored at this moment.
void ITActiveProjectDetailsView::Follow() {
    BusinessScreen::Follow();
    WhileShown(_project->OnProjectCompleted, &ITActiveProjectDetailsView::CloseScreen);
    WhileShown(_project->OnProjectCanceled, &ITActiveProjectDetailsView::CloseScreen);
}

void ITActiveProjectDetailsView::SetupView() {
    // On its way out it keeps what it showed last.
    if (!_project->Work().IsRunning()) return;
    _name->SetKey(_project->Row().NameKey);
    _picture->SetPicture(_project->Picture());
    _payment->SetText(MarkWholeAmount(Company()->GetPayment(*_project)));
    _teamSize->SetText(std::to_string(_project->Employees().size()));
    _work->Show(_project->Work().TimeLeft(), _project->Work().Progress());
}

// The company and the project are captured by value, so a yes applies to the project that was
// asked about, whatever the screen holds by then. Nothing closes the screen here; that is left to
// the project's events.
void ITActiveProjectDetailsView::AskToDrop() {
    QuestionPopup::Ask({.title = Localize("drop_project_question"),
                        .text = Localize("drop_project_warning"),
                        .yes = Localize("drop_project"),
                        .destroys = true,
                        .onYes = [company = Company(), project = _project] { company->DropProject(project); }});
}

void ITCompleteProjectsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    // A tap turns the project in at once, without a question.
    _data.Bind(find, "completedProjects", [](const auto& item) { item.company->FinishProject(item.project); });
    find("turnInAll", _turnInAll);
    find.OnClick("turnInAll", this, &ITCompleteProjectsView::TurnInAll);
}

void ITCompleteProjectsView::SetupView() {
    const ITProjects completed = Company()->CompletedProjects();
    // With nothing to turn in, the button is hidden rather than locked.
    _turnInAll->SetActive(!completed.empty());
    _data.Show(ITProjectItem::ItemsOf(Company(), completed));
}

// Each project goes through the same FinishProject as a single tap, and the company is fetched
// once for the whole round.
void ITCompleteProjectsView::TurnInAll() {
    const auto company = Company();
    for (const auto& project : company->CompletedProjects())
        company->FinishProject(project);
}

}  // namespace Korvane::Tessivar::Game
