/*
 * Makes up a magazine cover for the player from his stored entry, his photo and his fortune at the
 * moment of opening. One popup serves both covers, so whatever differs between them is set anew
 * each time before it is activated.
 */
#include "possessions/rich_list/MagazinePopup.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "possessions/rich_list/PlayerEntry.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(MagazinePopup);

void MagazinePopup::Bind(Binder& find) {
    find("cover", _cover);
    find("issue", _issue);
    find("day", _day);
    find("photo", _photo);
    find("name", _name);
    find("story", _story);
}

void MagazinePopup::Open(MagazineCover cover) {
    const bool isFirst = cover == MagazineCover::FirstPlace;
    const PlayerEntry player = PlayerEntry::Load();
    const std::string fortune = StringFormatter::FormatNumberMoney(BalanceCounter::Instance->GetFortune());
    _cover->GetBox().SetKind(ThemeColour(isFirst ? "accent" : "text"));
    _issue->SetKey(isFirst ? "top_1_issue" : "top_200_issue");
    _photo->SetPicture(PlayerEntry::LoadPhoto());
    // The first place cover puts the last name on a line of its own; the other keeps both names on
    // one line.
    _name->SetText(player.NameOr("man_of_mystery", isFirst ? " \n " : " "));
    _day->Object().SetActive(isFirst);
    if (isFirst) {
        const LocalTime today = Clock::Now();
        // Day and month go to the localised text as separate values, the month as a word in the
        // language's own form.
        const std::string month = FormatTime(today, "MMMM", Localization::LocalizationManager::Culture());
        _day->SetText(Localize("magazine_date", today.Day(), month));
        _story->SetText(Localize("top_1_desc", player.NameOr("anonimous_entrepreneur"), fortune));
    } else {
        // The name is not part of this story; having one merely picks another text.
        _story->SetText(Localize(player.firstName.empty() ? "top_200_desc" : "top_200_desc_1", fortune));
    }
    ScreenOpener::Of(*this).Activate(true);
}

}  // namespace Korvane::Tessivar::Game
