/*
 * A screen with the texts of a trend and a button block for launching it.
 */
#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"

namespace Korvane::Tessivar::Game {

// Only a pointer is held, so the full type is needed in the source file alone.
class PurchaseFoot;

/// What the analysts know of a trend.
class ClothingTrendInfoView : public ClothingCollectionScreen {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    Label* _headerText = nullptr;
    Image* _picture = nullptr;
    Label* _descText = nullptr;
    Label* _analystText1 = nullptr;
    Label* _analystText2 = nullptr;
    PurchaseFoot* _launchBlock = nullptr;
};

}  // namespace Korvane::Tessivar::Game
