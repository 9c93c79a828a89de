#include "engine/ui/List.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Label.h"
#include "engine/ui/PictureHolder.h"
#include "engine/ui/Screen.h"

namespace Engine {
namespace {

/// A row that only touches the lower edge is out of sight.
constexpr float Hair = 0.01f;

/// Pictures are drawn ahead for the rows within this share of the list's height above and below it.
constexpr float AheadShare = 0.5f;

const PictureHolder* FindHolder(const SceneObject& object, const Picture& picture) {
    const PictureHolder* holder = object.Get<PictureHolder>();
    if (holder && holder->GetPicture() == picture) return holder;
    for (const auto& child : object.Children()) {
        if (const PictureHolder* found = FindHolder(*child, picture)) return found;
    }
    return nullptr;
}

void Report(const List& list, const std::string& fault) {
    Log::Error("The list \"" + list.Object().Name() + "\" " + fault);
}

}  // namespace

void ListHead::Read(Attributes& from) {
    List* list = Object().GetInParents<List>();
    if (!list || &list->Content() != Object().Parent() || list->_head) from.Fail("only a list has a head, and one");
    list->_head = &GetBox();
    GetBox().SetIgnoresLayout(true);
    GetBox().SetAnchors({0, 0}, {1, 0});
    GetBox().SetPivot({0, 0});
}

void ListHead::OnResized() {
    Object().GetInParents<List>()->HeadResized();
}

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
    Arrangement free = Rules();
    free.kind = Arrangement::Kind::Free;
    Content().GetBox().SetArrangement(free);
}

void List::Read(Attributes& from) {
    from.Take("rows-radius", _rowsCorners);
    for (const std::string name : {"direction", "cell-width", "grow-rows", "wrap", "align", "justify"}) {
        if (from.Has(name)) from.Fail("a list runs downwards in equal columns: it has no \"" + name + "\"");
    }
    const Box* parent = GetBox().Parent();
    const bool hasHeight = std::ranges::any_of(std::array{"grow", "height", "min-height", "aspect", "anchor"},
                                               [&](const char* name) { return from.Has(name); });
    if (!hasHeight && parent && parent->GetArrangement().kind == Arrangement::Kind::Column) {
        from.Fail("a list has no height of its own: give it \"grow\" or \"height\"");
    }
}

void List::AddTemplate(std::shared_ptr<const Template> cell, bool isFullWidth) {
    _templates.push_back({std::move(cell), isFullWidth});
}

// ---- Rows

int List::RowOf(int item) const {
    return static_cast<int>(std::ranges::upper_bound(_rows, item, {}, &Row::first) - _rows.begin()) - 1;
}

int List::RowAt(float place) const {
    return std::max(0, static_cast<int>(std::ranges::upper_bound(_rows, place, {}, &Row::top) - _rows.begin()) - 1);
}

float List::GuessHeight(const Row& row) const {
    float height = row.height;
    for (int item = row.first; row.height == Unknown && item < row.end; ++item)
        height = std::max(height, KindOf(item).typicalHeight);
    return height;
}

float List::MeasuredHeight(const Row& row) const {
    float height = 0;
    for (const Cell& cell : _cells) {
        if (cell.item >= row.first && cell.item < row.end) height = std::max(height, cell.object->GetBox().Height());
    }
    return height > 0 ? height : Unknown;
}

void List::ReadKinds() {
    _kinds.assign(static_cast<std::size_t>(Source() ? std::max(0, Source()->GetItemCount()) : 0), 0);
    const int known = static_cast<int>(_templates.size());
    for (int item = 0; item < ItemCount(); ++item) {
        _kinds[item] = Source()->GetTemplate(item);
        if (_kinds[item] >= 0 && _kinds[item] < known) continue;
        Report(*this, "has no template " + std::to_string(_kinds[item]) + " for item " + std::to_string(item));
        _kinds.resize(static_cast<std::size_t>(item));
    }
}

void List::FormRows() {
    const std::vector<Row> before = std::exchange(_rows, {});
    for (int item = 0; item < ItemCount(); ++item) {
        const bool hasRoom = item > 0 && item - _rows.back().first < Rules().columns;
        if (!hasRoom || KindOf(item).isFullWidth || KindOf(item - 1).isFullWidth) _rows.push_back({item});
        _rows.back().end = item + 1;
    }
    // Most reloads change little: what a row came to stays the best guess.
    for (std::size_t i = 0; i < std::min(before.size(), _rows.size()); ++i)
        _rows[i].height = before[i].height;
}

List::Anchor List::FirstWholeRow() const {
    if (_rows.empty()) return {};
    std::size_t row = static_cast<std::size_t>(RowAt(Position().y));
    if (_rows[row].top < Position().y && row + 1 < _rows.size()) ++row;
    return {_rows[row].first, _rows[row].top};
}

