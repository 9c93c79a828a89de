#include "shell/exhibits/ExhibitPicture.h"

#include <algorithm>

#include "engine/scene/ComponentTypes.h"
#include "shell/widgets/ImageExtensions.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ExhibitPicture);

/// Tells the picture that it has another room to stand in.
class ExhibitPicture::Room : public Widget {
public:
    void OnResized() override { Get<ExhibitPicture>()->Stand(); }
};

void ExhibitPicture::Bind(Binder& find) {
    find("image", _image);
    find("holder", _holder);
    find("loader", _loader);
    find("locked", _locked);
    find.Setting("stands", _stands);
    if (_stands) Object().Add<Room>();
}

void ExhibitPicture::Show(const std::string& picture, bool isLocked) {
    if (picture == _picture && isLocked == _isLocked) return;
    _picture = picture;
    _isLocked = isLocked;
    const bool hasPicture = !isLocked && !picture.empty();
    // A download that is still under way ends in the image: hidden, or replaced by the next one.
    _image->Object().SetActive(hasPicture);
    _image->SetPicture(Picture());
    _loader->SetActive(false);
    _locked->SetActive(isLocked);
    if (isLocked) _holder->SetPicture(picture);
    if (!hasPicture) return;
    if (!_stands) return LoadSprite(_image, picture, _loader);
    _image->SetPicture(picture);
    Stand();
}

void ExhibitPicture::Stand() {
    const Size room = GetBox().GetSize();
    const Size natural = _image->GetPicture().NaturalSize();
    if (natural.width <= 0) return;
    const float height = std::min(room.height, room.width * natural.height / natural.width);
    _image->GetBox().SetEdges({.top = room.height - height});
}

}  // namespace Korvane::Tessivar::Game
