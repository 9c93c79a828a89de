#pragma once

#include "engine/ui/List.h"
#include "shell/exhibits/ExhibitCell.h"

namespace Korvane::Tessivar::Game {

/// Makes its `<list>` show exhibits in cells with an `ExhibitCell`. Handing it the same ones again costs nothing, so a
/// screen does that in each `Redraw`.
class ExhibitList : public View, public ListSource {
public:
    void Show(Exhibits exhibits);
    void ScrollToTop() { Get<List>()->Reload(true); }

    int GetItemCount() override { return static_cast<int>(_exhibits.size()); }
    void SetCell(SceneObject& cell, int index) override;
    void OnCreated() override { Get<List>()->SetSource(*this); }

private:
    Exhibits _exhibits;
};

/// The same for a row, which has a copy of its `<template id="cell">` for every exhibit.
class ExhibitRow : public View {
public:
    void Show(const Exhibits& exhibits);

    void Bind(Binder& find) override { find("cell", _template); }

private:
    std::shared_ptr<const Template> _template;
    std::vector<ExhibitCell*> _cells;
};

}  // namespace Korvane::Tessivar::Game