void List::Settle(const Anchor& anchor) {
    // As long as a part of the head is in sight, it is the head that stays.
    const bool keepsHead = Position().y <= 0 || Position().y < _headHeight;
    _headHeight = _head ? _head->Height() : 0;
    const float gap = std::max(Rules().gap, Rules().rowGap);
    float top = _headHeight + Rules().padding.top;
    for (Row& row : _rows) {
        row.top = top;
        top += std::max(1.0f, GuessHeight(row)) + gap;
    }
    const float end = _rows.empty() ? _headHeight : top - gap + Rules().padding.bottom;
    Content().GetBox().SetHeight(end + Arranger::CoveredEnd(*this));
    if (!keepsHead && anchor.item < ItemCount()) {
        Shift(std::max(-Position().y, _rows[RowOf(anchor.item)].top - anchor.top));
    }
    for (const Cell& cell : _cells)
        Place(cell);
}

void List::FitHead() {
    const float room = GetBox().Height() - Arranger::CoveredEnd(*this);
    if (_head) _head->SetMinimum({0, _rows.empty() ? room : 0});
}

void List::HeadResized() {
    Settle(FirstWholeRow());
    Fill();
}

void List::Reload(bool resetsPosition) {
    if (_isFilling) return Report(*this, "can't be reloaded while it fills a cell");
    _isReloadDue = true;
    _isResetDue = _isResetDue || resetsPosition;
    if (!IsShown()) return;
    _isReloadDue = false;
    const Anchor anchor = FirstWholeRow();
    ReadKinds();
    FormRows();
    FitHead();
    for (Cell& cell : _cells) {
        if (cell.item >= ItemCount() || (cell.item != Spare && _kinds[cell.item] != cell.kind)) cell.item = Spare;
        if (cell.item == Spare) continue;
        // What stays in sight keeps its cell, and so what the player is doing there.
        SetCell(cell);
    }
    for (const Cell& cell : _cells) {
        if (cell.item != Spare) _rows[RowOf(cell.item)].height = MeasuredHeight(_rows[RowOf(cell.item)]);
    }
    Settle(anchor);
    if (std::exchange(_isResetDue, false)) SetPosition({0, 0});
    Fill();
    HideSpare();
}

void List::ReloadItem(int index) {
    const auto cell = std::ranges::find(_cells, index, &Cell::item);
    if (index >= 0 && cell != _cells.end() && Source() && !_isReloadDue) SetCell(*cell);
}

void List::ScrollTo(int index) {
    // The rows around the place may turn out higher or lower than thought.
    for (int i = 0; i < 3; ++i) {
        Screen::RebuildNow();
        if (_rows.empty()) return;
        const int row = RowOf(std::clamp(index, 0, ItemCount() - 1));
        SetPosition({0, row == 0 ? _headHeight : _rows[row].top});
    }
}

SceneObject* List::FindCell(int index) const {
    const auto found = std::ranges::find(_cells, index, &Cell::item);
    return found == _cells.end() || index < 0 ? nullptr : found->object;
}

void List::OnShown() {
    if (_isReloadDue) Reload();
    // Its size may have changed on a page that was out of sight.
    Fill();
}
void List::OnScrolled() {
    Fill();
}
void List::OnResized() {
    _width = GetBox().Width();
    FitHead();
    Settle(FirstWholeRow());
    ScrollView::OnResized();
    Fill();
}

// ---- Cells

void List::Place(const Cell& cell) {
    if (cell.item == Spare) return;
    const Arrangement& rules = Rules();
    const Row& row = _rows[RowOf(cell.item)];
    const auto columns = static_cast<float>(KindOf(cell.item).isFullWidth ? 1 : std::max(1, rules.columns));
    const float width = (_width - rules.padding.Horizontal() - rules.gap * (columns - 1)) / columns;
    Box& box = cell.object->GetBox();
    box.SetWidth(width);
    // Counted from inside the padding.
    box.SetOffset({static_cast<float>(cell.item - row.first) * (width + rules.gap), row.top - rules.padding.top});
}

void List::SetCell(const Cell& cell) {
    const std::uint64_t subject = Label::SubjectOf(*cell.object);
    const bool wasFilling = std::exchange(_isFilling, true);
    RunGuarded("Filling a cell", [&] { Source()->SetCell(*cell.object, cell.item); });
    _isFilling = wasFilling;
    if (!_rowsCorners.IsSquare()) RoundEnds(cell);
    // The next row may have moved up into the place of one that is gone.
    if (Label::SubjectOf(*cell.object) != subject) cell.object->GetBox().StandForAnother();
}

