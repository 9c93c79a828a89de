/*
 * Measures and places the children of a box by the rules of its Arrangement. An Arranger collects
 * the children that take part, then finds widths, then the heights that follow from them, and
 * finally positions. Width and Height only measure, while Place runs the whole sequence and goes
 * down the tree. The rectangles in the items are working values until Place hands them to the
 * boxes. The last functions decide which scroll views at the bottom of a screen take over its safe
 * edge.
 */
#include "engine/ui/Arranger.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <ranges>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"

namespace Engine {
namespace {

using Align = Arrangement::Align;
using Justify = Arrangement::Justify;
using Kind = Arrangement::Kind;

/// Sums of shares differ from the whole by rounding.
constexpr float Slack = 0.01f;

}  // namespace

// For a Free box the list stays empty, and Place uses anchors instead.
Arranger::Arranger(Box& box) : _box(box), _rules(box._arrangement) {
    if (_rules.kind == Kind::Free) return;
    for (const auto& child : box._object.Children()) {
        Box* each = child->FindBox();
        if (!each || each->_ignoresLayout || !child->IsActive() || child->IsDestroyed()) continue;
        // The growth is a copy, because Share sets it to zero for items that have reached their
        // maximum.
        _items.push_back({each, {}, {}, each->_grow});
    }
}

// Gathers both the sum and the largest of the children's widths, since a row needs the one and
// stacked or columned children the other. Margins count as part of a child.
Box::Span Arranger::Width() {
    Box::Span sum;
    Box::Span largest;
    for (Item& item : _items) {
        item.width = item.box->MeasureWidth();
        const float margin = item.box->_margin.Horizontal();
        largest.tightest = std::max(largest.tightest, item.width.tightest + margin);
        largest.least = std::max(largest.least, item.width.least + margin);
        largest.preferred = std::max(largest.preferred, item.width.preferred + margin);
        sum.tightest += item.width.tightest + margin;
        sum.least += item.width.least + margin;
        sum.preferred += item.width.preferred + margin;
    }
    const float padding = _box.InnerPadding().Horizontal();
    // The count is unsigned, so it is raised to at least 1 before the subtraction; without items
    // there are no gaps.
    const float gaps = _rules.gap * static_cast<float>(std::max<std::size_t>(_items.size(), 1) - 1);
    const auto plus = [](const Box::Span& span, float more) {
        return Box::Span{span.tightest + more, span.least + more, span.preferred + more};
    };
    // It can break before each item, so its widest item sets the lower limits, yet it would like
    // to have all of them on one line.
    if (_rules.kind == Kind::Row && _rules.wraps) {
        return {largest.tightest + padding, largest.least + padding, sum.preferred + gaps + padding};
    }
    if (_rules.kind == Kind::Row) return plus(sum, gaps + padding);
    // Columns are equally wide, so the widest child sets them all. Three columns with a cellWidth
    // of 100, narrower children and a gap of 10 prefer 320 plus padding.
    if (_rules.kind == Kind::Grid && _rules.columns > 0) {
        const auto columns = static_cast<float>(_rules.columns);
        return plus({largest.tightest * columns, largest.least * columns,
                     std::max(largest.preferred, _rules.cellWidth) * columns},
                    _rules.gap * (columns - 1) + padding);
    }
    // With a free number of columns, one cell is enough at the least, and one row of all items is
    // preferred.
    if (_rules.kind == Kind::Grid) return plus({_rules.cellWidth, _rules.cellWidth, sum.preferred + gaps}, padding);
    return plus(largest, padding);
}

// Fits the sizes of the items from from up to, but not including, to into the room, along one
// axis. The caller has already taken gaps and margins off the room. Sizes shrink when there is too
// little and grow by their shares when some is left.
void Arranger::Share(std::vector<Item>& items, std::size_t from, std::size_t to, float room, bool isWidth) {
    const auto size = [&](Item& item) -> float& { return isWidth ? item.rect.width : item.rect.height; };
    float left = room;
    for (std::size_t i = from; i < to; ++i)
        left -= size(items[i]);
    // Takes from each item in proportion to what it can give. Sizes 100 and 60 with a least of 40
    // each, in a room of 120, lack 40 and can give 60 + 20; half of that is taken, which leaves 70
    // and 50.
    const auto yield = [&](auto least) {
        float yielding = 0;
        for (std::size_t i = from; i < to; ++i)
            yielding += std::max(0.0f, size(items[i]) - least(items[i]));
        if (left >= -Slack || yielding <= 0) return;
        const float part = std::min(1.0f, -left / yielding);
        for (std::size_t i = from; i < to; ++i)
            size(items[i]) -= std::max(0.0f, size(items[i]) - least(items[i])) * part;
        left += yielding * part;
    };
    if (isWidth) {
        // The second pass, down to the tightest widths, does something only if the first didn't
        // free enough.
        yield([](const Item& item) { return item.width.least; });
        yield([](const Item& item) { return item.width.tightest; });
    } else {
        // An item without a minimum gives its present height as its least, and so yields nothing.
        yield([](const Item& item) {
            return item.box->_minimum ? std::min(item.box->_minimum->height, item.rect.height) : item.rect.height;
        });
    }
    // Whoever reaches its maximum leaves the rest to the others.
    while (left > Slack) {
        float shares = 0;
        for (std::size_t i = from; i < to; ++i)
            shares += items[i].growth;
        // Nobody can grow any more; what is left goes to the justification.
        if (shares <= 0) return;
        // With 60 left, two items of size 0 and growth 1, and maxima of 20 and 100, the first
        // round gives 20 and 30. The second round gives the remaining 10 to the second item.
        const float perShare = left / shares;
        for (std::size_t i = from; i < to; ++i) {
            Item& item = items[i];
            if (item.growth <= 0) continue;
            const float most = isWidth ? item.box->_maximum.width : item.box->_maximum.height;
            // An item that is already larger than its maximum keeps its size here instead of being
            // cut down.
            const float grown = std::min(size(item) + perShare * item.growth, std::max(most, size(item)));
            left -= grown - size(item);
            // This also ends the loop: a round either uses up what is left or takes at least one
            // item out of the sharing.
            if (grown >= most) item.growth = 0;
            size(item) = grown;
        }
    }
}

// Breaks by the widths now in the rectangles, so these must be set first. A line holds the items
// from from up to, but not including, to.
std::vector<Arranger::Line> Arranger::Lines(float inner) {
    std::vector<Line> lines;
    if (!_rules.wraps) {
        lines.push_back({0, _items.size()});
        return lines;
    }
    float used = 0;
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const float width = _items[i].rect.width + _items[i].box->_margin.Horizontal();
        // An item wider than the whole line still gets one of its own. The slack keeps a line that
        // Share has filled exactly from breaking again through rounding. In 100 with a gap of 10,
        // widths 40 and 50 fit together and a following 30 begins a new line.
        if (lines.empty() || used + _rules.gap + width > inner + Slack) {
            lines.push_back({i, i});
            used = width;
        } else {
            used += _rules.gap + width;
        }
        lines.back().to = i + 1;
    }
    return lines;
}

