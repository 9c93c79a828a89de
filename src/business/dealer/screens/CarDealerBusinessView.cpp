#include "business/dealer/screens/CarDealerBusinessView.h"

#include "business/dealer/screens/CarDealerScreen.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarDealerBusinessView);

using CarDealership::Department;

namespace {

/// The time that is left of the wait, or else the text of the key.
std::string TimeLeftOr(const Wait& wait, std::string_view key) {
    return wait.IsRunning() ? StringFormatter::GetTimeLeftString(wait.TimeLeft(), true) : Localization::Localize(key);
}

}  // namespace

void CarDealerBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("expected", _expected);
    find("service", _service);
    find("pendingAmount", _pendingAmount);
    find("inWorkAmount", _inWorkAmount);
    _serviceExtension.Bind(find, "serviceTitle");
    find("serviceBadge", _serviceBadge);
    find("showroom", _showroom);
    find("totalVehiclesCost", _totalVehiclesCost);
    _showroomExtension.Bind(find, "showroomTitle");
    find("specializationImage", _specializationImage);
    find("specializationCaption", _specializationCaption);
    find("specializationType", _specializationType);
    find("marketBadge", _marketBadge);

    const auto leadTo = [&](std::string_view button, const char* screen) {
        find.OnClick(button, [this, screen] {
            ScreenManager::Instance->GetScreen(screen).Get<CarDealerScreen>()->Open(Business());
        });
    };
    leadTo("openService", "CarServiceView");
    leadTo("openShowroom", "ShowroomView");
    leadTo("serviceTitle/extend", "ServiceUpgradeView");
    leadTo("showroomTitle/extend", "ShowroomUpgradeView");
    leadTo("openSpecialization", "CarDealerSpecialtyView");
    leadTo("openSkills", "CarDealerSkillsView");
    leadTo("openMarket", "UsedCarMarketView");
}

void CarDealerBusinessView::Extension::Bind(Binder& find, const std::string& id) {
    find(id + "/sign", sign);
    find(id + "/expansion", text);
}

void CarDealerBusinessView::Extension::Show(const Wait& expansion) const {
    sign->SetPicture(expansion.IsRunning() ? "icon_hourglass" : "icon_plus");
    text->SetText(TimeLeftOr(expansion, "dealer_expand"));
}

std::shared_ptr<IBusiness> CarDealerBusinessView::MakePrepared() const {
    return CarDealerScreen::PreparedDealer();
}

void CarDealerBusinessView::SetupView() {
    const auto dealer = Business<CarDealerBusiness>();
    _expected->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(dealer->GetPending())));
    ShowDepartment(*_service, *dealer, Department::Service);
    _pendingAmount->SetText(std::to_string(dealer->Count(OwnedUsedCar::State::Pending)));
    _inWorkAmount->SetText(std::to_string(dealer->Count(OwnedUsedCar::State::InRepair)));
    _serviceExtension.Show(dealer->Expansion(Department::Service));

    ShowDepartment(*_showroom, *dealer, Department::Showroom);
    _totalVehiclesCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(dealer->ShowroomValue())));
    _showroomExtension.Show(dealer->Expansion(Department::Showroom));

    const SpecialtyLook& look = SpecialtyLook::Of(dealer->Row().Specialization);
    _specializationImage->SetPicture(look.picture);
    _specializationCaption->SetText(TimeLeftOr(dealer->Changeover(), "specialization"));
    _specializationType->SetKey(look.name);

    // The dot stands where there is something to do.
    const bool hasCars = !dealer->OwnedCars().empty();
    _marketBadge->ShowNotifyStatus({!hasCars, 0, false});
    _serviceBadge->ShowNotifyStatus({hasCars && dealer->GetNotifyInfo().ShouldNotify, 0, false});
}

}  // namespace Korvane::Tessivar::Game
