#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "possessions/rich_list/RichList.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The player on the cover of a magazine, with his present fortune.
class MagazinePopup : public View, public IPreparedScreen {
public:
    void Open(MagazineCover cover);

    void Bind(Binder& find) override;
    void OpenPrepared() override { Open(MagazineCover::FirstPlace); }

private:
    SceneObject* _cover = nullptr;
    Label* _issue = nullptr;
    Label* _day = nullptr;
    Image* _photo = nullptr;
    Label* _name = nullptr;
    Label* _story = nullptr;
};

}  // namespace Korvane::Tessivar::Game
