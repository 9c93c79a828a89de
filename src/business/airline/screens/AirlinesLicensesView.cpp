/*
 * Lists the licences that the airline can still get and sells them. SetupView collects them from
 * the settings, leaves out those already held, and keeps pointers that the list reads back through
 * SetCell. Each LicenseItem then turns its licence into texts and a BuyOffer, which its button
 * takes on a click. When nothing is left, another block takes the place of the list's extras.
 */
#include "business/airline/screens/AirlinesLicensesView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(LicenseItem);
REGISTER_COMPONENT(AirlinesLicensesView);

void LicenseItem::Bind(Binder& find) {
    find("image", _image);
    find("regionName", _regionName);
    find("facts", _facts);
    find("progress", _progress);
    find("progressBar", _progressBar);
    find("progressText", _progressText);
    find("buyButton", _buyButton);
    // The top-up view goes onto the button's own object, so the button has to be found first.
    _topUpBalance = &TopUpView::AddTo(_buyButton->Object());
    find("price", _price);
    _buyButton->Clicked().Subscribe(this, &LicenseItem::BuyLicense);
}

void LicenseItem::SetRegion(const AirlinesLicense& license, const std::shared_ptr<AirlinesBusiness>& airline) {
    _image->SetPicture(license.ImageName);
    _regionName->SetKey(license.Region);
    _progress->SetActive(license.IsInternational());
    if (license.IsInternational()) {
        const int completed = airline->GetCompletedFlights();
        const int required = Settings::FlightsListValuesContainer->CountDomestic();
        _facts->SetText(Localize("airlines_international_hint"));
        _progressText->SetText(Localize("slash_template", completed, required));
        // Completed flights as a share of the domestic ones required: 12 of 48 give 0.25. The cast
        // keeps the division from dropping the fraction.
        _progressBar->SetValue(static_cast<double>(completed) / required);
    } else {
        // The result of Find is used without a check, so a licence that is not international has
        // to name a region of the settings.
        const AirlinesRegionTemplate& region = *Settings::RegionsListValuesContainer->Find(license.Region);
        _facts->SetText(Localize("airlines_license_facts", static_cast<int>(region.hubs.size()),
                                 static_cast<int>(region.flights.size())));
    }
    // The offer shares the airline but only refers to the licence, which therefore has to outlive
    // it. SetupView passes entries of the settings, not copies.
    _offer = {.price = license.Cost, .isPossible = airline->CanBuyLicense(license), .buy = [airline, &license] {
                  airline->BuyLicense(license);
              }};
    _price->SetText(StringFormatter::GetCurrencyFormatString(license.Cost, false));
    _topUpBalance->SetOffer(_offer);
}

void AirlinesLicensesView::Bind(Binder& find) {
    AirlinesScreen::Bind(find);
    find("licenses", _licenses);
    find("extras", _extras);
    find("allBought", _allBought);
}

void AirlinesLicensesView::OnShown() {
    _licenses->SetSource(*this);
}

void AirlinesLicensesView::SetupView() {
    std::vector<const AirlinesLicense*> forSale;
    for (const AirlinesLicense& license : Settings::LicensesListValuesContainer->licenses) {
        if (!Airline()->HasLicense(license)) forSale.push_back(&license);
    }
    _extras->SetActive(!forSale.empty());
    _allBought->SetActive(forSale.empty());
    // The exchange stores the new list and returns the old one for the comparison; forSale is
    // copied, so it is still whole. A bought licence changes the list and reloads it, while an
    // equal list just has its cells filled again, since prices within reach and flight counts may
    // have moved.
    if (std::exchange(_licenseList, forSale) != forSale) return _licenses->Reload(true);
    for (int i = 0; i < GetItemCount(); ++i)
        _licenses->ReloadItem(i);
}

void AirlinesLicensesView::SetCell(SceneObject& cell, int index) {
    cell.Get<LicenseItem>()->SetRegion(*_licenseList[static_cast<std::size_t>(index)], Airline());
}

}  // namespace Korvane::Tessivar::Game
