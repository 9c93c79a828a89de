#pragma once

#include <array>

#include "engine/ui/List.h"
#include "possessions/rich_list/ForbesElementView.h"
#include "possessions/rich_list/RichList.h"

namespace Korvane::Tessivar::Game {

/// The rich list as it stands when it is opened: the podium, the places after it, and the player's row pinned below
/// while he holds one of those.
class ForbesListView : public View, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

    int GetItemCount() override;
    void SetCell(SceneObject& cell, int index) override;
    int GetTemplate(int index) override;
    std::string GetPicture(int index) override;

private:
    static constexpr int PodiumSteps = 3;

    void Follow() override;
    void SetupView(bool showPopup);
    void Rebuild() { SetupView(false); }
    void Show(ForbesElementView& view, int place) const;

    RichList::Persons _persons;
    Picture _playerPhoto;
    List* _list = nullptr;
    std::array<ForbesElementView*, PodiumSteps> _podium{};
    SceneObject* _pinned = nullptr;
    ForbesElementView* _playerView = nullptr;
};

}  // namespace Korvane::Tessivar::Game
