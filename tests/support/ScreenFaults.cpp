#include "tests/support/ScreenFaults.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/FrameLoop.h"
#include "engine/ui/Label.h"
#include "engine/ui/PageSwiper.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"

using namespace Engine;

namespace {

/// Fingers miss what is smaller or closer.
constexpr float LeastTouchSize = 96;

/// A line of text is a little higher than its letters.
constexpr float Overhang = 4;

struct Control {
    const SceneObject* object;
    Rect place;
    const ScrollView* scroll;
};

class Inspector {
public:
    std::vector<std::string> faults;

    void Visit(const SceneObject& object, bool scrollsSideways, const ScrollView* scrolledBy) {
        if (!object.FindBox() || !object.IsActive()) return;
        if (PageSwiper* pager = object.Get<PageSwiper>()) return VisitPages(*pager, scrollsSideways, scrolledBy);
        const Rect place = object.FindBox()->ScreenRect();
        for (const auto& component : object.Components()) {
            const auto* widget = dynamic_cast<const Widget*>(component.get());
            if (!widget) continue;
            if (const auto* scroll = dynamic_cast<const ScrollView*>(widget)) {
                scrollsSideways = scrollsSideways || scroll->ScrollsHorizontally();
                scrolledBy = scroll;
            }
            const auto* label = dynamic_cast<const Label*>(widget);
            if (label && label->HasMarkup() && label->IsCut()) Note(object, "is cut: " + label->ShownText());
            if (label && LeavesItsRow(place, object)) Note(object, "is higher than its row: " + label->ShownText());
            const bool isSeen = widget->TakesTaps() || (label && !label->Text().empty());
            if (isSeen && !scrollsSideways && (place.x < -0.5f || place.Right() > Screen::Width + 0.5f)) {
                Note(object, "sticks out of the screen");
            }
            if (widget->TakesTaps()) Compare({&object, place, scrolledBy});
        }
        for (const auto& child : object.Children())
            Visit(*child, scrollsSideways, scrolledBy);
    }

private:
    /// Turns to each page, as a player would.
    void VisitPages(PageSwiper& pager, bool scrollsSideways, const ScrollView* scrolledBy) {
        const int current = pager.CurrentPage();
        const std::vector<Control> around = _controls;
        for (int number = pager.TotalPages(); number > 0; --number) {
            _controls = around;
            pager.SwipeToPage(number, true);
            FrameLoop::Step();
            for (const auto& page : pager.Inner().Children()) {
                if (page->IsShown()) Visit(*page, scrollsSideways, scrolledBy);
            }
        }
        pager.SwipeToPage(current, true);
    }

    static bool LeavesItsRow(const Rect& place, const SceneObject& label) {
        const Box* row = label.FindBox()->Parent();
        if (!row || row->GetArrangement().kind != Arrangement::Kind::Row) return false;
        const Rect room = row->ScreenRect();
        return place.y < room.y - Overhang || place.Bottom() > room.Bottom() + Overhang;
    }

    static bool IsScrolledAway(const Control& control) {
        return control.scroll && !control.scroll->GetBox().ScreenRect().Contains(control.place);
    }

    static std::string Name(const SceneObject& object) {
        const std::string inner = object.Name();
        return object.Parent() && object.Parent()->Parent() ? Name(*object.Parent()) + "/" + inner : inner;
    }
    void Note(const SceneObject& object, const std::string& what) { faults.push_back(Name(object) + " " + what); }

    void Compare(const Control& control) {
        for (const Control& other : _controls) {
            if (other.object->Contains(control.object)) continue;
            if (control.scroll != other.scroll && (IsScrolledAway(control) || IsScrolledAway(other))) continue;
            const Rect common = control.place.Intersection(other.place);
            const Point apart = control.place.Centre() - other.place.Centre();
            if (common.width > 0.5f && common.height > 0.5f) {
                Note(*control.object, "overlaps " + Name(*other.object));
            } else if (std::max(std::abs(apart.x), std::abs(apart.y)) < LeastTouchSize) {
                Note(*control.object, "is too close to " + Name(*other.object));
            }
        }
        _controls.push_back(control);
    }

    std::vector<Control> _controls;
};

}  // namespace

std::vector<std::string> FindFaults(const SceneObject& screen) {
    Inspector inspector;
    inspector.Visit(screen, false, nullptr);
    return inspector.faults;
}
