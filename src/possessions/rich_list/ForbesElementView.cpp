/*
 * Fills one entry of the rich list, either a full row or a podium step. The layout decides which:
 * Bind leaves two labels null on a podium step, and ConfigureCell stops before using them.
 */
#include "possessions/rich_list/ForbesElementView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/rich_list/RichList.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ForbesElementView);

void ForbesElementView::Bind(Binder& find) {
    find("photo", _photo);
    find("name", _name);
    find("fortune", _fortune);
    // This one name answers for both labels: ConfigureCell tests _specialization alone before it
    // writes to _place as well.
    if (!find.Has("specialization")) return;
    find("place", _place);
    find("specialization", _specialization);
}

void ForbesElementView::ConfigureCell(const ForbesPerson& person, int place, const Picture& photo) {
    GetBox().SetInk(ThemeColour(person.id == RichList::PlayerId ? "accent" : "text"));
    _photo->SetPicture(photo);
    _name->SetText(person.personName);
    _fortune->SetText(StringFormatter::FormatNumberMoney(person.financialCondition));
    if (!_specialization) return;
    _place->SetText(std::to_string(place));
    _specialization->SetText(person.specialization.empty() ? Localize(person.spec_code) : person.specialization);
}

}  // namespace Korvane::Tessivar::Game
