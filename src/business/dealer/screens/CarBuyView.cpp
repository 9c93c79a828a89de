#include "business/dealer/screens/CarBuyView.h"

#include "business/framework/BusinessAdverts.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarBuyView);

void CarBuyView::Bind(Binder& find) {
    CarDealerScreen::Bind(find);
    find("picture", _carImage);
    find("smallPicture", _smallCarImage);
    find("heart", _favorite);
    find("carName", _carName);
    find("carDetail", _newPrice);
    find("diagnostics", _diagnostics);
    find("performDiagnostics", _performDiagnostics);
    find("performDiagnostics/description", _diagnosticsPrice);
    find("serviceFull", _serviceFull);
    find("purchase", _purchase);
    find.OnClick("favorite", [this] { Dealer()->ToggleFavorite(_selectedCar); });
    for (SceneObject* row : BuildAssemblyRows(find)) {
        _conditionSliders.push_back(row->Find("condition")->Get<CarConditionSlider>());
        _conditionSliders.back()->SetGlides(true);
    }
}

void CarBuyView::OpenCarBuyView(std::shared_ptr<CarDealerBusiness> dealer, std::shared_ptr<UsedCar> card) {
    _selectedCar = std::move(card);
    Open(std::move(dealer));
}

void CarBuyView::OpenPrepared() {
    const auto dealer = PreparedDealer();
    _selectedCar = dealer->Market().UsedCars().front();
    SetupBusiness(dealer);
}

void CarBuyView::SetupView() {
    const auto dealer = Dealer();
    const auto card = _selectedCar;
    const UsedCar::DataTable& row = card->Row();
    for (ExhibitPicture* image : {_carImage, _smallCarImage})
        image->Show(ExhibitOf(row).picture);
    _favorite->SetPicture(row.IsFavorite ? "icon_heart_filled" : "icon_heart");
    _favorite->SetColour(row.IsFavorite ? "kind" : "text");
    _carName->SetText(row.Title);
    _newPrice->SetText(Localization::Localize("price_when_new", WholeAmount(row.Price)));
    for (std::size_t k = 0; k < _conditionSliders.size(); ++k)
        _conditionSliders[k]->SetupBounds(card->Bounds(k));

    _diagnostics->SetActive(card->CanBeDiagnosed());
    _diagnosticsPrice->SetText(StringFormatter::GetCurrencyFormatString(card->DiagnosticsPrice()));
    _performDiagnostics->SetOffer({.price = card->DiagnosticsPrice(),
                                   .isPossible = !card->IsBought(),
                                   .buy = [dealer, card] { dealer->PerformDiagnostics(card); }});

    _serviceFull->SetActive(!card->IsBought() && !dealer->CanBuy(*card));
    _purchase->Show(
        StringFormatter::GetCurrencyFormatString(row.BuyPrice),
        {.price = row.BuyPrice, .isPossible = dealer->CanBuy(*card), .buy = [this] { BuyCar(); }, .offersTopUp = true});
}

void CarBuyView::BuyCar() {
    ScreenOpener::Of(*this).ActOnce([this] {
        if (!Dealer()->BuyCar(_selectedCar)) return false;
        BusinessAdverts::ShowInterstitial("InterstitialBusCarDealerBuyCar");
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
