#include "engine/ui/List.h"

#include <algorithm>
#include <utility>

#include "engine/ui/Screen.h"

namespace Engine {
namespace {

constexpr float Unknown = -1;
/// A row that only touches the lower edge is out of sight.
constexpr float Hair = 0.01f;

}  // namespace

/// Tells the list what its cell came to.
class List::CellSize : public Widget {
public:
    explicit CellSize(List& list) : _list(list) {}
    void OnResized() override { _list.CellResized(Object()); }

private:
    List& _list;
};

void List::OnAttached() {
    ScrollView::OnAttached();
    Arrangement free = Content().GetBox().GetArrangement();
    free.kind = Arrangement::Kind::Free;
    Content().GetBox().SetArrangement(free);
}

int List::Columns() const {
    return std::max(1, Content().GetBox().GetArrangement().columns);
}

float List::CellWidth() const {
    const Arrangement& rules = Content().GetBox().GetArrangement();
    const auto columns = static_cast<float>(Columns());
    return (_width - rules.padding.Horizontal() - rules.gap * (columns - 1)) / columns;
}

float List::GuessHeight(int row) const {
    float height = 0;
    const int end = std::min(_count, (row + 1) * Columns());
    for (int item = row * Columns(); item < end; ++item)
        height = std::max(height, _typical[static_cast<std::size_t>(Source()->GetTemplate(item))]);
    return height;
}

void List::FindTops(std::size_t row) {
    const Arrangement& rules = Content().GetBox().GetArrangement();
    const float gap = std::max(rules.gap, rules.rowGap);
    _tops.resize(_heights.size() + 1);
    if (row == 0) _tops[0] = rules.padding.top;
    // With one template all rows that were never in sight are taken to be alike.
    const bool isAlike = _typical.size() == 1;
    for (std::size_t i = row; i < _heights.size(); ++i) {
        float height = _heights[i];
        if (height < 0) height = isAlike ? _typical[0] : GuessHeight(static_cast<int>(i));
        _tops[i + 1] = _tops[i] + std::max(1.0f, height) + gap;
    }
    const float end = _heights.empty() ? _tops[0] : _tops.back() - gap;
    Content().GetBox().SetHeight(end + rules.padding.bottom);
}

int List::RowAt(float place) const {
    const auto after = std::upper_bound(_tops.begin(), _tops.end() - 1, place);
    return std::max(0, static_cast<int>(after - _tops.begin()) - 1);
}

void List::Reload(bool resetsPosition) {
    _isReloadDue = true;
    _isResetDue = _isResetDue || resetsPosition;
    if (!IsShown() || _templates.empty()) return;
    _isReloadDue = false;
    _count = Source() ? std::max(0, Source()->GetItemCount()) : 0;
    _typical.resize(_templates.size(), Unknown);
    _heights.assign(static_cast<std::size_t>((_count + Columns() - 1) / Columns()), Unknown);
    for (Cell& cell : _cells) {
        const bool isLeft =
            cell.item >= _count || (cell.item != Spare && Source()->GetTemplate(cell.item) != cell.kind);
        if (isLeft) cell.item = Spare;
    }
    FindTops(0);
    // What stays in sight keeps its cell, and so what the player is doing there.
    const std::vector<Cell> shown = _cells;
    for (const Cell& cell : shown) {
        if (cell.item == Spare) continue;
        Source()->SetCell(*cell.object, cell.item);
        _heights[static_cast<std::size_t>(RowOf(cell.item))] = MeasuredHeight(RowOf(cell.item));
    }
    FindTops(0);
    if (std::exchange(_isResetDue, false)) SetPosition({0, 0});
    Fill();
    HideSpare();
}

void List::ReloadItem(int index) {
    SceneObject* cell = FindCell(index);
    if (cell && Source() && !_isReloadDue) Source()->SetCell(*cell, index);
}

void List::ScrollTo(int index) {
    if (_count == 0) return;
    const auto row = static_cast<std::size_t>(RowOf(std::clamp(index, 0, _count - 1)));
    // The rows around the place may turn out higher or lower than thought.
    for (int i = 0; i < 3; ++i) {
        Screen::RebuildNow();
        SetPosition({0, row == 0 ? 0 : _tops[row]});
    }
}

SceneObject* List::FindCell(int index) const {
    const auto found =
        std::find_if(_cells.begin(), _cells.end(), [index](const Cell& cell) { return cell.item == index; });
    return found == _cells.end() || index < 0 ? nullptr : found->object;
}

void List::OnShown() {
    if (_isReloadDue) Reload();
}
void List::OnScrolled() {
    Fill();
}
void List::OnResized() {
    const float width = GetBox().Width();
    if (_width != width) {
        _width = width;
        std::fill(_heights.begin(), _heights.end(), Unknown);
        std::fill(_typical.begin(), _typical.end(), Unknown);
        if (!_tops.empty()) FindTops(0);
        for (const Cell& cell : _cells)
            Place(cell);
    }
    ScrollView::OnResized();
    Fill();
}

// ---- Cells

void List::Place(const Cell& cell) {
    if (cell.item == Spare) return;
    const Arrangement& rules = Content().GetBox().GetArrangement();
    Box& box = cell.object->GetBox();
    const float width = CellWidth();
    const auto column = static_cast<float>(cell.item % Columns());
    box.SetWidth(width);
    // Counted from inside the padding.
    const float top = _tops[static_cast<std::size_t>(RowOf(cell.item))] - rules.padding.top;
    box.SetOffset({column * (width + rules.gap), top});
}

void List::Show(int item) {
    const int kind = std::clamp(Source()->GetTemplate(item), 0, static_cast<int>(_templates.size()) - 1);
    auto spare = std::find_if(_cells.begin(), _cells.end(),
                              [kind](const Cell& cell) { return cell.item == Spare && cell.kind == kind; });
    if (spare == _cells.end()) {
        SceneObject& object = _templates[static_cast<std::size_t>(kind)]->Copy(Content());
        object.Add<CellSize>(*this);
        object.GetBox().SetAnchor({0, 0});
        object.GetBox().SetPivot({0, 0});
        _cells.push_back({&object, Spare, kind});
        spare = _cells.end() - 1;
    }
    spare->item = item;
    const Cell cell = *spare;
    Source()->SetCell(*cell.object, item);
    Place(cell);
    cell.object->SetActive(true);
}

float List::MeasuredHeight(int row) const {
    float height = 0;
    for (const Cell& cell : _cells) {
        if (cell.item != Spare && RowOf(cell.item) == row) height = std::max(height, cell.object->GetBox().Height());
    }
    return height > 0 ? height : Unknown;
}

void List::ShowRow(int row) {
    const int end = std::min(_count, (row + 1) * Columns());
    bool isNew = false;
    for (int item = row * Columns(); item < end; ++item) {
        if (FindCell(item)) continue;
        Show(item);
        isNew = true;
    }
    // A cell that was used before keeps its height, unless the layout finds another one for the new item.
    if (isNew) _heights[static_cast<std::size_t>(row)] = MeasuredHeight(row);
}

/// Puts everything in its place after rows from `keptRow` on or before it have changed; that one stays where it is.
void List::Settle(int keptRow, float keptTop) {
    FindTops(0);
    const float moved = _tops[static_cast<std::size_t>(keptRow)] - keptTop;
    if (moved != 0) Shift(moved);
    for (const Cell& cell : _cells)
        Place(cell);
}

void List::Fill() {
    const float room = GetBox().Height();
    if (_isFilling || _isReloadDue || !IsShown() || !Source() || _width <= 0 || room <= 0 || _tops.empty()) return;
    _isFilling = true;
    const float from = Position().y;
    const int first = RowAt(from);
    const int rows = static_cast<int>(_heights.size());
    int last = std::min(rows - 1, std::max(first, RowAt(from + room - Hair)));
    // Nobody knows yet how high a row is: the layout tells after the first one.
    if (rows > 0 && GuessHeight(first) <= 0) last = first;
    for (Cell& cell : _cells) {
        if (cell.item != Spare && (RowOf(cell.item) < first || RowOf(cell.item) > last)) cell.item = Spare;
    }
    const int kept = std::min(rows - 1, _tops[static_cast<std::size_t>(first)] < from ? first + 1 : first);
    const float keptTop = kept < 0 ? 0 : _tops[static_cast<std::size_t>(kept)];
    bool isChanged = false;
    for (int row = first; row <= last; ++row) {
        const float before = _heights[static_cast<std::size_t>(row)];
        ShowRow(row);
        isChanged = isChanged || _heights[static_cast<std::size_t>(row)] != before;
    }
    if (isChanged) Settle(kept, keptTop);
    HideSpare();
    _isFilling = false;
}

void List::HideSpare() {
    for (const Cell& cell : _cells) {
        if (cell.item == Spare) cell.object->SetActive(false);
    }
}

void List::CellResized(const SceneObject& object) {
    const auto found =
        std::find_if(_cells.begin(), _cells.end(), [&](const Cell& cell) { return cell.object == &object; });
    if (found == _cells.end() || found->item == Spare || _isReloadDue) return;
    const int row = RowOf(found->item);
    const float height = MeasuredHeight(row);
    float& typical = _typical[static_cast<std::size_t>(found->kind)];
    const bool isFirst = typical < 0;
    if (isFirst) typical = std::max(1.0f, object.FindBox()->Height());
    float& known = _heights[static_cast<std::size_t>(row)];
    if (known == height && !isFirst) return;
    known = height;
    const float from = Position().y;
    const int first = RowAt(from);
    const int kept = std::min(static_cast<int>(_heights.size()) - 1,
                              _tops[static_cast<std::size_t>(first)] < from ? first + 1 : first);
    Settle(kept, _tops[static_cast<std::size_t>(kept)]);
    Fill();
}

}  // namespace Engine
