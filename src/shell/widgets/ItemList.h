#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Binder.h"
#include "engine/ui/List.h"

namespace Korvane::Tessivar::Game {

/// Feeds a `<list>` from a vector: a member of the screen, which calls `Show` in its `Redraw`. The cell is a view with
///
///     using Item = …;
///     static std::string PictureOf(const Item& item);
///     void ConfigureCell(const Item& item, int index, std::function<void()> onTap);
template <class Cell>
class ItemList : public Subscriber, public ListSource {
public:
    using Item = typename Cell::Item;

    /// What the layout calls "empty", if anything, shows while there are no items.
    void Bind(Binder& find, std::string_view id, std::function<void(const Item&)> onTap) {
        find(id, _list);
        if (find.Has("empty")) find("empty", _empty);
        _onTap = std::move(onTap);
        _list->SetSource(*this);
    }
    /// For the same items as before it only fills the cells in sight again, which keep a finger that is on them.
    void Show(std::vector<Item> items) {
        if (_empty) _empty->SetActive(items.empty());
        if (items != _items) {
            _items = std::move(items);
            return _list->Reload();
        }
        for (int index = 0; index < GetItemCount(); ++index)
            _list->ReloadItem(index);
    }
    void ScrollToStart() { _list->Reload(true); }

private:
    const Item& At(int index) const { return _items[static_cast<std::size_t>(index)]; }
    int GetItemCount() override { return static_cast<int>(_items.size()); }
    std::string GetPicture(int index) override { return Cell::PictureOf(At(index)); }
    void SetCell(SceneObject& cell, int index) override {
        cell.Get<Cell>()->ConfigureCell(At(index), index, [onTap = _onTap, item = At(index)] { onTap(item); });
    }

    List* _list = nullptr;
    SceneObject* _empty = nullptr;
    std::vector<Item> _items;
    std::function<void(const Item&)> _onTap;
};

}  // namespace Korvane::Tessivar::Game
