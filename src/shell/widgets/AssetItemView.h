/*
 * Shows an income source by name and logo, with a line that can be switched off; `Bind` must have
 * found the parts before the other methods touch them.
 */
#pragma once

#include <memory>

#include "engine/base/Names.h"
#include "engine/ui/Image.h"
#include "markets/IIncomeSource.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// The row of one income source. Layouts: `<use template="asset_item"/>`.
class AssetItemView : public View {
public:
    Localization::LocalizationText& Name() const { return *_name; }
    void Setup(std::shared_ptr<const IIncomeSource> incomeSource);
    void SetActiveBottomLine(bool needActivate) { _line->SetActive(needActivate); }

    void Bind(Binder& find) override;

private:
    Localization::LocalizationText* _name = nullptr;
    Image* _logo = nullptr;
    SceneObject* _line = nullptr;
    // Shared ownership keeps the source alive as long as the row holds it.
    std::shared_ptr<const IIncomeSource> _incomeSource;
};

}  // namespace Korvane::Tessivar::Game
