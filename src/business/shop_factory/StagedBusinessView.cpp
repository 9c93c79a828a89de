#include "business/shop_factory/StagedBusinessView.h"

#include "business/screens/NextStageView.h"
#include "business/shop_factory/StagedBusiness.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/widgets/Room.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StagedBusinessView);

namespace {

/// Two lines beside the first stages, or one above them.
void SetBeside(Box& caption, bool isBeside) {
    Arrangement lines = caption.GetArrangement();
    lines.kind = isBeside ? Arrangement::Kind::Column : Arrangement::Kind::Row;
    lines.align = isBeside ? Arrangement::Align::Stretch : Arrangement::Align::Baseline;
    lines.justify = isBeside ? Arrangement::Justify::Centre : Arrangement::Justify::Between;
    caption.SetArrangement(lines);
}

}  // namespace

void StagedBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("plots", _plots);
    find("caption", _caption);
    find("plot", _plot);
    find("type", _type);
    find("stage", _stage);
    find("necessaryInvestments", _offer);
    find("necessaryInvestments/value", _necessaryInvestments);
    find("expandTime", _running);
    find("expandTime/value", _expandTime);
    find("growth", _growth);
    find("expectedGrowth/value", _expectedGrowth);
    find("result", _result);
    find("openNewPoints", _openNewPoints);
    find("skip", _rewardedSection);
    Room::WhenResized(*_plots, [this] { ArrangePlots(); });
}

void StagedBusinessView::BuildPlots(int count) {
    for (SceneObject* old : std::exchange(_stages, {}))
        old->Destroy();
    for (int i = 0; i < count; ++i) {
        _stages.push_back(&_plot->Copy(*_plots));
        _stages.back()->SetActive(true);
    }
    ArrangePlots();
}

void StagedBusinessView::ArrangePlots() {
    constexpr int FewestColumns = 3;
    const auto count = static_cast<int>(_stages.size());
    const int mostColumns = count <= 10 ? 4 : count <= 20 ? 6 : 12;
    Box& plots = _plots->GetBox();
    Arrangement arrangement = plots.GetArrangement();
    Size room = plots.GetSize();
    // The caption takes half a row. Where that would make the first row higher than the others it is a line above them.
    Box& caption = _caption->GetBox();
    SetBeside(caption, true);
    Room::Tiling tiling = Room::Tile(count + mostColumns / 2, room, arrangement.gap, FewestColumns, mostColumns);
    const bool isBeside = tiling.tile.height >= caption.MeasureHeight(room.width / 2);
    if (!isBeside) {
        SetBeside(caption, false);
        room.height -= caption.MeasureHeight(room.width) + arrangement.gap;
        tiling = Room::Tile(count, room, arrangement.gap, FewestColumns, mostColumns + 1);
    }
    arrangement.columns = tiling.columns;
    plots.SetArrangement(arrangement);
    caption.SetSpan(isBeside ? (tiling.columns + 1) / 2 : tiling.columns);
}

void StagedBusinessView::ShowPlots(const StagedBusiness& business) {
    if (std::ssize(_stages) != business.GetMaxStage()) BuildPlots(business.GetMaxStage());
    for (int i = 0; i < static_cast<int>(_stages.size()); ++i) {
        SceneObject& plot = *_stages[static_cast<std::size_t>(i)];
        const bool isMine = i < business.GetCurrentStage();
        const bool isNext = i == business.GetCurrentStage() && business.IsUpdating();
        plot.Find("mine")->SetActive(isMine);
        plot.Find("next")->SetActive(isNext);
        SceneObject& picture = *plot.Find("picture");
        picture.Get<Image>()->SetPicture(business.Values().Picture);
        picture.SetActive(isMine || isNext);
        picture.GetBox().SetOpacity(isMine ? 1 : 0.4f);
    }
}

void StagedBusinessView::SetupView() {
    const auto business = Business<StagedBusiness>();
    _type->SetTranslationKey(business->Values().BusinessLevelString);
    _stage->SetTranslationKey("stage_number", {business->GetCurrentStage()});
    ShowPlots(*business);

    const bool isRunning = business->IsUpdating();
    const bool isOffered = !isRunning && !business->IsMaxStage();
    _offer->SetActive(isOffered);
    _running->SetActive(isRunning);
    _growth->SetActive(isOffered || isRunning);
    _result->SetActive(!isOffered && !isRunning);
    _openNewPoints->Object().SetActive(isOffered);
    _necessaryInvestments->SetText(
        MarkAmount(StringFormatter::GetCurrencyFormatString(business->GetNecessaryInvestments())));
    _expectedGrowth->SetText("+ " + StringFormatter::GetCurrencyFormatString(business->GetExpectedGrowth()));
    _expandTime->SetText(StringFormatter::GetTimeLeftString(business->GetRemainingTime(), true));
    _openNewPoints->SetOffer(NextStageView::OfferOf(business));
    _rewardedSection->SetOffer(RewardOffer::ToSkip(business->Upgrade()));
}

}  // namespace Korvane::Tessivar::Game
