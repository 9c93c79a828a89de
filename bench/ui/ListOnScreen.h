/*
 * Sets up the engine around one list in memory and moves it frame by frame. The constructor opens
 * the layout first, because the list reference is bound to what Open returns, then gives the list
 * its source and runs one frame. The clock, screen and pictures belong to the whole process and
 * the destructor closes them, so two of these can't live side by side.
 */
#pragma once

#include "engine/device/Device.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Picture.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/List.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"

/// The list "list" of a layout, on a phone's screen in memory that is drawn in each frame.
class ListOnScreen {
public:
    template <class Source>
    ListOnScreen(const char* layout, Source& source) : list(Open(layout)) {
        list.SetSource(source);
        ScrollBy(0);
    }
    ~ListOnScreen() {
        Engine::FrameLoop::Shutdown();
        Engine::Screen::Close();
        Engine::Pictures::Clear();
    }

    /// One frame of 120 a second.
    void ScrollBy(float units) {
        // The position is set before the step, so that this very frame shows it.
        list.SetPosition({0, list.Position().y + units});
        Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(1.0 / 120));
        Engine::FrameLoop::Step();
    }

    Engine::List& list;

private:
    static Engine::List& Open(const char* layout) {
        using namespace Engine;
        // From here on time moves by ScrollBy alone, not by how long a frame takes.
        Clock::Stop(UtcTime(2026, 1, 5, 10));
        Theme::Load("assets/theme.json");
        Pictures::AddFolder(Device::PicturesFolder());
        Screen::Open(Display::OpenInMemory(1080, 2400));
        Screen::DrawEachFrame();
        SceneObject& screen = Layouts::OpenText(layout, Scenes::AddRoot("root"));
        screen.SetActive(true);
        return *screen.Find("list")->Get<List>();
    }
};