int Arranger::Columns(float inner) const {
    if (_rules.columns > 0) return _rules.columns;
    if (_rules.cellWidth <= 0) return 1;
    // One gap is added because n cells have only n - 1 of them: 320 with cells of 100 and gaps of
    // 10 gives 330 / 110 = 3.
    return std::max(1, static_cast<int>((inner + _rules.gap + Slack) / (_rules.cellWidth + _rules.gap)));
}

float Arranger::CellWidth(float inner) const {
    const auto columns = static_cast<float>(Columns(inner));
    // The cells share the full width, so they may become wider than cellWidth: in 350, three
    // columns with gaps of 10 are 110 each.
    return std::max(0.0f, (inner - _rules.gap * (columns - 1)) / columns);
}

float Arranger::SpanWidth(const Item& item, float cell) const {
    // An item over several columns also covers the gaps between them: two cells of 100 with a gap
    // of 10 make 210.
    return cell + (cell + _rules.gap) * static_cast<float>(item.box->_span - 1);
}

std::vector<Arranger::Line> Arranger::GridRows(int columns) const {
    std::vector<Line> rows;
    // Starts as if a row were full, so the first item opens one.
    int used = columns;
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const int span = _items[i].box->_span;
        // Items keep their order, and cells may stay empty: in three columns, spans of 2, 2 and 1
        // make a row with the first and a row with the other two. A span beyond the number of
        // columns gets a row to itself.
        if (used + span > columns) {
            rows.push_back({i, i});
            used = 0;
        }
        used += span;
        rows.back().to = i + 1;
    }
    return rows;
}

