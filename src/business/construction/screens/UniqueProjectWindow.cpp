/*
 * Binds and fills the summary shared by the windows of a unique project, taking the figures from
 * the project's catalogue values and its current status.
 */
#include "business/construction/screens/UniqueProjectWindow.h"

#include "core/StringFormatter.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

void UniqueProjectWindow::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("site", _site);
    find("projectName", _name);
    find("sellPrice", _sellPrice);
    find("totalCost", _cost);
}

void UniqueProjectWindow::ShowSummary() {
    const UniqueProjectValues& values = Project().Values();
    const bool isCompleted = Project().Status == UniqueProjectStatus::Completed;
    // The price shown is what the business would receive from the sale, not the bare catalogue
    // figure.
    const double proceeds = Business<ConstructionBusiness>()->Proceeds(values.SellPrice);
    _site->Show(Project());
    _name->SetText(Localization::Localize(values.Name));
    _sellPrice->SetText(MarkAmount(isCompleted ? StringFormatter::GetCurrencyFormatStringWithCulture(proceeds)
                                               : StringFormatter::FormatNumberMoney(proceeds)));
    // Set on each call, so the strike disappears again once the project is no longer failed.
    _sellPrice->SetStruck(Project().Status == UniqueProjectStatus::Failed);
    _cost->Show(values.Cost());
}

}  // namespace Korvane::Tessivar::Game
