/*
 * Shows one resource of the vault: its worth, its blocks on a shelf and the ways to enlarge the
 * vault. Open picks the resource and the colour, then Present leads to UpdateView, which fills the
 * figures, the shelf and the section for expansion in turn. ShowPlaces sets the number of places,
 * and ArrangeShelf uses it both there and whenever the room changes size. The same redraw runs on
 * the global tick, which keeps a running expansion up to date.
 */
#include "residence/screens/ResidenceVaultProfileView.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Panel.h"
#include "markets/screens/ChangeView.h"
#include "residence/screens/ResidenceLook.h"
#include "residence/screens/ResidenceWidgets.h"
#include "residence/screens/ResourceTradeViews.h"
#include "shell/payment/WaitView.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/widgets/Room.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using ResidenceLook::Units;

REGISTER_COMPONENT(ResidenceVaultProfileView);

void ResourceScreen::Open(std::shared_ptr<Residence> residence, ResourceType type) {
    // The resource is taken before the residence is moved into Present; after the move the pointer
    // would be null.
    _resource = residence->Share(residence->ResidenceVault().Of(type));
    GetBox().SetKind(ResidenceLook::Colour(type));
    Present(std::move(residence));
}

void ResourceScreen::Follow() {
    // Keeps the redraw on changes of the residence, to which the tick is added.
    ResidenceScreen::Follow();
    RedrawOn(BalanceCounter::Instance->OnGlobalTick);
}

void ResidenceVaultProfileView::Bind(Binder& find) {
    find("title", _title);
    find("cost", _vaultCostText);
    find("difference", _priceDifference);
    find("icons[]", _vaultIcons);
    find("shelfRoom", _shelfRoom);
    find("shelf", _shelf);
    find("perBlock", _resourcePerBlockText);
    find("amount", _resourcesAmountText);
    find("percent", _percentText);
    find("fullness", _resourceFullnessBar);
    find("received", _resourcesReceivedText);
    find("maxCapacity", _maxVaultCapacityValueText);
    find("choice", _choice);
    find("offers[]", _offers);
    find("lines[]", _lines);
    find("execution", _execution);
    find("added", _addedText);
    find("wait", _wait);
    find("maximum", _maximum);
    find("sell", _sellButton);
    find("buy", _buyButton);
    find.OnClick("sell", [this] { Screen<ResourcesSellView>().Open(_residence, _resource->Type()); });
    find.OnClick("buy", [this] { Screen<ResourcesBuyView>().Open(_residence, _resource->Type()); });
    // A new size changes only the columns and the height, so the places are not filled again.
    Room::WhenResized(*_shelfRoom, [this] { ArrangeShelf(); });
}

void ResidenceVaultProfileView::UpdateView() {
    _title->SetKey(ResidenceLook::Keys(_resource->Type()).vault);
    _vaultCostText->SetText(ResidenceLook::ShortAmount(_resource->Cost()));
    ResidenceLook::ShowProfit(*_priceDifference, *_resource);
    for (Image* icon : _vaultIcons)
        icon->SetPicture(_resource->Info.ImageName);
    // Selling needs at least one unit in the vault.
    _sellButton->SetInteractable(_resource->Amount() > 0);
    // A full vault normally closes the way to buying, but a due task keeps it open.
    _buyButton->SetInteractable(_resource->Amount() < _resource->Capacity() || _resource->IsTaskDue());
    UpdateVisualizationSection();
    ActivateActualVaultStage();
}

// The label gets the fullness cut to four decimals and the bar the exact value: 0.99996 goes to
// the label as 99.99 and to the bar unchanged.
void ResidenceVaultProfileView::UpdateVisualizationSection() {
    const ResourceType type = _resource->Type();
    ShowPlaces();
    _resourcePerBlockText->SetText("= " + Units(type, _resource->Info.UnitsPerBlock()));
    _resourcesAmountText->SetText(Units(type, _resource->Amount()));
    // Cut, so that only a full vault reads 100 %.
    _percentText->SetText(StringFormatter::FormatPercent(StringFormatter::TrimNumber(_resource->Fullness(), 4) * 100));
    _resourceFullnessBar->SetValue(_resource->Fullness());
    _resourcesReceivedText->SetText(Localize("out_of_template",
                                             StringFormatter::FormatNumber(static_cast<double>(_resource->Amount())),
                                             Units(type, _resource->Capacity())));
}

