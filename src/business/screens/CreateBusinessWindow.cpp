/*
 * Lists the kinds that can be opened, cheapest first, and leads a tap to the naming screen,
 * directly or through a second list with the variants of the kind. Both lists are built alike: the
 * old rows go, then a template is copied for each entry and set up as a CreateBusinessItem.
 */
#include "business/screens/CreateBusinessWindow.h"

#include <algorithm>

#include "business/framework/BusinessKind.h"
#include "business/screens/BusinessNameView.h"
#include "business/screens/CreateBusinessItem.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CreateBusinessWindow);
REGISTER_COMPONENT(BusinessTypesView);

namespace {

void Clear(SceneObject& items) {
    for (const auto& item : items.Children())
        item->Destroy();
}

}  // namespace

void CreateBusinessWindow::Bind(Binder& find) {
    find("items", _items);
    find("item", _item);
}

void CreateBusinessWindow::OnShown() {
    std::vector<std::pair<double, BusinessType>> kinds;
    for (const auto& [type, kind] : BusinessKind::All()) {
        if (kind.CanBeOpened()) kinds.emplace_back(kind.FromPrice(), type);
    }
    // Pairs compare by price and then by type, so kinds of equal price keep a fixed order.
    std::sort(kinds.begin(), kinds.end());
    Clear(*_items);
    for (const auto& [price, type] : kinds) {
        SceneObject& object = _item->Copy(*_items);
        object.SetName(NameOf(type));
        // The first one fills the row that an odd number leaves half empty.
        if (type == kinds.front().second && kinds.size() % 2 == 1) object.GetBox().SetSpan(2);
        object.SetActive(true);
        // The callback takes its own copy of the type, because `type` refers into `kinds`, which
        // is gone by the time of a tap.
        object.Get<CreateBusinessItem>()->SetupKind(type, [chosen = type] { Choose(chosen); });
    }
}

void CreateBusinessWindow::Choose(BusinessType type) {
    // With a single variant there is nothing to choose, so its index 0 goes straight to the naming
    // screen.
    if (BusinessKind::Get(type).variants().size() == 1) {
        ScreenOf<BusinessNameView>().Create(type, 0);
    } else {
        ScreenOf<BusinessTypesView>().SetBusinessType(type);
    }
}

void BusinessTypesView::Bind(Binder& find) {
    find("question", _title);
    find("items", _items);
    find("item", _item);
}

void BusinessTypesView::SetBusinessType(BusinessType type) {
    const BusinessKind& kind = BusinessKind::Get(type);
    _title->SetTranslationKey(kind.variantQuestion);
    Clear(*_items);
    int index = 0;
    for (const BusinessKind::Variant& variant : kind.variants()) {
        SceneObject& object = _item->Copy(*_items);
        object.SetName(NameOf(type) + std::to_string(index + 1));
        object.SetActive(true);
        // The index is captured by value before it is raised below, so each row keeps its own. It
        // counts from 0, while the object's name counts from 1.
        object.Get<CreateBusinessItem>()->SetupVariant(type, variant,
                                                       [=] { ScreenOf<BusinessNameView>().Create(type, index); });
        ++index;
    }
    Object().SetActive(true);
}

void BusinessTypesView::OpenPrepared() {
    SetBusinessType(BusinessType::Shop);
}

}  // namespace Korvane::Tessivar::Game
