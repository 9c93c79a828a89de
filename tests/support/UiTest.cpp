#include "tests/support/UiTest.h"

#include <stdexcept>

#include "engine/device/Device.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Picture.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"

using namespace Engine;

UiTest::UiTest(int width, int height) {
    Theme::Load(PROJECT_FOLDER "/assets/theme.json");
    Layouts::SetFolder(PROJECT_FOLDER "/assets/layouts");
    Pictures::AddFolder(Engine::Device::PicturesFolder());
    Screen::Open(Display::OpenInMemory(width, height));
    _root = &Scenes::AddRoot("root");
    _root->GetBox();
}

UiTest::~UiTest() {
    Input::Clear();
    Screen::Close();
    Pictures::Clear();
}

SceneObject& UiTest::Open(const std::string& xml) {
    SceneObject& screen = Layouts::OpenText(xml, *_root);
    screen.SetActive(true);
    Step();
    return screen;
}

SceneObject& UiTest::Find(std::string_view id) {
    SceneObject* found = _root->Find(id);
    if (!found) throw std::runtime_error("Nothing is named " + std::string(id));
    return *found;
}

Point UiTest::Middle(std::string_view id) {
    const Box& box = Find(id).GetBox();
    return box.ToScreen(box.Area().Centre());
}

void UiTest::Tap(std::string_view id) {
    constexpr int MostFrames = 60;
    for (int i = 0; i < MostFrames && Input::IsStrayTap(Middle(id)); ++i)
        Step();
    Input::Tap(Middle(id));
}

void UiTest::Drag(Point from, Point to, int frames) {
    Input::PointerDown(from);
    for (int i = 1; i <= frames; ++i) {
        Step();
        Input::PointerMove(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
    }
    Input::PointerUp(to);
}
