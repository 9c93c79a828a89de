/*
 * Shows the hubs of one region: the next one with its price or its running contract, and a list of
 * those already signed. The view is itself the source of that list, so OnShown connects the two
 * and the list then asks for cells by index. SetupView reads the region's hub level and its
 * signing wait, and from these two decides which blocks show. The rent button starts the signing
 * on the region itself.
 */
#include "business/airline/screens/AirlinesHubsView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/texts/PlaceNames.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(AirlinesHubItem);
REGISTER_COMPONENT(AirlinesHubsView);

void AirlinesHubItem::Bind(Binder& find) {
    find("codeText", _codeText);
    find("cityText", _cityText);
    find("nameText", _nameText);
    find("flag", _flag);
    find("image", _image);
}

void AirlinesHubItem::SetHub(const AirlineHubPlayable& hub) {
    _codeText->SetText(hub.Code);
    _cityText->SetText(Localization::LocalizePlace(hub.City));
    _nameText->SetText(hub.Name);
    _flag->SetPicture(AirlinesExtra::Flag(hub));
    _image->SetPicture(hub.ImageName);
}

void AirlinesHubsView::Bind(Binder& find) {
    AirlinesRegionScreen::Bind(find);
    find("hubList", _hubs);
    find("next", _next);
    find("currentHub", _currentHub);
    find("leasedHubsHeader", _leasedHubsHeader);
    find("noHubs", _noHubs);
    find("rentBlock", _rentBlock);
    find("rentCost/value", _rentCostText);
    find("signingTime/value", _signingTime);
    find("rentButton", _rentButton);
    find("inProgressBlock", _inProgressBlock);
}

void AirlinesHubsView::OnShown() {
    _hubs->SetSource(*this);
}

const AirlineHubPlayable& AirlinesHubsView::HubAt(int index) const {
    // Hubs are signed in the order of the settings, so the first HubLevel entries are the signed
    // ones: at level 2 the list asks for indexes 0 and 1. An index past the end throws.
    return Region().Values().hubs.at(static_cast<std::size_t>(index));
}

void AirlinesHubsView::SetCell(SceneObject& cell, int index) {
    cell.Get<AirlinesHubItem>()->SetHub(HubAt(index));
}

void AirlinesHubsView::SetupView() {
    AirlinesRegion& region = Region();
    Wait& signing = region.Signing();
    const bool hasNext = !region.IsMaxHubLevel();
    // A refresh that finds the same number of hubs, as while a contract is running, leaves the
    // cells alone.
    if (_hubs->ItemCount() != GetItemCount()) _hubs->Reload();
    _next->SetActive(hasNext);
    _leasedHubsHeader->SetActive(hasNext && region.HubLevel() > 0);
    _noHubs->SetActive(region.HubLevel() == 0);
    // The rent block and the progress block exclude each other: a running contract hides the
    // offer. At the last level the offer is hidden too.
    _rentBlock->SetActive(hasNext && !signing.IsRunning());
    _inProgressBlock->Object().SetActive(signing.IsRunning());
    _inProgressBlock->Show(signing.TimeLeft(), signing.Progress(), RewardOffer::ToSkip(signing));
    // What follows needs a next hub, which the last level does not have.
    if (!hasNext) return;

    const AirlineHubPlayable& hub = region.GetNextHub();
    _currentHub->SetHub(hub);
    _rentCostText->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(hub.Cost)));
    // UpgradeTime is in minutes. 0 reads as signed at once, and 90 is shown as an hour and a half.
    _signingTime->SetText(hub.UpgradeTime < 1
                              ? Localization::Localize("airlines_at_once")
                              : StringFormatter::HoursAndMinutes(TimeSpan::FromMinutes(hub.UpgradeTime)));
    // The offer holds the airline, which the region lives by.
    // One that is signed at once gives its place to the next.
    _rentButton->GetBox().StandFor(static_cast<std::uint64_t>(region.HubLevel()));
    _rentButton->SetOffer({.price = hub.Cost, .buy = [airline = Airline(), &region] { region.StartHubUpgrade(); }});
}

}  // namespace Korvane::Tessivar::Game
