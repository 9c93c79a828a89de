#pragma once

#include <functional>
#include <memory>

#include "engine/ui/Button.h"
#include "possessions/islands/IslandInfo.h"
#include "shell/exhibits/ExhibitList.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// A place for a yacht: an island of the player's, or none for the public harbor.
using Harbor = std::shared_ptr<IslandInfo>;

/// Lets the player choose among all harbors, and closes with the choice.
class HarborChooser : public View, public IPreparedScreen {
public:
    void Open(Harbor current, std::function<void(const Harbor&)> onChosen);

    void Bind(Binder& find) override { find("harbors", _harbors); }
    void OpenPrepared() override;

private:
    void Redraw() override;
    void Choose(const Harbor& harbor);

    Harbor _current;
    std::function<void(const Harbor&)> _onChosen;
    ExhibitList* _harbors = nullptr;
};

/// Tells where a yacht lies; a tap opens the `HarborChooser`. Layouts: `<use template="harbor_row" id="harbor"/>`.
class HarborRow : public View {
public:
    void Show(Harbor harbor, std::function<void(const Harbor&)> onChosen);

    void Bind(Binder& find) override;

private:
    void OpenChooser();

    Harbor _harbor;
    std::function<void(const Harbor&)> _onChosen;
    Image* _picture = nullptr;
    Label* _name = nullptr;
};

}  // namespace Korvane::Tessivar::Game
