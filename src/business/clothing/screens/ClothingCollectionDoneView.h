#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"

namespace Korvane::Tessivar::Game {

/// One choice beside the best that there was.
class ClothingResultItem : public View {
public:
    void Set(const ClothingBrandCollection& collection, CollectionParameters parameter);

    void Bind(Binder& find) override;

private:
    Image* _smile = nullptr;
    Label* _selectedText = nullptr;
    Label* _bestText = nullptr;
    SceneObject* _best = nullptr;
    SceneObject* _checkMark = nullptr;
};

/// How well a collection that was just launched met its trend.
class ClothingCollectionDoneView : public ClothingCollectionScreen {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    void PlayHaptic();
    void Close();

    Image* _picture = nullptr;
    Label* _verdict = nullptr;
    std::array<ClothingResultItem*, AllCollectionParameters.size()> _results{};
    Label* _profit = nullptr;
};

}  // namespace Korvane::Tessivar::Game
