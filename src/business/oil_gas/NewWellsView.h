#pragma once

#include <optional>

#include "business/oil_gas/WellsLook.h"
#include "business/screens/BusinessScreen.h"
#include "engine/ui/InputField.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/CatalogueCard.h"

namespace Korvane::Tessivar::Game {

/// Buying wells: oil or gas, how many, and what they add and cost. It opens with nothing chosen, suggests the wells
/// that the next contract needs, and closes with the purchase.
class NewWellsView : public BusinessScreen {
public:
    void Bind(Binder& find) override;
    void OnShown() override { Select(std::nullopt); }

private:
    std::shared_ptr<IBusiness> MakePrepared() const override { return WellsLook::MakePrepared(); }
    void Follow() override;
    void SetupView() override;
    void ShowCard(CatalogueCard& card, WellsType type);
    void Select(std::optional<WellsType> type);
    double MaxCount() const;
    double Count() const { return _selectedWell ? _quantity->Number().value_or(0) : 0; }
    void SetCount(double count);
    void AddNewWells();

    std::optional<WellsType> _selectedWell;
    CatalogueCard* _oilWells = nullptr;
    CatalogueCard* _gasWells = nullptr;
    Label* _question = nullptr;
    InputField* _quantity = nullptr;
    Label* _maxValuePcs = nullptr;
    Label* _missingWells = nullptr;
    Label* _addedVolume = nullptr;
    Label* _totalInvestments = nullptr;
    BuySectionView* _addNewWells = nullptr;
};

}  // namespace Korvane::Tessivar::Game
