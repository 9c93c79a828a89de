#pragma once

#include "business/it/screens/ITScreen.h"
#include "engine/ui/InputField.h"
#include "shell/payment/BuySectionView.h"

namespace Korvane::Tessivar::Game {

/// Hires as many new people of one position as the player types, for the cost of their interviews.
class ITQuickHireView : public ITScreen<> {
public:
    void OpenQuickHireView(std::shared_ptr<ITBusiness> company, ITEmployeeCode position);

    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void Hire();

    ITEmployeeCode _code = ITEmployeeCode::TEAM_LEAD;
    Image* _positionImage = nullptr;
    Label* _positionType = nullptr;
    InputField* _quantity = nullptr;
    Label* _availableWorkstations = nullptr;
    Label* _limit = nullptr;
    Label* _costOfInterview = nullptr;
    Label* _salaries = nullptr;
    BuySectionView* _hire = nullptr;
};

}  // namespace Korvane::Tessivar::Game
