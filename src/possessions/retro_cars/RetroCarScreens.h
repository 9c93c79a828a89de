#pragma once

#include "possessions/retro_cars/RetroCarInfo.h"
#include "possessions/screens/CatalogueView.h"
#include "possessions/screens/PossessionPanel.h"

namespace Korvane::Tessivar::Game {

/// The player's retro cars and those for sale.
class RetroCarsMarketView : public ShowcaseView {
private:
    void MarkSeen(NotifierContainer& badges) override;
    void Redraw() override;
};

/// A retro car with its story.
class RetroCarProfileView : public PossessionPanel {
public:
    void Open(std::shared_ptr<RetroCarInfo> car);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    bool IsOwned() const override;
    void ShowPossession() override;

    std::shared_ptr<RetroCarInfo> _car;
    Label* _description = nullptr;
};

}  // namespace Korvane::Tessivar::Game
