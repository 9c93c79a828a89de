/*
 * Asks the database service on each frame whether saving is failing and shows the notice
 * accordingly; without a service the notice is hidden.
 */
#include "shell/windows/SavingNotice.h"

#include "engine/scene/ComponentTypes.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SavingNotice);

void SavingNotice::Bind(Binder& find) {
    find("savingFails", _notice);
}

void SavingNotice::OnFrame() {
    const auto* database = Services::GameServices::Get<DataBase::DatabaseService>();
    _notice->SetActive(database && database->IsSavingFailing());
}

}  // namespace Korvane::Tessivar::Game