void Arranger::FindWidths(float inner) {
    for (Item& item : _items) {
        item.width = item.box->MeasureWidth();
        const float margin = item.box->_margin.Horizontal();
        const Align align = item.box->_align.value_or(_rules.align);
        if (_rules.kind == Kind::Row) {
            // In a row the widths depend on each other, so they start as preferred and are shared
            // out below, line by line.
            item.rect.width = item.width.preferred;
            continue;
        }
        const float room = (_rules.kind == Kind::Grid ? SpanWidth(item, CellWidth(inner)) : inner) - margin;
        const bool stretches = align == Align::Stretch && !item.box->HasFixedWidth();
        // A stretched item fills its room up to its maximum, though a larger preferred width
        // overrides that maximum. Others keep their preferred width and give way to the room only
        // down to their tightest.
        item.rect.width = stretches ? std::min(room, std::max(item.box->_maximum.width, item.width.preferred))
                                    : std::min(item.width.preferred, std::max(room, item.width.tightest));
    }
    if (_rules.kind != Kind::Row) return;
    // The lines are settled by the preferred widths before any of them is shared out.
    for (const Line& line : Lines(inner)) {
        float room = inner - _rules.gap * static_cast<float>(std::max<std::size_t>(line.to - line.from, 1) - 1);
        for (std::size_t i = line.from; i < line.to; ++i)
            room -= _items[i].box->_margin.Horizontal();
        Share(_items, line.from, line.to, room, true);
    }
}

// Needs the final widths, because a box's height is measured for a given width.
void Arranger::FindHeights() {
    for (Item& item : _items)
        item.rect.height = item.box->MeasureHeight(item.rect.width);
}

// Goes through the same widths, lines and rows as Arrange, so that the measured height suits the
// later placing.
float Arranger::Height(float width) {
    const Insets padding = _box.InnerPadding();
    // Returning here also keeps the unsigned size() - 1 below from wrapping round.
    if (_items.empty()) return padding.Vertical();
    const float inner = std::max(0.0f, width - padding.Horizontal());
    FindWidths(inner);
    FindHeights();

    float height = 0;
    if (_rules.kind == Kind::Column) {
        for (const Item& item : _items)
            height += item.rect.height + item.box->_margin.Vertical();
        height += _rules.gap * static_cast<float>(_items.size() - 1);
    } else if (_rules.kind == Kind::Row) {
        const std::vector<Line> lines = Lines(inner);
        for (const Line& line : lines)
            height += Tallest({line.from, line.to}).height;
        height += _rules.rowGap * static_cast<float>(lines.size() - 1);
    } else if (_rules.kind == Kind::Grid) {
        const std::vector<Line> rows = GridRows(Columns(inner));
        for (const Line& row : rows)
            height += Tallest(row).height;
        height += _rules.rowGap * static_cast<float>(rows.size() - 1);
    } else {
        height = Tallest({0, _items.size()}).height;
    }
    return height + padding.Vertical();
}

// Returns the line with its height and the level of its common baseline, foot, measured from the
// line's top. The items' heights must be known.
Arranger::Line Arranger::Tallest(Line line) const {
    float above = 0;
    float below = 0;
    line.height = 0;
    for (std::size_t i = line.from; i < line.to; ++i) {
        const Item& item = _items[i];
        const float height = item.rect.height + item.box->_margin.Vertical();
        line.height = std::max(line.height, height);
        if (item.box->_align.value_or(_rules.align) != Align::Baseline) continue;
        const float foot = item.box->_margin.top + item.box->Baseline(item.rect);
        above = std::max(above, foot);
        below = std::max(below, height - foot);
    }
    // Aligned baselines can need more than the highest item. Heights of 30 and 40 with baselines
    // at 25 and 10 need 25 above and 30 below, so 55.
    line.height = std::max(line.height, above + below);
    // The aligned items are centred as a group if something else makes the line higher: in a line
    // of 75, the 55 from above have their baseline at 10 + 25 = 35.
    line.foot = (line.height - above - below) / 2 + above;
    return line;
}

// Sets position and, for heights, stretching along one axis within the room that begins at from.
void Arranger::PlaceAcross(Item& item, float from, float room, bool isHeight) const {
    const Insets& margin = item.box->_margin;
    const Align align = item.box->_align.value_or(_rules.align);
    float& size = isHeight ? item.rect.height : item.rect.width;
    float& at = isHeight ? item.rect.y : item.rect.x;
    const float before = isHeight ? margin.top : margin.left;
    const float free = room - before - (isHeight ? margin.bottom : margin.right);
    // Only heights stretch here, as FindWidths has done so for widths. A wanted height or an
    // aspect ratio takes precedence.
    if (isHeight && align == Align::Stretch && item.box->_wanted.height == Box::Auto && item.box->_aspect <= 0) {
        size = std::min(free, std::max(item.box->_maximum.height, size));
    }
    at = from + before;
    // Start, Stretch and Baseline stay at the beginning. An item that is too large gets a negative
    // shift and sticks out evenly on both sides.
    if (align == Align::Centre) at += (free - size) / 2;
    if (align == Align::End) at += free - size;
}

