#pragma once

#include "business/construction/ConstructionResources.h"
#include "business/screens/BusinessScreen.h"
#include "engine/ui/InputField.h"
#include "shell/payment/TradeFeet.h"

namespace Korvane::Tessivar::Game {

/// Sells resources in any amount, without a fee. The total follows the typing.
class ConstructionResourcesV2View : public BusinessScreen {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    struct Line {
        const ConstructionResources::Kind* kind = nullptr;
        Label* unitPrice = nullptr;
        Label* current = nullptr;
        Label* most = nullptr;
        InputField* input = nullptr;
    };

    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;
    void UpdateSelectedResources();
    /// What was typed, as far as the stock can take it.
    ConstructionResources Selected() const;
    void RefillResources();

    std::array<Line, 4> _lines;
    PurchaseFoot* _foot = nullptr;
};

}  // namespace Korvane::Tessivar::Game
