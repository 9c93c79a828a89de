#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Options of a vehicle of which one is chosen. Layouts: `<toggles component="OptionGroup">` around `vehicle_option`s.
class OptionGroup : public View {
public:
    /// What each option adds, in percent. The first becomes the chosen one.
    void Reset(const std::vector<int>& surcharges);
    std::size_t Chosen() const { return static_cast<std::size_t>(Get<ToggleGroup>()->Selected()); }
    Event<int>& OnChosen() const { return Get<ToggleGroup>()->Changed(); }

    /// "+ 15%", or that it costs nothing.
    static std::string SurchargeText(int surcharge);

    void Bind(Binder& find) override;

private:
    void Follow() override { RedrawOn(OnChosen()); }
    void Redraw() override;

    std::vector<Label*> _surcharges;
    std::vector<SceneObject*> _rings;
};

}  // namespace Korvane::Tessivar::Game
