#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LineChart.h"
#include "engine/ui/List.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Fills the widgets of the gallery that need more than a layout file: the screen on which every widget can be seen in
/// every state.
class GalleryView : public View, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

    int GetItemCount() override { return 10'000; }
    void SetCell(SceneObject& cell, int index) override;

private:
    LineChart* _chart = nullptr;
    List* _list = nullptr;
    InputField* _typing = nullptr;
    std::vector<Button*> _pressed;
};

/// A row of the gallery's list.
class GalleryItem : public View {
public:
    void Bind(Binder& find) override;
    void Configure(int index);

private:
    Label* _name = nullptr;
    Label* _price = nullptr;
};

}  // namespace Korvane::Tessivar::Game
