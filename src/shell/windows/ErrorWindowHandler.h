#pragma once

#include "shell/texts/LocalizationText.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// Tells the player what went wrong:
/// `ScreenOf<ErrorWindowHandler>().ShowError("no_internet", "no_internet_desc");`
class ErrorWindowHandler : public View, public IPreparedScreen {
public:
    /// Two keys, and what the second one's text takes.
    void ShowError(std::string_view header, std::string_view description, FormatArguments arguments = {});
    /// The same for an attempt that went well.
    void ShowSuccess(std::string_view header, std::string_view description);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void SetSuccess(bool isSuccess);

    SceneObject* _failure = nullptr;
    SceneObject* _success = nullptr;
    Localization::LocalizationText* _header = nullptr;
    Localization::LocalizationText* _description = nullptr;
};

}  // namespace Korvane::Tessivar::Game
