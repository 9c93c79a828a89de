/*
 * Draws the main screen of a clothing brand in one of two forms. Below the last stage it shows the
 * building stages; at the last stage it shows income, CEO level and collections. Each draw of the
 * second form also marks the brand's collections as seen and looks for a level reward to present.
 * `_lastPresented` remembers between draws how far the popups have come, and is reset when the
 * screen is shown or a reward is received.
 */
#include "business/clothing/screens/ClothingBrandView.h"

#include "business/clothing/screens/ClothingBrandProfileScreen.h"
#include "business/clothing/screens/ClothingCollectionsView.h"
#include "business/clothing/screens/ClothingRewardPopup.h"
#include "business/clothing/screens/ClothingTrendsView.h"
#include "business/super/screens/SuperStagesView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "online/FirebaseService.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/badges/NotifyObject.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/BackButtonHandler.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClothingBrandView);

namespace {

/// From here on the player is told what the last stage opens.
constexpr int TeaserStage = 3;

}  // namespace

void ClothingBrandView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("stages", _mainScreen);
    find("collectionsTeaser", _collectionsTeaser);
    find("levelsScreen", _levelsScreen);
    find("fashionIncome", _fashionIncome);
    find("level", _level);
    find("collectionsNumber", _collectionsNumber);
    find("collectionsIncome", _collectionsIncome);
    find("collectionsNotify", _collectionsNotify);
    find("openTrends", _openTrends);
    find("stopped", _stopped);
    find.OnClick("openTrends", this, &ClothingBrandView::OpenTrendsView);
    find.OnClick("openCollections", this, [this] { ScreenOf<ClothingCollectionsView>().Open(Business()); });
    find.OnClick("openProfile", this, [this] { ScreenOf<ClothingBrandProfileScreen>().Open(Business()); });
}

std::shared_ptr<IBusiness> ClothingBrandView::MakePrepared() const {
    return ClothingBrandScreen::MakePreparedBrand();
}

void ClothingBrandView::Follow() {
    BusinessProfileViewBase::Follow();
    // A received reward starts the search from the lowest one again, so rewards that were passed
    // over come up once more.
    WhileShown(Business<ClothingBrandBusiness>()->ReceivedReward, &ClothingBrandView::PresentRewardsAnew);
}

void ClothingBrandView::SetupView() {
    const auto brand = Business<ClothingBrandBusiness>();
    _mainScreen->Object().SetActive(!brand->IsMaxStage());
    _levelsScreen->SetActive(brand->IsMaxStage());
    if (!brand->IsMaxStage()) {
        _collectionsTeaser->SetActive(brand->GetCurrentStage() >= TeaserStage);
        return _mainScreen->Show(brand);
    }
    _fashionIncome->SetBusiness(brand);
    DrawLevelBlock(*brand);
    // While income is suspended, the button to the trends gives way to the `stopped` block, so no
    // launch can begin from here.
    _openTrends->SetActive(!brand->IsIncomeSuspended());
    _stopped->SetActive(brand->IsIncomeSuspended());
    MarkCollectionsSeen(*brand);
    TryShowRewardPopup();
}

void ClothingBrandView::DrawLevelBlock(const ClothingBrandBusiness& brand) {
    _level->Show(brand.LevelInfo());
    _collectionsNumber->SetText(Localization::Localize("lot_pieces", static_cast<int>(brand.GetCollections().size())));
    const double income = brand.GetCollectionsIncome();
    ShowCollectionIncome(
        *_collectionsIncome, income,
        Localization::Localize("income_hour_template", StringFormatter::GetCurrencyFormatString(income)));
    if (brand.GetCollectionsNotify().ShouldNotify)
        _collectionsNotify->Show(0);
    else
        _collectionsNotify->Hide();
}

void ClothingBrandView::MarkCollectionsSeen(ClothingBrandBusiness& brand) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    const int id = brand.Row().Id;
    if (id == 0 || !economy.NotifyContainer->GetClothingCollectionNotifyInfo(id).ShouldNotify) return;
    // Seen is stored before the events are raised: if a listener redraws this screen, the call
    // comes back here and must find nothing left to mark.
    economy.NotifyContainer->SetSeenClothingCollection(id);
    brand.OnBusinessInfoChanged.Raise();
    economy.OnBusinessesUpdated.Raise();
}

void ClothingBrandView::TryShowRewardPopup() {
    const auto brand = Business<ClothingBrandBusiness>();
    const std::vector<int> due = brand->LevelInfo().GetRewardsList();
    // Needs `due` in ascending order. With 3, 6 and 9 due, a `_lastPresented` of -1 finds 3, and
    // of 3 finds 6; after 9 nothing is left.
    const auto next = std::ranges::upper_bound(due, _lastPresented);
    if (next == due.end()) return;
    // It waits for the result of a launch to be read, and for the reward before it to leave.
    const auto& windows = BackButtonHandler::Instance->windowStack;
    auto& popup = ScreenOf<ClothingRewardPopup>();
    // If another window is on top or the popup is still active, nothing is recorded, so the next
    // draw tries the same reward again.
    if (windows.Count() == 0 || windows.Peek().Get() != &Object() || popup.Object().IsActive()) return;
    // Recorded before the popup opens, so a draw during the opening does not present it twice.
    _lastPresented = *next;
    popup.ShowReward(brand, *next);
}

void ClothingBrandView::OpenTrendsView() {
    Services::FirebaseService::SendSimpleMessageToAllOnce("clothing_brand_launch_collection_first_click");
    ScreenOf<ClothingTrendsView>().Open(Business());
}

}  // namespace Korvane::Tessivar::Game
