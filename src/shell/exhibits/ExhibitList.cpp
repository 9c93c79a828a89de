/*
 * Shows many exhibits in cells. The list keeps them and hands them out by index when its `List`
 * asks for a cell; the row keeps only its cells and fills them at once.
 */
#include "shell/exhibits/ExhibitList.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ExhibitList);
REGISTER_COMPONENT(ExhibitRow);

void ExhibitList::Show(Exhibits exhibits) {
    if (exhibits == _exhibits) return;
    _exhibits = std::move(exhibits);
    Get<List>()->Reload();
}

void ExhibitList::SetCell(SceneObject& cell, int index) {
    cell.Get<ExhibitCell>()->Show(_exhibits[static_cast<std::size_t>(index)]);
}

void ExhibitRow::Show(const Exhibits& exhibits) {
    // Cells are never removed: after five exhibits a row of two hides three cells, which the next
    // longer row uses again.
    while (_cells.size() < exhibits.size())
        _cells.push_back(_template->Copy(Object()).Get<ExhibitCell>());
    for (std::size_t place = 0; place < _cells.size(); ++place) {
        if (place < exhibits.size()) _cells[place]->Show(exhibits[place]);
        _cells[place]->Object().SetActive(place < exhibits.size());
    }
}

}  // namespace Korvane::Tessivar::Game
