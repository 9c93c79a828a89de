#include "markets/screens/MarketItem.h"

#include "core/StringFormatter.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

void MarketItem::Bind(Binder& find) {
    find("logo", _logo);
    find("title", _title);
    find("subText", _subText);
    find("cost", _cost);
    find("difference", _difference);
}

void MarketItem::Initialize(std::shared_ptr<TradedAsset> data, ShowMarketMode mode) {
    _data = std::move(data);
    _showMarketMode = mode;
    FollowAnew();
}

void MarketItem::Follow() {
    if (_data) RedrawOn(_data->PriceChangeNotifier);
}

void MarketItem::Redraw() {
    if (!_data) return;
    _logo->SetPicture(_data->Image);
    _title->SetText(_data->Title);
    if (_showMarketMode == ShowMarketMode::All) {
        _cost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(_data->CurrentPrice)));
    } else if (_showMarketMode == ShowMarketMode::Owned) {
        _cost->SetText(MarkAmount(StringFormatter::FormatNumberMoney(_data->OwnedValue())));
    }
    UpdateFields(*_data, _showMarketMode);
}

}  // namespace Korvane::Tessivar::Game
