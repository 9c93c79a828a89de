#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PictureCard.h"
#include "markets/real_estate/RealEstate.h"
#include "shell/badges/NotifyObject.h"
#include "shell/widgets/ItemList.h"
#include "shell/widgets/SortButton.h"

namespace Korvane::Tessivar::Game {

/// The card of a building: with its price while it is for sale, with its upgrades while it is owned. Layouts:
/// `<use template="building_card"/>`.
class RealEstateItem : public View {
public:
    using Item = RealEstate::Building;

    static std::string PictureOf(const Item& building) { return building->buildingImage; }
    void ConfigureCell(const Item& building, int index, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void ShowUpgrades();

    Item _item;
    std::function<void()> _openInfo;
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
class RealEstateList : public View {
public:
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

    ItemList<RealEstateItem> _list;
    ToggleButtonGroup* _sortType = nullptr;
    SceneObject* _none = nullptr;
    SceneObject* _noMatch = nullptr;
    /// That of the list as it was last shown.
    Order _order = Order::CheapFirst;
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
