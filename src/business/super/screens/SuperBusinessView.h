#pragma once

#include "business/screens/BusinessProfileViewBase.h"

namespace Korvane::Tessivar::Game {

class SuperStagesView;

/// The profile of a space agency, a holding company, a hotel chain and a blockchain platform.
class SuperBusinessView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;

    SuperStagesView* _stages = nullptr;
};

}  // namespace Korvane::Tessivar::Game
