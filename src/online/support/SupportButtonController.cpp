#include "online/support/SupportButtonController.h"

#include "engine/scene/ComponentTypes.h"
#include "online/support/SupportMail.h"

namespace Korvane::Services {

REGISTER_COMPONENT(SupportButtonController);

void SupportButtonController::Bind(Binder& find) {
    find("supportButton", _supportButton);
    _supportButton->Clicked().Subscribe(this, &SupportButtonController::Send);
}

void SupportButtonController::OnCreated() {
    Invoke("show", 20, [this] { _supportButton->Object().SetActive(true); });
}

void SupportButtonController::Send() {
    if (SupportMailSender::Send("Contact Us")) return;
    const std::vector<std::string> addresses = SupportMailSender::Recipients();
    if (!addresses.empty()) _supportButton->GetLabel()->SetText(addresses.front());
}

}  // namespace Korvane::Services
