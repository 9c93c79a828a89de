#include "markets/screens/AssetInfoWindow.h"

#include "core/StringFormatter.h"
#include "online/rating/RatePopupWindow.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

void AssetInfoWindow::Bind(Binder& find) {
    find("title", _title);
    find("logo", _logo);
    find("price", _price);
    find("graph", _graph);
    find("buy", _buy);
    find.OnClick("buy", this, [this] { OpenSheet(TransactionMode::Buy); });
    find.OnClick("sell", this, [this] { OpenSheet(TransactionMode::Sell); });
}

void AssetInfoWindow::Open(Market::Asset asset, Ref<ScreenOpener> list) {
    _asset = std::move(asset);
    _list = list;
    _title->SetText(_asset->Title);
    _logo->SetPicture(_asset->Image);
    _graph->InitializeGraphData(_asset);
    FollowAnew();
    ScreenOpener::Of(*this).Activate(true);
    if (ShowsHolding()) Scripts::RatePopupWindow::TryShow();
}

void AssetInfoWindow::Follow() {
    RedrawOn(_asset->PriceChangeNotifier);
}

void AssetInfoWindow::Redraw() {
    ShowMoney(*_price, _asset->CurrentPrice);
    UpdateFields(*_asset);
    _buy->SetInteractable(GetMarket().TradableLots(*_asset, TransactionMode::Buy) > 0);
}

void AssetInfoWindow::ShowMoney(Label& label, double amount) {
    label.SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(amount)));
}

void AssetInfoWindow::OpenSheet(TransactionMode mode) {
    GetSheet().Open(_asset, mode, [this] { CloseWithList(); });
}

void AssetInfoWindow::CloseWithList() {
    ScreenOpener::Of(*this).GetBack();
    if (_list) _list->GetBack();
}

}  // namespace Korvane::Tessivar::Game
