#pragma once

#include "engine/ui/PageSwiper.h"
#include "possessions/islands/IslandInfo.h"
#include "possessions/screens/CatalogueView.h"
#include "possessions/screens/PossessionPanel.h"

namespace Korvane::Tessivar::Game {

/// The player's islands and those for sale.
class IslandsView : public ShowcaseView {
private:
    void MarkSeen(NotifierContainer& badges) override;
    void Redraw() override;
};

/// An island in two pictures, with the yachts that lie there.
class IslandPanel : public PossessionPanel {
public:
    void Open(std::shared_ptr<IslandInfo> island);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    bool IsOwned() const override { return _island->IsOwned; }
    void Follow() override;
    void ShowPossession() override;

    std::shared_ptr<IslandInfo> _island;
    PageSwiper* _pictures = nullptr;
    ExhibitPicture* _picture1 = nullptr;
    ExhibitPicture* _picture2 = nullptr;
    std::vector<SceneObject*> _dots;
    Label* _description = nullptr;
    SceneObject* _harbor = nullptr;
    ExhibitRow* _yachts = nullptr;
};

}  // namespace Korvane::Tessivar::Game
