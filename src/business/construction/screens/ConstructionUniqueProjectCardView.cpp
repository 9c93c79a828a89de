/*
 * Draws the unique project as a card and leads to the window that fits its status. Show stores the
 * company, hides the card if there is no project to see, and otherwise fills every widget from the
 * project's present state, leaving the status line to ShowStatus. The click handlers use the
 * stored company, so Show has to come before any tap.
 */
#include "business/construction/screens/ConstructionUniqueProjectCardView.h"

#include "business/construction/screens/ConstructionUniqueProjectProcessingView.h"
#include "business/construction/screens/UniqueProjectOfferView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using enum UniqueProjectStatus;
using Localization::Localize;

REGISTER_COMPONENT(ConstructionUniqueProjectCardView);

void ConstructionUniqueProjectCardView::Bind(Binder& find) {
    find("site", _site);
    find("name", _name);
    find("sellPrice", _sellPrice);
    find("timer", _timer);
    find("status", _status);
    find("stages", _stages);
    find("failedCloseButton", _failedCloseButton);
    find("notify", _notify);
    find.OnClick("openInfo", this, &ConstructionUniqueProjectCardView::OpenWindow);
    // The company is read at the click and not while binding, since Show sets it later.
    find.OnClick("failedCloseButton", [this] { _business->CloseUniqueProject(); });
}

void ConstructionUniqueProjectCardView::Show(std::shared_ptr<ConstructionBusiness> business) {
    _business = std::move(business);
    const ConstructionUniqueProject& project = _business->UniqueProject();
    // The card's visibility is decided first, and a hidden card returns before the project's
    // values are read.
    Object().SetActive(project.Status != Inactive && project.Status != WaitForOffer);
    if (!Object().IsActive()) return;
    // Stands after the check for visibility, so a hidden card does not mark the offer as shown. It
    // runs at each drawing of a visible card, whatever the status.
    _business->MarkUniqueOfferShown();

    const UniqueProjectValues& values = project.Values();
    _site->Show(project);
    _name->SetText(Localize(values.Name));
    _sellPrice->SetText(StringFormatter::FormatNumberMoney(_business->Proceeds(values.SellPrice)));
    _sellPrice->SetColour(ThemeColour(project.Status == Completed ? "positive" : "textSecondary"));
    _sellPrice->SetStruck(project.Status == Failed);
    // The text is set in every status, but the next line shows it only for an offer and during
    // construction, the two cases that its keys describe.
    _timer->SetText(Localize(project.Status == Offer ? "unique_offer_ends_in" : "unique_deadline_in",
                             TimeUntil(project.StatusEndTime)));
    _timer->Object().SetActive(project.Status == Offer || project.Status == UnderConstruction);
    _stages->Show(project, project.CurrentStage);
    _stages->Object().SetActive(project.Status == UnderConstruction);
    _failedCloseButton->SetActive(project.Status == Failed);
    // The badge lights for an offer as well as for a project that needs the player; the last flag
    // is set for an offer alone.
    _notify->ShowNotifyStatus({project.NeedsPlayer() || project.Status == Offer, 0, project.Status == Offer});
    ShowStatus(project);
}

// The order of the cases matters: offers and finished projects are dealt with first, so the stage
// questions at the end concern a project under construction. Show has already returned for the
// statuses without a card.
void ConstructionUniqueProjectCardView::ShowStatus(const ConstructionUniqueProject& project) {
    const auto say = [this](const std::string& text, const char* colour) {
        _status->SetText(text);
        _status->SetColour(ThemeColour(colour));
    };
    if (project.Status == Offer) {
        say(Localize("unique_project"), "kind");
    } else if (project.Status == Completed) {
        say(Localize("project_finished"), "positive");
    } else if (project.Status == Failed) {
        say(Localize("project_failed"), "negative");
    } else if (project.IsStageRunning()) {
        say(Localize("unique_stage_ends_in", TimeUntil(project.EndStageTime)), "kind");
    } else {
        // No stage is running here. The player is either told that the next one waits or, if the
        // project is out of reach, that it can no longer succeed.
        say(Localize(project.IsInReach() ? "unique_stage_waits" : "unique_project_hopeless"), "warning");
    }
}

void ConstructionUniqueProjectCardView::OpenWindow() {
    // Asks for the status at the tap and not at the last drawing. Everything but an offer goes to
    // the processing window, which handles construction, completion and failure.
    if (_business->UniqueProject().Status == Offer) {
        ScreenOf<UniqueProjectOfferView>().Open(_business);
    } else {
        ScreenOf<ConstructionUniqueProjectProcessingView>().Open(_business);
    }
}

}  // namespace Korvane::Tessivar::Game
