#include "business/dealer/screens/DealerUpgradeView.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(DealerUpgradeView);

using namespace CarDealership;

void DealerUpgradeView::Bind(Binder& find) {
    CarDealerScreen::Bind(find);
    bool isShowroom = false;
    find.Setting("showroom", isShowroom);
    _department = isShowroom ? Department::Showroom : Department::Service;
    find("department", _places);
    find("upgrades", _upgrades);
    find("options[]", _options);
    find("times[]", _times);
    find("expansionInProgress", _expansionInProgress);
}

void DealerUpgradeView::SetupView() {
    const auto dealer = Dealer();
    ShowDepartment(*_places, *dealer, _department);

    Wait& running = dealer->Expansion(_department);
    _upgrades->SetActive(!running.IsRunning());
    _expansionInProgress->Object().SetActive(running.IsRunning());
    _expansionInProgress->Show(running.TimeLeft(), running.Progress(), RewardOffer::ToSkip(running));

    int type = 0;
    for (const Expansion& expansion : ExpansionsOf(_department)) {
        BuyButtonView& option = *_options.at(static_cast<std::size_t>(type));
        option.Description().SetTranslationKey("more_places", {expansion.places});
        option.Object().Find("price")->Get<Label>()->SetText(WholeAmount(expansion.price));
        _times.at(static_cast<std::size_t>(type))->SetText(Localization::Localize("minutes", expansion.minutes));
        option.SetOffer({.price = expansion.price,
                         .buy = [dealer, department = _department, type] { dealer->StartRaising(department, type); }});
        ++type;
    }
}

}  // namespace Korvane::Tessivar::Game
