/*
 * Shows a scene that tells the player the game is already open, then quits after eight seconds or
 * on a click on the close button, whichever comes first.
 */
#include "core/loading/AlreadyOpenScreen.h"

#include "core/GameServices.h"
#include "core/SceneLayout.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Delay.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(AlreadyOpenScreen);

namespace {

Task<> Run() {
    constexpr double SecondsToRead = 8;
    auto texts = Services::GameServices::Add(std::make_shared<Localization::LocalizationManager>())->Init();
    // The texts are awaited before the scene is added, so that the screen has them when it
    // appears.
    co_await texts;
    Scenes::AddRoot("AlreadyOpenScreen").Add<SceneLayout>();
    auto read = Delay(TimeSpan::FromSeconds(SecondsToRead));
    co_await read;
    FrameLoop::Quit();
}

}  // namespace

void AlreadyOpenScreen::ShowAndEnd() {
    Run().Forget();
}

void AlreadyOpenScreen::Bind(Binder& find) {
    Button* close = nullptr;
    find("close", close);
    close->Clicked().Subscribe([] { FrameLoop::Quit(); });
}

}  // namespace Korvane::Tessivar::Game
