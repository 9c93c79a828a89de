#include "engine/ui/Screen.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Canvas.h"
#include "engine/input/StrayTap.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

/// Sizes that go on changing each other would otherwise never end.
constexpr int MostRounds = 12;

struct State {
    std::unique_ptr<Display> display;
    Insets safeArea;
    Event<> resized;
    std::optional<ThemeColour> background;
    std::vector<Box*> content;
    std::vector<Box*> sized;
    long drawnFrames = 0;
    bool drawsEachFrame = false;
    bool hasJoined = false;
    bool isLayingOut = false;
};

/// Never destroyed: when the desktop dies, X ends the game by `exit`, and the window would wait for X for ever.
State& Shared() {
    static State& state = *new State;
    return state;
}

Rect DisplayArea() {
    const Size size = Shared().display->PixelSize();
    return {0, 0, size.width, size.height};
}

/// What stands straight lies on whole pixels: text and edges stay sharp and move together.
Matrix Sharp(Matrix matrix, float scale) {
    if (matrix.IsAxisAligned() && matrix.a == scale && matrix.d == scale) {
        matrix.tx = std::round(matrix.tx);
        matrix.ty = std::round(matrix.ty);
    }
    return matrix;
}

bool Holds(const Box& outer, const Box* box) {
    while (box && box != &outer)
        box = box->Parent();
    return box != nullptr;
}

std::vector<Box*> Roots() {
    std::vector<Box*> roots;
    for (SceneObject* root : Scenes::Roots()) {
        if (root->FindBox() && root->IsActive() && !root->IsDestroyed()) roots.push_back(root->FindBox());
    }
    return roots;
}

}  // namespace

void Screen::Join() {
    if (std::exchange(Shared().hasJoined, true)) return;
    FrameLoop::Phase(FramePhase::Layout).Subscribe(&Screen::Layout);
    FrameLoop::Phase(FramePhase::Drawing).Subscribe([] {
        if (Shared().drawsEachFrame) Draw();
    });
    FrameLoop::Phase(FramePhase::EndOfFrame).Subscribe(&StrayTap::NoteFrame);
}

void Screen::Open(std::unique_ptr<Display> display) {
    Join();
    Shared().display = std::move(display);
    Shared().drawsEachFrame = Shared().display->HasWindow();
    Shared().drawnFrames = 0;
    DisplayChanged();
}
void Screen::Close() {
    Shared().display.reset();
}
Display* Screen::GetDisplay() {
    return Shared().display.get();
}

void Screen::DisplayChanged() {
    const Size pixels = Shared().display->PixelSize();
    Device::SetScreenSize(static_cast<int>(pixels.width), static_cast<int>(pixels.height));
    for (SceneObject* root : Scenes::Roots()) {
        if (Box* box = root->FindBox()) {
            box->MarkLayout();
            box->MarkMoved();
        }
    }
    RepaintAll();
    Shared().resized.Raise();
}

Size Screen::GetSize() {
    if (!Shared().display) return {Width, 2400};
    return {Width, DisplayArea().height / Scale()};
}
float Screen::Scale() {
    if (!Shared().display) return 1;
    const Rect area = DisplayArea();
    return std::min(area.width / Width, area.height / LeastHeight);
}
Matrix Screen::BaseMatrix() {
    const float scale = Scale();
    const float left = Shared().display ? std::round((DisplayArea().width - Width * scale) / 2) : 0;
    return Matrix::Translation({left, 0}) * Matrix::Scaling(scale, scale);
}
Rect Screen::UsedPixels() {
    return BaseMatrix().Bounds({0, 0, Width, GetSize().height});
}
Point Screen::FromPixels(Point pixels) {
    return BaseMatrix().Inverted()->Apply(pixels);
}
Event<>& Screen::Resized() {
    return Shared().resized;
}

void Screen::SetSafeArea(const Insets& insets) {
    if (Shared().safeArea == insets) return;
    Shared().safeArea = insets;
    const auto mark = [](SceneObject& object, const auto& self) -> void {
        Box* box = object.FindBox();
        if (!box) return;
        if (box->_safeTop || box->_safeBottom) {
            box->MarkLayout();
            // A size that was set stays, but has another room inside.
            NoteResized(*box);
        }
        for (const auto& child : object.Children())
            self(*child, self);
    };
    for (SceneObject* root : Scenes::Roots())
        mark(*root, mark);
}
const Insets& Screen::SafeArea() {
    return Shared().safeArea;
}

void Screen::SetBackground(const ThemeColour& colour) {
    Shared().background = colour;
    RepaintAll();
}

