#pragma once

#include "business/dealer/screens/CarConditionSlider.h"
#include "business/dealer/screens/CarDealerScreen.h"
#include "engine/ui/Toggle.h"
#include "shell/exhibits/ExhibitPicture.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/WaitView.h"

namespace Korvane::Tessivar::Game {

/// One of the dealer's own cars: its true condition and what it has cost. The player ticks assemblies and has them
/// repaired, or puts the car on sale. It closes when the car is sold.
class CarInfoView : public CarDealerScreen {
public:
    void ShowCarInfo(std::shared_ptr<CarDealerBusiness> dealer, std::shared_ptr<OwnedUsedCar> car);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    struct AssemblyRow {
        Toggle* button;
        CheckMark* tick;
        SceneObject* inRepair;
        CarConditionSlider* condition;
    };

    void Follow() override;
    void SetupView() override;
    void UpdateAssemblies();
    void UpdateFigures();
    void UpdateFoot();
    CarDealership::Assemblies Ticked() const;
    void ClearRepairSettings();
    void CloseIfSold();

    std::shared_ptr<OwnedUsedCar> _selectedCar;
    ExhibitPicture* _carImage = nullptr;
    ExhibitPicture* _smallCarImage = nullptr;
    Label* _carName = nullptr;
    Label* _hint = nullptr;
    std::vector<AssemblyRow> _assemblies;
    Label* _purchaseCost = nullptr;
    Label* _investedInRepair = nullptr;
    Label* _marketCost = nullptr;
    SceneObject* _profit = nullptr;
    Label* _netIncome = nullptr;
    Image* _incomeArrow = nullptr;
    SceneObject* _pending = nullptr;
    Label* _repairCost = nullptr;
    Label* _repairDuration = nullptr;
    BuyButtonView* _startRepair = nullptr;
    Button* _setForSale = nullptr;
    SceneObject* _showroomFull = nullptr;
    WaitView* _repair = nullptr;
    WaitView* _sale = nullptr;
};

}  // namespace Korvane::Tessivar::Game