void List::RoundEnds(const Cell& cell) const {
    Corners corners = _rowsCorners;
    if (cell.item > 0) corners.topLeft = corners.topRight = 0;
    if (cell.item < ItemCount() - 1) corners.bottomLeft = corners.bottomRight = 0;
    cell.object->GetBox().SetClips(!corners.IsSquare(), corners);
}

void List::Show(int item) {
    const int kind = _kinds[item];
    auto spare =
        std::ranges::find_if(_cells, [kind](const Cell& cell) { return cell.item == Spare && cell.kind == kind; });
    if (spare == _cells.end()) {
        SceneObject& object = KindOf(item).cell->Copy(Content());
        object.Add<CellSize>(*this);
        object.GetBox().SetAnchor({0, 0});
        object.GetBox().SetPivot({0, 0});
        spare = _cells.insert(spare, {&object, Spare, kind});
    }
    spare->item = item;
    const Cell cell = *spare;
    cell.object->GetBox().StandForAnother();
    SetCell(cell);
    Place(cell);
    cell.object->SetActive(true);
}

void List::Fill() {
    const float room = GetBox().Height();
    if (_isFilling || _isReloadDue || !IsShown() || !Source() || _width <= 0 || room <= 0 || _rows.empty()) return;
    const int first = RowAt(Position().y);
    const int lastInSight = RowAt(Position().y + room - Hair);
    // Nobody knows yet how high a new kind of row is, and so what is in sight after it: the layout will tell.
    int last = first;
    while (last < lastInSight && GuessHeight(_rows[last]) != Unknown)
        ++last;
    for (Cell& cell : _cells) {
        if (cell.item < _rows[first].first || cell.item >= _rows[lastInSight].end) cell.item = Spare;
    }
    const Anchor anchor = FirstWholeRow();
    bool isChanged = false;
    _isFilling = true;
    for (int i = first; i <= last; ++i) {
        Row& row = _rows[i];
        for (int item = row.first; item < row.end; ++item) {
            if (!FindCell(item)) RunGuarded("Building a cell", [&] { Show(item); });
        }
        // A cell that was used before keeps its height, unless the layout finds another one for the new item.
        const float height = MeasuredHeight(row);
        if (height != Unknown && std::exchange(row.height, height) != height) isChanged = true;
    }
    _isFilling = false;
    if (isChanged) Settle(anchor);
    HideSpare();
    DrawAhead(first, lastInSight);
    // Rows that came out lower than thought have left room for more.
    if (isChanged && (RowAt(Position().y) < first || RowAt(Position().y + room - Hair) > lastInSight)) Fill();
}

void List::DrawAhead(int firstRow, int lastRow) {
    // A source may have lost items that the list has not been told of yet.
    if (Source()->GetItemCount() != ItemCount()) return;
    const float reach = GetBox().Height() * AheadShare;
    // The nearest first. A row whose height is unknown would bring the whole list within reach.
    const float end = Position().y + GetBox().Height() + reach;
    for (int row = lastRow + 1; row < std::ssize(_rows) && _rows[row].top < end; ++row) {
        if (GuessHeight(_rows[row]) == Unknown) break;
        for (int item = _rows[row].first; item < _rows[row].end; ++item)
            DrawPictureAhead(item);
    }
    for (int item = _rows[firstRow].first - 1; item >= _rows[RowAt(Position().y - reach)].first; --item)
        DrawPictureAhead(item);
}

void List::DrawPictureAhead(int item) {
    const Picture picture = Pictures::Get(Source()->GetPicture(item));
    if (!picture) return;
    // A cell of the same template tells how large the picture will be.
    for (const Cell& cell : _cells) {
        if (cell.item == Spare || cell.kind != _kinds[item]) continue;
        const Picture shown = Pictures::Get(Source()->GetPicture(cell.item));
        if (const PictureHolder* holder = shown ? FindHolder(*cell.object, shown) : nullptr) {
            return picture.DrawAhead(holder->ShownSize(picture.NaturalSize()) * Screen::Scale());
        }
    }
}

void List::HideSpare() {
    for (const Cell& cell : _cells) {
        if (cell.item == Spare) cell.object->SetActive(false);
    }
}

void List::CellResized(const SceneObject& object) {
    const auto cell = std::ranges::find(_cells, &object, &Cell::object);
    if (cell == _cells.end() || cell->item == Spare || _isReloadDue) return;
    const Anchor anchor = FirstWholeRow();
    float& typical = _templates[cell->kind].typicalHeight;
    const bool isFirst = typical == Unknown;
    if (isFirst) typical = std::max(1.0f, object.FindBox()->Height());
    Row& row = _rows[RowOf(cell->item)];
    const float height = MeasuredHeight(row);
    if (std::exchange(row.height, height) == height && !isFirst) return;
    Settle(anchor);
    Fill();
}

}  // namespace Engine
