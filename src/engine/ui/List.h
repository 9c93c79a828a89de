#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "engine/ui/ScrollView.h"

namespace Engine {

/// What a list shows.
class ListSource {
public:
    virtual ~ListSource() = default;
    virtual int GetItemCount() = 0;
    /// Fills a cell, which as a rule has shown another item before.
    virtual void SetCell(SceneObject& cell, int index) = 0;
    /// Which of the list's templates shows the item, counted from 0 in the order in which they were added.
    virtual int GetTemplate(int /*index*/) { return 0; }
    /// The name of the picture that the item's cell shows. A list that is told has the pictures of the next rows drawn
    /// before they come into sight; any other stutters at each row of new drawings.
    virtual std::string GetPicture(int /*index*/) { return {}; }
};

/// The `<head>` of a list: a column over the list's whole width that scrolls away with the rows. While the list is
/// empty it is as high as the list, so that a child with `grow` can say so in the middle of the free room.
class ListHead : public Widget {
public:
    void OnResized() override;
    void Read(Attributes& from) override;
};

/// A scroll view that makes only the cells in sight and uses them again for others. Rows may differ in height and
/// change it later. Layouts:
///
///     <list id grow="1" gap="24" padding="0 48" columns="2">
///         <head>…</head>
///         <template id="tile">…</template>
///         <template id="heading" full-width="true">…</template>
///     </list>
///
/// With `rows-radius="card"` all rows are one card, however many there are: the ends of the first and the last are
/// rounded.
class List : public ScrollView {
public:
    /// Shows the items of a component or other object that may die before the list.
    template <class Source>
    void SetSource(Source& source) {
        _source = &source;
        _sourceLife = source.GetLife();
        Reload(true);
    }
    /// A cell over the full width has a row of a grid to itself.
    void AddTemplate(std::shared_ptr<const Template> cell, bool isFullWidth = false);

    /// The items changed: asks the source anew. The row at the upper edge keeps its place. While the list is hidden
    /// this waits until it is shown.
    void Reload(bool resetsPosition = false);
    /// Fills the item's cell again if it is in sight.
    void ReloadItem(int index);
    /// Shows the item at the upper edge, or as near to it as the end allows.
    void ScrollTo(int index);

    /// As of the latest reload.
    int ItemCount() const { return static_cast<int>(_kinds.size()); }
    /// The cell that shows the item; null when it is out of sight.
    SceneObject* FindCell(int index) const;
    /// All cells that exist, those kept for later included.
    int CellCount() const { return static_cast<int>(_cells.size()); }

    void OnResized() override;
    void OnShown() override;
    void Read(Attributes& from) override;

protected:
    void OnAttached() override;
    void OnScrolled() override;

private:
    friend class ListHead;
    class CellSize;
    static constexpr int Spare = -1;
    static constexpr float Unknown = -1;

    struct Kind {
        std::shared_ptr<const Template> cell;
        bool isFullWidth = false;
        /// What its first cell came to: the guess for rows that were never in sight.
        float typicalHeight = Unknown;
    };
    struct Row {
        int first = 0;
        int end = 0;
        float top = 0;
        /// Unknown as long as it was never in sight.
        float height = Unknown;
    };
    struct Cell {
        SceneObject* object = nullptr;
        int item = Spare;
        int kind = 0;
    };
    /// An item and where its row began: it must not move on the screen when the rows before it change.
    struct Anchor {
        int item = 0;
        float top = 0;
    };

    ListSource* Source() const { return _sourceLife.HasEnded() ? nullptr : _source; }
    const Arrangement& Rules() const { return Content().GetBox().GetArrangement(); }
    const Kind& KindOf(int item) const { return _templates[_kinds[item]]; }
    int RowOf(int item) const;
    int RowAt(float place) const;
    float GuessHeight(const Row& row) const;
    float MeasuredHeight(const Row& row) const;

    void ReadKinds();
    void FormRows();
    Anchor FirstWholeRow() const;
    /// Puts everything in its place after heights have changed.
    void Settle(const Anchor& anchor);
    void FitHead();
    void HeadResized();

    void Fill();
    void DrawAhead(int firstRow, int lastRow);
    void DrawPictureAhead(int item);
    void HideSpare();
    void Show(int item);
    void SetCell(const Cell& cell);
    void RoundEnds(const Cell& cell) const;
    void Place(const Cell& cell);
    void CellResized(const SceneObject& object);

    ListSource* _source = nullptr;
    Life _sourceLife;
    std::vector<Kind> _templates;
    /// Of each item.
    std::vector<int> _kinds;
    std::vector<Row> _rows;
    std::vector<Cell> _cells;
    /// Of all rows together.
    Corners _rowsCorners;
    Box* _head = nullptr;
    float _headHeight = 0;
    float _width = 0;
    bool _isFilling = false;
    bool _isReloadDue = false;
    bool _isResetDue = false;
};

}  // namespace Engine
