#pragma once

#include "engine/ui/Toggle.h"
#include "possessions/insignias/InsigniaInfo.h"
#include "possessions/screens/CatalogueView.h"
#include "possessions/screens/PossessionPanel.h"

namespace Korvane::Tessivar::Game {

/// All insignias, the earned ones with a mark.
class InsigniasView : public CatalogueView {
public:
    void Bind(Binder& find) override { find("insignias", _insignias); }

private:
    void Redraw() override;

    ExhibitList* _insignias = nullptr;
};

/// An insignia with its condition. It is received here, and then given its place on the profile.
class InsigniaPanel : public PossessionPanel {
public:
    void Open(std::shared_ptr<InsigniaInfo> insignia);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    bool IsOwned() const override { return _insignia->IsOwned; }
    void Follow() override;
    void ShowPossession() override;
    void GetInsignia();
    void SetInsigniaSlot(int slot);

    std::shared_ptr<InsigniaInfo> _insignia;
    Label* _conditions = nullptr;
    Button* _getButton = nullptr;
    ToggleGroup* _slots = nullptr;
};

}  // namespace Korvane::Tessivar::Game
