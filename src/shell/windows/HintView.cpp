/*
 * Fills a title and a description with finished texts, either in place through `Setup` or as a
 * popup through the static `Show`, which sets the texts before it opens the screen.
 */
#include "shell/windows/HintView.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {
namespace {

// A part that is null is skipped, and an empty text hides its part: `Setup("", "x")` shows the
// description alone.
void SetText(const Localization::LocalizationText* part, std::string_view text) {
    if (!part) return;
    part->Text()->SetText(text);
    part->Object().SetActive(!text.empty());
}

}  // namespace

REGISTER_COMPONENT(HintView);

void HintView::Bind(Binder& find) {
    find("title", Title);
    find("description", Description);
}

void HintView::Setup(std::string_view titleText, std::string_view descriptionText) {
    SetText(Title, titleText);
    SetText(Description, descriptionText);
}

void HintView::Show(std::string_view titleText, std::string_view descriptionText) {
    if (!ScreenManager::Instance) return;
    ScreenOf<HintView>().Setup(titleText, descriptionText);
    ScreenManager::Instance->Show<HintView>();
}

void HintView::OpenPrepared() {
    Setup(Localization::Localize("no_internet"), Localization::Localize("no_internet_desc"));
}

}  // namespace Korvane::Tessivar::Game
