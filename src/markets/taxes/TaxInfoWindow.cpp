#include "core/StringFormatter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "markets/taxes/CentralBankWindow.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// A card that unfolds when its title is tapped. Layouts: `<use template="tax_topic" title="@key">` around its texts.
class TaxTopicView : public View {
public:
    void Bind(Binder& find) override {
        find("arrow", _arrow);
        find("block", _block);
        find.OnClick("unfold", this, &TaxTopicView::Toggle);
    }
    void OnShown() override { SetUnfolded(false); }

private:
    void Toggle() { SetUnfolded(!_block->IsActive()); }
    void SetUnfolded(bool isUnfolded) {
        _block->SetActive(isUnfolded);
        _arrow->GetBox().SetRotation(isUnfolded ? 180 : 0);
    }

    SceneObject* _arrow = nullptr;
    SceneObject* _block = nullptr;
};

/// How taxes work, with the figures that the game uses.
class TaxInfoWindow : public View {
public:
    void Bind(Binder& find) override {
        find("rules", _rules);
        find("penalties", _penalties);
        find("simpleStocks", _stockDescriptionLess);
        find("simpleBuildings", _realEstateDescriptionLess);
        find("basicStocks", _stockDescriptionOver);
        find("basicBuildings", _realEstateDescriptionOver);
    }

private:
    void Redraw() override {
        const auto threshold = [](const TaxInvestment::Terms& terms) {
            return StringFormatter::FormatNumberMoney(terms.threshold, 100, 0);
        };
        _rules->SetTranslationKey("tax_rules", {SettingsContainer::Instance->taxPaymentHoursDeadline});
        CentralBankWindow::ShowPenalties(*_penalties);
        _stockDescriptionLess->SetTranslationKey("portfolio_less", {threshold(StockManager::TaxTerms)});
        _stockDescriptionOver->SetTranslationKey("portfolio_over", {threshold(StockManager::TaxTerms)});
        _realEstateDescriptionLess->SetTranslationKey("total_volume", {threshold(RealEstate::TaxTerms)});
        _realEstateDescriptionOver->SetTranslationKey("total_volume1", {threshold(RealEstate::TaxTerms)});
    }

    Localization::LocalizationText* _rules = nullptr;
    Localization::LocalizationText* _penalties = nullptr;
    Localization::LocalizationText* _stockDescriptionLess = nullptr;
    Localization::LocalizationText* _realEstateDescriptionLess = nullptr;
    Localization::LocalizationText* _stockDescriptionOver = nullptr;
    Localization::LocalizationText* _realEstateDescriptionOver = nullptr;
};

REGISTER_COMPONENT(TaxTopicView);
REGISTER_COMPONENT(TaxInfoWindow);

}  // namespace Korvane::Tessivar::Game