// Moves start for Centre and End, and returns what Between adds to each gap: 60 left among three
// items gives 30. When nothing is left, the items begin at the start whatever the justification.
float Arranger::Spread(float left, std::size_t count, float& start) const {
    if (left <= 0) return 0;
    if (_rules.justify == Justify::Centre) start += left / 2;
    if (_rules.justify == Justify::End) start += left;
    return _rules.justify == Justify::Between && count > 1 ? left / static_cast<float>(count - 1) : 0;
}

void Arranger::PlaceLine(const Line& line, const Rect& area) {
    float left = area.width - _rules.gap * static_cast<float>(std::max<std::size_t>(line.to - line.from, 1) - 1);
    for (std::size_t i = line.from; i < line.to; ++i)
        left -= _items[i].rect.width + _items[i].box->_margin.Horizontal();
    float x = area.x;
    // Spread may move x, so it has to run before the first item is placed.
    const float between = _rules.gap + Spread(left, line.to - line.from, x);
    for (std::size_t i = line.from; i < line.to; ++i) {
        Item& item = _items[i];
        item.rect.x = x + item.box->_margin.left;
        PlaceAcross(item, area.y, area.height, true);
        if (item.box->_align.value_or(_rules.align) == Align::Baseline) {
            // Replaces the position from PlaceAcross. The line is centred in the area, and the
            // item is put where its own baseline meets foot: a height of 60, a line of 50, a foot
            // of 20 and a baseline of 15 give 5 + 20 - 15 = 10.
            item.rect.y = area.y + (area.height - line.height) / 2 + line.foot - item.box->Baseline(item.rect);
        }
        x = item.rect.Right() + item.box->_margin.right + between;
    }
}

void Arranger::PlaceColumn(const Rect& area) {
    float room = area.height - _rules.gap * static_cast<float>(std::max<std::size_t>(_items.size(), 1) - 1);
    for (const Item& item : _items)
        room -= item.box->_margin.Vertical();
    // Heights have been measured without regard to the area; here they are made to fit it. What
    // remains afterwards is counted anew for Spread.
    Share(_items, 0, _items.size(), room, false);
    for (const Item& item : _items)
        room -= item.rect.height;
    float y = area.y;
    const float between = _rules.gap + Spread(room, _items.size(), y);
    for (Item& item : _items) {
        PlaceAcross(item, area.x, area.width, false);
        item.rect.y = y + item.box->_margin.top;
        y = item.rect.Bottom() + item.box->_margin.bottom + between;
    }
}

// Expects the area without padding and at least one item.
void Arranger::Arrange(const Rect& area) {
    FindWidths(area.width);
    FindHeights();
    if (_rules.kind == Kind::Column) {
        PlaceColumn(area);
    } else if (_rules.kind == Kind::Stack) {
        for (Item& item : _items) {
            PlaceAcross(item, area.x, area.width, false);
            PlaceAcross(item, area.y, area.height, true);
        }
    } else if (_rules.kind == Kind::Row) {
        const std::vector<Line> lines = Lines(area.width);
        float y = area.y;
        for (const Line& each : lines) {
            const Line line = Tallest(each);
            // A single line gets the full height, so its items can stretch or be centred in it;
            // several lines keep their own heights.
            const float height = lines.size() == 1 ? area.height : line.height;
            PlaceLine(line, {area.x, y, area.width, height});
            y += height + _rules.rowGap;
        }
    } else {
        const float cell = CellWidth(area.width);
        std::vector<Line> rows = GridRows(Columns(area.width));
        float left = area.height - _rules.rowGap * static_cast<float>(std::max<std::size_t>(rows.size(), 1) - 1);
        for (Line& row : rows) {
            row = Tallest(row);
            left -= row.height;
        }
        // Rows that share what is left become as high as each other where they can: the lowest grow first.
        float even = 0;
        if (_rules.growsRows && left > 0) {
            // A sorted copy, because the rows themselves must stay in order for placing.
            std::vector<Line> rising = rows;
            std::ranges::sort(rising, {}, &Line::height);
            // Adds rows, lowest first, as long as the next one is below the common height. With
            // rows of 20, 50 and 100 and 40 left, the height is 60 after the first and (60 + 50) /
            // 2 = 55 after the second; the third stays at 100.
            for (std::size_t i = 0; i < rising.size() && (i == 0 || rising[i].height < even); ++i) {
                left += rising[i].height;
                even = left / static_cast<float>(i + 1);
            }
        }
        float y = area.y;
        for (const Line& row : rows) {
            const float height = std::max(row.height, even);
            float x = area.x;
            for (std::size_t i = row.from; i < row.to; ++i) {
                const float width = SpanWidth(_items[i], cell);
                // The items already have widths, so this only aligns them within the columns they
                // cover.
                PlaceAcross(_items[i], x, width, false);
                PlaceAcross(_items[i], y, height, true);
                x += width + _rules.gap;
            }
            y += height + _rules.rowGap;
        }
    }
}

