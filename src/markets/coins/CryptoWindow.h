#pragma once

#include "markets/screens/MarketList.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The coins' page of the Invest tab: what the holdings are worth, and a row for each.
class CryptoWindow : public MarketList {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void OpenInfo(const Market::Asset& asset) override;

    Label* _cardTotalCost = nullptr;
    ChangeView* _cardTotalDifference = nullptr;
    NotifyObject* _notifyObject = nullptr;
};

}  // namespace Korvane::Tessivar::Game
