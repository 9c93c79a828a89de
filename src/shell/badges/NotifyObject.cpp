/*
 * Shows a `NotifyInfo` as one of three faces, of which at most one is active: nothing to notify
 * hides them all, a new mark beats any count, and otherwise the count decides.
 */
#include "shell/badges/NotifyObject.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(NotifyObject);

void NotifyObject::Bind(Binder& find) {
    find("new", _notifyNew);
    find("number", _notifyNumber);
    find("number/text", _notifyNumberText);
    find("dot", _notifyEmpty);
    Hide();
}

void NotifyObject::ShowNotifyStatus(const NotifyInfo& info) {
    if (!info.ShouldNotify) return Hide();
    if (info.NotifyNew) return ShowNew();
    Show(info.NotifyCount);
}

void NotifyObject::Show(int number) {
    if (number == 0) return ShowFace(_notifyEmpty);
    // 99 is still written out, 100 becomes "99+".
    _notifyNumberText->SetText(number > 99 ? "99+" : std::to_string(number));
    ShowFace(_notifyNumber);
}

void NotifyObject::ShowFace(const SceneObject* face) {
    // A null `face` equals none of the three, which is how `Hide` switches everything off.
    for (SceneObject* each : {_notifyNew, _notifyNumber, _notifyEmpty})
        each->SetActive(each == face);
}

}  // namespace Korvane::Tessivar::Game
