/*
 * Presents an offered unique project with its time limits and stages, and lets the player accept
 * it or exchange it. SetupView first checks that the offer still stands, then fills the summary of
 * the base class, the stage rows and the exchange strip. Accepting and exchanging both go through
 * the business, which decides whether they succeed.
 */
#include "business/construction/screens/UniqueProjectOfferView.h"

#include "business/construction/screens/PreparedConstruction.h"
#include "business/framework/BusinessAdverts.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(UniqueProjectOfferView);

void UniqueProjectOfferView::Bind(Binder& find) {
    UniqueProjectWindow::Bind(find);
    find("offerTimer", _offerTimer);
    find("deadline/value", _deadline);
    find("stage[]", _stages);
    find("rerollStrip", _rerollStrip);
    find("rerollText", _rerollText);
    find("reroll", _reroll);
    find.OnClick("takeOffer", this, &UniqueProjectOfferView::TakeOffer);
}

std::shared_ptr<IBusiness> UniqueProjectOfferView::MakePrepared() const {
    return MakePreparedConstruction(UniqueProjectStatus::Offer);
}

void UniqueProjectOfferView::SetupView() {
    const ConstructionUniqueProject& project = Project();
    // A project that has left the offer state, for example because it was started, has nothing to
    // show here, so the window goes back before any text is set.
    if (project.Status != UniqueProjectStatus::Offer) return Leave();
    ShowSummary();
    _offerTimer->SetText(Localize("unique_offer_ends_in", TimeUntil(project.StatusEndTime)));
    _deadline->SetText(Localize("hours", project.Values().DeadlineTime));
    // The counter rises only for rows in use. With two stages and three rows, the first two get
    // the numbers 1 and 2, and the third sees 2 < 2 and is hidden.
    for (int stage = 0; SceneObject * row : _stages) {
        row->SetActive(stage < project.StageCount());
        if (!row->IsActive()) continue;
        // Stage takes the index from zero, while the title below uses the raised counter and so
        // counts from one.
        const ConstructionWork& work = project.Stage(stage++);
        row->Find("name")->Get<Label>()->SetText(FormatInvariant("{0}. {1}", stage, Localize(work.Name)));
        row->Find("value")->Get<Label>()->SetText(Localize("hours", work.ConstructionTime));
    }
    ShowReroll();
}

void UniqueProjectOfferView::ShowReroll() {
    const auto business = Business<ConstructionBusiness>();
    // The end time identifies the offer for which the button was set up. If another offer with a
    // different end time has replaced it, the check fails even when an exchange would be allowed.
    const auto isPossible = [business, offerEnd = Project().StatusEndTime] {
        return business->UniqueProject().CanReroll() && business->UniqueProject().StatusEndTime == offerEnd;
    };
    _reroll->SetOffer(ConstructionOffer("BusBuildingUpdateProject", isPossible,
                                        [business] { return business->RerollUniqueProject(); }));
    _rerollText->SetText(isPossible() ? Localize("unique_reroll_hint")
                                      : Localize("unique_reroll_in", TimeUntil(Project().RerollEndTime)));
    // The strip also stays while an exchange must wait, to show the remaining time. It is hidden
    // only when an exchange is possible but the button has no offer.
    _rerollStrip->SetActive(_reroll->IsOffered() || !isPossible());
}

void UniqueProjectOfferView::TakeOffer() {
    ScreenOpener::Of(*this).ActOnce([this] {
        BusinessAdverts::ShowInterstitial("InterstitialBusBuildStartUP");
        return Business<ConstructionBusiness>()->StartUniqueProject();
    });
}

}  // namespace Korvane::Tessivar::Game
