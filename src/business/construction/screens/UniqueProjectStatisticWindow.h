#pragma once

#include "business/screens/BusinessScreen.h"
#include "engine/ui/Label.h"
#include "engine/ui/List.h"

namespace Korvane::Tessivar::Game {

/// Which unique projects a company has sold, and how often. The others stay a secret.
class UniqueProjectStatisticWindow : public BusinessScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

    int GetItemCount() override;
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;

    List* _projects = nullptr;
    Label* _nextOffer = nullptr;
};

}  // namespace Korvane::Tessivar::Game
