/*
 * Declares a window that is also the source of its own list: `_businessesScroll` asks it for the
 * count and the cells, and both answers come from `_businesses`, not from the counter. That copy
 * changes only in `Redraw`, right before the list is reloaded, so the count and the cells agree in
 * between.
 */
#pragma once

#include "business/framework/IBusiness.h"
#include "engine/ui/Button.h"
#include "engine/ui/List.h"
#include "shell/badges/NotifyObject.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/texts/LocalizationText.h"
#include "shell/widgets/CheckGraphicView.h"

namespace Korvane::Tessivar::Game {

/// The businesses tab: what they earn together, the booster of all of them, and the list.
class BusinessWindow : public View, public ListSource {
public:
    /// The slots are offered once the player has owned this many.
    static constexpr int MAX_BUSINESS_COUNT_REACHED_FOR_BUY_SLOTS_ABILITY = 7;

    // Static, as it reads nothing of the window, so it can be asked without one.
    static bool OffersSlots();

    /// Opens the profile screen of its kind.
    void OpenBusiness(const std::shared_ptr<IBusiness>& business);

    int GetItemCount() override { return static_cast<int>(_businesses.size()); }
    void SetCell(SceneObject& cell, int index) override;

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Follow() override;
    void Redraw() override;
    void UpdateNotify();
    void UpdateBooster();
    void OpenBusinessFirstTime(const std::shared_ptr<IBusiness>& business);
    void OnButtonCreateBusinessClicked();
    void OpenBuySlotsPopup();
    static bool HasSlotsForSale();

    // The list as last drawn, newest first. `SetCell` indexes it without a check, so an index must
    // be below `GetItemCount`.
    std::vector<std::shared_ptr<IBusiness>> _businesses;
    // This pointer and those below are null until `Bind` has filled them, so it must run before
    // anything is drawn.
    Label* _summaryIncome = nullptr;
    SceneObject* _arrow = nullptr;
    SceneObject* _boosterAds = nullptr;
    Localization::LocalizationText* _adBoosterTitle = nullptr;
    Localization::LocalizationText* _adBoosterDescription = nullptr;
    // Carries the offer of the booster for all businesses; the income itself is in
    // `_summaryIncome`.
    RewardButtonView* _summaryIncomeButton = nullptr;
    SceneObject* _timer = nullptr;
    Localization::LocalizationText* _timerText = nullptr;
    Button* _openBusinessButton = nullptr;
    NotifyObject* _startBusinessNotify = nullptr;
    NotifyObject* _businessMergersNotify = nullptr;
    NotifyObject* _businessSlotsNotify = nullptr;
    Label* _businessesLimitText = nullptr;
    Button* _businessSlotsSmallButton = nullptr;
    SceneObject* _moreSlots = nullptr;
    SceneObject* _businessSlotsSection = nullptr;
    // `Redraw` activates either this or `_closeOne`, depending on whether slots are for sale.
    SceneObject* _moreSlotsButton = nullptr;
    SceneObject* _closeOne = nullptr;
    SceneObject* _noCompanies = nullptr;
    List* _businessesScroll = nullptr;
};

}  // namespace Korvane::Tessivar::Game
