#include "markets/screens/TradeSheet.h"

#include "core/BalanceCounter.h"
#include "online/adverts/AdsService.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

using enum TransactionMode;

void TradeSheet::Bind(Binder& find) {
    find("title", _title);
    find("item", _item);
    find("form", _form);
}

void TradeSheet::Open(Market::Asset asset, TransactionMode mode, std::function<void()> transactionCallback) {
    _asset = std::move(asset);
    _transactionMode = mode;
    _transactionCallback = std::move(transactionCallback);
    _title->SetKey(GetWording(mode).titleKey);
    _item->Initialize(_asset, mode == Buy ? ShowMarketMode::All : ShowMarketMode::Owned);
    _form->Begin(mode, _asset->LotDecimals, _asset->LotsCount);
    FollowAnew();
    ScreenOpener::Of(*this).Activate(true);
}

void TradeSheet::Follow() {
    RedrawOn(_asset->PriceChangeNotifier, BalanceCounter::Instance->OnBalanceChanged);
}

void TradeSheet::Redraw() {
    const Market& market = GetMarket();
    TradeOffer offer{.price = _asset->CurrentPrice,
                     .least = market.MinQuantity(*_asset, _transactionMode),
                     .available = market.TradableLots(*_asset, _transactionMode),
                     .most = market.MaxQuantity(*_asset, _transactionMode),
                     .isSuspended = _transactionMode == Buy && market.IsBuyingSuspended(),
                     .offersTopUp = true,
                     .trade = [this](double quantity) { Trade(quantity); }};
    offer.limits = LimitsText(offer);
    _form->SetOffer(std::move(offer));
}

void TradeSheet::Trade(double quantity) {
    bool isTraded = false;
    ScreenOpener::Of(*this).ActOnce([&] {
        isTraded = _transactionMode == Buy ? GetMarket().Buy(_asset, quantity) : GetMarket().Sell(_asset, quantity);
        return isTraded;
    });
    if (!isTraded) return;
    if (_transactionCallback) _transactionCallback();
    if (auto* adverts = Services::GameServices::Get<Services::AdsService>())
        adverts->ShowInterstitialWithChance(GetWording(_transactionMode).placement);
}

}  // namespace Korvane::Tessivar::Game
