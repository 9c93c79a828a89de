/*
 * Puts its screen on the back stack at each showing, after a removal call that names no object.
 */
#include "shell/windows/ShowStackHandler.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/windows/BackButtonHandler.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ShowStackHandler);

void ShowStackHandler::OnShown() {
    BackButtonHandler::RemoveFromStack();
    BackButtonHandler::AddToStack(Object());
}

}  // namespace Korvane::Tessivar::Game
