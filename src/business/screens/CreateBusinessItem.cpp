/*
 * Fills one row in a list of businesses to open, either for a kind with its lowest price or for
 * one variant with its own, and passes a tap on to the given callback. Both ways go through Setup
 * for colour, picture, name and callback. SetupKind also remembers a kind that is still news, and
 * OnFrame reports it as seen once the item is in view.
 */
#include "business/screens/CreateBusinessItem.h"

#include "business/screens/BusinessLook.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/widgets/RectangleExtension.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CreateBusinessItem);

void CreateBusinessItem::Bind(Binder& find) {
    find("picture", _picture);
    find("name", _name);
    find("price", _price);
    find("badge", _notifier);
    Get<Button>()->Clicked().Subscribe(this, &CreateBusinessItem::Tap);
}

void CreateBusinessItem::Setup(BusinessType type, const std::string& picture, const std::string& name,
                               std::function<void()> onTap) {
    // Tap calls this without a check, so it must hold a function.
    _onTap = std::move(onTap);
    GetBox().SetKind(BusinessLook::Colour(type));
    _picture->SetPicture(picture);
    _name->SetTranslationKey(name);
}

void CreateBusinessItem::SetupKind(BusinessType type, std::function<void()> onTap) {
    const BusinessKind& kind = BusinessKind::Get(type);
    Setup(type, BusinessLook::Logo(type), kind.name, std::move(onTap));
    _price->SetKey("from_price_text", {StringFormatter::FormatNumber(kind.FromPrice())});
    const NotifyInfo info = BalanceCounter::Instance->NotifyContainer->GetNewBusinessNotifyStatus(type);
    _notifier->ShowNotifyStatus(info);
    // Filling the row does not count as seeing it, since it may lie outside the visible part of
    // the list.
    if (info.ShouldNotify) _unseen = type;
}

void CreateBusinessItem::SetupVariant(BusinessType type, const BusinessKind::Variant& variant,
                                      std::function<void()> onTap) {
    Setup(type, variant.picture, variant.name, std::move(onTap));
    _price->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(variant.price)));
    _notifier->Hide();
}

void CreateBusinessItem::OnFrame() {
    if (!_unseen || !IsVisibleFrom(Object())) return;
    // The exchange empties _unseen, so later frames return early and the status is set once for
    // each setup.
    BalanceCounter::Instance->NotifyContainer->SetBusinessSeenStatus(*std::exchange(_unseen, std::nullopt));
    BalanceCounter::Instance->OnBusinessesUpdated.Raise();
}

}  // namespace Korvane::Tessivar::Game
