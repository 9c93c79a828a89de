/*
 * Serves as both the window and the source of its list, so the item count and the cells come from
 * the same copied history. OnCreated connects the two.
 */
#pragma once

#include "business/sport/screens/FootballScreen.h"
#include "engine/ui/List.h"

namespace Korvane::Tessivar::Game {

/// The matches that a club remembers, oldest first.
class FootballClubMatchResultsView : public FootballScreen<>, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnCreated() override { _list->SetSource(*this); }
    // Makes the next SetupView reload the list even when the history has not changed.
    void OnShown() override { _needReset = true; }

    int GetItemCount() override { return static_cast<int>(_matchResults.size()); }
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;

    List* _list = nullptr;
    SceneObject* _empty = nullptr;
    std::vector<FootballMatchResult> _matchResults;
    bool _needReset = false;
};

}  // namespace Korvane::Tessivar::Game
