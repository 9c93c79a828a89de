/*
 * Shows the surcharge of each option in a toggle group and a ring around the chosen one.
 */
#include "possessions/vehicles/OptionGroup.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(OptionGroup);

void OptionGroup::Bind(Binder& find) {
    find("surcharge[]", _surcharges);
    find("chosen[]", _rings);
}

std::string OptionGroup::SurchargeText(int surcharge) {
    return surcharge == 0 ? Localize("option_included") : Localize("option_surcharge", surcharge);
}

void OptionGroup::Reset(const std::vector<int>& surcharges) {
    // The labels set the count: `at` throws if there are fewer surcharges than labels, and surplus
    // surcharges are ignored.
    for (std::size_t option = 0; option < _surcharges.size(); ++option)
        _surcharges[option]->SetText(SurchargeText(surcharges.at(option)));
    Get<ToggleGroup>()->SelectSilently(0);
    // Asks for the redraw explicitly, so that the rings do not depend on a change event from the
    // silent selection.
    MarkChanged();
}

void OptionGroup::Redraw() {
    for (std::size_t option = 0; option < _rings.size(); ++option)
        _rings[option]->SetActive(option == Chosen());
}

}  // namespace Korvane::Tessivar::Game
