#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/List.h"
#include "engine/ui/PictureCard.h"
#include "markets/real_estate/RealEstate.h"
#include "shell/badges/NotifyObject.h"
#include "shell/widgets/SortButton.h"

namespace Korvane::Tessivar::Game {

/// The card of a building: with its price while it is for sale, with its upgrades while it is owned. Layouts:
/// `<use template="building_card"/>`.
class RealEstateItem : public View {
public:
    void ConfigureCell(RealEstate::Building building, int index);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void ShowUpgrades();
    void OpenInfo();

    RealEstate::Building _item;
    PictureCard* _itemImage = nullptr;
    Label* _city = nullptr;
    Label* _country = nullptr;
    Label* _itemPrice = nullptr;
    Label* _worth = nullptr;
    Label* _realEstateNumber = nullptr;
    SceneObject* _offer = nullptr;
    SceneObject* _upgrades = nullptr;
    SceneObject* _decor = nullptr;
    std::vector<Image*> _upgradeList;
    NotifyObject* _propertyNotify = nullptr;
};

/// A screen of buildings with the pills that sort them. Layouts: `<use template="building_list">` around the pills.
class RealEstateList : public View, public ListSource {
public:
    int GetItemCount() override { return static_cast<int>(_items.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override { return _items[static_cast<std::size_t>(index)]->buildingImage; }

    void Bind(Binder& find) override;
    void OnShown() override;

protected:
    /// The pills, from left to right.
    enum class Order { CheapFirst, DearFirst, Improvable, Improved };

    virtual RealEstate::Buildings Buildings() const = 0;

private:
    void Follow() override;
    void Redraw() override;
    void SortRealEstate();

    RealEstate::Buildings _items;
    List* _list = nullptr;
    ToggleButtonGroup* _sortType = nullptr;
    SceneObject* _empty = nullptr;
    SceneObject* _noMatch = nullptr;
    bool _resetsPosition = false;
};

class RealEstateMarketView : public RealEstateList {
public:
    void OnShown() override;

private:
    RealEstate::Buildings Buildings() const override;
};

class RealEstateOwned : public RealEstateList {
private:
    RealEstate::Buildings Buildings() const override;
};

}  // namespace Korvane::Tessivar::Game
