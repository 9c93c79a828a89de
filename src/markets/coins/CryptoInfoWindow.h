#pragma once

#include "markets/screens/AssetInfoWindow.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// What both windows of a coin share: the sheet that they open, and their prepared state.
class CryptoWindowBase : public AssetInfoWindow, public IPreparedScreen {
public:
    void OpenPrepared() override;

private:
    TradeSheet& GetSheet() const override;
    const Market& GetMarket() const override;
};

/// A coin as the market offers it.
class CryptoInfoWindow : public CryptoWindowBase {
public:
    void Bind(Binder& find) override;

private:
    void UpdateFields(const TradedAsset& asset) override;

    ChangeView* _cryptoPriceDifference = nullptr;
    Label* _cryptoCapitalization = nullptr;
    Label* _availableCrypto = nullptr;
};

/// The player's lots of a coin.
class OwnedCryptoInfoWindow : public CryptoWindowBase {
public:
    void Bind(Binder& find) override;

private:
    void UpdateFields(const TradedAsset& asset) override;
    bool ShowsHolding() const override { return true; }

    Label* _cryptoCount = nullptr;
    Label* _cryptoValue = nullptr;
    ChangeView* _cryptoPriceDifference = nullptr;
};

}  // namespace Korvane::Tessivar::Game