void Screen::RepaintAll() {
    if (Shared().display) Shared().display->DamageAll();
}
void Screen::Repaint(const Box& box, const Rect& part) {
    // A box that has moved since it was drawn is drawn anew as a whole.
    Damage(box._matrix.Bounds(part).Inset(-1).Intersection(box._drawn));
}
void Screen::DrawEachFrame() {
    Shared().drawsEachFrame = true;
}
long Screen::DrawnFrames() {
    if (!Shared().drawsEachFrame) throw std::logic_error("No frames are drawn: call Screen::DrawEachFrame first");
    return Shared().drawnFrames;
}
const Bitmap& Screen::Pixels() {
    Layout();
    Draw();
    return Shared().display->Pixels();
}

// ---- Layout

void Screen::RebuildNow() {
    Layout();
}

void Screen::Layout() {
    State& state = Shared();
    // A widget that asks for a layout while it is told its new size gets it in the next round.
    if (state.isLayingOut) return;
    state.isLayingOut = true;
    const Size size = GetSize();
    bool isSettled = false;
    for (int round = 0; !isSettled && round < MostRounds; ++round) {
        for (Box* box : std::exchange(state.content, {}))
            box->SettleContent();
        for (Box* root : Roots()) {
            if (!root->_layoutStale) continue;
            root->SetRect(root->PlaceByAnchors({0, 0, size.width, size.height}));
            Arranger::Place(*root);
        }
        const std::vector<Box*> sized = std::exchange(state.sized, {});
        for (Box* box : sized) {
            for (std::size_t i = 0; i < box->_widgets.size(); ++i)
                RunGuarded("Resizing", [&] { box->_widgets[i]->OnResized(); });
        }
        isSettled = sized.empty() && state.content.empty();
    }
    state.isLayingOut = false;
    if (!isSettled) Log::Warning("The layout does not come to rest: sizes change each other");
}

void Screen::MarkContent(Box& box) {
    Shared().content.push_back(&box);
}
void Screen::NoteResized(Box& box) {
    Shared().sized.push_back(&box);
}
void Screen::Forget(const Box& box) {
    std::erase(Shared().content, &box);
    std::erase(Shared().sized, &box);
}

// ---- Drawing

void Screen::Damage(const Rect& pixels) {
    if (Shared().display && !pixels.IsEmpty()) Shared().display->Damage(pixels);
}

void Screen::FindDamage(Box& box, const Matrix& parent, const Rect& clip, bool parentMoved) {
    if (!parentMoved && !box._drawingStale) return;
    const bool moved = parentMoved || box._moved;
    // Of a branch that moved, its top marks what it covered and what it covers now.
    if (moved && !parentMoved) Damage(box._drawnBranch);
    if (moved) box._matrix = parent * box.LocalMatrix();
    if (moved || box._repaint) {
        Insets beyond;
        bool draws = false;
        for (const Widget* widget : box._widgets) {
            if (!widget->IsShown()) continue;
            draws = true;
            const Insets own = widget->Overflow();
            beyond = {std::max(beyond.left, own.left), std::max(beyond.top, own.top), std::max(beyond.right, own.right),
                      std::max(beyond.bottom, own.bottom)};
        }
        const Matrix matrix = Sharp(box._matrix, Scale());
        Rect drawn = matrix.Bounds(box.Area().Inset({-beyond.left, -beyond.top, -beyond.right, -beyond.bottom}));
        // Only what lies on whole pixels ends there.
        if (!matrix.IsAxisAligned() || matrix.a != Scale()) drawn = drawn.Inset(-1);
        drawn = draws && box._opacity > 0 ? drawn.Intersection(clip) : Rect();
        if (!moved) {
            Damage(box._drawn);
            Damage(drawn);
        }
        box._drawn = drawn;
    }

    Rect inner = clip;
    if (box._opacity <= 0) inner = {};
    if (box._clips) inner = inner.Intersection(Sharp(box._matrix, Scale()).Bounds(box.Area()));
    box._drawnBranch = box._drawn;
    // What is clipped away stays to be found when it comes into sight.
    const bool isHidden = inner.IsEmpty();
    for (const auto& child : box._object.Children()) {
        Box* each = child->FindBox();
        if (!each || !child->IsShown()) continue;
        if (isHidden) {
            each->_moved = true;
            each->_drawingStale = true;
            each->_drawnBranch = {};
            continue;
        }
        FindDamage(*each, box._matrix, inner, moved);
        box._drawnBranch = box._drawnBranch.Union(each->_drawnBranch);
    }
    if (moved && !parentMoved) Damage(box._drawnBranch);
    box._moved = false;
    box._repaint = false;
    box._drawingStale = false;
}

