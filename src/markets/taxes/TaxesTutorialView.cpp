/*
 * Leads the player through four tax pages, where the "next" button of one shows the following one
 * through `Turn`. The second and third page fill their lists from `AssetsUnder`, which splits the
 * player's businesses and held investments by the kind of tax. The third page keeps its button
 * locked until the listed tasks are done, and is reset when the player turns back to it from the
 * last. The last page records completion and takes the whole stack down.
 */
#include "markets/taxes/TaxesTutorialView.h"

#include <utility>

#include "business/framework/IBusiness.h"
#include "business/screens/BusinessLook.h"
#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "save/GameData.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(TaxesTutorialView);
REGISTER_COMPONENT(TaxesTutorialSecondStage);
REGISTER_COMPONENT(TaxesTutorialThirdStage);
REGISTER_COMPONENT(TaxesTutorialFinalStage);

namespace {

using Source = std::shared_ptr<const IIncomeSource>;

constexpr double FadeSeconds = 0.5;

// Lets a business stand in the same list as the investments, which are income sources themselves.
// It shares ownership, so the business lives as long as its row needs it.
class BusinessToIncomeSourceAdapter : public IIncomeSource {
public:
    explicit BusinessToIncomeSourceAdapter(std::shared_ptr<IBusiness> business) : _business(std::move(business)) {}

    std::string GetLogo() const override { return BusinessLook::Logo(*_business); }
    void GetName(Localization::LocalizationText& assetName) const override {
        assetName.SetTranslationKey("");
        // The finished name goes straight into the text component instead of through a translation
        // key.
        assetName.Text()->SetText(_business->GetName());
    }

private:
    std::shared_ptr<IBusiness> _business;
};

std::vector<Source> AssetsUnder(bool regularTax) {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    std::vector<Source> sources;
    for (const auto& business : economy.GetBusinessList()) {
        // Compares two truth values, so one test serves both pages: with `regularTax` false, a
        // business under another tax, or under none, gives false == false and is listed.
        if ((dynamic_cast<const Taxes::TaxRegular*>(business->Tax()) != nullptr) == regularTax)
            sources.push_back(std::make_shared<BusinessToIncomeSourceAdapter>(business));
    }
    // An investment of which the player holds nothing appears on neither page. For the others,
    // having a deadline is what marks the regular tax.
    const auto add = [&](const TaxInvestment& investment, bool isHeld) {
        // The pointer owns nothing: an investment lasts as long as the economy.
        if (isHeld && investment.HasDeadline() == regularTax) sources.emplace_back(Source(), &investment);
    };
    add(economy.GetRealEstate(), economy.GetRealEstate().GetOwnedBuildingCount() > 0);
    add(economy.GetStockManager(), !economy.GetStockManager().Owned().empty());
    return sources;
}

template <class Stage>
void Turn() {
    ScreenManager::Instance->Show<Stage>();
}

template <class... Stages>
void HideAtOnce() {
    (ScreenOpener::Of(ScreenOf<Stages>()).Activate(false), ...);
}

}  // namespace

bool TaxesTutorialView::TryStartTutorial() {
    if (!GameData::BasicTaxSystemActivated || GameData::TaxesTutorialCompleted) return false;
    Turn<TaxesTutorialView>();
    return true;
}

void TaxesTutorialView::Bind(Binder& find) {
    find.OnClick("next", &Turn<TaxesTutorialSecondStage>);
}

void TaxesTutorialView::OnShown() {
    ScreenOpener::Of(*this).canBeClosed = false;
    GameData::TaxesTutorialInProgress = true;
}

void TaxesTutorialView::OnHidden() {
    GameData::TaxesTutorialInProgress = false;
}

void TaxesTutorialAssetsStage::Bind(Binder& find) {
    find("assets", _assets);
    find("nothing", _none);
    find("row", _row);
    find("next", _next);
}

