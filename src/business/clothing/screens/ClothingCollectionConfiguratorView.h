#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"
#include "engine/ui/Toggle.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// The values of one parameter, in the order of their numbers, and the expert who knows the best.
class ClothingParameterView : public View {
public:
    void Show(std::shared_ptr<ClothingBrandCollection> collection, CollectionParameters parameter);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void Select(int index) { _collection->Select(_parameter, index + 1); }

    std::shared_ptr<ClothingBrandCollection> _collection;
    CollectionParameters _parameter = CollectionParameters::Style;
    CheckMark* _checkMark = nullptr;
    ToggleGroup* _values = nullptr;
    RewardButtonView* _expert = nullptr;
    SceneObject* _expertName = nullptr;
    SceneObject* _expertChoice = nullptr;
};

/// The four choices of a collection. The fifth, its budget, follows in `ClothingCollectionBudgetPopup`.
class ClothingCollectionConfiguratorView : public ClothingCollectionScreen {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;

    Label* _title = nullptr;
    Image* _picture = nullptr;
    std::array<ClothingParameterView*, AllCollectionParameters.size()> _parameters{};
    Button* _nextButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