bool Screen::Covers(const Box& box, const Rect& damage) {
    if (box._opacity < 1 || !box._matrix.IsAxisAligned() || !box._drawnBranch.Contains(damage)) return false;
    if (box._clips && !(box._clipCorners.IsSquare() && box._matrix.Bounds(box.Area()).Contains(damage))) return false;
    for (const Widget* widget : box._widgets) {
        if (!widget->IsShown()) continue;
        const Rect opaque = widget->OpaqueArea(box.Area());
        if (!opaque.IsEmpty() && box._matrix.Bounds(opaque).Contains(damage)) return true;
    }
    const auto& children = box._object.Children();
    return std::any_of(children.rbegin(), children.rend(), [&](const auto& child) {
        return child->FindBox() && child->IsShown() && Covers(*child->FindBox(), damage);
    });
}

void Screen::DrawBox(Canvas& canvas, Box& box, const Rect& damage, const Box* end) {
    if (&box == end || !box._drawnBranch.Intersects(damage) || box._opacity <= 0) return;
    const auto& children = box._object.Children();
    const bool isLayer = box._opacity < 1 && !children.empty();
    const bool isCut = box._clips && !box._clipCorners.IsSquare();
    const float scale = Scale();
    const Matrix matrix = Sharp(box._matrix, scale);
    canvas.Save();
    if (isCut) {
        Corners corners = box._clipCorners;
        for (float* radius : {&corners.topLeft, &corners.topRight, &corners.bottomRight, &corners.bottomLeft})
            *radius *= matrix.MeanScale();
        canvas.BeginLayer(matrix.Bounds(box.Area()), box._opacity, corners);
    } else if (isLayer) {
        canvas.BeginLayer(box._drawnBranch, box._opacity);
    } else if (box._opacity < 1) {
        canvas.MultiplyOpacity(box._opacity);
    }
    if (box._clips) canvas.Clip(matrix.Bounds(box.Area()));

    const auto draw = [&](auto method) {
        if (!box._drawn.Intersects(damage)) return;
        canvas.Save();
        canvas.Transform(matrix);
        if (matrix.a != scale) canvas.TreatAsMoving();
        for (Widget* widget : box._widgets) {
            if (widget->IsShown()) (widget->*method)(canvas, box.Area());
        }
        canvas.Restore();
    };
    draw(&Widget::OnDraw);
    std::size_t first = 0;
    std::size_t count = children.size();
    // Going down from the topmost child: what lies over `end` is left out, and what is covered.
    bool isOverEnd = Holds(box, end);
    for (std::size_t i = children.size(); i-- > 0 && first == 0;) {
        const Box* child = children[i]->FindBox();
        if (!child || !children[i]->IsShown()) continue;
        if (isOverEnd) {
            isOverEnd = !Holds(*child, end);
            count = i + 1;
        } else if (i > 0 && Covers(*child, damage)) {
            first = i;
        }
    }
    for (std::size_t i = first; i < count; ++i) {
        if (children[i]->FindBox() && children[i]->IsShown()) DrawBox(canvas, *children[i]->FindBox(), damage, end);
    }
    draw(&Widget::OnDrawOver);

    if (isCut || isLayer) canvas.EndLayer();
    canvas.Restore();
}

void Screen::DrawAll(Canvas& canvas, const Box* end) {
    const Rect damage = canvas.VisibleArea();
    std::vector<Box*> roots = Roots();
    while (end && !roots.empty() && !Holds(*roots.back(), end))
        roots.pop_back();
    std::size_t first = roots.size();
    while (first > 0 && (Holds(*roots[first - 1], end) || !Covers(*roots[first - 1], damage)))
        --first;
    if (first == 0) {
        const std::optional<ThemeColour>& background = Shared().background;
        canvas.Clear(background && !roots.empty() ? background->In(*roots[0]) : Colour());
    } else {
        --first;
    }
    canvas.Clip(UsedPixels());
    for (std::size_t i = first; i < roots.size(); ++i)
        DrawBox(canvas, *roots[i], damage, end);
}

Bitmap Screen::DrawBehind(const Box& box) {
    const Rect area = DisplayArea();
    Bitmap picture(static_cast<int>(area.width), static_cast<int>(area.height));
    Canvas canvas(picture);
    DrawAll(canvas, &box);
    return picture;
}

void Screen::Draw() {
    State& state = Shared();
    if (!state.display) return;
    for (Box* root : Roots())
        FindDamage(*root, BaseMatrix(), UsedPixels(), false);
    if (state.display->Draw([](Canvas& canvas) { DrawAll(canvas, nullptr); })) ++state.drawnFrames;
}

}  // namespace Engine
