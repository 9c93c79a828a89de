#include "engine/ui/PageSwiper.h"

#include <algorithm>
#include <cmath>

#include "engine/input/StrayTap.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

/// The share of a page that a finger must cover to change it.
constexpr float Threshold = 0.2f;

}  // namespace

void PageSwiper::OnAttached() {
    Widget::OnAttached();
    _strip = &Object().AddChild("pages");
    Arrangement stack;
    stack.kind = Arrangement::Kind::Stack;
    GetBox().SetArrangement(stack);
    GetBox().SetClips(true);
    _strip->GetBox().SetArrangement(stack);
}

void PageSwiper::OnCreated() {
    // Before the hooks of the pages run.
    PlacePages();
    const SceneObject* parent = Object().Parent();
    const std::size_t index = Object().SiblingIndex();
    if (_tabs || !parent || index == 0) return;
    if (auto* tabs = parent->Children()[index - 1]->Get<Tabs>()) SetTabs(*tabs);
}

void PageSwiper::SetTabs(Tabs& tabs) {
    _tabs = tabs;
    tabs.SetFollows(false);
    tabs.Changed().Subscribe(this, &PageSwiper::TabChanged);
    MarkTab();
}

int PageSwiper::TotalPages() const {
    const auto& pages = _strip->Children();
    const auto active = std::count_if(pages.begin(), pages.end(), [](const auto& page) { return page->IsActive(); });
    const auto reachable = _tabs ? static_cast<std::ptrdiff_t>(_tabs->ShownTabs().size()) : active;
    return static_cast<int>(std::min(active, reachable));
}

void PageSwiper::MarkTab() {
    if (!_tabs) return;
    const std::vector<Toggle*> tabs = _tabs->ShownTabs();
    if (_currentPage <= static_cast<int>(tabs.size()))
        tabs[static_cast<std::size_t>(_currentPage - 1)]->SetOnSilently(true);
}

void PageSwiper::TabChanged(int index) {
    if (index < 0) return;
    const std::vector<Toggle*> tabs = _tabs->ShownTabs();
    const auto tab = std::find(tabs.begin(), tabs.end(), _tabs->Toggles()[static_cast<std::size_t>(index)]);
    if (tab != tabs.end()) SwipeToPage(static_cast<int>(tab - tabs.begin()) + 1);
}

void PageSwiper::Place(float place) {
    _place = place;
    PlacePages();
    if (_tabs) _tabs->SetUnderline(place);
}

void PageSwiper::PlacePages() {
    const float width = GetBox().Width();
    _strip->GetBox().SetOffset({-_place * width, 0});
    float place = 0;
    // The hooks of a page may add others.
    for (std::size_t i = 0; i < _strip->Children().size(); ++i) {
        SceneObject& page = *_strip->Children()[i];
        page.GetBox().SetOffset({place * width, 0});
        page.SetOutOfSight(std::abs(place - _place) >= 1);
        if (page.IsActive()) ++place;
    }
}

void PageSwiper::Slide() {
    const auto target = static_cast<float>(_currentPage - 1);
    _sliding.Stop();
    if (_place == target) return;
    const Theme::Motion& motion = Theme::GetMotion("pageSwipe");
    _sliding = Animate(*this, motion.seconds, [this, from = _place, target](double share) {
        Place(static_cast<float>(Mix(from, target, share)));
        StrayTap::NoteScrolled(Object());
    });
    _sliding.SetEase(EaseByName(motion.ease));
}

void PageSwiper::SwipeToPage(int pageNumber, bool isDisabling) {
    const int page = std::clamp(pageNumber, 1, std::max(1, TotalPages()));
    const bool isOther = page != _currentPage;
    if (!isOther && !isDisabling) return;
    _currentPage = page;
    MarkTab();
    if (isDisabling || !IsShown()) {
        _sliding.Stop();
        Place(static_cast<float>(page - 1));
    } else {
        Slide();
    }
    if (isOther) _pageChanged.Raise(page);
}

void PageSwiper::ResetPageSwiper() {
    SwipeToPage(1, true);
    if (_tabs) _tabs->SelectSilently(-1);
}

void PageSwiper::OnShown() {
    MarkTab();
    Place(static_cast<float>(_currentPage - 1));
    if (_turnSeconds > 0) StartRoutine(Turn());
}
void PageSwiper::OnHidden() {
    if (_resets) {
        ResetPageSwiper();
    } else {
        SwipeToPage(_currentPage, true);
    }
}
void PageSwiper::OnLateFrame() {
    // Views switch pages on and off without a word.
    PlacePages();
}
void PageSwiper::OnResized() {
    Place(_place);
}

Routine PageSwiper::Turn() {
    while (true) {
        co_await Seconds(static_cast<double>(_turnSeconds));
        SwipeToPage(_currentPage < TotalPages() ? _currentPage + 1 : 1);
    }
}

bool PageSwiper::TakesDrag(const PointerEvent& event) const {
    return TotalPages() > 1 && std::abs(event.Moved().x) > std::abs(event.Moved().y);
}
void PageSwiper::OnDragBegan(const PointerEvent& event) {
    _sliding.Stop();
    OnDragged(event);
}
void PageSwiper::OnDragged(const PointerEvent& event) {
    const float place = static_cast<float>(_currentPage - 1) - event.Moved().x / GetBox().Width();
    Place(std::clamp(place, 0.0f, static_cast<float>(std::max(1, TotalPages()) - 1)));
}
void PageSwiper::OnDragEnded(const PointerEvent& event) {
    const float share = -event.Moved().x / GetBox().Width();
    const int page = std::abs(share) < Threshold ? _currentPage : _currentPage + (share > 0 ? 1 : -1);
    if (page != _currentPage && page >= 1 && page <= TotalPages()) return SwipeToPage(page);
    Slide();
}

void PageSwiper::Read(Attributes& from) {
    from.Take("resets", _resets);
    from.Take("turn-every", _turnSeconds);
}

}  // namespace Engine
