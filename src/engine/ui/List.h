#pragma once

#include <memory>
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
};

/// A scroll view that makes only the cells in sight and uses them again for others. Rows may differ in height and
/// change it later. Layouts: `<list id gap="24" padding="0 48" columns="2"><template id="row">…</template></list>`.
class List : public ScrollView {
public:
    /// Shows the items of a component or other object that may die before the list.
    template <class Source>
    void SetSource(Source& source) {
        _source = &source;
        _sourceLife = source.GetLife();
        Reload(true);
    }
    void AddTemplate(std::shared_ptr<const Template> cell) { _templates.push_back(std::move(cell)); }

    /// The items changed: asks the source anew. While the list is hidden this waits until it is shown.
    void Reload(bool resetsPosition = false);
    /// Fills the item's cell again if it is in sight.
    void ReloadItem(int index);
    /// Shows the item at the upper edge, or as near to it as the end allows.
    void ScrollTo(int index);

    /// The cell that shows the item; null when it is out of sight.
    SceneObject* FindCell(int index) const;
    /// All cells that exist, those kept for later included.
    int CellCount() const { return static_cast<int>(_cells.size()); }

    void OnResized() override;
    void OnShown() override;

protected:
    void OnAttached() override;
    void OnScrolled() override;

private:
    class CellSize;
    static constexpr int Spare = -1;

    struct Cell {
        SceneObject* object = nullptr;
        int item = Spare;
        int kind = 0;
    };

    ListSource* Source() const { return _sourceLife.HasEnded() ? nullptr : _source; }
    int Columns() const;
    float CellWidth() const;
    int RowOf(int item) const { return item / Columns(); }
    int RowAt(float place) const;
    float GuessHeight(int row) const;
    /// Works out where each row begins, from this one on.
    void FindTops(std::size_t row);
    void Fill();
    void HideSpare();
    void ShowRow(int row);
    void Show(int item);
    void Place(const Cell& cell);
    void Settle(int keptRow, float keptTop);
    void CellResized(const SceneObject& object);
    float MeasuredHeight(int row) const;

    ListSource* _source = nullptr;
    Life _sourceLife;
    std::vector<std::shared_ptr<const Template>> _templates;
    std::vector<Cell> _cells;
    /// Of each row; below 0 as long as it was never in sight.
    std::vector<float> _heights;
    std::vector<float> _tops;
    /// What a cell of each template came to, for those that were never in sight.
    std::vector<float> _typical;
    int _count = 0;
    float _width = 0;
    bool _isFilling = false;
    bool _isReloadDue = false;
    bool _isResetDue = false;
};

}  // namespace Engine
