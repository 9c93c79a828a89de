#include "shell/payment/CatalogueCard.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Theme.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CatalogueCard);

void CatalogueCard::Bind(Binder& find) {
    find("photo", _photo);
    find("picture", _picture);
    find("name", _name);
    find("facts", _facts);
    find("gain", _gain);
    find("price", _price);
    find("chosen", _chosen);
    Get<Button>()->Clicked().Subscribe(this, &CatalogueCard::Choose);
}

void CatalogueCard::Show(const Merchandise& goods, std::string_view gain, bool isChosen, std::function<void()> choose) {
    _choose = std::move(choose);
    _photo->GetBox().SetKind(goods.colour);
    _picture->SetPicture(goods.picture);
    _name->SetText(goods.name);
    _facts->SetText(goods.caption);
    _gain->SetText(gain);
    const std::string price =
        StringFormatter::GetCurrencyFormatString(goods.price, goods.price < StringFormatter::MILLION);
    _price->SetText(_choose ? MarkAmount(price) : price);
    _chosen->SetActive(isChosen);
    Get<Button>()->SetInteractable(_choose != nullptr);
}

void CatalogueCard::Choose() {
    // Choosing may fill the card anew.
    if (const auto choose = _choose) choose();
    // A panel that has opened takes room from the list; the card stays in sight.
    auto* list = Object().GetInParents<ScrollView>();
    if (!list) return;
    // Measured first: a list uses a cell that is out of sight for another item.
    const float lowerEdge = GetBox().ScreenRect().Bottom() + Theme::Length("gap");
    Screen::RebuildNow();
    const float covered = lowerEdge - list->GetBox().ScreenRect().Bottom();
    if (covered > 0) list->SetPosition(list->Position() + Point{0, covered});
}

}  // namespace Korvane::Tessivar::Game
