#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/ui/Image.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// The picture of a possession. Layouts: `<use template="exhibit_picture" id="picture"/>`.
///
/// It stands in the middle, and a ring turns until it is downloaded. With `stands="true"` it is one of the game's own
/// and rests on the lower edge, so that all wheels and keels are on one line.
class ExhibitPicture : public View {
public:
    /// The same again loads nothing. Of something locked the picture is that of its empty holder.
    void Show(const std::string& picture, bool isLocked = false);

    void Bind(Binder& find) override;

private:
    class Room;

    void Stand();

    Image* _image = nullptr;
    Image* _holder = nullptr;
    SceneObject* _loader = nullptr;
    SceneObject* _locked = nullptr;
    std::string _picture;
    bool _isLocked = false;
    bool _stands = false;
};

}  // namespace Korvane::Tessivar::Game
