#include "shell/badges/NotifyObject.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(NotifyObject);

void NotifyObject::Bind(Binder& find) {
    find("new", notifyNew);
    find("number", notifyNumber);
    find("number/text", notifyNumberText);
    find("dot", notifyEmpty);
    Hide();
}

void NotifyObject::ShowNotifyStatus(const NotifyInfo& info) {
    if (!info.ShouldNotify) return Hide();
    if (info.NotifyNew) return ShowNew();
    Show(info.NotifyCount);
}

void NotifyObject::Show(int number) {
    if (number == 0) return ShowFace(notifyEmpty);
    notifyNumberText->SetText(std::to_string(number));
    ShowFace(notifyNumber);
}

void NotifyObject::ShowFace(const SceneObject* face) {
    for (SceneObject* each : {notifyNew, notifyNumber, notifyEmpty})
        each->SetActive(each == face);
}

}  // namespace Korvane::Tessivar::Game
