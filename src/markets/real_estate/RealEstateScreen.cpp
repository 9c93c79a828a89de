/*
 * Sums up the player's buildings on one screen: their worth and rent, the finest of them, and the
 * ways to the market and to the owned list. Everything shown is read afresh from the economy at
 * each redraw, so the screen keeps no figures of its own.
 */
#include "markets/real_estate/RealEstateScreen.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/real_estate/RealEstateList.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(RealEstateScreen);

void RealEstateScreen::Bind(Binder& find) {
    find("worth", _worth);
    find("rent", _incomeValue);
    find("suspended", _suspendedBlock);
    find("empty", _empty);
    find("finest", _finest);
    find("openBuildingMarket", _openMarket);
    find("newMarket", _realEstateNotify);
    find("improvable", _myPropertyNotify);
    find.OnClick("openBuildingMarket", [] { ScreenManager::Instance->Show<RealEstateMarketView>(); });
    find.OnClick("openMyBuildings", [] { ScreenManager::Instance->Show<RealEstateOwned>(); });
}

void RealEstateScreen::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    // Three sources, because tax status, buildings and badges, and the balance can change apart
    // from each other.
    RedrawOn(economy.GetRealEstate().OnRealEstateInfoChanged, economy.OnInvestmentUpdated, economy.OnBalanceChanged);
}

void RealEstateScreen::Redraw() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    const RealEstate& estate = economy.GetRealEstate();
    const bool isStopped = estate.Status() == BusinessStatus::Stopped;
    _worth->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(estate.GetOwnedBuildingsTotalPrice())));
    _incomeValue->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(estate.GetIncome(false))));
    // While the status is stopped, the suspended block shows and the rent is hidden.
    _incomeValue->Object().SetActive(!isStopped);
    _suspendedBlock->SetActive(isStopped);

    const RealEstate::Buildings owned = estate.OwnedBuildings();
    // Upgrades count: 900,000 with 200,000 of upgrades beats a bare 1,000,000. The first of equals
    // wins. Without buildings this is the end iterator, so it is dereferenced only after the check
    // below.
    const auto finest = std::ranges::max_element(owned, {}, &RealEstateBuildingInfo::GetMarketValue);
    _empty->SetActive(owned.empty());
    _finest->Object().SetActive(!owned.empty());
    if (!owned.empty()) _finest->SetPicture((*finest)->buildingImage);

    _openMarket->SetInteractable(!estate.SellingBuildings().empty());
    _realEstateNotify->ShowNotifyStatus(economy.NotifyContainer->GetRealEstateNotifyInfo());
    _myPropertyNotify->ShowNotifyStatus(economy.NotifyContainer->GetOwnedRealEstateNotifyInfo());
}

}  // namespace Korvane::Tessivar::Game
