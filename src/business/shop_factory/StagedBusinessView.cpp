#include "business/shop_factory/StagedBusinessView.h"

#include "business/framework/BusinessAdverts.h"
#include "business/shop_factory/StagedBusiness.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StagedBusinessView);

void StagedBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("incomeBlock", _incomeBlockView);
    find("plots", _plots);
    find("caption", _caption);
    find("plot", _plot);
    find("type", type);
    find("stage", stage);
    find("necessaryInvestments", _offer);
    find("necessaryInvestments/value", necessaryInvestments);
    find("expandTime", _running);
    find("expandTime/value", expandTime);
    find("expectedGrowth", _growth);
    find("expectedGrowth/value", expectedGrowth);
    find("result", _result);
    find("openNewPoints", _openNewPoints);
    find("skip", _rewardedSection);
    _openNewPoints->BuyButton().Button().Clicked().Subscribe(this, &StagedBusinessView::OpenNewPointsClicked);
    _rewardedSection->RewardButton().OnButtonClicked.Subscribe(this, &StagedBusinessView::OnRewardedButtonClicked);
}

StagedBusiness& StagedBusinessView::Business() const {
    return *Get<StagedBusiness>();
}

void StagedBusinessView::SetupBusiness(std::shared_ptr<IBusiness> business) {
    BusinessProfileViewBase::SetupBusiness(std::move(business));
    BuildPlots();
    _rewardedSection->Setup(Business().SkipRewardedTicketPrice);
}

void StagedBusinessView::OnShown() {
    BusinessProfileViewBase::OnShown();
    BalanceCounter::Instance->OnBalanceChanged.Subscribe(this, &StagedBusinessView::UpdateExpandButton);
}

void StagedBusinessView::OnHidden() {
    BusinessProfileViewBase::OnHidden();
    if (!BalanceCounter::Instance) return;
    BalanceCounter::Instance->OnBalanceChanged.Unsubscribe(this, &StagedBusinessView::UpdateExpandButton);
}

void StagedBusinessView::BuildPlots() {
    const int count = Business().GetMaxStage();
    if (static_cast<int>(_stages.size()) != count) {
        for (SceneObject* old : std::exchange(_stages, {}))
            old->Destroy();
        const int columns = count <= 10 ? 4 : count <= 20 ? 6 : 10;
        Arrangement arrangement = _plots->GetBox().GetArrangement();
        arrangement.columns = columns;
        _plots->GetBox().SetArrangement(arrangement);
        _caption->GetBox().SetSpan(columns / 2);
        for (int i = 0; i < count; ++i) {
            _stages.push_back(&_plot->Copy(*_plots));
            _stages.back()->SetActive(true);
        }
    }
    for (SceneObject* plot : _stages)
        plot->Find("picture")->Get<Image>()->SetPicture(Business().Info().Values().Picture);
}

void StagedBusinessView::ShowPlots() {
    for (int i = 0; i < static_cast<int>(_stages.size()); ++i) {
        SceneObject& plot = *_stages[static_cast<std::size_t>(i)];
        const bool isMine = i < Business().GetCurrentStage();
        const bool isNext = i == Business().GetCurrentStage() && Business().IsUpdating();
        plot.Find("mine")->SetActive(isMine);
        plot.Find("next")->SetActive(isNext);
        SceneObject& picture = *plot.Find("picture");
        picture.SetActive(isMine || isNext);
        picture.GetBox().SetOpacity(isMine ? 1 : 0.4f);
    }
}

void StagedBusinessView::SetupView() {
    BusinessProfileViewBase::SetupView();
    const StagedBusiness& business = Business();
    _incomeBlockView->SetBusiness(Get<IBusiness>());
    type->SetTranslationKey(business.Info().Values().BusinessLevelString);
    stage->SetTranslationKey("stage_number", {business.GetCurrentStage()});
    ShowPlots();

    const bool isRunning = business.IsUpdating();
    const bool isOffered = !isRunning && !business.IsMaxStage();
    _offer->SetActive(isOffered);
    _running->SetActive(isRunning);
    _growth->SetActive(isOffered || isRunning);
    _result->SetActive(!isOffered && !isRunning);
    _openNewPoints->Object().SetActive(isOffered);
    _rewardedSection->Object().SetActive(isRunning);
    necessaryInvestments->SetText(
        MarkAmount(StringFormatter::GetCurrencyFormatString(business.GetNecessaryInvestments())));
    expectedGrowth->SetText("+ " + StringFormatter::GetCurrencyFormatString(business.GetExpectedGrowth()));
    expandTime->SetText(StringFormatter::GetTimeLeftString(business.GetRemainingTime(), true));
    UpdateExpandButton();
}

void StagedBusinessView::UpdateExpandButton() {
    const bool canPay = BalanceCounter::Instance->Balance >= Business().GetNecessaryInvestments();
    BuyButtonView& button = _openNewPoints->BuyButton();
    button.SetInteractable(canPay);
    if (canPay) {
        button.Notify().Show(0);
    } else {
        button.Notify().Hide();
    }
}

void StagedBusinessView::OpenNewPointsClicked() {
    // TODO(shop): offer the missing money when the balance does not cover it.
    Business().OpenNewPoints();
}

std::string StagedBusinessView::SkipPlacement() const {
    return "Rewarded" + std::string(Business().SkipPlacement());
}

void StagedBusinessView::SkipExpandTimeForReward() {
    BusinessAdverts::Show(SkipPlacement(), [business = Get<StagedBusiness>()] { business->SkipExpandTime(); });
}

void StagedBusinessView::SkipExpandTimeForTickets() {
    Business().SkipExpandTimeForTickets();
}

void StagedBusinessView::OnFrame() {
    if (!_rewardedSection->Object().IsActive()) return;
    const bool hasTickets = _rewardedSection->RewardButton().GetSpendMode() == SpendMode::Ticket;
    _rewardedSection->SetRewardButtonActive(hasTickets || BusinessAdverts::CanShow(SkipPlacement()));
}

}  // namespace Korvane::Tessivar::Game
