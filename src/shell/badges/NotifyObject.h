#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/badges/NotifyInfo.h"

namespace Korvane::Tessivar::Game {

/// A badge on the corner of what it marks: a star, a number or a dot. Hidden until it has something to say. Layouts:
/// `<use template="notify" id="badge" ring="surface"/>`, where `ring` is the colour behind it.
class NotifyObject : public View {
public:
    void ShowNotifyStatus(const NotifyInfo& info);
    void Hide() { ShowFace(nullptr); }
    void ShowNew() { ShowFace(_notifyNew); }
    /// 0 is the dot.
    void Show(int number);

    void Bind(Binder& find) override;

private:
    void ShowFace(const SceneObject* face);

    SceneObject* _notifyNew = nullptr;
    SceneObject* _notifyNumber = nullptr;
    SceneObject* _notifyEmpty = nullptr;
    Label* _notifyNumberText = nullptr;
};

}  // namespace Korvane::Tessivar::Game
