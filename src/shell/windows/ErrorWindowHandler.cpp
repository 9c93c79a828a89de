/*
 * Shows one window for both outcomes of an attempt: the texts are set from translation keys, and
 * one of two parts is made visible for failure or success.
 */
#include "shell/windows/ErrorWindowHandler.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ErrorWindowHandler);

void ErrorWindowHandler::Bind(Binder& find) {
    find("failure", _failure);
    find("success", _success);
    find("header", _header);
    find("description", _description);
}

void ErrorWindowHandler::ShowError(std::string_view header, std::string_view description, FormatArguments arguments) {
    SetSuccess(false);
    _header->SetTranslationKey(header, {});
    _description->SetTranslationKey(description, std::move(arguments));
    // Comes last, so that the window already has its texts and its mark when it becomes active.
    Object().SetActive(true);
}

void ErrorWindowHandler::ShowSuccess(std::string_view header, std::string_view description) {
    // Has to run before `SetSuccess(true)`, because `ShowError` itself switches to the failure
    // part.
    ShowError(header, description);
    SetSuccess(true);
}

void ErrorWindowHandler::SetSuccess(bool isSuccess) {
    _failure->SetActive(!isSuccess);
    _success->SetActive(isSuccess);
}

void ErrorWindowHandler::OpenPrepared() {
    ShowError("no_internet", "no_internet_desc");
}

}  // namespace Korvane::Tessivar::Game
