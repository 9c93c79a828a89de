/*
 * Draws a super business from its present state: the picture and texts of the stage, the ladder of
 * rungs, and the foot with its price and boost. `Show` passes the business to the three drawing
 * steps and is made to be called again and again, so they set everything anew and keep only the
 * rungs that were already copied. The boost offer leads back to the business, which decides
 * whether the boost is granted.
 */
#include "business/super/screens/SuperStagesView.h"

#include "business/super/SuperBusiness.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(MergedBusinessStage);
REGISTER_COMPONENT(SuperStagesView);

namespace {

/// Of its place, which the picture of the last stage fills: so the business is seen to grow.
constexpr float FirstPictureShare = 0.7f;

// The callbacks share ownership of the business, so it outlives the offer. `grant` returns what
// `BoostExpandTime` says, which checks `CanBoost` again: a build that ended in the meantime gives
// false. `staysWithoutAdvert` is worked out once, when the offer is made.
RewardOffer BoostOffer(const std::shared_ptr<SuperBusiness>& business) {
    return {.placement = business->Values().advertPlacement,
            .ticketPlacement = business->Values().ticketPlacement,
            .isPossible = [business] { return business->GetRemainingTime() > TimeSpan::Zero(); },
            .grant = [business] { return business->BoostExpandTime(); },
            .staysWithoutAdvert = !business->CanBoost()};
}

}  // namespace

void MergedBusinessStage::Bind(Binder& find) {
    find("marker", _marker);
    find("rungTitle", _title);
}

void MergedBusinessStage::SetAsLockedStage() {
    Show("icon_lock", "textMuted", Localize("stage_is_locked"), "label", "textMuted");
}

void MergedBusinessStage::Show(const char* icon, const char* iconColour, std::string_view text, const char* style,
                               const char* colour) {
    _marker->SetPicture(icon);
    _marker->SetColour(iconColour);
    _title->SetText(text);
    _title->SetStyle(style);
    _title->SetColour(colour);
}

void SuperStagesView::Bind(Binder& find) {
    find("stage", _stage);
    find("picture", _picture);
    find("currentStageName", _currentStageName);
    find("stageDescription", _stageDescription);
    find("fillProgressBar", _fillProgressBar);
    find("ladder", _ladder);
    find("rung", _rung);
    find("nextStage", _nextStage);
    find("nextStage/skipExpandTime", _boost);
}

void SuperStagesView::Show(const std::shared_ptr<SuperBusiness>& business) {
    DrawCurrentStage(*business);
    DrawLadder(*business);
    DrawFoot(business);
}

void SuperStagesView::DrawCurrentStage(const SuperBusiness& business) {
    const int stage = business.GetCurrentStage();
    _stage->SetText(Localize("stage_number", stage));
    _picture->SetPicture(business.Values().PictureAt(stage));
    const float toGo =
        static_cast<float>(business.GetMaxStage() - stage) / static_cast<float>(business.GetMaxStage() - 1);
    // The part of its place that the picture leaves free, shrinking from 0.3 at the first stage to
    // 0 at the last. At stage 3 of 5 it is 0.15: the picture runs from 0.075 to 0.925 across, so
    // it stays centred, and from 0.15 to 1 on the other axis, so it grows from one fixed edge.
    const float spare = (1 - FirstPictureShare) * toGo;
    _picture->GetBox().SetAnchors({spare / 2, spare}, {1 - spare / 2, 1});
    _currentStageName->SetText(business.GetCurrentStageName());
    _stageDescription->SetText(business.GetCurrentStageDescription());
    _fillProgressBar->SetValue(business.GetProgress());
}

void SuperStagesView::DrawLadder(const SuperBusiness& business) {
    // Rungs are copied only while there are too few. Without this check each redraw would add
    // another ladder.
    while (std::ssize(_stages) < business.GetMaxStage())
        _stages.push_back(_rung->Copy(*_ladder).Get<MergedBusinessStage>());
    int stage = 0;
    for (MergedBusinessStage* rung : _stages) {
        // The increment here numbers the rungs from 1, and the branches below rely on it. Rungs
        // left over from a business with more stages are hidden, not destroyed.
        rung->Object().SetActive(++stage <= business.GetMaxStage());
        if (stage > business.GetCurrentStage()) {
            rung->SetAsLockedStage();
        } else if (stage < business.GetCurrentStage()) {
            rung->SetAsMilestoneStage(business.GetStageNameByStage(stage));
        } else if (business.IsUpdating()) {
            rung->SetAsRunningStage(business.GetCurrentStageName());
        } else {
            rung->SetAsCurrentStage(business.GetCurrentStageName());
        }
    }
}

void SuperStagesView::DrawFoot(const std::shared_ptr<SuperBusiness>& business) {
    // What the next stage adds, not what it earns in all: a holding company at stage 1 gains
    // 64,500 an hour before boosters. At the last stage the next profit is that of the same stage,
    // so the gain is 0.
    const double gain = business->WithBoosters(business->GetNextStageProfit() - business->Row().Profit);
    _nextStage->Show(business, gain, BoostOffer(business));
    _boost->SetInteractable(business->CanBoost());
    _boost->GetLabel()->SetText(business->CanBoost() ? Localize("speed_up_in", SuperBusiness::BoostFactor)
                                                     : Localize("speed_up_is_used"));
}

}  // namespace Korvane::Tessivar::Game
