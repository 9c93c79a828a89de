/*
 * Runs the screens for buying and selling one resource. The shared base opens the chart and the
 * form, shows a price and turns a submitted quantity into a `Buy` or `Sell` on the resource. Each
 * derived view decides in `UpdateView` how many units to value and how many may be traded, then
 * hands that to `Offer`. The buying view also swaps the form for a `VaultTaskView` while a task is
 * due.
 */
#include "residence/screens/ResourceTradeViews.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/screens/ChangeView.h"
#include "markets/screens/GraphDataLoader.h"
#include "markets/screens/TradeForm.h"
#include "residence/WholeNumbers.h"
#include "residence/screens/ResidenceLook.h"
#include "residence/screens/VaultTaskView.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ResourcesBuyView);
REGISTER_COMPONENT(ResourcesSellView);

void ResourceTradeView::Bind(Binder& find) {
    find("title", _title);
    find("name", _resourceNameText);
    find("figure", _figure);
    find("difference", _priceDifference);
    find("heap", _resourceIcon);
    find("graph", _graph);
    find("form", _form);
}

void ResourceTradeView::Open(std::shared_ptr<Residence> residence, ResourceType type) {
    // Comes first because the chart and the form below read `_resource`. The type is still usable
    // afterwards, as it is only copied.
    ResourceScreen::Open(std::move(residence), type);
    const std::string name = Localize(ResidenceLook::Keys(type).title);
    _title->SetText(
        Localize(_mode == TransactionMode::Buy ? "buying_resource_template" : "selling_resource_template", name));
    _resourceIcon->SetPicture(ResidenceLook::Heap(type, 1));
    _graph->InitializeGraphData(_resource);
    _form->Begin(_mode, 0, static_cast<double>(_resource->Info.MaxCapacity));
}

void ResourceTradeView::Follow() {
    ResourceScreen::Follow();
    // What can be traded may depend on the balance, so a change of it redraws the screen and
    // renews the offer.
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged);
}

// At a price of 60, the buying view passes 1 and shows 60, while the selling view with 5 units in
// the vault shows 300.
void ResourceTradeView::ShowValueOf(std::int64_t units) {
    const ResourceType type = _resource->Type();
    _resourceNameText->SetText(Localize(ResidenceLook::Keys(type).name) + " · " + ResidenceLook::Units(type, units));
    _figure->SetText(ResidenceLook::ShortAmount(_resource->CurrentPrice * static_cast<double>(units)));
}

// Replaces the form's offer on each redraw, so the price and limits stay current. The form counts
// in doubles, and the callback turns the quantity back into whole units before it trades. It
// captures `this`, so it must not be called once the view is gone.
void ResourceTradeView::Offer(std::int64_t available, std::int64_t most) {
    _form->SetOffer({.price = _resource->CurrentPrice,
                     .available = static_cast<double>(available),
                     .most = static_cast<double>(most),
                     .limits = Localize("resource_available", ResidenceLook::Units(_resource->Type(), available)),
                     .cutsDown = true,
                     .trade = [this](double quantity) { Trade(ToWhole<std::int64_t>(quantity)); }});
}

void ResourceTradeView::Trade(std::int64_t units) {
    if (_mode == TransactionMode::Buy) {
        Deal([&] { return _resource->Buy(units); }, "InterstitialResidBuyResource");
    } else {
        Deal([&] { return _resource->Sell(units); }, "InterstitialResidSellResource");
    }
}

void ResourcesBuyView::Bind(Binder& find) {
    ResourceTradeView::Bind(find);
    find("market", _market);
    find("marketTitle", _marketTitle);
    find("marketDescription", _marketDescription);
    find("securitySection", _securitySection);
    find("securityLimit", _securityRemainingLimitText);
    find("task", _task);
    find("confirm", _confirm);
    // Subscribed once, in `Bind`, and not on redraws, which would make one tap execute the task
    // several times.
    _confirm->Clicked().Subscribe(_task, &VaultTaskView::Execute);
}

void ResourcesBuyView::UpdateView() {
    ShowValueOf(1);
    _priceDifference->Show(_resource->LastDiff, _resource->LastDiffPercent);
    // Dereferenced before it is known whether a task is due, so each stage must have a task, the
    // last one included.
    const IResourceTask& task = *_resource->CurrentStage().Task;
    const bool isTaskDue = _resource->IsTaskDue();
    _task->Object().SetActive(isTaskDue);
    _market->SetActive(!isTaskDue);
    _form->Object().SetActive(!isTaskDue);
    // The list of the cars needs the chart's room.
    _graph->Object().SetActive(!isTaskDue || task.Type() != ResourceTaskType::Unique);
    // Only for tasks without pay terms, because those with terms have their own pay button in the
    // task view.
    _confirm->Object().SetActive(isTaskDue && !task.PayTerms());
    _confirm->SetInteractable(task.CanBeCompleted());
    // The market and the form are hidden by now, so their contents can stay as they were until the
    // task is no longer due.
    if (isTaskDue) return _task->Show(_resource);
    ShowMarket();
    Offer(_resource->AvailableToBuy(), _resource->MostToBuy());
}

void ResourcesBuyView::ShowMarket() {
    const VaultStage& stage = _resource->CurrentStage();
    // The last stage is recognised by its task type, not by its percentage. The text about the
    // stage limit is then hidden.
    const bool isLastStage = stage.Task->Type() == ResourceTaskType::MaxCapacity;
    _marketTitle->SetText(Localize("market_available", stage.Percent));
    const std::string limit = ResidenceLook::Units(_resource->Type(), _resource->StageLimit());
    _marketDescription->SetText(Localize("market_available_desc", limit));
    _marketDescription->Object().SetActive(!isLastStage);
    _securitySection->SetActive(_resource->IsHeldBackBySecurity());
    _securityRemainingLimitText->SetText(
        MarkAmount(StringFormatter::GetCurrencyFormatString(static_cast<double>(_resource->SecurityLimit()))));
}

void ResourcesSellView::UpdateView() {
    ShowValueOf(_resource->Amount());
    ResidenceLook::ShowProfit(*_priceDifference, *_resource);
    // The amount in the vault is both what is available and the most that can be sold.
    Offer(_resource->Amount(), _resource->Amount());
}

}  // namespace Korvane::Tessivar::Game
