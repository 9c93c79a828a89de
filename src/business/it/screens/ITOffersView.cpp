/*
 * Shows the people on offer, the free workstations and the wait until the offers can be refreshed.
 * Everything is read from the company in SetupView; the refresh button just passes the request to
 * the company and draws nothing itself. A tap on an offer goes through the hiring check before the
 * person's card opens.
 */
#include "business/it/screens/ITOffersView.h"

#include "business/it/screens/ITEmployeeView.h"
#include "business/it/screens/ITHiringUnavailableView.h"
#include "core/TimeFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ITOffersView);

void ITOffersView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    _data.Bind(find, "offers", [this](const auto& offer) { ShowOfferInfo(offer); });
    find("availableWorkstations", _availableWorkstations);
    find("refreshButton", _refreshButton);
    find("refreshTime", _refreshTime);
    find.OnClick("refreshButton", [this] { Company()->UpdateEmployeeOffers(); });
}

void ITOffersView::SetupView() {
    const auto company = Company();
    _data.Show(company->EmployeeOffers());
    _availableWorkstations->SetText(Localize("available_workstations_template", company->FreeWorkstations()));
    const Wait& refresh = company->OffersRefresh();
    // The button and its label follow the same wait: while it runs the button is locked and the
    // label gives the minutes left, otherwise it invites to refresh.
    _refreshButton->SetInteractable(!refresh.IsRunning());
    _refreshTime->SetText(refresh.IsRunning() ? Localize("minutes", TimeFormatter::BegunMinutes(refresh.TimeLeft()))
                                              : Localize("refresh"));
}

void ITOffersView::ShowOfferInfo(const std::shared_ptr<ITEmployee>& offer) {
    // The check uses the offered person's position; when it fails, the explaining screen is
    // already open and the card stays closed.
    if (ITHiringUnavailableView::Admit(Company(), offer->Type))
        ScreenOf<ITEmployeeView>().OpenRecruitInfo(Company(), offer);
}

}  // namespace Korvane::Tessivar::Game
