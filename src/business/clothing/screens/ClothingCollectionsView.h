/*
 * A screen that is the data source of its own list, with the cell that fills one row.
 */
#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"
#include "engine/ui/List.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

class ClothingCollectionItem : public View {
public:
    // The brand supplies the boosters and the tax, which the figures of a collection depend on.
    void SetValue(const ClothingCollectionInfo& collection, const ClothingBrandBusiness& brand);

    void Bind(Binder& find) override;

private:
    Image* _picture = nullptr;
    Label* _nameText = nullptr;
    Label* _incomeText = nullptr;
    Label* _timeText = nullptr;
    ProgressBar* _progress = nullptr;
};

/// The collections that run.
class ClothingCollectionsView : public ClothingBrandScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    // Needs the list that Bind has found.
    void OnShown() override { _list->SetSource(*this); }

    int GetItemCount() override { return static_cast<int>(_collections.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override;

private:
    void SetupView() override;

    // A copy from the last SetupView, so that the count and the cells agree until the next one.
    std::vector<ClothingCollectionInfo> _collections;
    List* _list = nullptr;
    Label* _incomeText = nullptr;
    Label* _collectionCountText = nullptr;
    SceneObject* _empty = nullptr;
};

}  // namespace Korvane::Tessivar::Game
