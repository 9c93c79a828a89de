#pragma once

#include "business/airline/screens/AirlinesScreen.h"
#include "engine/ui/Button.h"
#include "engine/ui/List.h"
#include "engine/ui/Slider.h"
#include "shell/payment/TopUpView.h"

namespace Korvane::Tessivar::Game {

/// A licence for sale. The international one shows how many of the domestic flights it asks for are launched.
class LicenseItem : public View {
public:
    void SetRegion(const AirlinesLicense& license, const std::shared_ptr<AirlinesBusiness>& airline);

    void Bind(Binder& find) override;

private:
    void BuyLicense() { _offer.Take(); }

    BuyOffer _offer;
    TopUpView* _topUpBalance = nullptr;
    Image* _image = nullptr;
    Label* _regionName = nullptr;
    Label* _facts = nullptr;
    SceneObject* _progress = nullptr;
    ProgressBar* _progressBar = nullptr;
    Label* _progressText = nullptr;
    Button* _buyButton = nullptr;
    Label* _price = nullptr;
};

/// The licences that an airline does not hold yet.
class AirlinesLicensesView : public AirlinesScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

    int GetItemCount() override { return static_cast<int>(_licenseList.size()); }
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;

    List* _licenses = nullptr;
    SceneObject* _extras = nullptr;
    SceneObject* _allBought = nullptr;
    std::vector<const AirlinesLicense*> _licenseList;
};

}  // namespace Korvane::Tessivar::Game
