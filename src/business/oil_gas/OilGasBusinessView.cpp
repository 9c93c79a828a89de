/*
 * Draws the profile screen of an oil and gas company. Bind connects the widgets and the two
 * buttons, and SetupView writes both gauges, the contract and the state of the buttons from the
 * company as it is at that moment. The view holds no figures of its own, so what a click changes
 * shows up only when SetupView runs again.
 */
#include "business/oil_gas/OilGasBusinessView.h"

#include "business/oil_gas/NewWellsView.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(OilGasBusinessView);

void OilGasBusinessView::Gauge::Bind(Binder& find, const std::string& id) {
    // For "oil" this looks up "oilPicture", while the others are under "oil/": the large picture
    // stands outside the gauge's own element.
    find(id + "Picture", picture);
    find(id + "/smallPicture", smallPicture);
    find(id + "/production", production);
    find(id + "/target", target);
    find(id + "/progress", progress);
}

void OilGasBusinessView::Gauge::Show(WellsType type, const OilGasBusiness& company) const {
    const OilGasDataTable::Supply& supply = company.Row().Of(type);
    const bool isAsked = !company.IsMaxStage();
    picture->SetPicture(WellsLook::Picture(type, company));
    smallPicture->SetPicture(picture->PictureName());
    // While there is a target, the unit comes after it, as in "120 / 150" and then the unit.
    // Without a target the production has to carry the unit itself.
    production->SetText(MarkAmount(isAsked ? StringFormatter::FormatNumber(supply.Production, 2)
                                           : WellsLook::Volume(type, supply.Production, 2)));
    target->SetText(isAsked ? "/ " + WellsLook::Volume(type, supply.Target, 2) : "");
    // Asks MissingWells instead of comparing the numbers again, so the gauge agrees with the
    // button. A production of 995 against a target of 1,000 would fill 0.995 of the bar and is
    // held at 0.97. The lower bound of 1 for the divisor rules out a division by zero.
    const bool isMet = !isAsked || company.MissingWells(type) == 0;
    // A gap of one well in a hundred must still be seen.
    progress->SetValue(isMet ? 1 : std::min(0.97, supply.Production / std::max(1.0, supply.Target)));
    progress->SetColour(isMet ? "positive" : "kind");
}

void OilGasBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    _oil.Bind(find, "oil");
    _gas.Bind(find, "gas");
    find("contract", _contract);
    find("customerName", _customerName);
    find("expandTime", _expandTime);
    find("expectedProfit", _growth);
    find("expectedProfit/value", _expectedProfit);
    find("result", _result);
    find("newWells", _newWells);
    find("makeContract", _makeContract);
    find("skip", _rewardedSection);
    find("notify", _businessNotify);
    find.OnClick("newWells", this, &OilGasBusinessView::OpenNewWellsScreen);
    find.OnClick("makeContract", this, &OilGasBusinessView::StartNewContract);
}

void OilGasBusinessView::SetupView() {
    const auto company = Business<OilGasBusiness>();
    _oil.Show(WellsType::OilWells, *company);
    _gas.Show(WellsType::GasWells, *company);

    const bool isDone = company->IsMaxStage();
    const OilGasValues& values = OilGasBusiness::Values();
    // The stage counts completed contracts, so the one on offer is one higher: with 2 of 10 done
    // it shows 3 of 10. After the last it stays at 10 of 10.
    _contract->SetTranslationKey("contract_number", {company->GetCurrentStage() + (isDone ? 0 : 1), values.MaxStage()});
    // GetNextCustomer is empty after the last contract, so the name of the last customer stays on
    // the screen instead.
    _customerName->SetText(isDone ? values.Customers.back() : company->GetNextCustomer());
    _expandTime->Object().SetActive(company->IsUpdating());
    _expandTime->SetText(StringFormatter::GetTimeLeftString(company->GetRemainingTime(), true));
    _growth->SetActive(!isDone);
    _expectedProfit->SetText(StringFormatter::GetCurrencyFormatString(company->GetExpectedProfit()));
    _result->SetActive(isDone);

    _newWells->Object().SetActive(!isDone);
    // Hidden while a contract runs or when none is left, but merely disabled while wells are
    // missing, so the player still sees what the wells are for.
    _makeContract->Object().SetActive(!isDone && !company->IsUpdating());
    _makeContract->SetInteractable(company->NextStageAvailable());
    _rewardedSection->SetOffer(RewardOffer::ToSkip(company->Upgrade()));
    const double missing = company->NextStageCurrentCost();
    // Concerns buying wells, so unlike GetNotifyInfo it stays off when nothing is missing. The
    // balance must exceed the cost: with 300 to pay, exactly 300 shows no badge.
    _businessNotify->ShowNotifyStatus({missing > 0 && BalanceCounter::Instance->Balance > missing, 0, false});
}

void OilGasBusinessView::OpenNewWellsScreen() {
    ScreenOf<NewWellsView>().Open(Business());
}

}  // namespace Korvane::Tessivar::Game
