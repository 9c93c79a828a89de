#pragma once

#include "engine/base/Names.h"
#include "engine/ui/View.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// Keeps the badges of the bottom bar up to date.
class BottomBarNotifyController : public View {
public:
    /// How many taxes are about to be too late.
    static int GetTotalLowTimeLeftTaxes();

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void RecountSoon();
    void SetupInvestNotify();
    void SetupBusinessNotify();
    void SetupEarningsNotify();
    void SetupItemsNotify();
    void SetupProfileNotify();

    NotifyObject* _investNotify = nullptr;
    NotifyObject* _businessNotify = nullptr;
    NotifyObject* _earningsNotify = nullptr;
    NotifyObject* _itemsNotify = nullptr;
    NotifyObject* _profileNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
