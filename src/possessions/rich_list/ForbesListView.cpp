/*
 * Shows the ranking in three podium views, a scrolling list and a pinned row for the player.
 * SetupView takes a snapshot into _persons and _playerPhoto, and the list's callbacks read from
 * it, so it has to be filled before the list reloads. Saving in the edit screen takes a new
 * snapshot without the popup.
 */
#include "possessions/rich_list/ForbesListView.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/rich_list/EditPlayerScreen.h"
#include "possessions/rich_list/ForbesPopupView.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ForbesListView);

void ForbesListView::Bind(Binder& find) {
    find("persons", _list);
    find("first", _podium[0]);
    find("second", _podium[1]);
    find("third", _podium[2]);
    find("pinned", _pinned);
    find("player", _playerView);
    find.OnClick("edit", [] { ScreenManager::Instance->Show<EditPlayerScreen>(); });
}

void ForbesListView::OnCreated() {
    _list->SetSource(*this);
}

void ForbesListView::Follow() {
    WhileShown(EditPlayerScreen::OnInfoChanged, &ForbesListView::Rebuild);
}

void ForbesListView::OnShown() {
    SetupView(true);
    BalanceCounter& economy = *BalanceCounter::Instance;
    if (!economy.NotifyContainer->GetForbesNotifyInfo().ShouldNotify) return;
    economy.NotifyContainer->SetSeenForbesStatus(true);
    economy.OnProfileUpdated.Raise();
}

void ForbesListView::SetupView(bool showPopup) {
    const double fortune = BalanceCounter::Instance->GetFortune();
    // Taken apart from the ranking, which is cut at the last place: the player may stand beyond
    // it.
    const int place = RichList::PlaceOf(fortune);
    _persons = RichList::Rank(fortune);
    _playerPhoto = PlayerEntry::LoadPhoto();
    for (int step = 0; step < std::min<int>(PodiumSteps, static_cast<int>(_persons.size())); ++step)
        Show(*_podium[static_cast<std::size_t>(step)], step + 1);
    // From 4 to 200 he is pinned. At 2 he is on the podium already, and at 201 _persons has no row
    // for him that Show could read.
    const bool isPinned = place > PodiumSteps && place <= RichList::LastPlace;
    _pinned->SetActive(isPinned);
    if (isPinned) Show(*_playerView, place);
    _list->Reload(true);

    // The visit is noted on a rebuild too; showPopup holds back the popup alone.
    const std::optional<int> previous = RichList::NoteVisit(place);
    if (!previous || !showPopup) return;
    // Not before this window has taken its place among the open ones, or the popup would lie below it.
    Invoke("Congratulate", 0, [this, place, previous] {
        if (ScreenOpener::Of(*this).IsOpen()) ScreenOf<ForbesPopupView>().Open(place, *previous);
    });
}

void ForbesListView::Show(ForbesElementView& view, int place) const {
    const ForbesPerson& person = *_persons[static_cast<std::size_t>(place - 1)];
    view.ConfigureCell(person, place, person.id == RichList::PlayerId ? _playerPhoto : Pictures::Get(person.photo));
}

int ForbesListView::GetItemCount() {
    return std::max(static_cast<int>(_persons.size()) - PodiumSteps, 0);
}

void ForbesListView::SetCell(SceneObject& cell, int index) {
    // Cell 0 is place 4, as the podium has taken the first three.
    Show(*cell.GetInChildren<ForbesElementView>(), PodiumSteps + index + 1);
}

int ForbesListView::GetTemplate(int index) {
    // The last cell has a template of its own: of 197 cells, that is index 196.
    return index + 1 == GetItemCount() ? 1 : 0;
}

std::string ForbesListView::GetPicture(int index) {
    return _persons[static_cast<std::size_t>(PodiumSteps + index)]->photo;
}

}  // namespace Korvane::Tessivar::Game