void ResidenceVaultProfileView::ShowPlaces() {
    const std::string& picture = _resource->Info.ImageName;
    const std::int64_t perBlock = _resource->Info.UnitsPerBlock();
    // With 100 units to a block, room for 500 and 230 in stock, there are 5 places, 2 full blocks
    // and a rest of 30. Places 0 and 1 are full, place 2 is begun and the last two are faint. The
    // units per block must not be 0.
    const std::int64_t full = _resource->Amount() / perBlock;
    const std::int64_t rest = _resource->Amount() % perBlock;
    _places = static_cast<int>(_resource->Capacity() / perBlock);
    // Comes before the loop, which walks the children of the shelf and takes their order as the
    // order of the places.
    _shelf->Show(static_cast<std::size_t>(_places), std::vector(static_cast<std::size_t>(full), picture));
    for (std::int64_t index = 0; const auto& place : _shelf->Object().Children()) {
        // When the amount divides evenly, no place counts as begun, and the next one is as faint
        // as the other empty ones.
        const bool isBegun = index == full && rest > 0;
        Image& faint = *place->Find("faint")->Get<Image>();
        faint.SetPicture(picture);
        faint.Object().SetActive(index >= full);
        faint.GetBox().SetOpacity(isBegun ? 0.55f : 0.12f);
        place->Find("begun")->SetActive(isBegun);
        // Converted before dividing, since whole numbers would turn 30 of 100 into 0 instead of
        // 0.3.
        place->Find("level")->Get<Panel>()->SetFilled(static_cast<float>(rest) / static_cast<float>(perBlock));
        ++index;
    }
    // An expansion may have changed the number of places, so the columns are worked out again.
    ArrangeShelf();
}

void ResidenceVaultProfileView::ArrangeShelf() {
    Box& shelf = _shelf->GetBox();
    // A copy, in which only the columns change; the gap and the rest go back as they were.
    Arrangement arrangement = shelf.GetArrangement();
    const Size room = _shelfRoom->GetBox().GetSize();
    const Room::Tiling tiling = Room::Tile(_places, room, arrangement.gap, 2, _places);
    arrangement.columns = tiling.columns;
    shelf.SetArrangement(arrangement);
    // No place is higher than wide: what that leaves stays free above and below.
    const float spare = std::max(0.0f, tiling.tile.height - tiling.tile.width) * static_cast<float>(tiling.rows);
    // Two rows of tiles 60 wide and 80 high leave 20 each, so -40 is passed. Tiles at least as
    // wide as they are high leave nothing.
    shelf.SetHeight(-spare);
}

void ResidenceVaultProfileView::ActivateActualVaultStage() {
    const ResourceInfo& info = _resource->Info;
    const bool isLargest = _resource->IsExpandLimitReached();
    // The limit takes precedence over a running expansion, so exactly one of the maximum,
    // execution and choice sections is active.
    const VaultExpandInfo* running = isLargest ? nullptr : _resource->CurrentExpandInfo();
    const auto added = [&](const VaultExpandInfo& expansion) {
        return "+ " + Units(info.Type, _resource->AddedBy(expansion));
    };
    _maxVaultCapacityValueText->SetText(Localize("vault_up_to", Units(info.Type, info.MaxCapacity)));
    _maximum->SetActive(isLargest);
    _execution->SetActive(running != nullptr);
    _choice->SetActive(!isLargest && !running);
    if (running) {
        Wait& wait = _resource->Expansion();
        _addedText->SetText(added(*running));
        _wait->Show(wait.TimeLeft(), wait.Progress(), RewardOffer::ToSkip(wait));
    }
    // Offers and expansions are matched by index, so the settings need at least as many expansions
    // as there are offer widgets.
    for (std::size_t index = 0; index < _offers.size(); ++index) {
        const VaultExpandInfo& expansion = info.ExpandInfo[index];
        const bool isWorthwhile = _resource->IsWorthwhile(expansion);
        _offers[index]->Object().SetActive(isWorthwhile);
        // A line belongs to the offer after it and disappears with it. The first offer has none,
        // hence the index below by one.
        if (index > 0) _lines[index - 1]->SetActive(isWorthwhile);
        // The callback copies the resource and the type, because it runs long after the loop. It
        // therefore acts on the resource for which the offer was filled.
        _offers[index]->Show(added(expansion), StringFormatter::GetTimeLeftString(expansion.Duration()), {},
                             {.price = expansion.Cost,
                              .buy = [resource = _resource, type = expansion.Type] { resource->ExpandVault(type); }});
    }
}

}  // namespace Korvane::Tessivar::Game
