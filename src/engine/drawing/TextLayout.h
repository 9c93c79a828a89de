#pragma once

#include <cstddef>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Geometry.h"

namespace Engine {

/// One entry of theme.json's "text".
struct TextStyle {
    float size = 42;
    int weight = 400;
    /// Height of a line; 0 takes the font's own.
    float line = 57;

    bool operator==(const TextStyle&) const = default;
};

enum class TextAlign { Left, Centre, Right };

struct TextOptions {
    /// The room to fill. Without an end there is nothing to wrap, cut or align to.
    float width = std::numeric_limits<float>::infinity();
    /// The last line that fits ends in "…" when text is left; 0 means no limit.
    int maxLines = 0;
    /// Off: lines end only at "\n".
    bool wraps = true;
    TextAlign align = TextAlign::Left;
    /// Text that needs more lines than `maxLines` (or more width, when it does not wrap) is first made smaller in
    /// steps of 3 down to this share of its size. 1 means never.
    float shrinkTo = 1;
    /// Off for names that players type: tags then show as they stand.
    bool markup = true;
    /// A line through the text (the old price beside a new one).
    bool isStruck = false;

    bool operator==(const TextOptions&) const = default;
};

/// A text set in lines, ready to be measured and drawn. All lengths are in theme units and hold at every scale.
///
/// Markup: `<color=#RRGGBB>`, `<alpha=#AA>`, `<b>`, `<s>`, `<font="Inter-Bold SDF">` (only the weight counts),
/// `<size=80%>` or `<size=36>`, and their closing tags. Tags nest, an unclosed one holds to the end, and what is no
/// known tag shows as it stands.
class TextLayout {
public:
    TextLayout();
    TextLayout(std::string_view text, const TextStyle& style, const TextOptions& options = {});
    ~TextLayout();
    TextLayout(TextLayout&&) noexcept;
    TextLayout& operator=(TextLayout&&) noexcept;

    /// The widest line and all line heights.
    Size GetSize() const;
    int LineCount() const;
    /// From the upper edge to the foot of the letters of the first line.
    float Baseline() const;
    /// Whether something was left out ("…") or sticks out of the width.
    bool IsCut() const;
    /// 1 unless the text was shrunk to fit.
    float Shrunk() const;
    /// The text without its tags.
    const std::string& PlainText() const;

    /// The caret before the byte at `index` of the plain text: no width, the line's height.
    Rect CaretAt(std::size_t index) const;
    /// The index whose caret is nearest to a point.
    std::size_t IndexAt(Point point) const;
    /// One rectangle for each line that the range touches.
    std::vector<Rect> RangeRects(std::size_t from, std::size_t to) const;

    struct Data;
    const Data& GetData() const { return *_data; }

private:
    std::unique_ptr<Data> _data;
};

/// Width of a single line without markup, for columns that reserve room for their largest value.
float MeasureText(std::string_view text, const TextStyle& style);

}  // namespace Engine
