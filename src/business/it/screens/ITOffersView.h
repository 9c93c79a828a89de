#pragma once

#include "business/it/screens/ITEmployeeItem.h"
#include "business/it/screens/ITScreen.h"
#include "engine/ui/Button.h"
#include "shell/widgets/ItemList.h"

namespace Korvane::Tessivar::Game {

/// Whom the recruiters offer, and the time until they have others.
class ITOffersView : public ITScreen<> {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void ShowOfferInfo(const std::shared_ptr<ITEmployee>& offer);

    ItemList<ITEmployeeItem> _data;
    Label* _availableWorkstations = nullptr;
    Button* _refreshButton = nullptr;
    Label* _refreshTime = nullptr;
};

}  // namespace Korvane::Tessivar::Game
