#include "residence/screens/ResidenceVaultProfileView.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/screens/ChangeView.h"
#include "residence/screens/ResidenceLook.h"
#include "residence/screens/ResidenceWidgets.h"
#include "residence/screens/ResourceTradeViews.h"
#include "shell/payment/WaitView.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using ResidenceLook::Units;

REGISTER_COMPONENT(ResidenceVaultProfileView);

namespace {

int ShelfColumns(std::size_t blocks) {
    if (blocks <= 3) return static_cast<int>(blocks);
    if (blocks <= 6) return 3;
    return blocks <= 12 ? 4 : 5;
}

}  // namespace

void ResourceScreen::Open(std::shared_ptr<Residence> residence, ResourceType type) {
    _resource = residence->Share(residence->ResidenceVault().Of(type));
    GetBox().SetKind(ResidenceLook::Colour(type));
    Present(std::move(residence));
}

void ResourceScreen::Follow() {
    ResidenceScreen::Follow();
    RedrawOn(BalanceCounter::Instance->OnGlobalTick);
}

void ResidenceVaultProfileView::Bind(Binder& find) {
    find("title", _title);
    find("cost", _vaultCostText);
    find("difference", _priceDifference);
    find("icons[]", _vaultIcons);
    find("shelf", _shelf);
    find("perBlock", _resourcePerBlockText);
    find("amount", _resourcesAmountText);
    find("percent", _percentText);
    find("fullness", _resourceFullnessBar);
    find("received", _resourcesReceivedText);
    find("maxCapacity", _maxVaultCapacityValueText);
    find("choice", _choice);
    find("offers[]", _offers);
    find("execution", _execution);
    find("added", _addedText);
    find("wait", _wait);
    find("maximum", _maximum);
    find("sell", _sellButton);
    find.OnClick("sell", [this] { Screen<ResourcesSellView>().Open(_residence, _resource->Type()); });
    find.OnClick("buy", [this] { Screen<ResourcesBuyView>().Open(_residence, _resource->Type()); });
}

void ResidenceVaultProfileView::UpdateView() {
    _title->SetKey(ResidenceLook::Keys(_resource->Type()).vault);
    _vaultCostText->SetText(ResidenceLook::ShortAmount(_resource->Cost()));
    ResidenceLook::ShowProfit(*_priceDifference, *_resource);
    for (Image* icon : _vaultIcons)
        icon->SetPicture(_resource->Info.ImageName);
    _sellButton->SetInteractable(_resource->Amount() > 0);
    UpdateVisualizationSection();
    ActivateActualVaultStage();
}

void ResidenceVaultProfileView::UpdateVisualizationSection() {
    const ResourceType type = _resource->Type();
    const std::int64_t perBlock = _resource->Info.UnitsPerBlock();
    const auto blocks = static_cast<std::size_t>(_resource->Capacity() / perBlock);
    Arrangement shelf = _shelf->GetBox().GetArrangement();
    shelf.columns = ShelfColumns(blocks);
    _shelf->GetBox().SetArrangement(shelf);
    _shelf->Show(blocks,
                 std::vector(static_cast<std::size_t>(_resource->Amount() / perBlock), _resource->Info.ImageName));
    _resourcePerBlockText->SetText("- " + Units(type, perBlock));
    _resourcesAmountText->SetText(Units(type, _resource->Amount()));
    // Cut, so that only a full vault reads 100 %.
    _percentText->SetText(Format("{0:P2}", StringFormatter::TrimNumber(_resource->Fullness(), 4)));
    _resourceFullnessBar->SetValue(_resource->Fullness());
    _resourcesReceivedText->SetText(Localize("out_of_template",
                                             StringFormatter::FormatNumber(static_cast<double>(_resource->Amount())),
                                             Units(type, _resource->Capacity())));
}

void ResidenceVaultProfileView::ActivateActualVaultStage() {
    const ResourceInfo& info = _resource->Info;
    const bool isLargest = _resource->IsExpandLimitReached();
    const VaultExpandInfo* running = isLargest ? nullptr : _resource->CurrentExpandInfo();
    const auto added = [&](const VaultExpandInfo& expansion) {
        return "+ " + Units(info.Type, std::min(expansion.Amount, info.MaxCapacity - _resource->Capacity()));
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
    for (std::size_t index = 0; index < _offers.size(); ++index) {
        const VaultExpandInfo& expansion = info.ExpandInfo[index];
        _offers[index]->Show(added(expansion), StringFormatter::GetTimeLeftString(expansion.Duration()), {},
                             {.price = expansion.Cost,
                              .buy = [resource = _resource, type = expansion.Type] { resource->ExpandVault(type); }});
    }
}

}  // namespace Korvane::Tessivar::Game
