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
    find("serviceTitle/expansion", _serviceExpansion);
    find("serviceBadge", _serviceBadge);
    find("showroom", _showroom);
    find("totalVehiclesCost", _totalVehiclesCost);
    find("showroomTitle/expansion", _showroomExpansion);
    find("specializationImage", _specializationImage);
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

std::shared_ptr<IBusiness> CarDealerBusinessView::MakePrepared() const {
    return CarDealerScreen::PreparedDealer();
}

void CarDealerBusinessView::SetupView() {
    const auto dealer = Business<CarDealerBusiness>();
    _expected->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(dealer->GetPending())));
    ShowDepartment(*_service, *dealer, Department::Service);
    _pendingAmount->SetText(std::to_string(dealer->Count(OwnedUsedCar::State::Pending)));
    _inWorkAmount->SetText(std::to_string(dealer->Count(OwnedUsedCar::State::InRepair)));
    _serviceExpansion->SetText(TimeLeftOr(dealer->Expansion(Department::Service), "dealer_expand"));

    ShowDepartment(*_showroom, *dealer, Department::Showroom);
    _totalVehiclesCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(dealer->ShowroomValue())));
    _showroomExpansion->SetText(TimeLeftOr(dealer->Expansion(Department::Showroom), "dealer_expand"));

    const SpecialtyLook& look = SpecialtyLook::Of(dealer->Row().Specialization);
    _specializationImage->SetPicture(look.picture);
    _specializationType->SetText(TimeLeftOr(dealer->Changeover(), look.name));

    // The dot stands where there is something to do.
    const bool hasCars = !dealer->OwnedCars().empty();
    _marketBadge->ShowNotifyStatus({!hasCars, 0, false});
    _serviceBadge->ShowNotifyStatus({hasCars && dealer->GetNotifyInfo().ShouldNotify, 0, false});
}

}  // namespace Korvane::Tessivar::Game