void Arranger::Place(Box& box) {
    // The descent ends at a box that is up to date, so a stale box further down is reached from
    // above only if those over it are stale too.
    if (!box._layoutStale) return;
    box._layoutStale = false;
    const Rect inner = box.Area().Inset(box.InnerPadding());

    Arranger arranger(box);
    if (!arranger._items.empty()) arranger.Arrange(inner);
    // The offset is added after arranging, so it shifts an item without moving its neighbours.
    for (const Item& item : arranger._items)
        item.box->SetRect(item.rect.Moved(item.box->_offset));

    const bool isFree = box._arrangement.kind == Kind::Free;
    for (const auto& child : box._object.Children()) {
        Box* each = child->FindBox();
        if (!each || !child->IsActive() || child->IsDestroyed()) continue;
        if (each->_ignoresLayout) {
            // Anchors refer to the whole area here, padding included, but to the area inside the
            // padding for children of a Free box.
            each->SetRect(each->PlaceByAnchors(box.Area()));
        } else if (isFree) {
            each->SetRect(each->PlaceByAnchors(inner));
        }
        // Comes after the child has its rectangle, from which its own layout starts.
        Place(*each);
    }
}

// The height of the bottom safe area if the view's content is to keep clear of it, otherwise 0.
float Arranger::CoveredEnd(const ScrollView& view) {
    if (!view.Content().GetBox()._safeBottom) return 0;
    const Box* parent = view.GetBox().Parent();
    if (parent && parent->GetArrangement().kind == Kind::Column) {
        // From the last child back to the view: an active one that takes part in the layout stands
        // below the view, which then doesn't reach the end.
        for (const auto& child : parent->Object().Children() | std::views::reverse) {
            if (child.get() == &view.Object()) break;
            const Box* box = child->FindBox();
            if (box && !box->_ignoresLayout && child->IsActive()) return 0;
        }
    }
    return Screen::SafeArea().bottom;
}

// Looks from the bottom up for the scroll views that end where the column ends, also within nested
// columns. The object must have a box.
std::vector<ScrollView*> Arranger::FindEnds(const SceneObject& column) {
    std::vector<ScrollView*> ends;
    const Arrangement& rules = column.FindBox()->GetArrangement();
    // Padding at the bottom would keep the children away from the end.
    if (rules.kind != Kind::Column || rules.padding.bottom > 0) return {};
    for (const auto& child : column.Children() | std::views::reverse) {
        const Box* box = child->FindBox();
        if (!box || box->_ignoresLayout) continue;
        // Such a child doesn't reach the end. Scroll views found in hidden children after it still
        // count, unlike with the empty results below.
        if (box->_grow <= 0 || box->_margin.bottom > 0) break;
        ScrollView* scroll = child->Get<ScrollView>();
        if (scroll && !scroll->ScrollsVertically()) return {};
        const std::vector<ScrollView*> found = scroll ? std::vector{scroll} : FindEnds(*child);
        // One child at the end without a suitable scroll view rules out the whole column, as it
        // would lose its safe edge without a replacement.
        if (found.empty()) return {};
        std::ranges::copy(found, std::back_inserter(ends));
        // A hidden one takes turns with what stands before it.
        if (child->IsActive()) break;
    }
    return ends;
}

void Arranger::LetContentReachEnd(SceneObject& screen) {
    Box& box = screen.GetBox();
    if (!box._safeBottom) return;
    for (const ScrollView* end : FindEnds(screen)) {
        // Done only when there is a scroll view to take over; otherwise the screen keeps its own
        // bottom edge. The top setting is passed on unchanged.
        box.SetSafeEdges(box._safeTop, false);
        end->Content().GetBox().SetSafeEdges(false, true);
    }
}

}  // namespace Engine
