#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/developer/DraggableContent.h"

namespace Korvane::Tessivar::Game {

/// The developer panel's small twin, which floats over every screen and can be dragged and folded.
class DraggableCheatPanelView : public View {
public:
    static bool IsShown();
    /// Makes it when it is first wanted.
    static void SetShown(bool shown);

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override { UpdateLanguageText(); }

private:
    void OnHideShowButtonClicked();
    void UpdateLanguageText();

    static inline Ref<DraggableCheatPanelView> _instance;
    Label* _languageText = nullptr;
    SceneObject* _cheatPanel = nullptr;
    DraggableContent* _draggableContent = nullptr;
};

}  // namespace Korvane::Tessivar::Game
