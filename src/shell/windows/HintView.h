#pragma once

#include <string>

#include "shell/texts/LocalizationText.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// An explanation: title and text, of which an empty one takes no room. In a screen it stands as
/// `<use template="hint" id="hint"/>`, as a popup of its own it is opened with `Show`.
class HintView : public View, public IPreparedScreen {
public:
    /// Texts in the player's language, not keys.
    void Setup(std::string_view titleText, std::string_view descriptionText);
    static void Show(std::string_view titleText, std::string_view descriptionText);

    Localization::LocalizationText* Title = nullptr;
    Localization::LocalizationText* Description = nullptr;

    void Bind(Binder& find) override;
    void OpenPrepared() override;
};

}  // namespace Korvane::Tessivar::Game
