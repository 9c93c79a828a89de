#pragma once

#include <memory>
#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/List.h"
#include "engine/ui/View.h"
#include "markets/IInfoWindow.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// What a market's list shows of its items.
enum class ShowMarketMode { All = 0, Owned = 1, Income = 2, Growth = 3 };

/// A row of a market's list: the base of the rows of stocks and coins.
template <class T>
class MarketItem : public View {
public:
    virtual void Initialize(std::shared_ptr<T> data, IInfoWindow<T>& infoWindow, ShowMarketMode showMarketMode) = 0;

    void Bind(Binder& find) override {
        find("title", _title);
        find("subText", _subText);
        find("cost", _cost);
        find("difference", _difference);
        find("logo", _logo);
        _button = Get<Button>();
    }

protected:
    Label* _title = nullptr;
    Localization::LocalizationText* _subText = nullptr;
    Label* _cost = nullptr;
    Label* _difference = nullptr;
    Image* _logo = nullptr;
    Button* _button = nullptr;
    std::shared_ptr<T> _data;
    IInfoWindow<T>* _infoWindow = nullptr;
    ShowMarketMode _showMarketMode = ShowMarketMode::All;
};

/// A market's list. The window of each market fills the rows in `SetCell`.
template <class T>
class MarketWindow : public View, public ListSource {
public:
    int GetItemCount() override { return static_cast<int>(_items.size()); }

    void Bind(Binder& find) override {
        find("items", _recyclableScrollRect);
        find("filters", _filters);
        _recyclableScrollRect->SetSource(*this);
    }

protected:
    List* _recyclableScrollRect = nullptr;
    SceneObject* _filters = nullptr;
    ShowMarketMode _showMarketMode = ShowMarketMode::All;
    std::vector<std::shared_ptr<T>> _items;
};

}  // namespace Korvane::Tessivar::Game
