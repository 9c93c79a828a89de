/*
 * Puts the consent question on screen and hands the answer to ConsentManager. ConsentQuestion
 * waits in the scene and opens the window on request; either button closes the window through
 * Answer.
 */
#include "online/consent/ConsentWindow.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "platform/consent/ConsentManager.h"

namespace Korvane::Services {

REGISTER_COMPONENT(ConsentWindow);
REGISTER_COMPONENT(ConsentQuestion);

using Platform::ConsentManager;

void ConsentWindow::Bind(Binder& find) {
    Button* accept = nullptr;
    Button* deny = nullptr;
    find("accept", accept);
    find("deny", deny);
    accept->Clicked().Subscribe(this, &ConsentWindow::Accept);
    deny->Clicked().Subscribe(this, &ConsentWindow::Deny);
}

void ConsentWindow::Answer(bool accepted) {
    // Nothing of the window is needed after this: the answer is a parameter and GiveAnswer is
    // static.
    Object().Destroy();
    ConsentManager::GiveAnswer(accepted);
}

void ConsentQuestion::OnCreated() {
    // Subscribing alone would miss a form that is already open, hence the check after it.
    ConsentManager::FormRequested().Subscribe(this, &ConsentQuestion::Ask);
    // It may have come up before this scene was there.
    if (ConsentManager::IsFormOpen()) Ask();
}

void ConsentQuestion::Ask() {
    Layouts::Open("ConsentWindow", Object()).SetActive(true);
}

}  // namespace Korvane::Services
