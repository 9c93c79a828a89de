#pragma once

#include "engine/ui/Label.h"
#include "shell/exhibits/Exhibit.h"
#include "shell/exhibits/ExhibitPicture.h"

namespace Korvane::Tessivar::Game {

/// A button that shows an `Exhibit`. Its layout has a "picture" and any of "name", "detail", "price", "coin", "mark".
class ExhibitCell : public View {
public:
    void Show(const Exhibit& exhibit);

    void Bind(Binder& find) override;

private:
    void Open();

    std::function<void()> _open;
    ExhibitPicture* _picture = nullptr;
    Label* _name = nullptr;
    Label* _detail = nullptr;
    Label* _price = nullptr;
    Image* _coin = nullptr;
    SceneObject* _mark = nullptr;
};

}  // namespace Korvane::Tessivar::Game
