#pragma once

#include <cstdint>

#include "engine/drawing/Geometry.h"

namespace Engine {

/// How a box lays out its children. `Free` places each by its own anchors; the others take the active children that do
/// not ignore the layout, in their order.
struct Arrangement {
    enum class Kind : std::uint8_t {
        Free,
        Stack,   ///< all over each other in the whole area
        Row,     ///< from left to right
        Column,  ///< from top to bottom
        Grid     ///< equal columns, row by row
    };
    /// Across the direction of a row or column. `Baseline` is for rows: the first lines of labels stand on one level.
    enum class Align : std::uint8_t { Start, Centre, End, Stretch, Baseline };
    /// Along it, when nobody takes the room that is left.
    enum class Justify : std::uint8_t { Start, Centre, End, Between };

    Kind kind = Kind::Free;
    Align align = Align::Stretch;
    Justify justify = Justify::Start;
    Insets padding;
    float gap = 0;
    /// Between the rows of a grid or of a row that wraps.
    float rowGap = 0;
    /// Of a grid. 0: as many as fit at `cellWidth`.
    int columns = 0;
    float cellWidth = 0;
    /// The rows of a grid share the height that is left.
    bool growsRows = false;
    /// What does not fit into a row goes on below it.
    bool wraps = false;

    bool operator==(const Arrangement&) const = default;
};

}  // namespace Engine
