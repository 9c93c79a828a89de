#include "business/dealer/screens/CarDealerSpecialtyView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/exhibits/ExhibitPicture.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarDealerSpecialtyView);

void CarDealerSpecialtyView::Bind(Binder& find) {
    CarDealerScreen::Bind(find);
    find("specialties", _specialties);
    find("choice", _choice);
    find("changeSpeciality", _changeSpeciality);
    find("updateInProgress", _updateInProgress);
    find.OnClick("changeSpeciality", [this] { Dealer()->StartUpdatingSpecialization(Chosen()); });
}

void CarDealerSpecialtyView::Follow() {
    CarDealerScreen::Follow();
    RedrawOn(_specialties->Changed());
    _specialties->SelectSilently(Dealer()->Row().Specialization - 1);
}

void CarDealerSpecialtyView::SetupView() {
    const auto dealer = Dealer();
    Wait& changeover = dealer->Changeover();
    const bool isChanging = changeover.IsRunning();
    if (isChanging) _specialties->SelectSilently(dealer->Row().Changeover.Type - 1);

    int specialization = 0;
    for (Toggle* toggle : _specialties->Toggles()) {
        const SpecialtyLook& look = SpecialtyLook::Of(++specialization);
        SceneObject& card = toggle->Object();
        const auto write = [&card](const char* id, const std::string& text) {
            card.Find(id)->Get<Label>()->SetText(text);
        };
        write("name", Localization::Localize(look.name));
        write("typicalCars", Localization::Localize("etc_template", look.typicalCars));
        write("averagePrice",
              MarkAmount(StringFormatter::GetCurrencyFormatString(UsedCarMarket::AveragePriceOf(specialization))));
        card.Find("picture")->Get<ExhibitPicture>()->Show(look.picture);
        card.Find("chosen")->SetActive(toggle->IsOn());
        card.Find("current")->SetActive(specialization == dealer->Row().Specialization);
        card.GetBox().SetOpacity(isChanging && !toggle->IsOn() ? 0.4f : 1);
        toggle->SetInteractable(!isChanging);
    }

    _choice->SetActive(!isChanging);
    _changeSpeciality->SetInteractable(dealer->CanChangeTo(Chosen()));
    _updateInProgress->Object().SetActive(isChanging);
    _updateInProgress->Show(changeover.TimeLeft(), changeover.Progress(), RewardOffer::ToSkip(changeover));
}

}  // namespace Korvane::Tessivar::Game
