#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/View.h"
#include "possessions/rich_list/PlayerEntry.h"

namespace Korvane::Tessivar::Game {

/// Where the player writes his row of the rich list. Nothing is kept before he saves, which takes a first name.
class EditPlayerScreen : public View {
public:
    /// He has saved.
    static inline Event<> OnInfoChanged;

    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void Follow() override;
    void Redraw() override;
    PlayerEntry Typed() const;
    void EditPhoto();
    void SetNewPhoto(const Picture& picture);
    void SavePlayer();

    InputField* _firstName = nullptr;
    InputField* _lastName = nullptr;
    InputField* _specialization = nullptr;
    Image* _photo = nullptr;
    SceneObject* _needsName = nullptr;
    Button* _saveButton = nullptr;
    Picture _newPhoto;
};

}  // namespace Korvane::Tessivar::Game
