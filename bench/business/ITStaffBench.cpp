// A frame while a list of hundreds of an IT company's people scrolls.
#include "RunningGame.h"
#include "business/it/screens/ITDevSelectView.h"
#include "business/it/screens/ITEmployeesView.h"
#include "engine/scene/Scenes.h"

using namespace Korvane::Tessivar::Game;

namespace {

// The company is prepared and its list opened before the timing starts, so only the frames of
// Scroll count.
void ScrollStaffOf300(benchmark::State& state) {
    RunningGame game;
    ScreenManager::Instance->GetScreen<ITEmployeesView>().OpenEmployeesList(MakePreparedITCompany(),
                                                                            ITEmployeeCode::SENIOR);
    game.Driver().Wait(1);
    // The list is looked up by scene, then by object name, and the result is dereferenced
    // unchecked: renaming the scene or its "staff" object means changing this line too.
    RunningGame::Scroll(state, *Engine::Scenes::Find("ITEmployeesView")->Find("staff")->Get<Engine::List>());
}
BENCHMARK(ScrollStaffOf300)->Unit(benchmark::kMillisecond);

void ScrollTeamPickerOf900(benchmark::State& state) {
    RunningGame game;
    ScreenManager::Instance->GetScreen<ITDevSelectView>().OpenSelectMembersWindow(MakePreparedITCompany(),
                                                                                  ITEmployeeCode::DEVELOPER, 570);
    // Gives the window a second of the game's time to settle before its list is moved.
    game.Driver().Wait(1);
    RunningGame::Scroll(state, *Engine::Scenes::Find("ITDevSelectView")->Find("members")->Get<Engine::List>());
}
BENCHMARK(ScrollTeamPickerOf900)->Unit(benchmark::kMillisecond);

}  // namespace
