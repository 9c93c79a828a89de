#pragma once

#include "business/it/screens/ITEmployeeItem.h"
#include "business/it/screens/ITScreen.h"
#include "shell/widgets/ItemList.h"
#include "shell/widgets/SortButton.h"

namespace Korvane::Tessivar::Game {

/// The staff of one position, in the order of hiring until the player sorts it.
class ITEmployeesView : public ITScreen<> {
public:
    void OpenEmployeesList(std::shared_ptr<ITBusiness> company, ITEmployeeCode position);

    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void Sort();
    void OpenQuickHire();

    ITEmployeeCode _code = ITEmployeeCode::SENIOR;
    Label* _employeeType = nullptr;
    Label* _count = nullptr;
    ToggleButtonGroup* _sortTypes = nullptr;
    ItemList<ITEmployeeItem> _data;
};

}  // namespace Korvane::Tessivar::Game
