#pragma once

#include "business/screens/BusinessScreen.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

/// Tells the owner of an old bank what he is owed, and pays it however he closes the popup. When the game ends before
/// that, the money is still due the next time.
class BankCompensationPopup : public BusinessScreen {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    void Claim();

    Label* _compensationValueText = nullptr;
};

}  // namespace Korvane::Tessivar::Game
