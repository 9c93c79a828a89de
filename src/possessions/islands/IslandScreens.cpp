/*
 * Shows the player's islands beside those for sale, and a single island with its pictures, its
 * yachts and the offers to buy or sell it. The panel draws everything from the shared island
 * record, which must be set before it is presented. Purchase and sale are passed on as actions
 * that call `Items`.
 */
#include "possessions/islands/IslandScreens.h"

#include "core/config/RecordSearch.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/Items.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(IslandsView);
REGISTER_COMPONENT(IslandPanel);

void IslandsView::MarkSeen(NotifierContainer& badges) {
    if (badges.GetIslandsNotifyInfo().ShouldNotify) badges.SetSeenIslandStatus();
}

void IslandsView::Redraw() {
    Show(CheapestFirst(Catalogues::OwnedIslands()), CheapestFirst(Catalogues::IslandsForSale()));
}

void IslandPanel::Bind(Binder& find) {
    PossessionPanel::Bind(find);
    find("pictures", _pictures);
    find("picture1", _picture1);
    find("picture2", _picture2);
    find("dots[]", _dots);
    find("description", _description);
    find("harbor", _harbor);
    find("yachts", _yachts);
}

void IslandPanel::Open(std::shared_ptr<IslandInfo> island) {
    _island = std::move(island);
    Present();
}

void IslandPanel::OpenPrepared() {
    Open(Dearest(Settings::islandsContainer->Items, &IslandInfo::Price));
}

void IslandPanel::Follow() {
    PossessionPanel::Follow();
    // The dots are drawn in ShowPossession, so turning a page needs a redraw to move the wide dot.
    RedrawOn(_pictures->PageChanged());
}

void IslandPanel::ShowPossession() {
    ShowName(_island->GetName());
    _description->SetText(_island->GetDescription());
    _picture1->Show(_island->Image1);
    _picture2->Show(_island->Image2);
    // Pages count from 1, so the number is raised before it is compared. On page 2 the first dot
    // compares 1 and stays 18 wide and faint, while the second compares 2 and becomes 48 wide and
    // opaque.
    int page = 0;
    for (SceneObject* dot : _dots) {
        const bool isCurrent = ++page == _pictures->CurrentPage();
        dot->GetBox().SetWidth(isCurrent ? 48 : 18);
        dot->GetBox().SetOpacity(isCurrent ? 1 : 0.3f);
    }

    const Exhibits yachts = Catalogues::YachtsAt(*_island);
    // Without yachts the whole harbor part is hidden. The row still receives the empty list, so it
    // does not keep the yachts of an island shown before.
    _harbor->SetActive(!yachts.empty());
    _yachts->Show(yachts);

    const std::string price = WholeAmount(_island->Price);
    // The action holds its own pointer to the island, so it still concerns this one if the panel
    // is opened with another.
    OfferPurchase(_island->Price, price,
                  {[island = _island] { return Items::Instance().BuyIsland(island); }, "InterstitialIslandBuy"});
    // The sale gets the full price and names the commission in a separate text. At 8 percent,
    // SellPrice() of an island priced 1000 is 920.
    OfferSale(price, Localization::Localize("comission_template", IslandInfo::CommissionPercent),
              {[island = _island] { return Items::Instance().SellIsland(island); }, "InterstitialIslandSell",
               !_island->CanBeBought});
}

}  // namespace Korvane::Tessivar::Game
