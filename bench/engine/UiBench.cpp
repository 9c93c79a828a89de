// The gallery stands for a full screen: what it costs at rest, while it scrolls and when a figure changes.

#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/device/Device.h"
#include "engine/drawing/Picture.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/BackdropImage.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Theme.h"

using namespace Engine;

namespace {

class Gallery {
public:
    // Theme, layouts and pictures are in place before the screen opens and the gallery is built
    // from them. The Step at the end takes the first layout and drawing out of the measured time.
    Gallery() {
        Theme::Load("assets/theme.json");
        Layouts::SetFolder("assets/layouts");
        Pictures::AddFolder(Device::PicturesFolder());
        Screen::Open(Display::OpenInMemory(1080, 2400));
        Screen::DrawEachFrame();
        root = &Scenes::AddRoot("root");
        root->GetBox();
        Open();
        FrameLoop::Step();
    }
    // Taken down in the reverse order: first the objects that draw, then the screen they draw on,
    // then the pictures.
    ~Gallery() {
        FrameLoop::Shutdown();
        Screen::Close();
        Pictures::Clear();
    }
    // Apart from the constructor, OpenAndCloseAScreen calls this after destroying the old screen;
    // the root stays and the pointer is set to the new object.
    void Open() {
        screen = &Layouts::Open("Gallery", *root);
        screen->SetActive(true);
    }

    SceneObject* root = nullptr;
    SceneObject* screen = nullptr;
};

void RestingFrame(benchmark::State& state) {
    const Gallery gallery;
    for (auto _ : state)
        FrameLoop::Step();
}
BENCHMARK(RestingFrame);

void ScrollingFrame(benchmark::State& state) {
    const Gallery gallery;
    auto& view = *gallery.screen->GetInChildren<ScrollView>();
    float position = 0;
    for (auto _ : state) {
        // Moves on by 23 up to 1518, the first step above 1500, and then returns to the top.
        position = position > 1500 ? 0 : position + 23;
        view.SetPosition({0, position});
        FrameLoop::Step();
    }
}
BENCHMARK(ScrollingFrame)->Unit(benchmark::kMillisecond);

/// Everything is laid out and drawn anew: what a screen that slides in costs without its pictures.
void MoveAndLayOut2000Boxes(benchmark::State& state) {
    const Gallery gallery;
    // Hides the gallery, so that its own boxes and pictures do not count in the figure.
    gallery.screen->SetActive(false);
    SceneObject& list = gallery.root->AddChild("list");
    Arrangement column;
    column.kind = Arrangement::Kind::Column;
    list.GetBox().SetArrangement(column);
    for (int i = 0; i < 2000; ++i)
        list.AddChild().GetBox().SetHeight(1);
    float width = 0;
    for (auto _ : state) {
        // The padding changes between 10 and 0, so each frame has a real change that shifts the
        // whole column. The exact comparison holds because only these two values are ever
        // assigned.
        width = width == 0 ? 10.0f : 0.0f;
        list.GetBox().SetPadding({width, 0, 0, 0});
        FrameLoop::Step();
    }
}
BENCHMARK(MoveAndLayOut2000Boxes)->Unit(benchmark::kMicrosecond);

/// What lies behind it is drawn too, as long as it shows through.
void FrameOfAPopupOpening(benchmark::State& state) {
    const Gallery gallery;
    SceneObject& background = gallery.root->AddChild("background");
    background.Add<BackdropImage>();
    int frame = 0;
    for (auto _ : state) {
        // The remainder is taken before 1 is added, so the opacity goes from 1/32 to 30/32. It
        // never reaches 1, and what lies behind has to be drawn in every frame.
        background.GetBox().SetOpacity(static_cast<float>(1 + ++frame % 30) / 32);
        FrameLoop::Step();
    }
}
BENCHMARK(FrameOfAPopupOpening)->Unit(benchmark::kMillisecond);

void FrameWithAChangedFigure(benchmark::State& state) {
    const Gallery gallery;
    auto& label = *gallery.screen->GetInChildren<Label>();
    int figure = 100000;
    for (auto _ : state) {
        // A new number each time, so the label can never take the text for unchanged.
        label.SetText(std::to_string(++figure));
        FrameLoop::Step();
    }
}
BENCHMARK(FrameWithAChangedFigure)->Unit(benchmark::kMicrosecond);

void OpenAndCloseAScreen(benchmark::State& state) {
    Gallery gallery;
    // One full round: the old screen goes, a new one is built, and a frame lets both take effect.
    // It is used for warming up and for measuring alike.
    const auto again = [&] {
        gallery.screen->Destroy();
        gallery.Open();
        FrameLoop::Step();
    };
    // What is allocated once and then kept, such as caches, should be there before the first
    // reading, or it would look like memory that each opening leaves behind.
    for (int i = 0; i < 20; ++i)
        again();
    // The bytes that malloc has handed out and not got back.
    const auto before = mallinfo2().uordblks;
    for (auto _ : state)
        again();
    // Both readings are unsigned, so they become doubles before the subtraction; otherwise a heap
    // that shrank would show up as an enormous number. The result is the sum over all rounds:
    // 1,000,000 bytes would be 1000 for each of the 1000 openings.
    state.counters["bytesKept"] = static_cast<double>(mallinfo2().uordblks) - static_cast<double>(before);
}
BENCHMARK(OpenAndCloseAScreen)->Iterations(1000)->Unit(benchmark::kMillisecond);

}  // namespace
