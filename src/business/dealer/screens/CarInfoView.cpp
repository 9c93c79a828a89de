#include "business/dealer/screens/CarInfoView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarInfoView);

using namespace CarDealership;
using State = OwnedUsedCar::State;

void CarInfoView::Bind(Binder& find) {
    CarDealerScreen::Bind(find);
    find("picture", _carImage);
    find("smallPicture", _smallCarImage);
    find("carName", _carName);
    find("carDetail", _hint);
    find("purchaseCost/value", _purchaseCost);
    find("investedInRepair/value", _investedInRepair);
    find("marketCost/value", _marketCost);
    find("profit", _profit);
    find("netIncome", _netIncome);
    find("incomeArrow", _incomeArrow);
    find("pending", _pending);
    find("repairCost", _repairCost);
    find("repairDuration", _repairDuration);
    find("startRepair", _startRepair);
    find("setForSale", _setForSale);
    find("showroomFull", _showroomFull);
    find("repair", _repair);
    find("sale", _sale);
    find.OnClick("setForSale", [this] { _selectedCar->TryStartSelling(); });
    for (SceneObject* row : BuildAssemblyRows(find)) {
        _assemblies.push_back({row->Get<Toggle>(), row->Find("tick")->Get<CheckMark>(), row->Find("inRepair"),
                               row->Find("condition")->Get<CarConditionSlider>()});
        _assemblies.back().condition->SetGlides(true);
    }
}

void CarInfoView::ShowCarInfo(std::shared_ptr<CarDealerBusiness> dealer, std::shared_ptr<OwnedUsedCar> car) {
    if (car->GetState() == State::Gone) return;
    _selectedCar = std::move(car);
    Open(std::move(dealer));
}

void CarInfoView::OpenPrepared() {
    const auto dealer = PreparedDealer();
    _selectedCar = dealer->OwnedCars().front();
    SetupBusiness(dealer);
}

void CarInfoView::Follow() {
    CarDealerScreen::Follow();
    WhileShown(Dealer()->OnShowroomCarDataChanged, &CarInfoView::CloseIfSold);
    for (const AssemblyRow& row : _assemblies)
        RedrawOn(row.button->Changed());
    ClearRepairSettings();
}

void CarInfoView::CloseIfSold() {
    if (_selectedCar->GetState() == State::Gone) ScreenOpener::Of(*this).GetBack();
}

Assemblies CarInfoView::Ticked() const {
    Assemblies ticked;
    for (std::size_t k = 0; k < AssemblyCount; ++k)
        ticked[k] = _assemblies[k].button->IsOn();
    return ticked;
}

void CarInfoView::ClearRepairSettings() {
    for (const AssemblyRow& row : _assemblies)
        row.button->SetOnSilently(false);
}

void CarInfoView::SetupView() {
    const State state = _selectedCar->GetState();
    // It leaves the screen as it was last seen.
    if (state == State::Gone) return;
    if (state != State::Pending) ClearRepairSettings();
    for (ExhibitPicture* image : {_carImage, _smallCarImage})
        image->Show(ExhibitOf(_selectedCar->Row()).picture);
    _carName->SetText(_selectedCar->Row().Title);
    _hint->SetKey(state == State::InRepair                          ? "cars_in_work"
                  : state == State::OnSale                          ? "cars_on_sale"
                  : _selectedCar->CanBeRepaired(Assemblies().set()) ? "tick_to_repair"
                                                                    : "nothing_to_repair");
    UpdateAssemblies();
    UpdateFigures();
    UpdateFoot();
}

void CarInfoView::UpdateAssemblies() {
    const bool isPending = _selectedCar->GetState() == State::Pending;
    const Assemblies inRepair = _selectedCar->RepairsInProcess();
    for (std::size_t k = 0; k < AssemblyCount; ++k) {
        const AssemblyRow& row = _assemblies[k];
        row.button->SetInteractable(isPending);
        row.tick->Object().SetActive(isPending);
        row.tick->SetChecked(row.button->IsOn());
        row.inRepair->SetActive(inRepair[k]);
        row.condition->SetupValues(_selectedCar->Row().Condition[k]);
    }
}

void CarInfoView::UpdateFigures() {
    const OwnedUsedCar::DataTable& row = _selectedCar->Row();
    _purchaseCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(row.BuyPrice)));
    _investedInRepair->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(_selectedCar->SpentOnRepair())));
    _marketCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(row.MarketValue)));

    // The repairs are paid at their beginning, and raise the value at their end.
    _profit->SetActive(_selectedCar->GetState() != State::InRepair);
    const double net = _selectedCar->NetIncome();
    const bool isLoss = net < 0;
    const ThemeColour colour = isLoss ? "negative" : "positive";
    _netIncome->SetText(StringFormatter::GetCurrencyFormatString(net));
    _netIncome->SetColour(colour);
    _incomeArrow->SetPicture(isLoss ? "icon_arrow_down" : "icon_arrow_up");
    _incomeArrow->SetColour(colour);
}

void CarInfoView::UpdateFoot() {
    const auto car = _selectedCar;
    const bool isPending = car->GetState() == State::Pending;
    const Assemblies ticked = Ticked();
    const double cost = car->GetRepairCost(ticked);
    const TimeSpan time = car->GetRepairTime(ticked);
    _pending->SetActive(isPending);
    _repairCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(cost)));
    _repairDuration->SetText(StringFormatter::GetTimeLeftString(time));
    _startRepair->SetOffer({.price = cost,
                            .isPossible = car->CanBeRepaired(ticked),
                            .buy = [car, ticked] { car->StartRepairing(ticked); },
                            .offersTopUp = true});
    _setForSale->SetInteractable(car->CanBePutOnSale());
    _showroomFull->SetActive(isPending && !car->CanBePutOnSale());

    _repair->Object().SetActive(car->Repair().IsRunning());
    _repair->Show(car->Repair().TimeLeft(), car->Repair().Progress(), RewardOffer::ToSkip(car->Repair()));
    _sale->Object().SetActive(car->Sale().IsRunning());
    _sale->Show(car->Sale().TimeLeft(), car->Sale().Progress());
}

}  // namespace Korvane::Tessivar::Game
