#pragma once

#include "business/it/screens/ITScreen.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

/// Says what a company has to earn before it may hire for a position.
class ITHiringUnavailableView : public ITScreen<> {
public:
    /// Before anything that hires: true when the company may, which from then on it always may. Opens this otherwise.
    static bool Admit(const std::shared_ptr<ITBusiness>& company, ITEmployeeCode position);

    void Bind(Binder& find) override;

private:
    void SetupView() override;

    ITEmployeeCode _code = ITEmployeeCode::SENIOR;
    Image* _positionImage = nullptr;
    Label* _positionType = nullptr;
    Label* _earnToHire = nullptr;
    Label* _allTimeIncome = nullptr;
    ProgressBar* _earnings = nullptr;
};

}  // namespace Korvane::Tessivar::Game
