#pragma once

#include "business/dealer/screens/CarConditionSlider.h"
#include "business/dealer/screens/CarDealerScreen.h"
#include "shell/exhibits/ExhibitPicture.h"
#include "shell/payment/TradeFeet.h"

namespace Korvane::Tessivar::Game {

/// One card of the market: what is known of its six assemblies, the diagnosis that tells more, and the purchase.
class CarBuyView : public CarDealerScreen {
public:
    void OpenCarBuyView(std::shared_ptr<CarDealerBusiness> dealer, std::shared_ptr<UsedCar> card);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void BuyCar();

    std::shared_ptr<UsedCar> _selectedCar;
    ExhibitPicture* _carImage = nullptr;
    ExhibitPicture* _smallCarImage = nullptr;
    Image* _favorite = nullptr;
    Label* _carName = nullptr;
    Label* _newPrice = nullptr;
    std::vector<CarConditionSlider*> _conditionSliders;
    SceneObject* _diagnostics = nullptr;
    BuyButtonView* _performDiagnostics = nullptr;
    Label* _diagnosticsPrice = nullptr;
    SceneObject* _serviceFull = nullptr;
    PurchaseFoot* _purchase = nullptr;
};

}  // namespace Korvane::Tessivar::Game
