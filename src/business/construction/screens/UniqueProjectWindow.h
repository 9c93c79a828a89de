#pragma once

#include "business/construction/ConstructionBusiness.h"
#include "business/construction/screens/ConstructionParts.h"
#include "business/screens/BusinessScreen.h"

namespace Korvane::Tessivar::Game {

/// Base of the two windows of a unique project, which begin alike: `<use template="unique_project_summary"/>`.
class UniqueProjectWindow : public BusinessScreen {
public:
    void Bind(Binder& find) override;

protected:
    /// The picture, the name, the price, and what all stages take together.
    void ShowSummary();
    const ConstructionUniqueProject& Project() const { return Business<ConstructionBusiness>()->UniqueProject(); }
    /// For a `SetupView` that finds nothing left to show.
    void Leave() { ScreenOpener::Of(*this).GetBack(); }

private:
    BuildingSiteView* _site = nullptr;
    Label* _name = nullptr;
    Label* _sellPrice = nullptr;
    ResourceAmountsView* _cost = nullptr;
};

}  // namespace Korvane::Tessivar::Game
