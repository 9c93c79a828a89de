#include "shell/widgets/Room.h"

#include <algorithm>

#include "engine/ui/Widget.h"

namespace Korvane::Tessivar::Game::Room {
namespace {

class ResizeWatch : public Widget {
public:
    explicit ResizeWatch(std::function<void()> refit) : _refit(std::move(refit)) {}
    void OnResized() override { _refit(); }

private:
    std::function<void()> _refit;
};

}  // namespace

void WhenResized(SceneObject& object, std::function<void()> refit) {
    object.Add<ResizeWatch>(std::move(refit));
}

Tiling Tile(int count, Size room, float gap, int fewestColumns, int mostColumns) {
    const auto part = [gap](float length, int parts) { return (length + gap) / static_cast<float>(parts) - gap; };
    const auto with = [&](int columns) {
        const int rows = std::max(1, (count + columns - 1) / columns);
        return Tiling{columns, rows, {part(room.width, columns), part(room.height, rows)}};
    };
    const auto side = [](const Tiling& tiling) { return std::min(tiling.tile.width, tiling.tile.height); };
    Tiling best = with(fewestColumns);
    for (int columns = fewestColumns + 1; columns <= mostColumns; ++columns) {
        if (side(with(columns)) > side(best)) best = with(columns);
    }
    return best;
}

}  // namespace Korvane::Tessivar::Game::Room