std::vector<SceneObject*> TaxesTutorialAssetsStage::DrawTaxPaymentAssets(bool ofRegularTax) {
    const std::vector<Source> sources = AssetsUnder(ofRegularTax);
    _none->SetActive(sources.empty());
    // Rows are added but never removed. With five rows from an earlier drawing and three sources,
    // the first three are set up again and the last two are hidden.
    while (_assets->Children().size() < sources.size())
        _row->Copy(*_assets);
    std::vector<SceneObject*> rows;
    for (const auto& row : _assets->Children()) {
        const bool isUsed = rows.size() < sources.size();
        row->SetActive(isUsed);
        if (!isUsed) continue;
        auto* view = row->Get<AssetItemView>();
        // The number of rows gathered so far is the index of the next source, so this must come
        // before the `push_back`.
        view->Setup(sources[rows.size()]);
        rows.push_back(row.get());
        // After the `push_back` the size counts this row too: of three rows the third gives 3 < 3,
        // so the last one has no line.
        view->SetActiveBottomLine(rows.size() < sources.size());
    }
    return rows;
}

void TaxesTutorialSecondStage::Bind(Binder& find) {
    // The base call finds `_next`, so it has to come before the subscription.
    TaxesTutorialAssetsStage::Bind(find);
    _next->Clicked().Subscribe(&Turn<TaxesTutorialThirdStage>);
}

void TaxesTutorialThirdStage::Bind(Binder& find) {
    TaxesTutorialAssetsStage::Bind(find);
    find("frame", _frame);
    _next->Clicked().Subscribe(&Turn<TaxesTutorialFinalStage>);
}

void TaxesTutorialThirdStage::Prepare() {
    const std::vector<SceneObject*> rows = DrawTaxPaymentAssets(true);
    for (SceneObject* row : rows) {
        auto* task = row->GetInChildren<CheckAnimatedGraphicView>();
        task->SetCheck(false, 0);
        // Rows are reused, so without this a second `Prepare` would leave two handlers on a row,
        // and one click would count down `_openTasks` twice.
        task->onButtonClicked.Clear();
        task->onButtonClicked.Subscribe(this, [this, task] { CompleteTask(*task); });
    }
    _openTasks = rows.size();
    // With nothing to practise on, the player can go on at once.
    _next->SetInteractable(rows.empty());
    // A fade still running from the last visit would overwrite the opacity set below.
    _fading.Stop();
    _frameEnabled = !rows.empty();
    _frame->GetBox().SetOpacity(_frameEnabled ? 1 : 0);
}

void TaxesTutorialThirdStage::CompleteTask(CheckAnimatedGraphicView& task) {
    task.SetCheck(true, FadeSeconds);
    // With two tasks, the first click leaves 1 and the button locked; the second leaves 0 and
    // unlocks it.
    _next->SetInteractable(--_openTasks == 0);
    // Only the first completed task fades the frame out; later ones find the flag already lowered.
    if (!std::exchange(_frameEnabled, false)) return;
    _fading = Animate(*this, FadeSeconds,
                      [this](double share) { _frame->GetBox().SetOpacity(static_cast<float>(1 - share)); });
}

void TaxesTutorialFinalStage::Bind(Binder& find) {
    find.OnClick("next", this, &TaxesTutorialFinalStage::EndTutorial);
}

void TaxesTutorialFinalStage::Follow() {
    WhileShown(ScreenOpener::Of(*this).onGetBackBegin, &TaxesTutorialFinalStage::ActivatePreviousStage);
}

void TaxesTutorialFinalStage::ActivatePreviousStage() {
    // Done as the way back begins, so the page underneath comes up with its tasks open again.
    ScreenOf<TaxesTutorialThirdStage>().Prepare();
}

void TaxesTutorialFinalStage::EndTutorial() {
    GameData::TaxesTutorialCompleted = true;
    // The lower pages go first, so that leaving the last one does not uncover them.
    HideAtOnce<TaxesTutorialThirdStage, TaxesTutorialSecondStage, TaxesTutorialView>();
    ScreenOpener::Of(*this).GetBack();
}

}  // namespace Korvane::Tessivar::Game
