/*
 * Gives the possession screens their shared behaviour: marking their kind as seen when shown and
 * redrawing when items or the balance change. A showcase divides a collection into owned and for
 * sale, and switches to a single full list when nothing is left to buy.
 */
#include "possessions/screens/CatalogueView.h"

#include "core/BalanceCounter.h"
#include "possessions/Items.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

void CatalogueView::OnShown() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    MarkSeen(*economy.NotifyContainer);
    economy.OnItemsUpdated.Raise();
}

void CatalogueView::Follow() {
    RedrawOn(Items::Instance().OnItemsChanged, BalanceCounter::Instance->OnBalanceChanged);
}

void ShowcaseView::Bind(Binder& find) {
    find("title", _title);
    find("count", _count);
    find("forSale", _forSale);
    find("forSale/wall", _wall);
    find("forSale/pieces", _pieces);
    find("forSale/owned", _owned);
    find("complete", _complete);
}

void ShowcaseView::Show(const Exhibits& owned, Exhibits forSale) {
    const auto ownedCount = static_cast<int>(owned.size());
    // With 3 owned and 7 for sale the text gets 3 and 10.
    _count->SetText(
        Localization::Localize("out_of_template", ownedCount, ownedCount + static_cast<int>(forSale.size())));
    _wall->SetActive(!owned.empty());
    _forSale->Object().SetActive(!forSale.empty());
    _complete->Object().SetActive(forSale.empty());
    // The owned wall lies inside the hidden sale list, so a finished collection goes into
    // _complete instead.
    if (forSale.empty()) return _complete->Show(owned);
    _owned->Show(owned);
    _forSale->Show(std::move(forSale));
}

void ShowcaseView::OpenWithTitle(const std::string& title) {
    // Opening the same collection again keeps the scroll positions.
    if (title != _title->Text()) {
        _title->SetText(title);
        _forSale->ScrollToTop();
        _complete->ScrollToTop();
        _pieces->SetPosition({});
    }
    ScreenOpener::Of(*this).Activate(true);
    // Follow does not watch the title, so a change of collection has to ask for its redraw.
    MarkChanged();
}

}  // namespace Korvane::Tessivar::Game
