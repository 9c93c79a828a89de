#include "shell/widgets/RequirementView.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(RequirementView);

void RequirementView::Setup(bool suitable, bool translate, const std::vector<std::string>& descriptions) {
    SetCheckMark(suitable);
    for (std::size_t i = 0; i < _descriptions.size(); ++i) {
        std::string text;
        if (i < descriptions.size()) text = translate ? Localize(descriptions[i]) : descriptions[i];
        if (!translate && i == 1 && descriptions.size() > 2) text += ", " + Localize(descriptions[2]);
        _descriptions[i]->SetText(text);
    }
}

}  // namespace Korvane::Tessivar::Game
