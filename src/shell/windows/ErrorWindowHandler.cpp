#include "shell/windows/ErrorWindowHandler.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ErrorWindowHandler);

void ErrorWindowHandler::Bind(Binder& find) {
    find("header", _header);
    find("description", _description);
}

void ErrorWindowHandler::ShowError(std::string_view header, std::string_view description) {
    _header->SetTranslationKey(header, {});
    _description->SetTranslationKey(description, {});
    Object().SetActive(true);
}

void ErrorWindowHandler::OpenPrepared() {
    ShowError("no_internet", "no_internet_desc");
}

}  // namespace Korvane::Tessivar::Game
