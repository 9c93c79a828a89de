#pragma once

#include <vector>

#include "engine/ui/Tabs.h"

namespace Engine {

/// Pages side by side, of which one is in sight, changed by finger and by tabs. Pages count from 1. Layouts: `<pages id
/// resets="true" turn-every="10">` with one element a page. `<tabs>` right before it belong to it; a page without a
/// shown tab is out of reach. Only a page that is in sight, whole or in part, counts as shown.
class PageSwiper : public Widget {
public:
    int CurrentPage() const { return _currentPage; }
    int TotalPages() const;
    /// Slides there; while it is hidden, or with `isDisabling`, it is there at once. A number beyond an end means the
    /// page at that end.
    void SwipeToPage(int pageNumber, bool isDisabling = false);
    /// Page 1 at once, and all tabs off.
    void ResetPageSwiper();
    Event<int>& PageChanged() { return _pageChanged; }

    void SetTabs(Tabs& tabs);

    bool IsSolid() const override { return true; }
    bool TakesDrag(const PointerEvent& event) const override;
    void OnDragBegan(const PointerEvent& event) override;
    void OnDragged(const PointerEvent& event) override;
    void OnDragEnded(const PointerEvent& event) override;
    void OnResized() override;
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnLateFrame() override;
    void Read(Attributes& from) override;
    SceneObject& Inner() override { return *_strip; }

protected:
    void OnAttached() override;

private:
    void MarkTab();
    void TabChanged(int index);
    /// So many pages from the first one.
    void Place(float place);
    void PlacePages();
    void Slide();
    Routine Turn();

    Event<int> _pageChanged;
    Ref<Tabs> _tabs;
    SceneObject* _strip = nullptr;
    Tween _sliding;
    int _currentPage = 1;
    float _place = 0;
    float _turnSeconds = 0;
    bool _resets = false;
};

}  // namespace Engine
